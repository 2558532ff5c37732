/*
 * Runs the real wallet provider against a fake secure store and a test ledger, and checks that the
 * address on screen is the one that pays. Three wallets take part: a local key, one derived from a
 * salt, and one inside a pretend wallet app. The tests connect them through start and ways, and
 * payer reads from the ledger who paid. Before each test the store is emptied and filled again, so
 * the order of the tests doesn't matter.
 */
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react-native'
import type { ReactNode } from 'react'

import { RegionProvider } from '@/lib/core/region/RegionProvider'
import { globalAlert } from '@/lib/ui/alert'
import { KesroAlertProvider } from '@/lib/ui/KesroAlertProvider'
import { deriveKeypairFromSalt } from '@/lib/wallet/keys/biometricWallet'
import * as chain from '@/lib/wallet/cluster'
import type { OpenWalletApp } from '@/lib/wallet/payments/externalWallet'
import { failAtWrite, items, restart } from '@/lib/wallet/fakeSecureStore'
import { keypairFromSeed } from '@/lib/wallet/keys/keypair'
import { storeKeypair } from '@/lib/wallet/keys/seedWallet'
import { ledger, openLedger, PRICE } from '@/lib/wallet/testLedger'
import type { WalletKey } from '@/lib/wallet/WalletKey'
import { useWallet, WalletProvider } from '@/lib/wallet/WalletProvider'

// Jest lifts these calls above the imports, so the factory has to load the fake by require. It is
// the same module that gives this test items and restart, so both sides see one store.
jest.mock('@/lib/core/secureStore', () => require('./fakeSecureStore'))
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)
jest.mock('@/lib/ui/haptics')
jest.mock('@/lib/core/session', () => ({ registerSigner() {}, clearSession() {} }))
jest.mock('@/lib/wallet/onWallet', () => ({ announceWallet() {} }))
// The identity check passes each time, so no test waits for a finger.
jest.mock('@/lib/wallet/keys/biometricSensor', () => ({ confirmIdentity: async () => true }))
/**
 * The prefix "mock" is what lets a lifted factory refer to a variable outside it. It is read at
 * each call, so a test can still set it to null later.
 */
let mockOpen: OpenWalletApp | null
jest.mock('@/lib/wallet/payments/externalWallet', () => ({ getWalletAppOpener: () => mockOpen }))

/**
 * Lamports in one SOL.
 */
const SOL = 1_000_000_000

openLedger()

/**
 * Fixed seeds give the same addresses on each run, and a different fill byte gives a different
 * wallet.
 */
const local = keypairFromSeed(new Uint8Array(32).fill(1))
/**
 * The setup stores this same pair, so behindFinger is the key that the stored salt leads to.
 */
const SALT = ['aa'.repeat(32), 'bb'.repeat(16)] as const
const behindFinger = deriveKeypairFromSalt(...SALT)
const inApp = keypairFromSeed(new Uint8Array(32).fill(3))

/** A wallet app that approves everything. */
const walletApp = {
  // A wallet app names its accounts by the base64 of the key's bytes, not by the base58 address
  // seen on screen.
  authorize: async () => ({
    accounts: [{ address: Buffer.from(inApp.publicKey.toBytes()).toString('base64') }],
    auth_token: 'token',
  }),
  reauthorize: () => walletApp.authorize(),
  deauthorize: async () => ({}),
  // Does what a wallet app does with a payment: signs the first payload with its own key, sends
  // it, and gives the signature back in base64.
  async signAndSendTransactions({ payloads }: { payloads: string[] }) {
    const transaction = chain.Transaction.from(Buffer.from(payloads[0]!, 'base64'))
    transaction.partialSign(chain.Keypair.fromSecretKey(inApp.secretKey))
    await ledger.sendRawTransaction(transaction.serialize())
    return { signatures: [transaction.signature!.toString('base64')] }
  },
}

beforeEach(async () => {
  restart()
  items.clear()
  jest.clearAllMocks()
  for (const level of ['log', 'warn'] as const) jest.spyOn(console, level).mockImplementation()
  // Calls back at once with the pretend app instead of switching to another one.
  mockOpen = ((use: (wallet: unknown) => unknown) => use(walletApp)) as unknown as OpenWalletApp
  await storeKeypair(local)
  // Without this item no wallet is connected at the start, though the local key is still in the
  // store.
  items.delete('kesro_wallet_pubkey')
  items.set('kesro_passkey_salt_v1', SALT[0]).set('kesro_passkey_user_id', SALT[1])
  items.set('kesro_passkey_pubkey', behindFinger.publicKey.toBase58())
})

