// What coins cost, and the client of the service that swaps them.
import { Buffer } from 'buffer'

import { postJson } from '@/lib/ai/cloud/cloudRequests'
import { getVpsUrl } from '@/lib/core/api'
import { settings } from '@/lib/core/settings'
import type { WalletKeypair } from '@/lib/wallet/keys/keypair'
import { withPatience } from '@/lib/core/withPatience'

export const SUPPORTED_PAIRS = ['SOL/USD', 'BTC/USD', 'ETH/USD'] as const

const ORACLE_PATIENCE_MS = 5_000

export interface OraclePrice {
  pair: string
  /** In US dollars; 0 when the server knows none. */
  price: number
  confidence: number
  source: string
  /** Whole seconds since the epoch. */
  timestamp: number
  feedAddress?: string
}

/** Mints of the main network. */
export const TOKENS = {
  SOL: 'So11111111111111111111111111111111111111112',
  USDC: 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v',
  USDT: 'Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB',
} as const

const SOL_DECIMALS = 9
const OTHER_DECIMALS = 6

export interface TokenPrice {
  mint: string
  usdPrice: number
  liquidity: number
  priceChange24h: number
  decimals: number
}

/** An order as the swap service words it; amounts are base units. */
export interface JupiterOrder {
  /** Unsigned and in base64; there only when the order named who takes it. */
  transaction?: string | null
  requestId: string
  outAmount: string
  /** The least that arrives after slippage. */
  otherAmountThreshold?: string
  priceImpactPct?: string | number
  slippageBps: number
  feeBps: number
  /**
   * A lamport is a billionth of a SOL, so 5,000 of them are 0.000005 SOL, whichever tokens are
   * swapped.
   */
  signatureFeeLamports: number
  prioritizationFeeLamports: number
  rentFeeLamports: number
  inUsdValue?: number
  outUsdValue?: number
  routePlan?: { swapInfo?: { label?: string } }[]
  errorCode?: number
  errorMessage?: string
}

/** Amounts are whole tokens. */
export interface JupiterSwapQuote {
  inputMint: string
  outputMint: string
  inputAmount: number
  outputAmount: number
  priceImpactPct: number
  routeLabel: string
  minimumReceived: number
  slippageBps: number
  fees: {
    platformFeeBps: number
    signatureFeeLamports: number
    priorityFeeLamports: number
    rentFeeLamports: number
  }
  inUsdValue?: number
  outUsdValue?: number
  /**
   * Kept whole, because signing and sending need its transaction and requestId, which the quote
   * itself doesn't repeat.
   */
  rawOrder: JupiterOrder
}

export interface SwapResult {
  status: 'Success'
  signature: string
}

export interface TokenWarning {
  mint: string
  warnings: unknown[]
  isSafe: boolean
}

const nowInSeconds = () => Math.floor(Date.now() / 1000)

async function fetchOraclePrice(pair: string): Promise<OraclePrice> {
  const address = `${getVpsUrl()}/api/oracle/price/${encodeURIComponent(pair)}`
  // The body is read inside the callback as well, so the signal given to fetch also covers a reply
  // that starts in time and then stalls.
  const body = await withPatience(ORACLE_PATIENCE_MS, async (signal) => {
    const reply = await fetch(address, { signal })
    // fetch doesn't reject on a status such as 503. Without this throw a refusal would be read as
    // a price, and the fallback in getOraclePrice would not run.
    if (!reply.ok) throw new Error(`Oracle returned ${reply.status}`)
    return reply.json()
  })
  return {
    pair,
    price: body.price ?? 0,
    confidence: body.confidence ?? 0,
    source: body.source ?? 'pyth',
    timestamp: body.timestamp ?? nowInSeconds(),
    feedAddress: body.feed_address ?? undefined,
  }
}

/**
 * Asks the oracle first. A failure for SOL/USD is covered by the Jupiter price; for another pair,
 * or when that price is missing too, the oracle's own error reaches the caller. An answer without
 * a price is no failure: it comes back as price 0.
 */
export async function getOraclePrice(pair: string): Promise<OraclePrice> {
  try {
    return await fetchOraclePrice(pair)
  } catch (error) {
    console.warn(`[Oracle] ${pair} fetch failed:`, error instanceof Error ? error.message : error)
    const price = pair === 'SOL/USD' ? await getSOLPrice() : 0
    // getSOLPrice gives 0 in place of throwing, so this one test covers both a pair with no second
    // source and a second source that failed.
    if (price > 0) {
      return { pair, price, confidence: 0, source: 'jupiter', timestamp: nowInSeconds() }
    }
    throw error
  }
}

/** Those that could be had. */
export async function getAllOraclePrices(): Promise<OraclePrice[]> {
  // allSettled keeps the order of SUPPORTED_PAIRS and lets one pair fail without losing the
  // others. With the oracle down and Jupiter up, the list holds SOL/USD alone.
  const prices = await Promise.allSettled(SUPPORTED_PAIRS.map(getOraclePrice))
  return prices.flatMap((price) => (price.status === 'fulfilled' ? [price.value] : []))
}

