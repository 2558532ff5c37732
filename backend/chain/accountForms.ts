/*
 * Writes ledger accounts in the forms that RPC clients ask for, and tests accounts against their
 * filters. writeAccount supplies the common fields and leaves the data to writeData, which picks
 * the encoding. An encoding it doesn't know ends in an invalid-params error.
 */
import {
  getBase58Decoder,
  getBase58Encoder,
  getBase64Decoder,
  type Address,
  type EncodedAccount,
} from '@solana/kit'

import type { Ledger } from './ledger'
import { invalidParams } from './rpcError'
import { readTokenAccount, TOKEN_PROGRAMS } from './tokenAccounts'

export interface AccountOptions {
  encoding?: string
  dataSlice?: { offset: number; length: number }
}

export type AccountFilter =
  { dataSize: number } | { memcmp: { offset: number; bytes: string; encoding?: string } }

/** An account as a node's answers write it. */
export function writeAccount(
  ledger: Ledger,
  account: EncodedAccount,
  { encoding, dataSlice }: AccountOptions = {},
) {
  // JSON has no bigint, so lamports become a number. The space is that of the whole account, even
  // when only a slice of its data is written.
  return {
    lamports: Number(account.lamports),
    owner: account.programAddress,
    data: writeData(ledger, account, encoding, dataSlice),
    executable: account.executable,
    rentEpoch: 2 ** 64,
    space: account.data.length,
  }
}

function writeData(
  ledger: Ledger,
  account: EncodedAccount,
  encoding: string | undefined,
  slice: AccountOptions['dataSlice'],
) {
  // Only token accounts have a parsed form, and it ignores the slice. Other accounts go on below
  // and are written as base64.
  if (encoding === 'jsonParsed') {
    const info = readTokenAccount(account, (address: Address) => ledger.account(address))
    const program = TOKEN_PROGRAMS.get(account.programAddress)
    if (info) return { program, parsed: { type: 'account', info }, space: account.data.length }
  }

  // A slice that reaches past the end comes out shorter, or empty.
  const data = slice
    ? account.data.slice(slice.offset, slice.offset + slice.length)
    : account.data.slice()
  switch (encoding) {
    case 'base64':
    case 'jsonParsed':
      return [getBase64Decoder().decode(data), 'base64']
    case 'base58':
    case undefined: {
      // The limit applies after slicing, so 32 bytes of a 165-byte account may still be written as
      // base58.
      if (data.length > 128) {
        throw invalidParams(
          'Encoded binary (base 58) data should be less than 128 bytes, please use Base64 encoding.',
        )
      }
      const text = getBase58Decoder().decode(data)
      // A named encoding is answered with a pair, an unnamed one with the bare text.
      return encoding ? [text, encoding] : text
    }
    default:
      throw invalidParams(`Invalid params: unknown encoding ${encoding}`)
  }
}

export function passes({ data }: EncodedAccount, filter: AccountFilter): boolean {
  if ('dataSize' in filter) return data.length === filter.dataSize
  const { offset, bytes, encoding } = filter.memcmp
  const wanted =
    encoding === 'base64' ? Buffer.from(bytes, 'base64') : getBase58Encoder().encode(bytes)
  // Beyond the end of the data the byte is undefined and matches nothing, so accounts that are too
  // short fail.
  return wanted.every((byte, index) => data[offset + index] === byte)
}
