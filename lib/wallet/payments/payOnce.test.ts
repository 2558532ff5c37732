/*
 * Pays over a test ledger while requests, storage or the app itself fail, and counts what the
 * recipient holds: one intended payment must move PRICE once. Tests swap globalThis.fetch to lose,
 * double or change answers, and load the payment modules anew to act as a restarted app or another
 * tab. The app's clock is fake and driven by a real interval, so its waits pass quickly. After
 * each test the clock, the spies and the plain fetch are put back.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'

import * as chain from '@/lib/wallet/cluster'
import { items } from '@/lib/wallet/fakeSecureStore'
import { keypairFromSeed, type WalletKeypair } from '@/lib/wallet/keys/keypair'
import { networkFetch } from '@/lib/wallet/localChain'
import { UnconfirmedError } from '@/lib/wallet/payments/payOnce'
import { getWalletRpcUrl } from '@/lib/wallet/payments/rpc'
import { storeKeypair } from '@/lib/wallet/keys/seedWallet'
import { signAndSendTransaction } from '@/lib/wallet/payments/signing'
import { ledger, openLedger, PRICE, transferTo } from '@/lib/wallet/testLedger'

jest.mock('@/lib/core/secureStore', () => require('@/lib/wallet/fakeSecureStore'))
/**
 * Modules loaded anew get this same storage, as ??= keeps the first instance. So a second tab or a
 * new start sees what the first has written there. Jest lets a mock factory use an outer variable
 * only if its name starts with mock.
 */
let mockStorage: typeof AsyncStorage
jest.mock(
  '@react-native-async-storage/async-storage',
  () =>
    (mockStorage ??= require('@react-native-async-storage/async-storage/jest/async-storage-mock')),
)

const SOL = 1_000_000_000
/** How much faster the app's clock runs here than the chain's. */
const HASTE = 20

/**
 * Each payer gets a seed of its own, so no two tests share a wallet or its balance.
 */
let payers = 0

openLedger()

/**
 * Taken before the fake timers replace them: the interval that drives the fake clock has to run on
 * the real one.
 */
const realSetInterval = setInterval
const realClearInterval = clearInterval
let haste: ReturnType<typeof setInterval>

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['queueMicrotask', 'setImmediate'] })
  // Moves the fake clock by 100 ms every 5 real ms, so a wait of 30 seconds takes about one and a
  // half.
  haste = realSetInterval(() => jest.advanceTimersByTime(5 * HASTE), 5)
  jest.spyOn(console, 'warn').mockImplementation()
})
afterEach(() => {
  realClearInterval(haste)
  jest.useRealTimers()
  jest.restoreAllMocks()
  globalThis.fetch = networkFetch
})

const accountOf = (keypair: WalletKeypair) => new chain.PublicKey(keypair.publicKey.toBytes())

async function aPayer(): Promise<WalletKeypair> {
  const keypair = keypairFromSeed(new Uint8Array(32).fill(++payers))
  // Removes the key of the payer before, which would otherwise be another wallet's key in the way
  // of this one.
  items.clear()
  await storeKeypair(keypair)
  await ledger.requestAirdrop(accountOf(keypair), SOL)
  return keypair
}

type Fault = 'fails' | 'hangs' | 'is cut after acting' | 'repeats'

/** The next request of this method goes wrong on its way. */
function spoil(method: string, fault: Fault) {
  let isSpent = false
  globalThis.fetch = async (address, options) => {
    const isIt = !isSpent && String(options?.body).includes(`"method":"${method}"`)
    if (!isIt) return networkFetch(address, options)
    // Set before anything is awaited, so a retry of the same method already goes through.
    isSpent = true
    const lost = new TypeError('Network request failed')
    switch (fault) {
      case 'fails':
        throw lost
      case 'hangs':
        return new Promise((_resolve, reject) => {
          // Ends only when the caller's own signal aborts it, so the request has to carry one.
          options!.signal!.addEventListener('abort', () => reject(lost))
        })
      case 'is cut after acting':
        // The chain has acted, yet the caller sees the same error as for a request that never
        // left.
        await networkFetch(address, options)
        throw lost
      case 'repeats':
        // The caller gets the second answer. For a sending, that is the answer to bytes the chain
        // has already been given.
        await networkFetch(address, options)
        return networkFetch(address, options)
    }
  }
}