/**
 * The exponent between whole tokens and base units, needed in both directions: 1.5 SOL is
 * 1,500,000,000 units, 1.5 USDC is 1,500,000. getSwapOrder uses it for what goes in, orderToQuote
 * for what comes out.
 */
export function getDecimals(mint: string): number {
  return mint === TOKENS.SOL ? SOL_DECIMALS : OTHER_DECIMALS
}

export function mintLabel(mint: string): string {
  const known = Object.entries(TOKENS).find(([, address]) => address === mint)
  return known?.[0] ?? `${mint.slice(0, 6)}…`
}

const askJupiter = (path: string) => fetch(`${settings.feeds.jupiter}${path}`)
const tellJupiter = (path: string, body: object) =>
  postJson(`${settings.feeds.jupiter}${path}`, body)

export async function getPrices(mints: readonly string[]): Promise<Record<string, TokenPrice>> {
  const reply = await askJupiter(`/price/v3?ids=${mints.map(encodeURIComponent).join(',')}`)
  if (!reply.ok) throw new Error(`Price API failed (${reply.status})`)
  const found: Record<string, Partial<TokenPrice> | undefined> = await reply.json()
  const prices: Record<string, TokenPrice> = {}
  for (const mint of mints) {
    const entry = found[mint]
    // A mint the service doesn't know gets no entry at all, so callers must be ready for a missing
    // key. An entry with no usdPrice is kept, with a price of 0.
    if (!entry) continue
    prices[mint] = {
      mint,
      usdPrice: entry.usdPrice ?? 0,
      liquidity: entry.liquidity ?? 0,
      priceChange24h: entry.priceChange24h ?? 0,
      decimals: entry.decimals ?? getDecimals(mint),
    }
  }
  return prices
}

/** 0 when it can't be had. */
export async function getSOLPrice(): Promise<number> {
  try {
    return (await getPrices([TOKENS.SOL]))[TOKENS.SOL]?.usdPrice ?? 0
  } catch {
    return 0
  }
}

export async function getTokenPrices(mints: readonly string[]): Promise<Record<string, number>> {
  const prices = Object.values(await getPrices(mints))
  return Object.fromEntries(prices.map(({ mint, usdPrice }) => [mint, usdPrice]))
}

/** Without a taker the order is only a price: it carries no transaction. */
export async function getSwapOrder(
  inputMint: string,
  outputMint: string,
  amount: number,
  taker?: string,
): Promise<JupiterOrder> {
  // As a big integer: large amounts would be written with an exponent.
  const units = BigInt(Math.floor(amount * 10 ** getDecimals(inputMint)))
  // BigInt refuses NaN and Infinity with a RangeError, so such an amount never gets as far as the
  // request. Fractions of a base unit are cut off: 0.0000019 USDC is sent as 1.
  const query = new URLSearchParams({ inputMint, outputMint, amount: units.toString() })
  if (taker) query.append('taker', taker)
  const reply = await askJupiter(`/ultra/v1/order?${query.toString()}`)
  if (!reply.ok) throw new Error(`Jupiter order failed (${reply.status}): ${await reply.text()}`)
  const order: JupiterOrder = await reply.json()
  if (order.errorCode) {
    throw new Error(order.errorMessage || `Jupiter error code ${order.errorCode}`)
  }
  return order
}

export function orderToQuote(
  rawOrder: JupiterOrder,
  inputAmount: number,
  inputMint: string,
  outputMint: string,
): JupiterSwapQuote {
  // otherAmountThreshold may be missing; minimumReceived then equals outputAmount. Amounts arrive
  // as strings of base units: '2500000' of USDC becomes 2.5.
  const { outAmount, otherAmountThreshold, routePlan } = rawOrder
  const toTokens = (units: string) => Number(units) / 10 ** getDecimals(outputMint)
  // With no routePlan the label reads 'SOL → Direct → USDC'; an empty plan gives just the two
  // ends. A step without a label shows as DEX.
  const venues = routePlan?.map((step) => step.swapInfo?.label || 'DEX') ?? ['Direct']
  return {
    inputMint,
    outputMint,
    inputAmount,
    outputAmount: toTokens(outAmount),
    priceImpactPct: Number(rawOrder.priceImpactPct || 0),
    routeLabel: [mintLabel(inputMint), ...venues, mintLabel(outputMint)].join(' → '),
    minimumReceived: toTokens(otherAmountThreshold || outAmount),
    slippageBps: rawOrder.slippageBps,
    fees: {
      platformFeeBps: rawOrder.feeBps,
      signatureFeeLamports: rawOrder.signatureFeeLamports,
      priorityFeeLamports: rawOrder.prioritizationFeeLamports,
      rentFeeLamports: rawOrder.rentFeeLamports,
    },
    inUsdValue: rawOrder.inUsdValue,
    outUsdValue: rawOrder.outUsdValue,
    rawOrder,
  }
}

export async function getSwapQuote(
  inputMint: string,
  outputMint: string,
  amount: number,
): Promise<JupiterSwapQuote> {
  return orderToQuote(
    await getSwapOrder(inputMint, outputMint, amount),
    amount,
    inputMint,
    outputMint,
  )
}

