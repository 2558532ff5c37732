// One payment is paid at most once. A signed transaction can land for about 150 blocks after its
// sending, whatever the node answered, and the same bytes can land only once. So the bytes are kept
// before they go out, and the same payment made again sends them again until their fate is known.
import {
  getProgress,
  getSignatureStatus,
  rpcFetch,
  RpcRefusal,
  searchSignature,
  type SignatureStatus,
} from '@/lib/wallet/payments/rpc'
import {
  recallPayment,
  rememberPayment,
  type SentPayment,
  settlePayment,
} from '@/lib/wallet/payments/sentPayments'

const CONFIRM_MS = 30_000
const POLL_MS = 400
/** Polls between two sendings of bytes whose first sending may have been lost on the way. */
const POLLS_PER_SENDING = 8
// A reserved place that is taken stays taken; this much later every node has heard of it.
const NONCE_SETTLED_MS = 120_000

/**
 * The payment may still arrive: ask for `signature` before paying again by another road. By this road
 * the same payment made again is this one, for a day or until it has come to an end.
 */
export class UnconfirmedError extends Error {
  constructor(
    message: string,
    readonly signature: string | null,
  ) {
    super(message)
  }
}

const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms))

function isLanded(status: SignatureStatus | null): status is SignatureStatus {
  return !!status?.confirmationStatus
}

async function submit(bytes: string, rpcUrl: string): Promise<void> {
  const options = { encoding: 'base64', skipPreflight: false, preflightCommitment: 'confirmed' }
  await rpcFetch('sendTransaction', [bytes, options], rpcUrl)
}

/** Waits until the chain has the payment, and settles it. */
export async function confirmPayment(
  payment: string,
  { signature, bytes, rpcUrl }: SentPayment & { signature: string },
  timeoutText: string,
  isSendingLost = false,
): Promise<string> {
  const deadline = Date.now() + CONFIRM_MS
  for (let poll = 1; ; poll++) {
    let status: SignatureStatus | null = null
    try {
      status = await getSignatureStatus(signature, rpcUrl)
    } catch (error) {
      console.warn('[Wallet] confirm poll error:', (error as Error).message)
    }
    if (isLanded(status)) {
      await settlePayment(payment, signature)
      if (!status.err) return signature
      throw new Error(`Transaction failed on-chain: ${JSON.stringify(status.err)}`)
    }
    if (isSendingLost && bytes && poll % POLLS_PER_SENDING === 0) {
      submit(bytes, rpcUrl).catch(() => {})
    }
    await pause(POLL_MS)
    if (Date.now() >= deadline) throw new UnconfirmedError(timeoutText, signature)
  }
}

/** Whether the chain can no longer take what was sent, once it has come this far. */
export function isExpired({ hasNonce, lastValidBlockHeight }: SentPayment, blockHeight: number) {
  return !hasNonce && blockHeight > lastValidBlockHeight
}

type Fate = 'landed' | 'failed' | 'expired' | 'unknown'

export async function fateOf(sent: SentPayment & { signature: string }): Promise<Fate> {
  const { absoluteSlot, blockHeight } = await getProgress(sent.rpcUrl)
  const { status, slot } = await searchSignature(sent.signature, sent.rpcUrl)
  if (isLanded(status)) return status.err ? 'failed' : 'landed'
  // Many nodes stand behind one address. One that has not come as far yet may have missed it.
  return isExpired(sent, blockHeight) && slot >= absoluteSlot ? 'expired' : 'unknown'
}

type SignedPayment = SentPayment & { signature: string; bytes: string }

async function sendAndConfirm(
  payment: string,
  sent: SignedPayment,
  timeoutText: string,
): Promise<string> {
  let isSendingLost = false
  try {
    await submit(sent.bytes, sent.rpcUrl)
  } catch (error) {
    if (error instanceof RpcRefusal) {
      // A node also refuses what it has already taken: from an earlier sending, or from a server
      // in between that sent it twice.
      const isTaken =
        /already (been )?processed/i.test(error.message) ||
        isLanded(await getSignatureStatus(sent.signature, sent.rpcUrl).catch(() => null))
      if (!isTaken) {
        const isNonceTaken = sent.hasNonce && Date.now() - sent.sentAt > NONCE_SETTLED_MS
        if (isNonceTaken && /blockhash not found/i.test(error.message)) {
          await settlePayment(payment, sent.signature)
        }
        throw error
      }
    } else {
      isSendingLost = true
    }
  }
  return confirmPayment(payment, sent, timeoutText, isSendingLost)
}

const flights = new Map<string, Promise<string>>()

/** The same payment asked for while it is under way is that payment: two taps pay once. */
export function joinFlight(payment: string, pay: () => Promise<string>): Promise<string> {
  const underWay = flights.get(payment)
  if (underWay) return underWay
  const flight = pay().finally(() => flights.delete(payment))
  flights.set(payment, flight)
  return flight
}

/** Sends what `sign` gives, unless this very payment is still on its way from an earlier try. */
export function payOnce(
  payment: string,
  sign: () => Promise<SignedPayment>,
  timeoutText: string,
): Promise<string> {
  return joinFlight(payment, async () => {
    const earlier = await recallPayment(payment)
    if (earlier?.signature && earlier.bytes) {
      const sent = earlier as SignedPayment
      const fate = await fateOf(sent)
      if (fate === 'unknown') return sendAndConfirm(payment, sent, timeoutText)
      await settlePayment(payment, sent.signature)
      // The person was never told that it arrived, so this is the answer to the second try.
      if (fate === 'landed') return sent.signature
    }
    const signed = await sign()
    await rememberPayment(payment, signed)
    return sendAndConfirm(payment, signed, timeoutText)
  })
}
