import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, concatBytes, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js'

import { nacl } from '@/lib/wallet/keys/nacl'

const NONCE_BYTES = nacl.secretbox.nonceLength

/** The hex text of a secret in a NaCl box, its nonce in front. The same `lock` text opens it. */
export function sealKey(secret: Uint8Array, lock: string): string {
  const nonce = nacl.randomBytes(NONCE_BYTES)
  const box = nacl.secretbox(secret, nonce, sha256(utf8ToBytes(lock)))
  return bytesToHex(concatBytes(nonce, box))
}

export function openKey(sealed: string, lock: string): Uint8Array | null {
  try {
    const bytes = hexToBytes(sealed)
    const nonce = bytes.subarray(0, NONCE_BYTES)
    return nacl.secretbox.open(bytes.subarray(NONCE_BYTES), nonce, sha256(utf8ToBytes(lock)))
  } catch {
    return null
  }
}
