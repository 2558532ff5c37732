// A payment that the person's wallet app signs and sends. The app has only its word for what
// happened, and none when the session breaks: then the payer's latest transactions tell.
import type { MobileWallet } from '@solana-mobile/mobile-wallet-adapter-protocol'
import type { PublicKey, Transaction, VersionedTransaction } from '@solana/web3.js'
import { Buffer } from 'buffer'

import { b58encode } from '@/lib/core/base58'
import { getWalletAppOpener } from '@/lib/wallet/payments/externalWallet'
import { serializeLegacyTransaction } from '@/lib/wallet/payments/legacyTransaction'
import {
  digestInstruction,
  identifyPayment,
  type PaymentIdentity,
} from '@/lib/wallet/payments/paymentIdentity'
import {
  confirmPayment,
  fateOf,
  isExpired,
  joinFlight,
  UnconfirmedError,
} from '@/lib/wallet/payments/payOnce'
import {
  type Blockhash,
  getLatestBlockhash,
  getProgress,
  getWalletRpcUrl,
  rpcFetch,
  RpcSilence,
} from '@/lib/wallet/payments/rpc'
import {
  isSettled,
  recallPayment,
  rememberPayment,
  type SentPayment,
  settlePayment,
} from '@/lib/wallet/payments/sentPayments'
import { simulationProblem } from '@/lib/wallet/payments/simulationProblem'
import type { TransactionBuilder } from '@/lib/wallet/payments/signing'
import { authorize, type WalletAppLink, withWalletApp } from '@/lib/wallet/payments/walletApp'
import { WalletKey } from '@/lib/wallet/WalletKey'

const NOT_CONFIRMED =
  'Transaction was not confirmed on-chain. It may have been rejected by the network.'
const MAYBE_PAID =
  'Your earlier payment may still arrive, so nothing new was sent. Try again in a minute.'

/** How many blocks a blockhash is good for. The wallet app may put a fresh one in. */
const BLOCKHASH_BLOCKS = 150
/**
 * These bound the search for a payment without a signature: the payer's 20 latest transactions,
 * looked through again after pauses of 2 seconds. In 30 seconds that makes some 16 looks at most,
 * fewer where the node is slow.
 */
const SEARCHED_TRANSACTIONS = 20
const SEARCH_MS = 30_000
const SEARCH_PAUSE_MS = 2_000

// The protocol's own numbers for "not authorised", "payload refused" and "not signed".
const NOTHING_SIGNED: unknown[] = [-1, -2, -3]

/** A fresh account's key signs in the builder, over the blockhash and payer that it saw. */
export function hasSignatureOfAnother(transaction: Transaction, payer: WalletKey): boolean {
  // A slot without a signature holds null, so an unsigned transaction gives false, and so does one
  // that only the payer has signed.
  return transaction.signatures.some(
    ({ publicKey, signature }) => signature && !payer.equals(publicKey),
  )
}

export function toPayload(transaction: Transaction | VersionedTransaction): string {
  // Only the older kind of transaction has instructions on the object itself. If it is partly
  // signed, it is serialised with those signatures and without asking for the missing ones; if
  // nobody has signed, it takes the separate serialiser.
  const isPlain = 'instructions' in transaction
  const bytes = !isPlain
    ? transaction.serialize()
    : transaction.signatures.some(({ signature }) => signature)
      ? transaction.serialize({ requireAllSignatures: false, verifySignatures: false })
      : serializeLegacyTransaction(transaction)
  return Buffer.from(bytes).toString('base64')
}

async function step<T>(name: string, work: () => T | Promise<T>): Promise<T> {
  try {
    // The await belongs inside the try: without it a rejected promise would pass by the catch and
    // lose its step name.
    return await work()
  } catch (error) {
    // The cause must stay attached, because refusalCode reads the protocol's number from it.
    throw new Error(`[STEP:${name}] ${(error as Error).message}`, { cause: error })
  }
}

