import { nacl } from '@/lib/wallet/keys/nacl'
import { WalletKey } from '@/lib/wallet/WalletKey'

export interface WalletKeypair {
  publicKey: WalletKey
  /** The 32 bytes of the seed, then those of the public key. */
  secretKey: Uint8Array
}

export function keypairFromSeed(seed: Uint8Array): WalletKeypair {
  const { publicKey, secretKey } = nacl.sign.keyPair.fromSeed(seed)
  return { publicKey: new WalletKey(publicKey), secretKey }
}

export function keypairFromSecretKey(secretKey: Uint8Array): WalletKeypair {
  return { publicKey: new WalletKey(secretKey.subarray(32)), secretKey }
}
