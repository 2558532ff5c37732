/*
 * Tests the price and swap functions against a fetch that answers from a script, so no request
 * leaves the machine. Each test queues replies or chooses them by address, calls the function and
 * then looks at the result, the addresses asked for or the body sent. Keys, transactions and
 * signatures are real, which lets the signing test check a signature instead of a mocked call. The
 * retry test runs on a fake clock and measures the waiting without spending it.
 */
import { Buffer } from 'buffer'

import {
  executeSwap,
  getAllOraclePrices,
  getOraclePrice,
  getSwapOrder,
  getTokenWarnings,
  orderToQuote,
  SUPPORTED_PAIRS,
  swapWithKeypair,
  TOKENS,
  type JupiterOrder,
} from '@/lib/ai/prices'
import * as chain from '@/lib/wallet/cluster'
import { keypairFromSeed } from '@/lib/wallet/keys/keypair'
import { nacl } from '@/lib/wallet/keys/nacl'

/**
 * An Error stands for a request that never got an answer; an object is an HTTP answer, with status
 * 200 and an empty body unless it says otherwise.
 */
type Reply = { status?: number; body?: unknown } | Error

const mockFetch = jest.fn()
global.fetch = mockFetch
jest.spyOn(console, 'warn').mockImplementation(() => {})

const answer = (reply: Reply) => {
  if (reply instanceof Error) throw reply
  const { status = 200, body = {} } = reply
  // The body is always turned into JSON, so the plain string 'busy' arrives with its quotation
  // marks, as the expected error message further down shows.
  const text = JSON.stringify(body)
  return { ok: status < 300, status, json: async () => JSON.parse(text), text: async () => text }
}

const OFFLINE = new Error('Network request failed')
const solCosts = (usdPrice: number) => ({ body: { [TOKENS.SOL]: { usdPrice } } })

// Also drops queued replies that a test did not use up, such as the second one of the swap that
// fails on the chain. They would otherwise answer the next test.
beforeEach(() => mockFetch.mockReset())
afterEach(() => jest.useRealTimers())

// A price of 0 from the oracle is an answer and must not send the caller to the market. When the
// market cannot help either, the oracle's error is the one reported, not the market's. BTC gets no
// market price even though one is on offer for SOL.
it.each<[string, string, Reply, Reply, object]>([
  [
    'the oracle knows',
    'SOL/USD',
    { body: { price: 0 } },
    solCosts(9),
    { price: 0, source: 'pyth' },
  ],
  [
    'the market helps out',
    'SOL/USD',
    { status: 503 },
    solCosts(9),
    { price: 9, source: 'jupiter' },
  ],
  ['nobody knows', 'SOL/USD', { status: 503 }, { body: {} }, new Error('Oracle returned 503')],
  ['the market is down too', 'SOL/USD', { status: 503 }, OFFLINE, new Error('Oracle returned 503')],
  ['only SOL has a market', 'BTC/USD', OFFLINE, solCosts(9), OFFLINE],
])('when %s', async (_case, pair, oracle, market, outcome) => {
  // The slash of the pair is encoded in the path, as in SOL%2FUSD. Requests to other addresses get
  // the market's reply.
  mockFetch.mockImplementation(async (address: string) =>
    answer(address.includes(`/api/oracle/price/${encodeURIComponent(pair)}`) ? oracle : market),
  )
  // Turns a rejection into a value, so that one table can hold both prices and errors.
  const price = await getOraclePrice(pair).catch((error: Error) => error)
  if (outcome instanceof Error) expect(price).toEqual(outcome)
  else expect(price).toMatchObject({ pair, ...outcome })
})

it('gives the prices that could be had, in their order', async () => {
  mockFetch.mockImplementation(async (address: string) =>
    answer(address.includes('BTC') ? OFFLINE : { body: { price: 5 } }),
  )
  // The gap skips the second pair, the one whose request fails. Its failure must not take the
  // others down or leave a hole in the list.
  const [sol, , eth] = SUPPORTED_PAIRS
  expect((await getAllOraclePrices()).map(({ pair }) => pair)).toEqual([sol, eth])
})

// 1.5 USDC at six decimals is 1500000 and 0.1 SOL at nine is 100000000. An unknown mint counts as
// six decimals: 1e16 becomes 1e22, which JavaScript would print as "1e+22" by default, while the
// query needs all the digits.
it.each([
  [TOKENS.USDC, 1.5, '1500000'],
  [TOKENS.SOL, 0.1, '100000000'],
  ['Bonk', 1e16, '10000000000000000000000'],
])('orders %s: %d in base units', async (mint, amount, units) => {
  mockFetch.mockImplementation(async () => answer({ body: { errorCode: 0 } }))
  await getSwapOrder(mint, TOKENS.USDT, amount)
  const query = new URL(mockFetch.mock.calls[0][0]).search
  // Compares the whole query, so it also shows that no taker is sent when none is given.
  expect(query).toBe(`?inputMint=${mint}&outputMint=${TOKENS.USDT}&amount=${units}`)
})