async function build(
  given: Transaction | TransactionBuilder,
  payer: WalletKey,
  { blockhash }: Blockhash,
): Promise<Transaction> {
  const { PublicKey } = await import('@/lib/wallet/cluster')
  const feePayer: PublicKey = new PublicKey(payer.toBytes())
  const transaction = typeof given === 'function' ? await given(feePayer) : given
  // Left exactly as it came: another blockhash or payer would change the signed message and make
  // that signature invalid.
  if (hasSignatureOfAnother(transaction, payer)) return transaction
  transaction.recentBlockhash = blockhash
  transaction.feePayer = feePayer
  return transaction
}

async function simulate(payload: string): Promise<void> {
  // Nobody has signed for the payer yet, so checking signatures would refuse every such payload.
  const options = { encoding: 'base64', sigVerify: false, commitment: 'confirmed' }
  let value
  try {
    ;({ value } = await rpcFetch<{ value: { err: unknown; logs: string[] | null } }>(
      'simulateTransaction',
      [payload, options],
    ))
  } catch (error) {
    // A node that does not answer says nothing about the payment, so it goes on. Only a problem
    // found in the simulation's result stops it.
    console.warn('[Wallet] simulation RPC error (non-fatal):', (error as Error).message)
    return
  }
  const problem = simulationProblem(value)
  if (problem) throw new Error(problem)
}

/**
 * Takes the place of plain authorize in the session, so that a cancelled authorisation reads as
 * such and other failures carry the step's name.
 */
async function authorizePayment(wallet: MobileWallet, link: WalletAppLink) {
  try {
    return await authorize(wallet, link)
  } catch (error) {
    const { message } = error as Error
    if (/CancellationException|cancelled|canceled/.test(message)) {
      throw new Error(
        'Wallet authorization was cancelled. Please try again and approve the connection in your wallet app.',
      )
    }
    throw new Error(`[STEP:auth] ${message}`, { cause: error })
  }
}

interface ListedSignature {
  signature: string
  slot: number
  err: unknown
}

async function isThisPayment(sent: SentPayment, signature: string): Promise<boolean> {
  const options = {
    encoding: 'base64',
    commitment: 'confirmed',
    maxSupportedTransactionVersion: 0,
  }
  const found = await rpcFetch<{ transaction: [string, string] } | null>(
    'getTransaction',
    [signature, options],
    sent.rpcUrl,
  )
  // It is on the payer's list, so it landed: this node has yet to hear of it.
  if (!found) throw new RpcSilence('Solana does not answer in full yet. Try again in a minute.')
  const { VersionedTransaction } = await import('@/lib/wallet/cluster')
  // This reader takes both the older and the versioned format, which matters because the app
  // decides what it finally sends.
  const { message } = VersionedTransaction.deserialize(Buffer.from(found.transaction[0], 'base64'))
  const keys = message.staticAccountKeys
  const done = message.compiledInstructions.map(({ programIdIndex, accountKeyIndexes, data }) => {
    // Only the keys written in the message itself are at hand. An index beyond them means an
    // account from a lookup table, and such an instruction gets no digest.
    const accounts = accountKeyIndexes.map((index) => keys[index])
    if (accounts.some((account) => !account)) return ''
    return digestInstruction(keys[programIdIndex]!, accounts as PublicKey[], data)
  })
  // Wallet apps add instructions of their own, for the fee.
  return sent.instructions.every((instruction) => done.includes(instruction))
}

async function findAmongLatest(sent: SentPayment): Promise<ListedSignature | null> {
  const params = [sent.payer, { limit: SEARCHED_TRANSACTIONS, commitment: 'confirmed' }]
  const latest = await rpcFetch<ListedSignature[]>('getSignaturesForAddress', params, sent.rpcUrl)
  // A transaction in a slot before the draft's blockhash was fetched cannot be this payment. With
  // sinceSlot 500, one in slot 499 is skipped and one in slot 500 is examined.
  for (const listed of latest) {
    // An equal payment that the person has heard of is not the missing one.
    if (listed.slot < sent.sinceSlot || isSettled(listed.signature)) continue
    if (await isThisPayment(sent, listed.signature)) return listed
  }
  return null
}