/** A person who presses the button again until the app says that it is paid. */
async function persist(pay: () => Promise<string>): Promise<string> {
  for (let tries = 0; ; tries++) {
    try {
      return await pay()
    } catch (error) {
      // Three failures are tried again, and the fourth is passed on.
      if (tries === 3) throw error
    }
  }
}

const REQUESTS = ['getLatestBlockhash', 'sendTransaction', 'getSignatureStatuses']
const FAULTS: Fault[] = ['fails', 'hangs', 'is cut after acting', 'repeats']

// Three methods with four faults each make twelve cases.
it.each(REQUESTS.flatMap((method) => FAULTS.map((fault) => [method, fault] as const)))(
  'pays once when %s %s',
  async (method, fault) => {
    const payer = await aPayer()
    const recipient = chain.Keypair.generate().publicKey
    const pay = () =>
      signAndSendTransaction(
        { kind: 'local', publicKey: payer.publicKey, app: {} as never },
        transferTo(recipient),
      )
    spoil(method, fault)
    const signature = await persist(pay)
    expect(await ledger.getBalance(recipient)).toBe(PRICE)
    // For a signature the chain does not know, this gives undefined, which toBeNull refuses. So it
    // proves both that the payment landed and that it did not fail.
    expect((await ledger.getSignatureStatus(signature)).value?.err).toBeNull()

    // The first payment has come to its end, so the same call now means a second one and must not
    // be answered with the old signature.
    await pay()
    expect(await ledger.getBalance(recipient)).toBe(2 * PRICE)
  },
)

it.each(['setItem', 'getItem', 'removeItem'] as const)(
  'pays once when %s of the storage fails or hangs',
  async (operation) => {
    const payer = await aPayer()
    const recipient = chain.Keypair.generate().publicKey
    const pay = () =>
      signAndSendTransaction(
        { kind: 'local', publicKey: payer.publicKey, app: {} as never },
        transferTo(recipient),
      )
    jest.spyOn(AsyncStorage, operation).mockRejectedValueOnce(new Error('The disk is full'))
    await persist(pay)
    expect(await ledger.getBalance(recipient)).toBe(PRICE)
    // A promise that never settles: paying has to go on without an answer from the storage.
    jest.spyOn(AsyncStorage, operation).mockReturnValueOnce(new Promise<never>(() => {}))
    await persist(pay)
    expect(await ledger.getBalance(recipient)).toBe(2 * PRICE)
  },
)

it('pays once for two taps, and once for a retry of what the app could not confirm', async () => {
  const payer = await aPayer()
  const recipient = chain.Keypair.generate().publicKey
  const pay = () =>
    signAndSendTransaction(
      { kind: 'local', publicKey: payer.publicKey, app: {} as never },
      transferTo(recipient),
    )
  // The second call starts before the first has ended. Equal signatures show that both stand for
  // one transaction.
  const [one, other] = await Promise.all([pay(), pay()])
  expect(one).toBe(other)
  expect(await ledger.getBalance(recipient)).toBe(PRICE)

  // Sendings still go through, so the payment lands while the app cannot learn of it.
  globalThis.fetch = async (address, options) => {
    if (String(options?.body).includes('getSignatureStatuses')) throw new TypeError('No network')
    return networkFetch(address, options)
  }
  const unconfirmed = await pay().catch((error) => error)
  expect(unconfirmed).toBeInstanceOf(UnconfirmedError)
  globalThis.fetch = networkFetch
  // The retry answers with the signature of the payment that had landed. The balance of two is one
  // for the taps and one for this.
  expect(await pay()).toBe(unconfirmed.signature)
  expect(await ledger.getBalance(recipient)).toBe(2 * PRICE)
})

