// How every transaction and message of the app gets its signature: with the key on this device,
// with the one behind the fingerprint, or by the person's wallet app.
import type {
  PublicKey,
  Signer,
  Transaction,
  TransactionInstruction,
  VersionedTransaction,
} from '@solana/web3.js'
import { Buffer } from 'buffer'

import { b58encode } from '@/lib/core/base58'
import { getPasskeyKeypair } from '@/lib/wallet/keys/biometricWallet'
import { getWalletAppOpener } from '@/lib/wallet/payments/externalWallet'
import type { WalletKeypair } from '@/lib/wallet/keys/keypair'
import { nacl } from '@/lib/wallet/keys/nacl'
import { identifyPayment } from '@/lib/wallet/payments/paymentIdentity'
import { payOnce } from '@/lib/wallet/payments/payOnce'
import { getLatestBlockhash, getWalletRpcUrl } from '@/lib/wallet/payments/rpc'
import { retrieveKeypair } from '@/lib/wallet/keys/seedWallet'
import { isSettled } from '@/lib/wallet/payments/sentPayments'
import { type WalletAppLink, withWalletApp } from '@/lib/wallet/payments/walletApp'
import {
  hasSignatureOfAnother,
  payWithWalletApp,
  toPayload,
} from '@/lib/wallet/payments/walletAppPayment'
import type { WalletKey } from '@/lib/wallet/WalletKey'

/** Returns an unsigned transaction for the key that will pay its fee. */
export type TransactionBuilder = (payer: PublicKey) => Transaction | Promise<Transaction>

export type WalletKind = 'demo' | 'biometric' | 'local' | 'external'

export interface SigningWallet {
  kind: WalletKind
  publicKey: WalletKey
  app: WalletAppLink & { onAccount: (publicKey: WalletKey) => void }
}

export interface SignOptions {
  /**
   * Keeps the blockhash and fee payer that a legacy transaction came with. Versioned ones keep
   * theirs in any case.
   */
  preserveBlockhash?: boolean
}

const NO_WALLET_APP = 'Mobile wallet adapter not available.'
const DEMO_ID_CHARACTERS = 13
const ADVANCE_NONCE = 4
const BLOCK_MS = 400
const NEW_BLOCK_MS = 30_000

/**
 * Both kinds of device key share one shape, so openKeypair needs no branch. whatNow is added only
 * when paying; the other ways of signing show noKey alone.
 */
const ON_DEVICE = {
  biometric: {
    getKeypair: getPasskeyKeypair,
    noKey: 'Biometric authentication failed.',
    whatNow: 'Please try again.',
  },
  local: {
    getKeypair: retrieveKeypair,
    noKey: 'Local wallet keypair not found.',
    whatNow: 'Please re-import your wallet.',
  },
}

type DeviceKind = keyof typeof ON_DEVICE

/**
 * The key that the device opens may be another wallet's by now: a new one was stored and not
 * connected, or another tab did both. It must not pay for the wallet that the person sees.
 */
async function openKeypair(
  kind: DeviceKind,
  publicKey: WalletKey,
  problem = ON_DEVICE[kind].noKey,
): Promise<WalletKeypair> {
  const keypair = await ON_DEVICE[kind].getKeypair()
  // A missing keypair and one of another wallet end in the same error.
  if (keypair?.publicKey.equals(publicKey)) return keypair
  throw new Error(problem)
}

function toSigner({ secretKey }: WalletKeypair, publicKey: PublicKey): Signer {
  return { publicKey, secretKey }
}

/**
 * Finds a nonce that was put in as a plain instruction, without nonceInfo. The system program's
 * key is 32 zero bytes, and its data opens with the instruction's number as four little-endian
 * bytes: 4, 0, 0, 0 reads as 4. Only the first instruction counts, as on the chain.
 */
function startsWithNonce([first]: TransactionInstruction[]): boolean {
  if (!first || first.data.length < 4) return false
  const isSystem = first.programId.toBytes().every((byte) => byte === 0)
  return isSystem && Buffer.from(first.data).readUInt32LE(0) === ADVANCE_NONCE
}

/** Blockhashes that were put in here, so that a transaction handed in again gets a fresh one. */
const ownBlockhashes = new WeakMap<Transaction, string>()