/** The signature of an earlier try that arrived; null when it is certain that none will. */
async function settleEarlier(payment: string): Promise<string | null> {
  // Three cases follow. Nothing remembered means there is nothing to wait for. A known signature
  // can be asked about directly. Without one, the payer's latest transactions are searched until
  // the payment turns up, expires or the time is over.
  const earlier = await recallPayment(payment)
  if (!earlier) return null
  if (earlier.signature) {
    const sent = { ...earlier, signature: earlier.signature }
    const fate = await fateOf(sent)
    // Its fate is still open, so this waits for that same signature instead of letting a new
    // payment out.
    if (fate === 'unknown') return confirmPayment(payment, sent, NOT_CONFIRMED)
    await settlePayment(payment, sent.signature)
    // One that failed or expired gives null, which lets the caller pay anew.
    return fate === 'landed' ? sent.signature : null
  }
  const deadline = Date.now() + SEARCH_MS
  for (;;) {
    // The height is read before the search, and must be. Read afterwards, it could pass the limit
    // just after the payment had landed unseen, and the payment would be given up as expired.
    const { blockHeight } = await getProgress(earlier.rpcUrl)
    const found = await findAmongLatest(earlier)
    if (found || isExpired(earlier, blockHeight)) {
      await settlePayment(payment, found?.signature)
      // A transaction that landed with an error moved no payment, so it is settled and the caller
      // may try again.
      return found && !found.err ? found.signature : null
    }
    // Neither found nor expired: the record stays, so the next try begins with the same search.
    if (Date.now() > deadline) throw new UnconfirmedError(MAYBE_PAID, null)
    await new Promise((resolve) => setTimeout(resolve, SEARCH_PAUSE_MS))
  }
}

async function sendInApp(wallet: MobileWallet, payload: string): Promise<string> {
  const { signatures } = await wallet.signAndSendTransactions({ payloads: [payload] })
  // Without any signature the caller ends in an error, and the remembered payment stays for the
  // next try to look into.
  if (!signatures[0]) return ''
  const signature = Buffer.from(signatures[0], 'base64')
  if (signature.some((byte) => byte !== 0)) return b58encode(signature)
  // A signature of nothing but zeros means that none was made. The code from NOTHING_SIGNED lets
  // afterBrokenSession settle the payment at once instead of keeping it as one that may arrive.
  throw Object.assign(
    new Error('Transaction simulation failed, Phantom rejected the tx before sending'),
    { code: NOTHING_SIGNED[0] },
  )
}

/**
 * Drafts the payment to learn its identity, rules out an earlier try with that identity,
 * simulates, and only then opens the app. Inside the session the payment is remembered before it
 * is sent, and its signature is added afterwards for the confirmation.
 */
