import {
  getBase58Decoder,
  getCompiledTransactionMessageDecoder,
  getTransactionDecoder,
  type Transaction,
} from '@solana/kit'

type AnyMessage = ReturnType<ReturnType<typeof getCompiledTransactionMessageDecoder>['decode']>

export interface ReadTransaction {
  signature: string
  wire: Uint8Array
  transaction: Transaction
  message: Exclude<AnyMessage, { version: 1 }>
}

/** Throws when the bytes are no transaction. */
export function readTransaction(wire: Uint8Array): ReadTransaction {
  const transaction = getTransactionDecoder().decode(wire)
  const message = getCompiledTransactionMessageDecoder().decode(transaction.messageBytes)
  if (message.version === 1) throw new Error('Transaction version 1 is not supported')

  const [first] = Object.values(transaction.signatures)
  const signature = getBase58Decoder().decode(first ?? new Uint8Array(64))
  return { signature, wire, transaction, message }
}
