import type * as Updates from 'expo-updates'

// A page fetches its scripts anew by itself.
export async function loadUpdates(): Promise<typeof Updates | null> {
  return null
}