// 2500000000 at the nine decimals of SOL is 2.5. An order without a route reads as "Direct", a hop
// without a label as "DEX", and an unknown mint is cut to its first six characters.
it('reads an order in whole tokens', () => {
  const order = { outAmount: '2500000000', otherAmountThreshold: '' } as JupiterOrder
  const read = (routePlan?: JupiterOrder['routePlan'], from: string = TOKENS.USDC) =>
    orderToQuote({ ...order, routePlan }, 300, from, TOKENS.SOL)
  expect(read()).toMatchObject({ outputAmount: 2.5, minimumReceived: 2.5, priceImpactPct: 0 })
  expect(read().routeLabel).toBe('USDC → Direct → SOL')
  expect(read([{ swapInfo: { label: 'Orca' } }, {}], 'BonkBonk').routeLabel).toBe(
    'BonkBo… → Orca → DEX → SOL',
  )
})

const FAILED = { status: 500, body: 'busy' }
const DONE = { body: { status: 'Success', signature: 'sig' } }
const ON_CHAIN = { body: { status: 'Failed', signature: 'sig' } }

// Two waits add up to 6 seconds, and a third of 8 seconds brings the total to 14. A failure on the
// chain is final and is not sent again, while an answer without a status counts as a failed
// attempt.
it.each<[string, Reply[], number, number, string]>([
  ['succeeds at the third attempt', [FAILED, OFFLINE, DONE], 3, 6_000, 'Success'],
  ['fails on the chain', [ON_CHAIN, DONE], 1, 0, 'Swap failed on-chain. Tx: sig'],
  [
    'never gets through',
    [FAILED, OFFLINE, { body: {} }, FAILED],
    4,
    14_000,
    'Jupiter execute failed (500): "busy"',
  ],
])('a swap that %s', async (_case, replies, attempts, waitedMs, outcome) => {
  // Has to come before the start time is read, because the fake timers replace Date as well.
  jest.useFakeTimers()
  const started = Date.now()
  for (const reply of replies) mockFetch.mockImplementationOnce(async () => answer(reply))
  // Both outcomes are handled before the clock moves, so a rejection during the run does not go
  // unhandled.
  const ending = executeSwap('signed', 'request').then(
    ({ status }) => [status, Date.now() - started],
    (error: Error) => [error.message, Date.now() - started],
  )
  // The async variant lets promises settle between timers; each wait is only set once the request
  // before it has failed.
  await jest.runAllTimersAsync()
  expect(await ending).toEqual([outcome, waitedMs])
  expect(mockFetch).toHaveBeenCalledTimes(attempts)
})

it('signs the ordered transaction with the key that ordered it', async () => {
  const keypair = keypairFromSeed(new Uint8Array(32).fill(7))
  const message = new chain.TransactionMessage({
    payerKey: new chain.PublicKey(keypair.publicKey.toBytes()),
    recentBlockhash: chain.PublicKey.default.toBase58(),
    instructions: [],
  }).compileToV0Message()
  const unsigned = Buffer.from(new chain.VersionedTransaction(message).serialize())
  const order = { requestId: 'r1', transaction: unsigned.toString('base64') }
  // The first request fetches the order, the second hands in the signed transaction.
  mockFetch
    .mockImplementationOnce(async () => answer({ body: order }))
    .mockImplementationOnce(async () => answer(DONE))

  await swapWithKeypair(TOKENS.SOL, TOKENS.USDC, 1, keypair)
  expect(mockFetch.mock.calls[0][0]).toContain(`&taker=${keypair.publicKey.toBase58()}`)
  const sent = JSON.parse(mockFetch.mock.calls[1][1].body)
  expect(sent.requestId).toBe('r1')
  const signed = chain.VersionedTransaction.deserialize(
    Buffer.from(sent.signedTransaction, 'base64'),
  )
  // A signature covers the message and not the whole transaction. Checking it against the original
  // message also shows that the message was signed unchanged.
  const isGood = nacl.sign.detached.verify(
    message.serialize(),
    signed.signatures[0]!,
    keypair.publicKey.toBytes(),
  )
  expect(isGood).toBe(true)
})

// The service lists only tokens with warnings, so a mint missing from its answer must still get an
// entry, with an empty list.
it('calls a token safe only when the service has no warning for it', async () => {
  mockFetch.mockImplementation(async () => answer({ body: { warnings: { bad: [{ type: 'x' }] } } }))
  expect(await getTokenWarnings(['good', 'bad'])).toMatchObject({
    good: { isSafe: true, warnings: [] },
    bad: { isSafe: false },
  })
})
