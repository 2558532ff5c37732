// The secure store with an end to every call. A phone's key store may hang, and neither the person
// nor any later try may hang with it.
import { inTime } from '@/lib/core/inTime'
import * as store from '@/lib/core/secureStore'

const PATIENCE_MS = 10_000
const PROBLEM = 'This device did not answer. Try again, or close Kesro and open it anew.'

/** The newest change of each item that had one given up. That one may still arrive, and undo it. */
const newest = new Map<string, () => Promise<void>>()

/** Makes the newest change again, until none came while it was being made. */
async function redo(key: string, made: () => Promise<void>): Promise<void> {
  const make = newest.get(key)!
  if (make === made) return
  await make()
  await redo(key, make)
}

function change(key: string, make: () => Promise<void>): Promise<void> {
  if (newest.has(key)) newest.set(key, make)
  const making = make()
  return inTime(making, PATIENCE_MS, PROBLEM).catch((error) => {
    if (!newest.has(key)) newest.set(key, make)
    making.then(() => redo(key, make)).catch(() => {})
    throw error
  })
}

export function getItemAsync(key: string): Promise<string | null> {
  return inTime(store.getItemAsync(key), PATIENCE_MS, PROBLEM)
}

export function setItemAsync(
  key: string,
  value: string,
  options?: store.SecureStoreOptions,
): Promise<void> {
  return change(key, () => store.setItemAsync(key, value, options))
}

export function deleteItemAsync(key: string): Promise<void> {
  return change(key, () => store.deleteItemAsync(key))
}