const wrapper = ({ children }: { children: ReactNode }) => (
  <RegionProvider>
    <WalletProvider>
      <KesroAlertProvider>{children}</KesroAlertProvider>
    </WalletProvider>
  </RegionProvider>
)

/** Starts the app. What it returns is the wallet context as the screens see it at any moment. */
async function start() {
  // The checks wait for loading to end, since until then the wallet isn't settled.
  const { result, unmount } = await renderHook(useWallet, { wrapper })
  await waitFor(() => expect(result.current.loading).toBe(false))
  // A function and not the value: each render puts a new context into result.current, and a kept
  // one would go stale.
  return { wallet: () => result.current, close: unmount }
}

type Wallet = Awaited<ReturnType<typeof start>>['wallet']

const accountOf = (key: WalletKey) => new chain.PublicKey(key.toBytes())

/** Who the chain says has paid. */
async function payer(wallet: Wallet): Promise<string> {
  // A fresh recipient starts at zero, so its balance must equal PRICE exactly.
  const recipient = chain.Keypair.generate().publicKey
  const signature = await wallet().signAndSendTransaction((fromPubkey) =>
    new chain.Transaction().add(
      chain.SystemProgram.transfer({ fromPubkey, toPubkey: recipient, lamports: PRICE }),
    ),
  )
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
  const paid = await ledger.getTransaction(signature, { maxSupportedTransactionVersion: 0 })
  // On Solana the first account of a message is the one that pays the fee.
  return paid!.transaction.message.getAccountKeys().get(0)!.toBase58()
}

/**
 * Pairs each way to connect with the key that must pay afterwards.
 */
const ways = {
  local: [(wallet: Wallet) => wallet().connectLocal(local.publicKey), local],
  biometric: [(wallet: Wallet) => wallet().connectPasskey(behindFinger.publicKey), behindFinger],
  external: [(wallet: Wallet) => wallet().connect(), inApp],
} as const
type Kind = keyof typeof ways
const KINDS = Object.keys(ways) as Kind[]

// Three kinds over three give nine cases, among them each kind over itself.
it.each(KINDS.flatMap((first) => KINDS.map((second) => [first, second] as const)))(
  'the address on screen pays: %s, then %s over it, then another start',
  async (first, second) => {
    // All three get funds, so a payment from the wrong wallet would go through and show up in the
    // address, not fail for lack of money.
    for (const { publicKey } of [local, behindFinger, inApp]) {
      await ledger.requestAirdrop(accountOf(publicKey), SOL)
    }
    const { wallet, close } = await start()
    await act(() => ways[first][0](wallet))
    await act(() => ways[second][0](wallet))
    const address = ways[second][1].publicKey.toBase58()
    expect(wallet().publicKey!.toBase58()).toBe(address)
    expect(await payer(wallet)).toBe(address)

    // The second start has just the store to go by, so this checks that the choice was saved.
    await close()
    const next = await start()
    expect(next.wallet().publicKey!.toBase58()).toBe(address)
    expect(await payer(next.wallet)).toBe(address)
  },
)

it('never pays with the key of a wallet that the person does not see', async () => {
  const { wallet } = await start()
  await act(() => wallet().connectLocal(local.publicKey))
  // Another tab has stored a wallet in place of this one.
  const stranger = keypairFromSeed(new Uint8Array(32).fill(4))
  await ledger.requestAirdrop(accountOf(stranger.publicKey), SOL)
  // The screen still shows the local address, but the stored key is now the stranger's. Paying and
  // signing must both refuse rather than use it.
  await storeKeypair(stranger, 'imported', { replaces: local.publicKey.toBase58() })
  await expect(payer(wallet)).rejects.toThrow('Local wallet keypair not found.')
  await expect(wallet().signMessage(Uint8Array.of(1))).rejects.toThrow('keypair not found')
  // The full balance shows that not even a fee was taken.
  expect(await ledger.getBalance(accountOf(stranger.publicKey))).toBe(SOL)
})

