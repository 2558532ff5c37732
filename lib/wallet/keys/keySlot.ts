// How a sealed key takes the place of another on this phone. The store knows no transactions, the
// app can die between any two writes, and the money behind a lost key is gone. So:
//
// 1. the key in place is copied to the list of earlier keys, together with its address;
// 2. the new key takes the place, then its address. Each is read back before the next step;
// 3. whoever stores it says from when on it counts (for a wallet: the connected public key);
// 4. only then do the earlier keys go that somebody agreed to lose.
//
// Reading looks for the key of a given address in its place first, then among the earlier ones.
// Wherever this stops, the address that counts finds its key.
import type { SecureStoreOptions } from '@/lib/core/secureStore'
import { deleteItemAsync, getItemAsync, setItemAsync } from '@/lib/core/storeInTime'
import { makeQueue } from '@/lib/core/makeQueue'
import { openKey, sealKey } from '@/lib/wallet/keys/sealedKey'

const TRIAL = 'kesro_store_trial_v1'

/** The storage keys of one kind of sealed key, and the text that locks it. */
export interface KeySlot {
  sealed: string
  address: string
  earlier: string
  lockFor: (address: string) => string
}

export interface HeldKey {
  /** Null where nobody wrote down whose it is. It still opens for the right address. */
  address: string | null
  sealed: string
}

/** Keys are written by one at a time: each reads what the one before has left. */
export const inTurn = makeQueue()

export async function writeAndCheck(
  key: string,
  value: string,
  options?: SecureStoreOptions,
): Promise<void> {
  await setItemAsync(key, value, options)
  if ((await getItemAsync(key)) === value) return
  throw new Error('This device did not keep the wallet. Free some space on it and try again.')
}

/**
 * In the browser, a store that is out of reach for a moment reads as empty. To be called before a
 * missing key is taken for no key.
 */
export function checkStore(): Promise<void> {
  return writeAndCheck(TRIAL, 'true')
}

async function readEarlierKeys(slot: KeySlot): Promise<HeldKey[]> {
  return JSON.parse((await getItemAsync(slot.earlier)) || '[]')
}

/** Every key that the slot holds, the one in place first. `names`: whose it might be. */
export async function readHeldKeys(
  slot: KeySlot,
  names: readonly (string | null)[] = [],
): Promise<HeldKey[]> {
  const earlier = await readEarlierKeys(slot)
  const sealed = await getItemAsync(slot.sealed)
  if (!sealed || earlier.some((key) => key.sealed === sealed)) return earlier
  const candidates = [await getItemAsync(slot.address), ...names]
  const address = candidates.find((name) => name && openKey(sealed, slot.lockFor(name))) ?? null
  return [{ address, sealed }, ...earlier]
}

export async function openHeldKey(slot: KeySlot, address: string): Promise<Uint8Array | null> {
  const lock = slot.lockFor(address)
  const inPlace = openKey((await getItemAsync(slot.sealed)) ?? '', lock)
  if (inPlace) return inPlace
  for (const { sealed } of await readEarlierKeys(slot)) {
    const secret = openKey(sealed, lock)
    if (secret) return secret
  }
  return null
}

/** Steps 1 and 2. */
export async function putKey(
  slot: KeySlot,
  held: readonly HeldKey[],
  address: string,
  secret: Uint8Array,
): Promise<void> {
  const sealed = sealKey(secret, slot.lockFor(address))
  if (held.length > 0) await writeAndCheck(slot.earlier, JSON.stringify(held))
  await writeAndCheck(slot.sealed, sealed)
  await writeAndCheck(slot.address, address)
}

/** Step 4. */
export async function giveUpKeys(
  slot: KeySlot,
  held: readonly HeldKey[],
  addresses: readonly (string | null | undefined)[],
): Promise<void> {
  const left = held.filter((key) => key.address === null || !addresses.includes(key.address))
  if (left.length === held.length) return
  if (left.length > 0) await setItemAsync(slot.earlier, JSON.stringify(left))
  else await deleteItemAsync(slot.earlier)
}