async function payOnDevice(
  kind: DeviceKind,
  publicKey: WalletKey,
  given: Transaction | TransactionBuilder,
) {
  const { noKey, whatNow } = ON_DEVICE[kind]
  // Read once and used for the payment's identity, the blockhash and the record alike, so a change
  // of network during the waits below cannot split one payment over two clusters.
  const rpcUrl = getWalletRpcUrl()
  // Comes before the builder runs, so without the right key nothing is built and the node is not
  // asked.
  const keypair = await openKeypair(kind, publicKey, `${noKey} ${whatNow}`)
  const { PublicKey } = await import('@/lib/wallet/cluster')
  const payer = new PublicKey(keypair.publicKey.toBytes())

  const transaction = typeof given === 'function' ? await given(payer) : given
  const { recentBlockhash, nonceInfo } = transaction
  // True for a transaction without a blockhash, or with the one that an earlier call put in here.
  // A nonce, or a blockhash that the caller or builder chose, is left alone, since replacing it
  // would change what they asked for.
  const isBlockhashOurs =
    !nonceInfo && (!recentBlockhash || recentBlockhash === ownBlockhashes.get(transaction))
  transaction.feePayer ??= payer
  // Needs the fee payer set just above. The blockhash is no part of the identity, so the same
  // payment built again later gets the same id.
  const payment = identifyPayment(rpcUrl, transaction.feePayer, transaction.instructions)
  // After the builder: a blockhash that it has put in stays good no longer than this one.
  let latest = await getLatestBlockhash(rpcUrl)

  const sign = async () => {
    const deadline = Date.now() + NEW_BLOCK_MS
    for (;;) {
      if (isBlockhashOurs) {
        transaction.recentBlockhash = latest.blockhash
        ownBlockhashes.set(transaction, latest.blockhash)
      }
      // Unlike sign, partialSign does not throw away the signatures that others have already
      // given.
      transaction.partialSign(toSigner(keypair, payer))
      const signature = b58encode(transaction.signature)
      // Ed25519 gives the same signature for the same bytes, so a settled signature means that
      // this blockhash was already used for this very payment. Only a newer blockhash makes it a
      // new transaction. With a foreign blockhash or a nonce another round would sign the same
      // bytes again, so that result is returned at once.
      if (!isBlockhashOurs || !isSettled(signature)) {
        return {
          rpcUrl,
          payer: keypair.publicKey.toBase58(),
          bytes: transaction.serialize().toString('base64'),
          signature,
          lastValidBlockHeight: latest.lastValidBlockHeight,
          hasNonce: !!nonceInfo || startsWithNonce(transaction.instructions),
          sentAt: Date.now(),
          instructions: payment.instructions,
          sinceSlot: latest.slot,
        }
      }
      // With 400 ms between rounds, about 75 fit into the 30 seconds at most; slow answers from
      // the node make them fewer.
      if (Date.now() > deadline) {
        throw new Error('Solana stands still at the moment. Nothing was sent. Try again later.')
      }
      await new Promise((resolve) => setTimeout(resolve, BLOCK_MS))
      latest = await getLatestBlockhash(rpcUrl)
    }
  }
  // sign is handed over as a function, so nothing is signed until payOnce calls it.
  return payOnce(payment.id, sign, 'Transaction was not confirmed on-chain within 30s.')
}

export async function signAndSendTransaction(
  { kind, publicKey, app }: SigningWallet,
  given: Transaction | TransactionBuilder,
): Promise<string> {
  switch (kind) {
    case 'demo':
      // The slice cuts off the leading "0." and keeps up to 13 characters. A short fraction gives
      // fewer: 0.5 is "0.i" in base 36 and ends as "DemoTxi".
      return `DemoTx${Math.random()
        .toString(36)
        .slice(2, 2 + DEMO_ID_CHARACTERS)}`
    case 'external':
      return payWithWalletApp(given, publicKey, app)
    default:
      return payOnDevice(kind, publicKey, given)
  }
}

function isVersioned(
  transaction: Transaction | VersionedTransaction,
): transaction is VersionedTransaction {
  // Only versioned transactions have this property. Looking for it spares loading the web3 classes
  // just to tell the two apart.
  return 'version' in transaction
}

async function prepare(
  transactions: readonly Transaction[],
  { kind, publicKey }: Pick<SigningWallet, 'kind' | 'publicKey'>,
) {
  // One blockhash serves the whole batch, so all its transactions go stale together.
  const { blockhash } = await getLatestBlockhash()
  const { PublicKey } = await import('@/lib/wallet/cluster')
  for (const transaction of transactions) {
    // A new blockhash or fee payer changes the signed message and would void the signature that
    // somebody else has given.
    if (kind === 'external' && hasSignatureOfAnother(transaction, publicKey)) continue
    transaction.recentBlockhash = blockhash
    transaction.feePayer = new PublicKey(publicKey.toBytes())
  }
}