export async function payWithWalletApp(
  given: Transaction | TransactionBuilder,
  publicKey: WalletKey,
  link: WalletAppLink & { onAccount: (publicKey: WalletKey) => void },
): Promise<string> {
  const open = getWalletAppOpener()
  if (!open) {
    throw new Error(
      'Mobile wallet adapter not available. Use a dev client build or import a local wallet.',
    )
  }
  // Read once and stored with the payment, so later questions about it go to the same node
  // address.
  const rpcUrl = getWalletRpcUrl()
  const latest = await step('blockhash', () => getLatestBlockhash(rpcUrl))
  const draft = await step('build', () => build(given, publicKey, latest))
  const identity = identifyPayment(rpcUrl, publicKey, draft.instructions)

  return joinFlight(identity.id, async () => {
    const arrived = await settleEarlier(identity.id)
    if (arrived) return arrived
    const payload = await step('serialize', () => toPayload(draft))
    // Comes before the app opens, so the person is not asked to approve a payment that would fail.
    await simulate(payload)

    // Both change when remember runs. The code after the session relies on them to know which
    // payment was handed to the app, and whether one was at all.
    let payment = identity
    let sent: SentPayment | null = null

    // Stores the payment without a signature, which marks it as one to search for. Its limit is
    // widened by 150 blocks: a blockhash good until 1,000 is kept as good until 1,150.
    const remember = async (payer: WalletKey, what: PaymentIdentity) => {
      payment = what
      sent = {
        rpcUrl,
        payer: payer.toBase58(),
        signature: null,
        bytes: null,
        lastValidBlockHeight: latest.lastValidBlockHeight + BLOCKHASH_BLOCKS,
        hasNonce: false,
        sentAt: Date.now(),
        instructions: what.instructions,
        sinceSlot: latest.slot,
      }
      await rememberPayment(what.id, sent)
      return sent
    }

    let signer = publicKey
    let signature = ''
    try {
      await withWalletApp(
        open,
        link,
        async (wallet, { accounts }) => {
          signer = await step(
            'pubkey',
            () => new WalletKey(Buffer.from(accounts[0]!.address as string, 'base64')),
          )
          let final = payload
          let what = identity
          // The app may authorise another account than the one the draft was built for, and the
          // payer is part of the transaction.
          if (!signer.equals(publicKey)) {
            console.warn('[Wallet] signer changed, rebuilding tx inside session')
            const rebuilt = await step('rebuild', () => build(given, signer, latest))
            what = identifyPayment(rpcUrl, signer, rebuilt.instructions)
            // Another payer makes another identity, so the check made before the session does not
            // cover it.
            const other = await settleEarlier(what.id)
            if (other) {
              // Nothing is sent in this case: sent stays null, and the signature is returned below
              // without a new confirmation.
              signature = other
              return
            }
            final = await step('rebuild', () => toPayload(rebuilt))
          }
          // Must be stored before the app is asked to send. If the session broke in between
          // without a record, the next try would know nothing of a payment that may have gone out.
          await step('send', () => remember(signer, what))
          signature = await step('send', () => sendInApp(wallet, final))
        },
        authorizePayment,
      )
    } catch (error) {
      console.warn('[Wallet] transactRaw session error:', (error as Error).message)
      // One that only fails to close has done its work.
      if (!signature) {
        await afterBrokenSession(payment.id, sent, error as Error)
        throw error
      }
    }
    if (!signature) throw new Error('Wallet did not return a transaction signature')
    // The new account is reported only once there is a signature, so a failed session leaves the
    // wallet's account as it was.
    if (!signer.equals(publicKey)) link.onAccount(signer)
    if (!sent) return signature

    // With the signature on record, a later try asks for its fate and no longer needs the search.
    const known = { ...(sent as SentPayment), signature }
    await rememberPayment(payment.id, known)
    return confirmPayment(payment.id, known, NOT_CONFIRMED)
  })
}

/** The protocol's own number, which the phone's module packs into an error of its own. */
function refusalCode(error: Error): unknown {
  // Errors from step carry the original as their cause; others are read directly.
  const { code, userInfo } = (error.cause ?? error) as {
    code?: unknown
    userInfo?: { jsonRpcErrorCode?: number }
  }
  // The inner number wins: a code of "JSON_RPC_ERROR" with jsonRpcErrorCode -3 gives -3, while a
  // plain code of -1 gives -1.
  return userInfo?.jsonRpcErrorCode ?? code
}

async function afterBrokenSession(payment: string, sent: SentPayment | null, error: Error) {
  // Nothing was remembered, so the app was never asked to send and there is nothing to look for.
  if (!sent) return
  // The app says that it signed nothing, so the record is closed and the person can pay again at
  // once.
  if (NOTHING_SIGNED.includes(refusalCode(error))) {
    await settlePayment(payment)
    return
  }
  // The app may have signed with a blockhash as fresh as this moment.
  const height = await getProgress(sent.rpcUrl).then(
    ({ blockHeight }) => blockHeight,
    () => sent.lastValidBlockHeight,
  )
  // At height 1,040 the payment is kept as possible until 1,190. If the node is silent, the limit
  // stored before is extended instead, from 1,150 to 1,300: waiting too long is better than paying
  // twice.
  await rememberPayment(payment, { ...sent, lastValidBlockHeight: height + BLOCKHASH_BLOCKS })
}