it('pays once when the app was closed before it knew the end', async () => {
  const payer = await aPayer()
  const recipient = chain.Keypair.generate().publicKey
  const wallet = { kind: 'local', publicKey: payer.publicKey, app: {} as never } as const
  globalThis.fetch = async (address, options) => {
    if (String(options?.body).includes('getSignatureStatuses')) throw new TypeError('No network')
    return networkFetch(address, options)
  }
  await expect(signAndSendTransaction(wallet, transferTo(recipient))).rejects.toThrow()
  globalThis.fetch = networkFetch

  // Copied by hand because the isolated modules get a fake secure store of their own, with nothing
  // in it. The RPC address is likewise set again below.
  const stored = [...items]
  const rpcUrl = getWalletRpcUrl()
  await jest.isolateModulesAsync(async () => {
    // The memory of a new start is empty, what the phone keeps is there.
    const phone: typeof items = require('@/lib/wallet/fakeSecureStore').items
    for (const [key, value] of stored) phone.set(key, value)
    require('@/lib/wallet/payments/rpc').setWalletRpcUrl(rpcUrl)
    const again: typeof signAndSendTransaction =
      require('@/lib/wallet/payments/signing').signAndSendTransaction
    // Asks for the same payment after the restart. It has to find the earlier one in what was
    // kept, or the recipient would get PRICE twice.
    await again(wallet, transferTo(recipient))
  })
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
})

/** Changes what the chain answers; what a method's change returns as `undefined` never arrived. */
function answerAs(change: Record<string, (result: any, params: any[]) => unknown>) {
  globalThis.fetch = async (address, options) => {
    const { method, params } = JSON.parse(options!.body as string)
    if (!Object.hasOwn(change, method)) return networkFetch(address, options)
    // The request does reach the ledger, and only its answer is changed. A sending handled this
    // way can therefore still land.
    const { result, ...rest } = await (await networkFetch(address, options)).json()
    const changed = change[method]!(result, params)
    if (changed === undefined) throw new TypeError('Network request failed')
    return new Response(JSON.stringify({ ...rest, result: changed }))
  }
}
/**
 * Keeps the context of the true answer and blanks the status, like a node that has not heard of
 * the signature.
 */
const unseen = ({ context }: { context: object }) => ({ context, value: [null] })
/**
 * Moves the block height past the life of a blockhash, and the slot along with it. The status
 * answer then comes from an older slot than the progress, so fateOf says unknown and not expired.
 */
const later = {
  getEpochInfo: (info: { absoluteSlot: number; blockHeight: number }) => ({
    absoluteSlot: info.absoluteSlot + 1_000,
    blockHeight: info.blockHeight + 1_000,
  }),
}

it('pays no second while the node that looks for the first runs behind', async () => {
  const payer = await aPayer()
  const recipient = chain.Keypair.generate().publicKey
  const wallet = { kind: 'local', publicKey: payer.publicKey, app: {} as never } as const
  answerAs({ getSignatureStatuses: unseen })
  await expect(signAndSendTransaction(wallet, transferTo(recipient))).rejects.toThrow('30s')
  answerAs({ ...later, getSignatureStatuses: unseen })
  // This try may end either way; what counts is that no second payment reaches the recipient.
  await signAndSendTransaction(wallet, transferTo(recipient)).catch(() => {})
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
})

it('signs anew once the first can no longer arrive', async () => {
  const payer = await aPayer()
  const recipient = chain.Keypair.generate().publicKey
  const wallet = { kind: 'local', publicKey: payer.publicKey, app: {} as never } as const
  // No sending gets out, so the first payment can never land.
  globalThis.fetch = async (address, options) => {
    if (String(options?.body).includes('sendTransaction')) throw new TypeError('No network')
    return networkFetch(address, options)
  }
  const lost = await signAndSendTransaction(wallet, transferTo(recipient)).catch((error) => error)
  // Only the block height jumps here. The slot stays true, so the node that searches has come far
  // enough for its silence to count, and fateOf may say expired.
  answerAs({ getEpochInfo: (info) => ({ ...info, blockHeight: info.blockHeight + 1_000 }) })
  expect(await signAndSendTransaction(wallet, transferTo(recipient))).not.toBe(lost.signature)
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
})