it('keeps its wallet when the store fails in the middle of connecting another', async () => {
  await ledger.requestAirdrop(accountOf(local.publicKey), SOL)
  const address = local.publicKey.toBase58()
  // Fails the first write, then the second, and so on. restart tells whether the failure struck;
  // the first round in which it didn't has gone past the last write and ends the loop. If
  // connecting took four writes, the fifth round would be the last.
  for (let number = 1, hasStruck = true; hasStruck; number++) {
    items.delete('kesro_wallet_pubkey')
    const { wallet, close } = await start()
    await act(() => wallet().connectLocal(local.publicKey))
    // Set after the local wallet is connected, so that the failure falls into the second
    // connection.
    failAtWrite(number, 'refuses')
    await act(() =>
      wallet()
        .connect()
        .catch(() => {}),
    )
    hasStruck = restart()
    // The number is compared along with the address so that a failed check names the write.
    if (hasStruck) expect([number, await payer(wallet)]).toEqual([number, address])
    await close()
    const next = await start()
    if (hasStruck) expect(next.wallet()).toMatchObject({ isLocalWallet: true })
    await next.close()
  }
})

it('does not come back to a wallet app that was left while it was signing', async () => {
  const { wallet } = await start()
  await act(() => wallet().connect())
  const other = chain.Keypair.generate()
  await ledger.requestAirdrop(other.publicKey, SOL)
  // The promise runs its function at once, so leave is set before anything can call it.
  let leave!: () => Promise<void>
  const left = new Promise<void>((resolve) => (leave = async () => resolve()))
  const account = { address: other.publicKey.toBuffer().toString('base64') }
  // The app's answer is held back until leave is called, and it names another account, so a late
  // save would be noticed.
  jest.spyOn(walletApp, 'reauthorize').mockImplementationOnce(async () => {
    await left
    return { accounts: [account], auth_token: 'token of another' }
  })
  jest.spyOn(walletApp, 'signAndSendTransactions').mockImplementationOnce(async ({ payloads }) => {
    const transaction = chain.Transaction.from(Buffer.from(payloads[0]!, 'base64'))
    transaction.partialSign(other)
    await ledger.sendRawTransaction(transaction.serialize())
    return { signatures: [transaction.signature!.toString('base64')] }
  })
  // Not awaited yet: the payment hangs in reauthorize while the person changes to the local
  // wallet.
  const paying = payer(wallet)
  await act(() => wallet().connectLocal(local.publicKey))
  await leave()
  // The payment that was under way still completes; what must not change is the wallet chosen
  // since.
  await act(() => paying)
  expect(wallet().publicKey!.equals(local.publicKey)).toBe(true)
  expect(items.get('kesro_wallet_pubkey')).toBe(local.publicKey.toBase58())
  expect(items.has('kesro_wallet_auth_token')).toBe(false)
})

it('starts without a wallet where what is stored is no address', async () => {
  // Three letters of base58 decode to far fewer than the 32 bytes that WalletKey demands.
  items.set('kesro_wallet_pubkey', 'abc')
  const { wallet } = await start()
  expect(wallet()).toMatchObject({ connected: false, publicKey: null, shortAddress: null })
})

it('asks the wallet app once for two taps', async () => {
  const authorize = jest.spyOn(walletApp, 'authorize')
  const { wallet } = await start()
  // Both calls start before either has finished, as two quick taps would.
  await act(() => Promise.all([wallet().connect(), wallet().connect()]))
  expect(authorize).toHaveBeenCalledTimes(1)
  expect(wallet().publicKey!.equals(inApp.publicKey)).toBe(true)
})

/**
 * Stands for the back gesture, which reaches the sheet as requestClose.
 */
const closeSheet = () => fireEvent(screen.getByLabelText(/^🔐 Authorize Kesro/), 'requestClose')
const askAnother = () => act(async () => globalAlert('A new version is ready'))
async function press(name: string) {
  // The sheet takes no answer before it can be read.
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)))
  await fireEvent.press(screen.getByRole('button', { name }))
}

it.each([
  ['is agreed to', () => press('Authorize & Connect'), true],
  ['is declined', () => press('Decline'), false],
  ['is closed', closeSheet, false],
  ['makes way for another question', askAnother, false],
])('a demo that %s leaves what belongs there', async (_case, end, isConnected) => {
  // With no wallet app to open, connecting offers the demo instead.
  mockOpen = null
  // A copy, because the store's map is changed in place and would otherwise be compared with
  // itself.
  const before = [...items]
  const { wallet } = await start()
  let connecting: Promise<void>
  // The void keeps act from waiting for the connection, which can't end before the sheet is
  // answered.
  await act(async () => void (connecting = wallet().connect()))
  await screen.findByText('🔐 Authorize Kesro')
  await end()
  await act(() => connecting)
  expect(wallet()).toMatchObject({ connected: isConnected, isDemoMode: isConnected })
  // Any end but agreement must leave the store as it was, down to the order of its entries.
  if (!isConnected) expect([...items]).toEqual(before)
})
