import { address } from '@solana/kit'
import {
  Connection,
  Keypair,
  LAMPORTS_PER_SOL,
  PublicKey,
  sendAndConfirmTransaction,
  SystemProgram,
  Transaction,
  TransactionMessage,
  VersionedTransaction,
} from '@solana/web3.js'
import assert from 'node:assert/strict'
import { mkdtemp, rm, truncate } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { after, before, test } from 'node:test'

import { BackendServer } from '../server'
import type { World } from '../world'
import { Chain } from './chain'
import { makeSolanaFamily } from './solanaFamily'

const server = new BackendServer()
const chain = new Chain(null)
let connection: Connection

before(async () => {
  const port = await server.listen(['127.0.0.1'], 0)
  server.open([makeSolanaFamily({ chain } as World)])
  connection = new Connection(`http://127.0.0.1:${port}/solana/devnet`, 'confirmed')
})
after(() => server.close())

async function fundedWallet() {
  const wallet = Keypair.generate()
  const signature = await connection.requestAirdrop(wallet.publicKey, 2 * LAMPORTS_PER_SOL)
  await connection.confirmTransaction({ signature, ...(await connection.getLatestBlockhash()) })
  return wallet
}

async function transfer(from: Keypair, to: PublicKey, lamports: number) {
  const transaction = new Transaction({
    feePayer: from.publicKey,
    ...(await connection.getLatestBlockhash()),
  }).add(SystemProgram.transfer({ fromPubkey: from.publicKey, toPubkey: to, lamports }))
  transaction.sign(from)
  return transaction
}

test('the client library moves lamports, confirms, and reads what happened', async () => {
  const sender = await fundedWallet()
  const receiver = Keypair.generate().publicKey

  const signature = await sendAndConfirmTransaction(
    connection,
    new Transaction().add(
      SystemProgram.transfer({
        fromPubkey: sender.publicKey,
        toPubkey: receiver,
        lamports: LAMPORTS_PER_SOL,
      }),
    ),
    [sender],
  )

  assert.equal(await connection.getBalance(receiver), LAMPORTS_PER_SOL)
  assert.equal(await connection.getBalance(sender.publicKey), LAMPORTS_PER_SOL - 5000)

  const read = await connection.getTransaction(signature, { maxSupportedTransactionVersion: 0 })
  assert.deepEqual(read?.meta?.postBalances.slice(0, 2), [
    LAMPORTS_PER_SOL - 5000,
    LAMPORTS_PER_SOL,
  ])
  assert.equal(read?.meta?.fee, 5000)
  const [latest] = await connection.getSignaturesForAddress(receiver)
  assert.equal(latest?.signature, signature)
})

test('a versioned transaction lands, and its fee is told beforehand', async () => {
  const sender = await fundedWallet()
  const receiver = Keypair.generate().publicKey
  const { blockhash } = await connection.getLatestBlockhash()
  const message = new TransactionMessage({
    payerKey: sender.publicKey,
    recentBlockhash: blockhash,
    instructions: [
      SystemProgram.transfer({
        fromPubkey: sender.publicKey,
        toPubkey: receiver,
        lamports: LAMPORTS_PER_SOL,
      }),
    ],
  }).compileToV0Message()
  const transaction = new VersionedTransaction(message)

  assert.equal((await connection.getFeeForMessage(message)).value, 5000)
  assert.equal((await connection.simulateTransaction(transaction)).value.err, null)
  transaction.sign([sender])
  await connection.sendTransaction(transaction)
  assert.equal(await connection.getBalance(receiver), LAMPORTS_PER_SOL)
})

const refusals: [string, (tx: Transaction) => Promise<Buffer> | Buffer, RegExp][] = [
  [
    'a broken signature',
    (tx) => {
      const wire = tx.serialize()
      wire.writeUInt8(wire.readUInt8(10) ^ 1, 10)
      return wire
    },
    /signature verification failure/,
  ],
  [
    'an expired blockhash',
    (tx) => {
      chain.ledger('devnet').skipSlots(151)
      return tx.serialize()
    },
    /Blockhash not found/,
  ],
  [
    'a duplicate',
    async (tx) => {
      await connection.sendRawTransaction(tx.serialize())
      return tx.serialize()
    },
    /already been processed/,
  ],
]

for (const [name, prepare, problem] of refusals) {
  test(`${name} is refused and moves nothing`, async () => {
    const sender = await fundedWallet()
    const receiver = Keypair.generate().publicKey
    const wire = await prepare(await transfer(sender, receiver, LAMPORTS_PER_SOL))
    const held = await connection.getBalance(sender.publicKey)

    await assert.rejects(connection.sendRawTransaction(wire), problem)
    await connection.sendRawTransaction(wire, { skipPreflight: true })
    assert.equal(await connection.getBalance(sender.publicKey), held)
  })
}

test('a transaction that fails in its program pays the fee, and its status says why', async () => {
  const sender = await fundedWallet()
  const wire = (
    await transfer(sender, Keypair.generate().publicKey, 5 * LAMPORTS_PER_SOL)
  ).serialize()

  await assert.rejects(connection.sendRawTransaction(wire), /custom program error: 0x1/)
  const signature = await connection.sendRawTransaction(wire, { skipPreflight: true })

  const { value } = await connection.getSignatureStatus(signature)
  assert.deepEqual(value?.err, { InstructionError: [0, { Custom: 1 }] })
  assert.equal(await connection.getBalance(sender.publicKey), 2 * LAMPORTS_PER_SOL - 5000)
})

test('accounts come back after a restart, and a damaged file starts a new ledger', async (t) => {
  const dir = await mkdtemp(join(tmpdir(), 'kesro-chain-'))
  t.after(() => rm(dir, { recursive: true }))
  const wallet = address(Keypair.generate().publicKey.toBase58())

  const first = new Chain(dir)
  const signature = first.ledger('devnet').airdrop(wallet, LAMPORTS_PER_SOL)
  await first.close()

  const second = new Chain(dir).ledger('devnet')
  assert.equal(second.account(wallet)?.lamports, BigInt(LAMPORTS_PER_SOL))
  assert.equal(second.transaction(signature)?.err, null)

  await truncate(join(dir, 'devnet.ledger'), 5000)
  t.mock.method(console, 'log', () => {})
  assert.equal(new Chain(dir).ledger('devnet').account(wallet), null)
})
