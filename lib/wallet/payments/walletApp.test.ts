import { b58decode } from '@/lib/core/base58'
import * as chain from '@/lib/wallet/cluster'
import type { OpenWalletApp } from '@/lib/wallet/payments/externalWallet'
import { nacl } from '@/lib/wallet/keys/nacl'
import { networkFetch, startChain, stopChain } from '@/lib/wallet/localChain'
import { setWalletRpcUrl } from '@/lib/wallet/payments/rpc'
import {
  signAndSendTransaction,
  type SigningWallet,
  signMessage,
  signTransaction,
} from '@/lib/wallet/payments/signing'
import { WalletKey } from '@/lib/wallet/WalletKey'

jest.mock('@/lib/core/secureStore', () => require('@/lib/wallet/fakeSecureStore'))
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)
let mockOpen: OpenWalletApp | null
jest.mock('@/lib/wallet/payments/externalWallet', () => ({ getWalletAppOpener: () => mockOpen }))

const PRICE = 25_000_000
let ledger: InstanceType<typeof chain.Connection>

beforeAll(async () => {
  globalThis.fetch = networkFetch
  const address = await startChain()
  setWalletRpcUrl(address)
  ledger = new chain.Connection(address, { commitment: 'confirmed', fetch: networkFetch })
})
afterAll(stopChain)
beforeEach(() => void jest.spyOn(console, 'warn').mockImplementation())

const toBase64 = (bytes: Uint8Array) => Buffer.from(bytes).toString('base64')
const fromBase64 = (text: string) => Buffer.from(text, 'base64')

/** The other side of the protocol: an app that holds a key, and may fail after it has paid. */
class WalletApp {
  account = chain.Keypair.generate()
  isKnownToken = true
  declines = false
  breaksAfterSending = false
  sendings = 0

  open = (async (use: (wallet: unknown) => unknown) => use(this)) as unknown as OpenWalletApp

  authorize = async () => this.authorization('fresh-token')
  reauthorize = async ({ auth_token: token }: { auth_token: string }) => {
    if (!this.isKnownToken) throw new Error('auth_token not valid')
    return this.authorization(token)
  }

  signTransactions = async ({ payloads }: { payloads: string[] }) => ({
    signed_payloads: payloads.map((payload) => toBase64(this.sign(payload))),
  })

  signMessages = async ({ payloads }: { payloads: string[] }) => ({
    signed_payloads: payloads.map((payload) => {
      const message = fromBase64(payload)
      const signature = nacl.sign.detached(message, this.account.secretKey)
      return toBase64(Buffer.concat([message, signature]))
    }),
  })

  signAndSendTransactions = async ({ payloads }: { payloads: string[] }) => {
    if (this.declines) throw Object.assign(new Error('declined'), { code: -3 })
    const signature = await ledger.sendRawTransaction(this.sign(payloads[0]!))
    this.sendings++
    if (this.breaksAfterSending) throw new Error('The session was closed')
    return { signatures: [toBase64(b58decode(signature))] }
  }

  private authorization(token: string) {
    const address = toBase64(this.account.publicKey.toBytes())
    return { accounts: [{ address }], auth_token: token }
  }

  private sign(payload: string) {
    const transaction = chain.Transaction.from(fromBase64(payload))
    transaction.partialSign(this.account)
    return transaction.serialize()
  }
}

let app: WalletApp
let wallet: SigningWallet

beforeEach(async () => {
  app = new WalletApp()
  mockOpen = app.open
  wallet = {
    kind: 'external',
    publicKey: new WalletKey(app.account.publicKey.toBytes()),
    app: { authToken: null, chain: 'devnet', onToken: jest.fn(), onAccount: jest.fn() },
  }
  await ledger.requestAirdrop(app.account.publicKey, 1_000_000_000)
})

