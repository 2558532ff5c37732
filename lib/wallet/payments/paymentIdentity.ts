// What makes two transactions the same payment: who pays and what is done, not when it was signed.
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, concatBytes, utf8ToBytes } from '@noble/hashes/utils.js'

import { WalletKey } from '@/lib/wallet/WalletKey'

interface Key {
  toBytes(): Uint8Array
}

// What it says changes with the traffic on the chain, and wallet apps put in figures of their own.
const FEE_PROGRAM = new WalletKey('ComputeBudget111111111111111111111111111111')

export interface PaymentIdentity {
  id: string
  /** One digest for each instruction. */
  instructions: string[]
}

export function digestInstruction(programId: Key, accounts: readonly Key[], data: Uint8Array) {
  const keys = [programId, ...accounts].map((key) => Uint8Array.from(key.toBytes()))
  return bytesToHex(sha256(concatBytes(...keys, Uint8Array.from(data))))
}

export function identifyPayment(
  rpcUrl: string,
  payer: Key,
  instructions: readonly { programId: Key; keys: readonly { pubkey: Key }[]; data: Uint8Array }[],
): PaymentIdentity {
  const digests = instructions
    .filter(({ programId }) => !FEE_PROGRAM.equals(new WalletKey(programId.toBytes())))
    .map(({ programId, keys, data }) => {
      const accounts = keys.map(({ pubkey }) => pubkey)
      return digestInstruction(programId, accounts, data)
    })
  const text = [rpcUrl, bytesToHex(Uint8Array.from(payer.toBytes())), ...digests]
  return { id: bytesToHex(sha256(utf8ToBytes(text.join('\n')))), instructions: digests }
}
