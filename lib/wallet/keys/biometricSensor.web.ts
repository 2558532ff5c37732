/**
 * Stands in for the phone's sensor in a browser: it reports none and confirms nobody.
 */
export async function hasHardware(): Promise<boolean> {
  return false
}

export async function isEnrolled(): Promise<boolean> {
  return false
}

export async function supportedTypes(): Promise<number[]> {
  return []
}

export async function confirmIdentity(_reason: string): Promise<boolean> {
  return false
}
