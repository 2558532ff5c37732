// The wire format of a Solana transaction that a wallet app outside has yet to sign.
import { bytesToHex } from '@noble/hashes/utils.js'

import { b58decode } from '@/lib/core/base58'

const KEY_BYTES = 32
const SIGNATURE_BYTES = 64
/**
 * An instruction names an account by an index of one byte, which reaches from 0 to 255.
 */
const MAX_ACCOUNTS = 256

interface Key {
  toBytes(): Uint8Array
}

export interface LegacyTransaction {
  feePayer?: Key | null
  recentBlockhash?: string | null
  instructions: readonly {
    programId: Key
    keys: readonly { pubkey: Key; isSigner: boolean; isWritable: boolean }[]
    data: Uint8Array
  }[]
}

interface Account {
  key: Uint8Array
  isSigner: boolean
  isWritable: boolean
}

export function b58decodeRaw(text: string | null | undefined): Uint8Array {
  try {
    return Uint8Array.from(b58decode(text))
  } catch {
    throw new Error('Non-base58 char')
  }
}

/**
 * Writes seven bits to a byte, lowest first, with the high bit set on each byte but the last. For
 * 300 the low bits are 44, written as 0xac, and 300 >> 7 leaves 2. Expects a whole number from
 * zero up.
 */
export function compactU16(value: number): number[] {
  const bytes: number[] = []
  for (; value > 0x7f; value >>= 7) bytes.push((value & 0x7f) | 0x80)
  return [...bytes, value]
}

/**
 * Signers come first, and writable before read-only within each group. The header holds nothing
 * but counts, so a reader tells the rights of an account from its place. Key bytes settle the
 * order among equals.
 */
function compareAccounts(a: Account, b: Account): number {
  if (a.isSigner !== b.isSigner) return a.isSigner ? -1 : 1
  if (a.isWritable !== b.isWritable) return a.isWritable ? -1 : 1
  const at = a.key.findIndex((byte, i) => byte !== b.key[i])
  return at < 0 ? 0 : a.key[at]! - b.key[at]!
}

function collectAccounts(feePayer: Key, instructions: LegacyTransaction['instructions']) {
  const accounts = new Map<string, Account>()
  const add = (pubkey: Key, isSigner: boolean, isWritable: boolean) => {
    const key = pubkey.toBytes()
    const id = bytesToHex(key)
    const known = accounts.get(id)
    // Rights only grow: a later mention without a right does not take back one given earlier.
    accounts.set(id, {
      key,
      isSigner: isSigner || !!known?.isSigner,
      isWritable: isWritable || !!known?.isWritable,
    })
  }

  add(feePayer, true, true)
  for (const { keys, programId } of instructions) {
    for (const { pubkey, isSigner, isWritable } of keys) add(pubkey, isSigner, isWritable)
    // A program asks for no rights, but needs a place in the list for its index.
    add(programId, false, false)
  }
  // A Map keeps the place of a key that is set again, so the fee payer is still first. It stays
  // out of the sort, which could put another writable signer before it.
  const [payer, ...others] = accounts.values()
  return [payer!, ...others.sort(compareAccounts)]
}

function decodeBlockhash(text: string | null | undefined): Uint8Array {
  if (!text) return new Uint8Array(KEY_BYTES)
  const bytes = b58decodeRaw(text)
  if (bytes.length !== KEY_BYTES) throw new Error('The recent blockhash is not 32 bytes long')
  return bytes
}

/** Every place for a signature is left at zero, also where the transaction already holds one. */
export function serializeLegacyTransaction(transaction: LegacyTransaction): Uint8Array {
  const { feePayer, recentBlockhash, instructions } = transaction
  if (!feePayer) throw new Error('The transaction has no fee payer')

  const accounts = collectAccounts(feePayer, instructions)
  if (accounts.length > MAX_ACCOUNTS) throw new Error('The transaction names too many accounts')
  const indexes = new Map(accounts.map(({ key }, index) => [bytesToHex(key), index]))
  // Finds an index for each key used below, because collectAccounts has added every program and
  // every listed account.
  const indexOf = (key: Key) => indexes.get(bytesToHex(key.toBytes()))!
  const signers = accounts.filter((account) => account.isSigner)
  const readOnly = (account: Account) => !account.isWritable

  // The parts stand in the order of the wire format, and their lengths are added up before the
  // buffer is made.
  const parts: ArrayLike<number>[] = [
    compactU16(signers.length),
    new Uint8Array(signers.length * SIGNATURE_BYTES),
    [
      signers.length,
      signers.filter(readOnly).length,
      accounts.filter((account) => !account.isSigner).filter(readOnly).length,
    ],
    compactU16(accounts.length),
    ...accounts.map((account) => account.key),
    decodeBlockhash(recentBlockhash),
    compactU16(instructions.length),
  ]
  for (const { programId, keys, data } of instructions) {
    parts.push([indexOf(programId)], compactU16(keys.length))
    parts.push(keys.map(({ pubkey }) => indexOf(pubkey)))
    parts.push(compactU16(data.length), data)
  }

  const bytes = new Uint8Array(parts.reduce((size, part) => size + part.length, 0))
  let at = 0
  for (const part of parts) {
    bytes.set(part, at)
    at += part.length
  }
  return bytes
}