it('never signs anew over a nonce account, however old the payment is', async () => {
  const payer = await aPayer()
  const recipient = chain.Keypair.generate().publicKey
  const wallet = { kind: 'local', publicKey: payer.publicKey, app: {} as never } as const
  const nonceAccount = chain.Keypair.generate().publicKey
  const sent = new Set<string>()
  // Each signing takes a new nonce and so gives different bytes. A second signing would show as a
  // second entry in the set of sent transactions.
  let nonce = 1
  const pay = () =>
    signAndSendTransaction(wallet, (authorizedPubkey) => {
      const transaction = transferTo(recipient)(authorizedPubkey)
      transaction.nonceInfo = {
        nonce: new chain.PublicKey(new Uint8Array(32).fill(nonce++)).toBase58(),
        nonceInstruction: chain.SystemProgram.nonceAdvance({
          noncePubkey: nonceAccount,
          authorizedPubkey,
        }),
      }
      return transaction
    })
  globalThis.fetch = async (address, options) => {
    const { method, params } = JSON.parse(options!.body as string)
    if (method !== 'sendTransaction') return networkFetch(address, options)
    // The first parameter is the signed transaction itself, so sending the same bytes again adds
    // nothing.
    sent.add(params[0])
    throw new TypeError('Network request failed')
  }
  await expect(pay()).rejects.toThrow('30s')
  const silent = globalThis.fetch
  answerAs(later)
  const aged = globalThis.fetch
  // answerAs hands every method it does not change to the real network, which would let the
  // payment land. Sendings therefore stay with the silent fetch.
  globalThis.fetch = (address, options) =>
    (String(options?.body).includes('sendTransaction') ? silent : aged)(address, options)
  // With a nonce, isExpired is false at any block height, so the old bytes go out again.
  await expect(pay()).rejects.toThrow('30s')
  expect(sent.size).toBe(1)
})

it('counts what another tab has sent, also after an equal payment of its own', async () => {
  const payer = await aPayer()
  const recipient = chain.Keypair.generate().publicKey
  const wallet = { kind: 'local', publicKey: payer.publicKey, app: {} as never } as const
  await signAndSendTransaction(wallet, transferTo(recipient))
  // Under the same blockhash the next one would be the same transaction.
  await new Promise((resolve) => setTimeout(resolve, 500 * HASTE))

  const stored = [...items]
  const rpcUrl = getWalletRpcUrl()
  // The other tab's payment lands, but that tab never sees it and gives up unconfirmed.
  answerAs({ getSignatureStatuses: unseen })
  await jest.isolateModulesAsync(async () => {
    const phone: typeof items = require('@/lib/wallet/fakeSecureStore').items
    for (const [key, value] of stored) phone.set(key, value)
    require('@/lib/wallet/payments/rpc').setWalletRpcUrl(rpcUrl)
    const there: typeof signAndSendTransaction =
      require('@/lib/wallet/payments/signing').signAndSendTransaction
    await expect(there(wallet, transferTo(recipient))).rejects.toThrow('30s')
  })
  globalThis.fetch = networkFetch
  // This tab remembers only its own finished payment, yet must find the one the other tab left
  // open. The total is one from each tab and none from this call.
  await signAndSendTransaction(wallet, transferTo(recipient))
  expect(await ledger.getBalance(recipient)).toBe(2 * PRICE)
})

// After an hour the same payment still means the first one; after a month it is meant as a new
// one.
it.each([
  ['an hour', 1, 1],
  ['a month', 30 * 24, 2],
])(
  '%s after an unconfirmed payment that arrived, has paid as often as meant',
  async (_case, hours, count) => {
    const payer = await aPayer()
    const recipient = chain.Keypair.generate().publicKey
    const wallet = { kind: 'local', publicKey: payer.publicKey, app: {} as never } as const
    answerAs({ getSignatureStatuses: unseen })
    await expect(signAndSendTransaction(wallet, transferTo(recipient))).rejects.toThrow('30s')
    globalThis.fetch = networkFetch
    // Moves the date without firing the timers in between.
    jest.setSystemTime(Date.now() + hours * 3_600_000)
    await signAndSendTransaction(wallet, transferTo(recipient))
    expect(await ledger.getBalance(recipient)).toBe(count * PRICE)
  },
)
