import { pbkdf2Async } from '@noble/hashes/pbkdf2.js'
import { scryptAsync } from '@noble/hashes/scrypt.js'
import { sha512 } from '@noble/hashes/sha2.js'
import { TurboModuleRegistry } from 'react-native'
import type { HybridObject } from 'react-native-nitro-modules'
import type { Pbkdf2 } from 'react-native-quick-crypto/lib/typescript/specs/pbkdf2.nitro'
import type { Scrypt } from 'react-native-quick-crypto/lib/typescript/specs/scrypt.nitro'

import { nacl } from '@/lib/wallet/keys/nacl'

export interface ScryptCost {
  N: number
  r: number
  p: number
}

// The native objects themselves: the library's JavaScript around them loads some eighty modules.
async function nativeObject<T extends HybridObject<{ android: 'c++' }>>(name: string) {
  // Asked for before it is loaded, because a module that throws while loading ends the app, also
  // inside a `try`. The toolkit's generic development host has no such module.
  if (!TurboModuleRegistry.get('NitroModules')) return null
  const { NitroModules } = await import('react-native-nitro-modules')
  return NitroModules.hasHybridObject(name) ? NitroModules.createHybridObject<T>(name) : null
}

function bufferOf(bytes: Uint8Array): ArrayBuffer {
  return Uint8Array.from(bytes).buffer
}

export async function pbkdf2Sha512(
  password: Uint8Array,
  salt: Uint8Array,
  iterations: number,
  length: number,
): Promise<Uint8Array> {
  const native = await nativeObject<Pbkdf2>('Pbkdf2')
  if (!native) return pbkdf2Async(sha512, password, salt, { c: iterations, dkLen: length })
  const key = native.pbkdf2(bufferOf(password), bufferOf(salt), iterations, length, 'sha512')
  return new Uint8Array(await key)
}

export async function ed25519PublicKey(seed: Uint8Array): Promise<Uint8Array> {
  return nacl.sign.keyPair.fromSeed(seed).publicKey
}

export async function scrypt(
  password: Uint8Array,
  salt: Uint8Array,
  { N, r, p }: ScryptCost,
  length: number,
): Promise<Uint8Array> {
  // The native one rounds figures that make no sense; the other refuses them.
  const makesSense = [N, r, p].every((figure) => Number.isSafeInteger(figure) && figure > 0)
  const native = makesSense ? await nativeObject<Scrypt>('Scrypt') : null
  if (!native) return scryptAsync(password, salt, { N, r, p, dkLen: length })
  const memoryBytes = 128 * r * (N + p + 2)
  const key = native.deriveKey(bufferOf(password), bufferOf(salt), N, r, p, memoryBytes, length)
  return new Uint8Array(await key)
}
