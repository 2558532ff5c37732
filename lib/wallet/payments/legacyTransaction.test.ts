/*
 * Holds the serializer against the Solana library: for two transactions the bytes must be equal,
 * and in the test of merged rights the library reads them back. The other tests pin the compact
 * lengths, the sorting of accounts, the blank signature places, the refusals and the smallest
 * transaction.
 */
import { Keypair, PublicKey, SystemProgram, Transaction } from '@solana/web3.js'

import { compactU16, serializeLegacyTransaction } from '@/lib/wallet/payments/legacyTransaction'

/**
 * Lays the given bytes over the end of 32 sevens, so keyOf(200) is 31 sevens and then 200. For i =
 * 31 the index is 31 - 32 + 1 = 0; smaller places give a negative index, find nothing and keep the
 * 7.
 */
const keyOf = (...bytes: number[]) =>
  new PublicKey(new Uint8Array(32).fill(7).map((fill, i) => bytes[i - 32 + bytes.length] ?? fill))
const [payer, program] = [keyOf(200), keyOf(1)]
const BLOCKHASH = keyOf(99).toBase58()
/**
 * Where the message header starts when the fee payer signs alone: after one length byte and one
 * signature.
 */
const HEADER_AT = 1 + 64

function transactionOf(...instructions: Transaction['instructions']) {
  const transaction = new Transaction({ feePayer: payer, recentBlockhash: BLOCKHASH })
  transaction.instructions = instructions
  return transaction
}

const account = (pubkey: PublicKey, isSigner: boolean, isWritable: boolean) => ({
  pubkey,
  isSigner,
  isWritable,
})

/** What the chain library reads out of our bytes: each account with its rights, in order. */
function accountsOf(bytes: Uint8Array) {
  const message = Transaction.from(bytes).compileMessage()
  return message.accountKeys.map((key, index) => [
    key.toBase58(),
    message.isAccountSigner(index),
    message.isAccountWritable(index),
  ])
}

// 127 and 128 stand on both sides of the step to a second byte, and 16384 is the first value that
// needs three.
it.each([
  [0, [0]],
  [127, [0x7f]],
  [128, [0x80, 1]],
  [300, [0xac, 2]],
  [16384, [0x80, 0x80, 1]],
  [65535, [0xff, 0xff, 3]],
])('writes the length %i as %j', (value, bytes) => {
  expect(compactU16(value)).toEqual(bytes)
})

const transfer = SystemProgram.transfer({ fromPubkey: payer, toPubkey: keyOf(3), lamports: 5 })
/**
 * The payer is listed without rights and must still come out as a writable signer. The 200 bytes
 * of data need a length of two bytes.
 */
const message = {
  programId: program,
  keys: [
    account(payer, false, false),
    account(keyOf(4), true, false),
    account(keyOf(5), false, true),
  ],
  data: Buffer.alloc(200, 9),
}

it.each([
  ['a transfer', transactionOf(transfer), 215],
  [
    'a second signer and long data',
    transactionOf(message),
    1 + 128 + 3 + 1 + 4 * 32 + 32 + 1 + 5 + 2 + 200,
  ],
])('writes %s byte for byte as the chain library does', (_case, transaction, size) => {
  const bytes = serializeLegacyTransaction(transaction)
  expect(bytes).toHaveLength(size)
  // Nobody has signed yet, and with these checks on the library would throw.
  const theirs = transaction.serialize({ requireAllSignatures: false, verifySignatures: false })
  expect([...bytes]).toEqual([...theirs])
})

// Each right comes from a different instruction, and being called as a program takes none away
// from the shared account.
it('gives an account the most that any instruction asks for it', () => {
  const [shared, wantsToSign] = [keyOf(10), keyOf(11)]
  const bytes = serializeLegacyTransaction(
    transactionOf(
      {
        programId: program,
        keys: [account(shared, false, false), account(wantsToSign, false, true)],
        data: Buffer.alloc(0),
      },
      {
        programId: shared,
        keys: [account(shared, false, true), account(wantsToSign, true, false)],
        data: Buffer.alloc(0),
      },
    ),
  )
  expect(accountsOf(bytes)).toEqual([
    [payer.toBase58(), true, true],
    [wantsToSign.toBase58(), true, true],
    [shared.toBase58(), false, true],
    [program.toBase58(), false, false],
  ])
})

it('orders accounts of one kind by their bytes', () => {
  const keys = [keyOf(9), keyOf(250), keyOf(2)].map((key) => account(key, false, true))
  const bytes = serializeLegacyTransaction(
    transactionOf({ programId: program, keys, data: Buffer.alloc(0) }),
  )
  // Skips the three header bytes, the account count and the fee payer at place 0, then reads the
  // last byte of each key, the only one that differs.
  const lastBytes = [1, 2, 3].map((place) => bytes[HEADER_AT + 3 + 1 + place * 32 + 31])
  expect(lastBytes).toEqual([2, 9, 250])
})

it('leaves the place of a signature that is already there empty', () => {
  const signer = Keypair.generate()
  const transaction = transactionOf({
    programId: program,
    keys: [account(signer.publicKey, true, true)],
    data: Buffer.alloc(0),
  })
  transaction.partialSign(signer)
  expect(
    serializeLegacyTransaction(transaction)
      .slice(1, 129)
      .every((byte) => byte === 0),
  ).toBe(true)
})

it.each([
  ['no fee payer', { instructions: [] }, 'no fee payer'],
  [
    'a letter off the alphabet',
    { feePayer: payer, recentBlockhash: '0', instructions: [] },
    'Non-base58 char',
  ],
  [
    'a letter of another script',
    { feePayer: payer, recentBlockhash: 'ж', instructions: [] },
    'Non-base58 char',
  ],
  ['a short blockhash', { feePayer: payer, recentBlockhash: 'abc', instructions: [] }, '32 bytes'],
])('refuses %s', (_case, transaction, problem) => {
  expect(() => serializeLegacyTransaction(transaction)).toThrow(problem)
})

it('writes the least there can be, with zeros in place of a missing blockhash', () => {
  const bytes = serializeLegacyTransaction({ feePayer: payer, instructions: [] })
  // One signature place, its 64 zeros, the header 1, 0, 0 and a count of one account.
  expect([...bytes.slice(0, 1 + 64 + 4)]).toEqual([1, ...Array(64).fill(0), 1, 0, 0, 1])
  // The 32 bytes of the blockhash and an instruction count of zero.
  expect([...bytes.slice(-33)]).toEqual(Array(33).fill(0))
  expect(bytes).toHaveLength(134)
})
