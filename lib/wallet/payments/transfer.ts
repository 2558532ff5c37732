// Unsigned transfers of SOL and of tokens, for the wallet to sign and send.
import type { Connection, PublicKey, Transaction, TransactionInstruction } from '@solana/web3.js'
import { Buffer } from 'buffer'

const TOKEN_PROGRAM = 'TokenkegQfeZyiNwAJbNbGKPFXCWuBvf9Ss623VQ5DA'
const TOKEN_ACCOUNT_PROGRAM = 'ATokenGPvbdGVxr1b2hvZbsiqW5xWH25efTNsLJA8knL'

const LAMPORTS_PER_SOL = 1_000_000_000
const TRANSFER = 3

/** The wallet's own kind of key or the chain library's. */
type AnyKey = { toBytes(): Uint8Array }

/**
 * The library is imported at the first call instead of with this module; later calls get the same
 * loaded module back.
 */
const loadChain = () => import('@/lib/wallet/cluster')

// Floored: never more than was typed, though binary fractions make 1.005 SOL one lamport less.
function toBaseUnits(amount: number, unitsPerWhole: number): number {
  return Math.floor(amount * unitsPerWhole)
}

/**
 * Puts the instructions in the order given and ties them to a fresh blockhash. The chain accepts
 * the result only while that blockhash is recent, so it should be signed soon after this returns.
 */
async function makeTransaction(
  connection: Connection,
  feePayer: PublicKey,
  instructions: TransactionInstruction[],
): Promise<Transaction> {
  const { Transaction } = await loadChain()
  const { blockhash } = await connection.getLatestBlockhash('confirmed')
  const transaction = new Transaction().add(...instructions)
  transaction.feePayer = feePayer
  transaction.recentBlockhash = blockhash
  return transaction
}

export async function sendSOL(
  connection: Connection,
  fromPublicKey: AnyKey,
  toAddress: string,
  amountSOL: number,
): Promise<Transaction> {
  const { PublicKey, SystemProgram } = await loadChain()
  // Going through the raw bytes gives the chain library a key of its own class, whichever kind the
  // caller holds.
  const sender = new PublicKey(fromPublicKey.toBytes())
  const transfer = SystemProgram.transfer({
    fromPubkey: sender,
    toPubkey: new PublicKey(toAddress),
    lamports: toBaseUnits(amountSOL, LAMPORTS_PER_SOL),
  })
  return makeTransaction(connection, sender, [transfer])
}

/** Opens the recipient's account for the token on the way, where there is none yet. */
export async function sendSPLToken(
  connection: Connection,
  fromPublicKey: AnyKey,
  toAddress: string,
  mintAddress: string,
  amount: number,
  decimals: number,
): Promise<Transaction> {
  const { PublicKey, SystemProgram, TransactionInstruction } = await loadChain()
  const tokenProgram = new PublicKey(TOKEN_PROGRAM)
  const accountProgram = new PublicKey(TOKEN_ACCOUNT_PROGRAM)
  const sender = new PublicKey(fromPublicKey.toBytes())
  const recipient = new PublicKey(toAddress)
  const mint = new PublicKey(mintAddress)

  // Derives the account in which an owner holds this token. The seeds must stay in the order
  // owner, token program, mint: another order gives another address. The second value of the
  // result, the bump, is not needed here.
  const accountOf = (owner: PublicKey) => {
    const seeds = [owner, tokenProgram, mint].map((key) => key.toBytes())
    return PublicKey.findProgramAddressSync(seeds, accountProgram)[0]
  }
  const reads = (pubkey: PublicKey) => ({ pubkey, isSigner: false, isWritable: false })
  const writes = (pubkey: PublicKey) => ({ pubkey, isSigner: false, isWritable: true })
  const destination = accountOf(recipient)

  // Every byte starts as 3, then the amount overwrites bytes 1 to 8, so that only byte 0 keeps the
  // instruction's number. An amount of 1.5 with 6 decimals is 1,500,000 units, which gives 03 60
  // e3 16 00 00 00 00 00.
  const data = Buffer.alloc(9, TRANSFER)
  // Refuses what is negative or no number.
  data.writeBigUInt64LE(BigInt(toBaseUnits(amount, 10 ** decimals)), 1)
  const transfer = new TransactionInstruction({
    programId: tokenProgram,
    keys: [
      writes(accountOf(sender)),
      writes(destination),
      { pubkey: sender, isSigner: true, isWritable: false },
    ],
    data,
  })
  // Null means that the recipient has no account for this mint, and a transfer to it would fail.
  if (await connection.getAccountInfo(destination)) {
    return makeTransaction(connection, sender, [transfer])
  }

  const create = new TransactionInstruction({
    programId: accountProgram,
    keys: [
      { pubkey: sender, isSigner: true, isWritable: true },
      writes(destination),
      reads(recipient),
      reads(mint),
      reads(SystemProgram.programId),
      reads(tokenProgram),
    ],
    data: Buffer.alloc(0),
  })
  // The account must exist before the transfer runs, so the order matters. Both share one
  // transaction: if the transfer fails, the account is not opened either.
  return makeTransaction(connection, sender, [create, transfer])
}