/** The quote's order carries the transaction for the taker to sign. */
export async function getSwapQuoteWithTx(
  inputMint: string,
  outputMint: string,
  amount: number,
  taker: string,
): Promise<JupiterSwapQuote> {
  const order = await getSwapOrder(inputMint, outputMint, amount, taker)
  return orderToQuote(order, amount, inputMint, outputMint)
}

export const quoteUSDCtoSOL = (amount: number) => getSwapQuote(TOKENS.USDC, TOKENS.SOL, amount)
export const quoteUSDTtoSOL = (amount: number) => getSwapQuote(TOKENS.USDT, TOKENS.SOL, amount)

/**
 * A problem here may be tried again. The third outcome, a swap that has a signature but no
 * success, is no Attempt: attemptSwap throws it.
 */
type Attempt = { isOver: true; result: SwapResult } | { isOver: false; problem: unknown }

/** Throws only when a further attempt would be wrong. */
async function attemptSwap(order: object): Promise<Attempt> {
  // Declared outside the try because the last throw must stay outside it: inside, the catch would
  // turn a final failure into one more attempt.
  let outcome: { status?: string; signature?: string }
  try {
    const reply = await tellJupiter('/ultra/v1/execute', order)
    if (!reply.ok) {
      throw new Error(`Jupiter execute failed (${reply.status}): ${await reply.text()}`)
    }
    outcome = await reply.json()
    if (outcome.status === 'Success') return { isOver: true, result: outcome as SwapResult }
    // Without a signature nothing shows that the swap reached the chain, so this goes to the catch
    // below and may be tried again. With one, control falls through to the final error.
    if (!outcome.signature) {
      throw new Error(`Swap status: ${outcome.status ?? 'unknown'}. Retrying…`)
    }
  } catch (problem) {
    return { isOver: false, problem }
  }
  throw new Error(`Swap failed on-chain. Tx: ${outcome.signature}`)
}

/** Each attempt hands in the same signed transaction, which the chain takes at most once. */
export async function executeSwap(
  signedTransaction: string,
  requestId: string,
  maxRetries = 3,
): Promise<SwapResult> {
  // Thrown as it stands only if maxRetries is negative and the loop never runs; otherwise the
  // latest problem takes its place.
  let problem: unknown = new Error('Swap execution timed out')
  // The first attempt isn't a retry, so the default of 3 allows four attempts. An error thrown by
  // attemptSwap isn't caught here and ends the loop at once.
  for (let retry = 0; retry <= maxRetries; retry++) {
    const attempt = await attemptSwap({ signedTransaction, requestId })
    if (attempt.isOver) return attempt.result
    problem = attempt.problem
    // The waits double: 2, 4 and 8 seconds by default, 14 in all. After the last attempt there is
    // nothing to wait for.
    if (retry < maxRetries) {
      await new Promise((resolve) => setTimeout(resolve, 2_000 * 2 ** retry))
    }
  }
  throw problem
}

export async function swapWithKeypair(
  inputMint: string,
  outputMint: string,
  amount: number,
  { publicKey, secretKey }: WalletKeypair,
): Promise<SwapResult> {
  // The taker must be this keypair's own address, since the transaction is built for the taker to
  // sign.
  const order = await getSwapOrder(inputMint, outputMint, amount, publicKey.toBase58())
  if (!order.transaction) throw new Error('No transaction returned, check wallet balance')
  const { PublicKey, VersionedTransaction } = await import('@/lib/wallet/cluster')
  const transaction = VersionedTransaction.deserialize(Buffer.from(order.transaction, 'base64'))
  transaction.sign([{ publicKey: new PublicKey(publicKey.toBytes()), secretKey }])
  return executeSwap(Buffer.from(transaction.serialize()).toString('base64'), order.requestId)
}

export async function getTokenWarnings(
  mints: readonly string[],
): Promise<Record<string, TokenWarning>> {
  const reply = await tellJupiter('/ultra/v1/shield', { mints })
  // A refusal gives an empty record, not a list of mints without warnings. A missing key therefore
  // means that nothing is known.
  if (!reply.ok) return {}
  const answer = await reply.json()
  const known: Record<string, unknown[] | undefined> = answer.warnings ?? answer
  return Object.fromEntries(
    mints.map((mint) => {
      const warnings = known[mint] ?? []
      return [mint, { mint, warnings, isSafe: warnings.length === 0 }]
    }),
  )
}

/**
 * A refused request looks the same as an empty result; a request that fails outright still
 * rejects.
 */
async function listTokens(path: string): Promise<unknown[]> {
  const reply = await askJupiter(`/tokens/v2/${path}`)
  return reply.ok ? reply.json() : []
}

export const getTokensByTag = (tag: string) => listTokens(`tag/${encodeURIComponent(tag)}`)

export const getTrendingTokens = (interval = '24h') =>
  listTokens(`category/trending?interval=${encodeURIComponent(interval)}`)

export const searchTokens = (query: string) =>
  listTokens(`search?query=${encodeURIComponent(query)}`)
