// The browser keeps pictures itself, under their own addresses.

export function getResolvedUri(address: string): string | undefined {
  return address
}

export async function getCachedUriDeduped(address: string): Promise<string | null> {
  return address
}

/** Nothing to do: what is fetched here and never scrolled to would cost people money. */
export function prefetchImages(_addresses: readonly (string | null | undefined)[]): void {}