async function signPayloads(payloads: string[], app: WalletAppLink): Promise<Uint8Array[]> {
  const open = getWalletAppOpener()
  if (!open) throw new Error(NO_WALLET_APP)
  const { signed_payloads: signed } = await withWalletApp(open, app, (wallet) =>
    wallet.signTransactions({ payloads }),
  )
  // Callers read the results by position, so a short answer must fail here and not as an undefined
  // entry later.
  if (signed.length < payloads.length) throw new Error('Wallet did not return signed transaction')
  return signed.map((payload) => Buffer.from(payload, 'base64'))
}

export async function signTransaction<T extends Transaction | VersionedTransaction>(
  { kind, publicKey, app }: SigningWallet,
  transaction: T,
  { preserveBlockhash = false }: SignOptions = {},
): Promise<T> {
  if (kind === 'demo') return transaction
  // Checked before prepare, so that without a wallet app the transaction stays as it was and the
  // node is not asked.
  if (kind === 'external' && !getWalletAppOpener()) throw new Error(NO_WALLET_APP)
  if (!isVersioned(transaction) && !preserveBlockhash)
    await prepare([transaction], { kind, publicKey })

  const { PublicKey, Transaction, VersionedTransaction } = await import('@/lib/wallet/cluster')
  if (kind === 'external') {
    const [signed] = await signPayloads([toPayload(transaction)], app)
    // The wallet app returns bytes, so the caller gets a new object and the one passed in stays
    // unsigned. On the device the same object is signed in place and returned.
    const parsed = isVersioned(transaction)
      ? VersionedTransaction.deserialize(signed!)
      : Transaction.from(signed!)
    return parsed as T
  }
  const keypair = await openKeypair(kind, publicKey)
  const signer = toSigner(keypair, new PublicKey(keypair.publicKey.toBytes()))
  if (isVersioned(transaction)) transaction.sign([signer])
  else transaction.sign(signer)
  return transaction
}

export async function signAllTransactions(
  { kind, publicKey, app }: SigningWallet,
  transactions: Transaction[],
): Promise<Transaction[]> {
  if (kind === 'demo') return transactions
  if (kind === 'external' && !getWalletAppOpener()) throw new Error(NO_WALLET_APP)
  await prepare(transactions, { kind, publicKey })

  const { PublicKey, Transaction } = await import('@/lib/wallet/cluster')
  if (kind === 'external') {
    const signed = await signPayloads(transactions.map(toPayload), app)
    return signed.map((bytes) => Transaction.from(bytes))
  }
  // Opened once for the whole batch, not once for each transaction.
  const keypair = await openKeypair(kind, publicKey)
  const signer = toSigner(keypair, new PublicKey(keypair.publicKey.toBytes()))
  for (const transaction of transactions) transaction.sign(signer)
  return transactions
}

async function signMessageInApp(message: Uint8Array, publicKey: WalletKey, app: WalletAppLink) {
  const open = getWalletAppOpener()
  if (!open) throw new Error(NO_WALLET_APP)
  // The wallet app takes addresses and payloads as base64, not the base58 that addresses are shown
  // in.
  const request = {
    addresses: [Buffer.from(publicKey.toBytes()).toString('base64')],
    payloads: [Buffer.from(message).toString('base64')],
  }
  const { signed_payloads: signed } = await withWalletApp(open, app, (wallet) =>
    wallet.signMessages(request),
  )
  if (!signed[0]) throw new Error('Wallet did not return signed message')
  // Some wallet apps put the message ahead of its signature.
  const signature = Uint8Array.from(Buffer.from(signed[0], 'base64').subarray(-64))
  // A reply of 100 bytes, 36 of message and 64 of signature, has been cut to its last 64. A reply
  // that is too short stays short, so the length is tested before verify sees it.
  const isGood =
    signature.length === 64 && nacl.sign.detached.verify(message, signature, publicKey.toBytes())
  if (isGood) return signature
  throw new Error(
    'Your wallet app signed with another account. Choose the account that you connected and try again.',
  )
}

export async function signMessage(
  { kind, publicKey, app }: SigningWallet,
  message: Uint8Array,
): Promise<Uint8Array> {
  switch (kind) {
    // Zeros with the length of a real signature, made without any key.
    case 'demo':
      return new Uint8Array(64)
    case 'external':
      return signMessageInApp(message, publicKey, app)
    default:
      return nacl.sign.detached(message, (await openKeypair(kind, publicKey)).secretKey)
  }
}