function transferTo(recipient: chain.PublicKey) {
  return (payer: chain.PublicKey) =>
    new chain.Transaction().add(
      chain.SystemProgram.transfer({ fromPubkey: payer, toPubkey: recipient, lamports: PRICE }),
    )
}

it('pays through the wallet app and keeps its token', async () => {
  const recipient = chain.Keypair.generate().publicKey
  await signAndSendTransaction(wallet, transferTo(recipient))
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
  expect(wallet.app.onToken).toHaveBeenCalledWith('fresh-token')
})

it('finds a payment that the app sent before its session broke, and pays no second', async () => {
  const recipient = chain.Keypair.generate().publicKey
  app.breaksAfterSending = true
  const pay = () => signAndSendTransaction(wallet, transferTo(recipient))
  await expect(pay()).rejects.toThrow('[STEP:send] The session was closed')
  app.breaksAfterSending = false
  const signature = await pay()
  expect((await ledger.getSignatureStatus(signature)).value?.err).toBeNull()
  expect(app.sendings).toBe(1)
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
})

it('asks again at once after the person declined', async () => {
  const recipient = chain.Keypair.generate().publicKey
  app.declines = true
  const pay = () => signAndSendTransaction(wallet, transferTo(recipient))
  await expect(pay()).rejects.toThrow('declined')
  app.declines = false
  await pay()
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
})

it('builds anew for the account that the app signs with', async () => {
  const other = chain.Keypair.generate()
  await ledger.requestAirdrop(other.publicKey, 1_000_000_000)
  app.account = other
  const recipient = chain.Keypair.generate().publicKey
  await signAndSendTransaction(wallet, transferTo(recipient))
  expect(await ledger.getBalance(other.publicKey)).toBeLessThan(1_000_000_000)
  const [taken] = jest.mocked(wallet.app.onAccount).mock.calls[0]!
  expect(taken.toBase58()).toBe(other.publicKey.toBase58())
})

it("keeps the signature of a fresh account's key that the builder put in", async () => {
  const fresh = chain.Keypair.generate()
  const { blockhash } = await ledger.getLatestBlockhash()
  const build = (payer: chain.PublicKey) => {
    const transaction = new chain.Transaction({ feePayer: payer, recentBlockhash: blockhash })
    transaction.add(
      chain.SystemProgram.createAccount({
        fromPubkey: payer,
        newAccountPubkey: fresh.publicKey,
        lamports: PRICE,
        space: 0,
        programId: chain.SystemProgram.programId,
      }),
    )
    transaction.partialSign(fresh)
    return transaction
  }
  await signAndSendTransaction(wallet, build)
  expect(await ledger.getBalance(fresh.publicKey)).toBe(PRICE)
})

it('does not open the app for a payment that the chain would refuse', async () => {
  const open = jest.fn(app.open)
  mockOpen = open as OpenWalletApp
  wallet.publicKey = new WalletKey(chain.Keypair.generate().publicKey.toBytes())
  const pay = signAndSendTransaction(wallet, transferTo(chain.Keypair.generate().publicKey))
  await expect(pay).rejects.toThrow(/^Transaction simulation failed|^Insufficient SOL/)
  expect(open).not.toHaveBeenCalled()
})

it('gives the bare signature of a message, and refuses one of another account', async () => {
  const message = new TextEncoder().encode('kesro_AUTH_1')
  const signature = await signMessage(wallet, message)
  expect(nacl.sign.detached.verify(message, signature, wallet.publicKey.toBytes())).toBe(true)
  app.account = chain.Keypair.generate()
  await expect(signMessage(wallet, message)).rejects.toThrow('another account')
})

it('asks afresh when the token has run out, and returns what kind it was given', async () => {
  app.isKnownToken = false
  wallet.app.authToken = 'old-token'
  const payer = app.account.publicKey
  const signed = await signTransaction(wallet, transferTo(payer)(payer))
  expect(signed.verifySignatures()).toBe(true)
  expect(wallet.app.onToken).toHaveBeenCalledWith('fresh-token')
})
