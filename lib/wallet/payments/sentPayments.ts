// A payment whose end is unknown, kept until the person makes it again: that retry must find the
// first one, and never pay beside it. Each payment has an entry of its own, so nothing is merged.
import AsyncStorage from '@react-native-async-storage/async-storage'

import { inTime } from '@/lib/core/inTime'

export interface SentPayment {
  /** Where it was sent: another cluster knows nothing of it. */
  rpcUrl: string
  payer: string
  /** Unknown while only the wallet app has seen it. */
  signature: string | null
  /** The signed bytes, base64; null when the wallet app sent them itself. */
  bytes: string | null
  /** No block above this one takes it. */
  lastValidBlockHeight: number
  /** Its place in the chain is reserved by a nonce account, so it never goes stale by itself. */
  hasNonce: boolean
  sentAt: number
  /** What it does, instruction by instruction, to know it again among the payer's latest. */
  instructions: string[]
  /** It cannot have landed before this slot. */
  sinceSlot: number
}

const PREFIX = '@kesro/sent-payment/'

/** Whoever makes the same payment later than this means a new one: next month's, perhaps. */
const RETRY_MS = 24 * 3_600_000

// Storage that hangs must not hold a person up for ever.
const answer = <T>(work: Promise<T>) => inTime(work, 2_000, 'The storage does not answer')

/** This run's knowledge; null marks a payment that came to its end. */
const known = new Map<string, SentPayment | null>()

export async function recallPayment(payment: string): Promise<SentPayment | null> {
  const sent = known.get(payment) ?? (await readStored(payment))
  // Over a nonce account it can land at any time.
  const isRetry = sent?.hasNonce || (sent && Date.now() - sent.sentAt < RETRY_MS)
  return isRetry ? sent : null
}

async function readStored(payment: string): Promise<SentPayment | null> {
  let text: string | null
  try {
    text = await answer(AsyncStorage.getItem(PREFIX + payment))
  } catch {
    // Paying without knowing could pay twice.
    throw new Error('Your earlier payments could not be checked. Nothing was sent. Try again.')
  }
  if (!text) return null
  try {
    const stored = JSON.parse(text) as SentPayment
    if (typeof stored.rpcUrl !== 'string' || !Array.isArray(stored.instructions)) return null
    // Either this run's, which would not go from the storage, or another tab's.
    const isOver = stored.signature ? isSettled(stored.signature) : known.get(payment) === null
    return isOver ? null : stored
  } catch {
    return null
  }
}

export async function rememberPayment(payment: string, sent: SentPayment): Promise<void> {
  known.set(payment, sent)
  await answer(AsyncStorage.setItem(PREFIX + payment, JSON.stringify(sent))).catch((error) =>
    console.warn('[Wallet] payment kept in memory only:', error.message),
  )
}

/** Signatures of payments that came to their end. */
const settled = new Set<string>()

/**
 * The same payment signed again under the same blockhash is the same transaction: the chain would
 * take it for the one it has, and the person would believe that they paid twice.
 */
export function isSettled(signature: string): boolean {
  return settled.has(signature)
}

export async function settlePayment(payment: string, signature?: string): Promise<void> {
  if (signature) settled.add(signature)
  known.set(payment, null)
  await answer(AsyncStorage.removeItem(PREFIX + payment)).catch((error) =>
    console.warn('[Wallet] settled payment still stored:', error.message),
  )
}
