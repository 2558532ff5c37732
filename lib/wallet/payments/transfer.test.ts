/*
 * Sends what sendSOL and sendSPLToken build to a test ledger and reads the balances back from
 * there. One payer, funded before the tests, signs and pays for everything. The token test first
 * makes its own mint, and makeToken itself uses sendSPLToken to open the payer's account.
 */
import { Buffer } from 'buffer'

import * as chain from '@/lib/wallet/cluster'
import { sendSOL, sendSPLToken } from '@/lib/wallet/payments/transfer'
import { ledger, openLedger } from '@/lib/wallet/testLedger'

const SOL = 1_000_000_000
const TOKEN_PROGRAM = new chain.PublicKey('TokenkegQfeZyiNwAJbNbGKPFXCWuBvf9Ss623VQ5DA')
const MINT_BYTES = 82
const DECIMALS = 6

const payer = chain.Keypair.generate()

openLedger()
beforeAll(async () => void (await ledger.requestAirdrop(payer.publicKey, 10 * SOL)))

async function send(transaction: chain.Transaction, ...others: chain.Keypair[]) {
  transaction.sign(payer, ...others)
  const signature = await ledger.sendRawTransaction(transaction.serialize())
  // A transaction can be accepted and still fail. An unknown signature fails here too, as its err
  // is undefined and not null.
  expect((await ledger.getSignatureStatus(signature)).value?.err).toBeNull()
}

/** A new token, its first account and 100 of it in there, all by the token program itself. */
async function makeToken(): Promise<chain.PublicKey> {
  const mint = chain.Keypair.generate()
  // Both steps share one transaction: the account is created with 82 bytes under the token
  // program, which then sets it up with 6 decimals and the payer's key. The mint signs for its own
  // creation.
  const transaction = new chain.Transaction().add(
    chain.SystemProgram.createAccount({
      fromPubkey: payer.publicKey,
      newAccountPubkey: mint.publicKey,
      lamports: await ledger.getMinimumBalanceForRentExemption(MINT_BYTES),
      space: MINT_BYTES,
      programId: TOKEN_PROGRAM,
    }),
    new chain.TransactionInstruction({
      programId: TOKEN_PROGRAM,
      keys: [{ pubkey: mint.publicKey, isSigner: false, isWritable: true }],
      data: Buffer.from([20, DECIMALS, ...payer.publicKey.toBytes(), 0]),
    }),
  )
  transaction.feePayer = payer.publicKey
  transaction.recentBlockhash = (await ledger.getLatestBlockhash()).blockhash
  await send(transaction, mint)

  // Nothing sent to oneself opens the account.
  const opening = await sendSPLToken(
    ledger,
    payer.publicKey,
    payer.publicKey.toBase58(),
    mint.publicKey.toBase58(),
    0,
    DECIMALS,
  )
  // The payer has no account for this mint yet, so the first instruction is the one that opens it,
  // and its second key is that account.
  const account = opening.instructions[0]!.keys[1]!.pubkey
  // The first byte keeps the 7; the amount overwrites the other eight. 100_000_000 units at 6
  // decimals are 100 tokens.
  const amount = Buffer.alloc(9, 7)
  amount.writeBigUInt64LE(100_000_000n, 1)
  opening.add(
    new chain.TransactionInstruction({
      programId: TOKEN_PROGRAM,
      keys: [
        { pubkey: mint.publicKey, isSigner: false, isWritable: true },
        { pubkey: account, isSigner: false, isWritable: true },
        { pubkey: payer.publicKey, isSigner: true, isWritable: false },
      ],
      data: amount,
    }),
  )
  await send(opening)
  return mint.publicKey
}

it('moves SOL, rounded down to a lamport', async () => {
  const recipient = chain.Keypair.generate().publicKey
  await send(await sendSOL(ledger, payer.publicKey, recipient.toBase58(), 1.005))
  // The nearest double to 1.005 lies just below it, so the product falls short of 1_005_000_000
  // and rounds down to 1_004_999_999.
  expect(await ledger.getBalance(recipient)).toBe(1_004_999_999)
})

it('moves a token, and opens an account for whoever has none', async () => {
  const mint = await makeToken()
  const recipient = chain.Keypair.generate().publicKey
  const pay = () =>
    sendSPLToken(ledger, payer.publicKey, recipient.toBase58(), mint.toBase58(), 1.005, DECIMALS)

  const first = await pay()
  // One instruction opens the recipient's account, the other moves the token. The second payment
  // finds the account and needs only the transfer.
  expect(first.instructions).toHaveLength(2)
  await send(first)
  const second = await pay()
  expect(second.instructions).toHaveLength(1)
  await send(second)

  const account = second.instructions[0]!.keys[1]!.pubkey
  const { data } = (await ledger.getAccountInfo(account))!
  // A token account holds its mint in bytes 0 to 31, its owner in 32 to 63 and then the amount as
  // a little-endian u64.
  expect(new chain.PublicKey(data.subarray(32, 64))).toEqual(recipient)
  expect(data.readBigUInt64LE(64)).toBe(2n * 1_004_999n)
})

it.each([-1, NaN, Infinity])('builds nothing for the amount %d', async (amount) => {
  const { publicKey } = payer
  const address = publicKey.toBase58()
  await expect(sendSOL(ledger, publicKey, address, amount)).rejects.toThrow()
  await expect(sendSPLToken(ledger, publicKey, address, address, amount, 6)).rejects.toThrow()
})
