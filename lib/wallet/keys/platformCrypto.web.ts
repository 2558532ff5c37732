import { pbkdf2Async } from '@noble/hashes/pbkdf2.js'
import { scryptAsync } from '@noble/hashes/scrypt.js'
import { sha512 } from '@noble/hashes/sha2.js'

import { nacl } from '@/lib/wallet/keys/nacl'

// What stands before the 32 bytes of a seed in the only form that browsers take one in (PKCS #8).
const SEED_HEADER = [0x30, 0x2e, 2, 1, 0, 0x30, 5, 6, 3, 0x2b, 0x65, 0x70, 4, 0x22, 4, 0x20]

export interface ScryptCost {
  N: number
  r: number
  p: number
}

export async function pbkdf2Sha512(
  password: Uint8Array,
  salt: Uint8Array,
  iterations: number,
  length: number,
): Promise<Uint8Array> {
  // Pages that came over plain http have no such service.
  if (!crypto.subtle) return pbkdf2Async(sha512, password, salt, { c: iterations, dkLen: length })
  const key = await crypto.subtle.importKey('raw', Uint8Array.from(password), 'PBKDF2', false, [
    'deriveBits',
  ])
  const how = { name: 'PBKDF2', hash: 'SHA-512', salt: Uint8Array.from(salt), iterations }
  return new Uint8Array(await crypto.subtle.deriveBits(how, key, length * 8))
}

/** A hundred times as fast as the JavaScript one, which browsers before 2025 have to do with. */
export async function ed25519PublicKey(seed: Uint8Array): Promise<Uint8Array> {
  try {
    const bytes = Uint8Array.of(...SEED_HEADER, ...seed)
    const key = await crypto.subtle.importKey('pkcs8', bytes, 'Ed25519', true, ['sign'])
    const { x } = await crypto.subtle.exportKey('jwk', key)
    const base64 = x!.replace(/-/g, '+').replace(/_/g, '/')
    return Uint8Array.from(atob(base64), (character) => character.charCodeAt(0))
  } catch {
    return nacl.sign.keyPair.fromSeed(seed).publicKey
  }
}

// Short enough for the page to stay alive. Browsers before 2025 lose 4 ms at each pause: pausing more
// often makes them take half as long again.
const PAUSE_EVERY_MS = 40

interface TaskScheduler {
  postTask: <T>(task: () => Promise<T>, options: { priority: 'background' }) => Promise<T>
}

/** Browsers offer no scrypt of their own. This one pauses for the page. */
export function scrypt(
  password: Uint8Array,
  salt: Uint8Array,
  { N, r, p }: ScryptCost,
  length: number,
): Promise<Uint8Array> {
  const cost = { N, r, p, dkLen: length, asyncTick: PAUSE_EVERY_MS }
  const derive = () => scryptAsync(password, salt, cost)
  // Left at its usual rank, the work would go on after each pause before any touch is looked at.
  const { scheduler } = globalThis as { scheduler?: TaskScheduler }
  return scheduler?.postTask(derive, { priority: 'background' }) ?? derive()
}
