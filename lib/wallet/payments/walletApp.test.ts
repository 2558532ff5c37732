/*
 * Runs payments and signatures through a pretended wallet app that signs with a real key and sends
 * to a test ledger. Before each test a new app and a wallet that knows its account are set up, and
 * the tests then change the app's flags to make it decline, break off or switch accounts. Several
 * break the first try, change what the nodes answer and pay again: the recipient's balance then
 * tells whether money went out once or twice. The nodes' answers are altered by replacing the
 * global fetch, which is put back after each test.
 */
import { b58decode } from '@/lib/core/base58'
import * as chain from '@/lib/wallet/cluster'
import type { OpenWalletApp } from '@/lib/wallet/payments/externalWallet'
import { nacl } from '@/lib/wallet/keys/nacl'
import { networkFetch } from '@/lib/wallet/localChain'
import {
  signAndSendTransaction,
  type SigningWallet,
  signMessage,
  signTransaction,
} from '@/lib/wallet/payments/signing'
import { ledger, openLedger, PRICE, transferTo } from '@/lib/wallet/testLedger'
import { WalletKey } from '@/lib/wallet/WalletKey'

jest.mock('@/lib/core/secureStore', () => require('@/lib/wallet/fakeSecureStore'))
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)
/**
 * Read at each call of the mocked opener, so a test can swap the app after the modules have
 * loaded. Jest lifts mocks above the imports and lets their factories refer to outer variables
 * only where the name begins with "mock".
 */
let mockOpen: OpenWalletApp | null
jest.mock('@/lib/wallet/payments/externalWallet', () => ({ getWalletAppOpener: () => mockOpen }))

const FEE_PROGRAM = chain.ComputeBudgetProgram.programId
const feeOf = (microLamports: number) =>
  chain.ComputeBudgetProgram.setComputeUnitPrice({ microLamports })

openLedger()
beforeEach(() => void jest.spyOn(console, 'warn').mockImplementation())

const toBase64 = (bytes: Uint8Array) => Buffer.from(bytes).toString('base64')
const fromBase64 = (text: string) => Buffer.from(text, 'base64')

/** The other side of the protocol: an app that holds a key, and may fail after it has paid. */
class WalletApp {
  account = chain.Keypair.generate()
  isKnownToken = true
  declines = false
  /** `before`, `after`: it ends beside the sending. `closing`: when all is done. */
  breaks: 'before' | 'after' | 'closing' | null = null
  /**
   * Counts what the ledger accepted: it goes up after the sending and before the break called
   * "after".
   */
  sendings = 0

  /**
   * Hands the app itself over as the session's wallet. With "closing" the work inside is finished,
   * yet its result is lost to the caller and only the error comes out.
   */
  open = (async (use: (wallet: unknown) => unknown) => {
    const result = await use(this)
    if (this.breaks === 'closing') throw new Error('Failed to end session')
    return result
  }) as unknown as OpenWalletApp

  authorize = async () => this.authorization('fresh-token')
  /**
   * Gives back the token it was shown, so a session resumed this way brings no new token to
   * report.
   */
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
      // The signed payload is the message followed by its signature, not the signature alone.
      return toBase64(Buffer.concat([message, signature]))
    }),
  })

  signAndSendTransactions = async ({ payloads }: { payloads: string[] }) => {
    // As the phone's own module puts it.
    const refusal = { code: 'JSON_RPC_ERROR', userInfo: { jsonRpcErrorCode: -3 } }
    // The person's refusal comes before anything is signed, and its number sits inside userInfo
    // while the outer code is only a text.
    if (this.declines) throw Object.assign(new Error('declined'), refusal)
    if (this.breaks === 'before') throw new Error('The session was closed')
    // From here the payment is out. A break before this line leaves the ledger untouched, one
    // after it leaves a payment that the wallet never got a signature for.
    const signature = await ledger.sendRawTransaction(this.sign(payloads[0]!))
    this.sendings++
    if (this.breaks === 'after') throw new Error('The session was closed')
    // The ledger speaks base58 and the protocol base64, so the signature is converted on its way
    // back.
    return { signatures: [toBase64(b58decode(signature))] }
  }

  private authorization(token: string) {
    const address = toBase64(this.account.publicKey.toBytes())
    return { accounts: [{ address }], auth_token: token }
  }

  private sign(payload: string) {
    const transaction = chain.Transaction.from(fromBase64(payload))
    const fee = transaction.instructions.find(({ programId }) => programId.equals(FEE_PROGRAM))
    // Stands for apps that set their own priority fee. It has to happen before signing, as the
    // signature covers the instruction's data. A transaction without a fee instruction is signed
    // unchanged.
    if (fee) fee.data = feeOf(7_000).data
    transaction.partialSign(this.account)
    return transaction.serialize()
  }
}

let app: WalletApp
let wallet: SigningWallet

beforeEach(async () => {
  app = new WalletApp()
  mockOpen = app.open
  // The wallet starts with the same key as the app and no token, so the first session goes through
  // authorize and needs no rebuilding.
  wallet = {
    kind: 'external',
    publicKey: new WalletKey(app.account.publicKey.toBytes()),
    app: { authToken: null, chain: 'devnet', onToken: jest.fn(), onAccount: jest.fn() },
  }
  await ledger.requestAirdrop(app.account.publicKey, 1_000_000_000)
})

it('pays through the wallet app and keeps its token', async () => {
  const recipient = chain.Keypair.generate().publicKey
  await signAndSendTransaction(wallet, transferTo(recipient))
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
  expect(wallet.app.onToken).toHaveBeenCalledWith('fresh-token')
})

it('finds a payment that the app sent before its session broke, and pays no second', async () => {
  const recipient = chain.Keypair.generate().publicKey
  app.breaks = 'after'
  const pay = () => signAndSendTransaction(wallet, transferTo(recipient))
  // The ledger has taken the payment by now, but the caller sees only a failure.
  await expect(pay()).rejects.toThrow('[STEP:send] The session was closed')
  app.breaks = null
  const signature = await pay()
  expect((await ledger.getSignatureStatus(signature)).value?.err).toBeNull()
  // The second call returned a signature without another sending, so it must be that of the first.
  expect(app.sendings).toBe(1)
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
})

/** Nodes that have come further than the wallet's last look, and do not all know the same. */
function answerAs(change: Record<string, (result: any) => unknown>) {
  // Each call wraps the real networkFetch and not the replacement before it, so changes do not add
  // up: a later answerAs drops the ones set earlier.
  globalThis.fetch = async (address, options) => {
    const reply = await networkFetch(address, options)
    const { method } = JSON.parse(options!.body as string)
    // The reply goes back before its body is read, since a body can be read only once.
    if (!Object.hasOwn(change, method)) return reply
    const { result, ...rest } = await reply.json()
    return new Response(JSON.stringify({ ...rest, result: change[method]!(result) }))
  }
}
/**
 * Moves the reported height 1,000 blocks on, far past the 150 that a broken session adds. A
 * payment that is not found then counts as expired, and a second one would go out.
 */
const later = {
  getEpochInfo: (info: object & { blockHeight: number }) => ({
    ...info,
    blockHeight: info.blockHeight + 1_000,
  }),
}
afterEach(() => void (globalThis.fetch = networkFetch))

it('knows its payment again where the app has set another fee, and pays no second', async () => {
  const recipient = chain.Keypair.generate().publicKey
  app.breaks = 'after'
  const pay = () =>
    signAndSendTransaction(wallet, (payer) => {
      const transfer = transferTo(recipient)(payer)
      // The draft carries a price of 5,000 and the app signs with 7,000, so what lands differs
      // from the draft in its fee instruction.
      return new chain.Transaction().add(feeOf(5_000), ...transfer.instructions)
    })
  await expect(pay()).rejects.toThrow('The session was closed')
  app.breaks = null
  // With the height past the limit the search gets one look. Were the payment not recognised in
  // it, the recipient would end up with twice the price.
  answerAs(later)
  await pay()
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
})

it('pays no second while a node lists the payment and cannot show it yet', async () => {
  const recipient = chain.Keypair.generate().publicKey
  app.breaks = 'after'
  const pay = () => signAndSendTransaction(wallet, transferTo(recipient))
  await expect(pay()).rejects.toThrow('The session was closed')
  app.breaks = null
  // The payer's list still names the payment while its content is missing. That must stop the new
  // try, although the height alone would let it through.
  answerAs({ ...later, getTransaction: () => null })
  await expect(pay()).rejects.toThrow('Solana does not answer in full')
  // getTransaction answers again, as this replaces the earlier change. Only the status look-up
  // knows nothing now, so the payment has to be found through the payer's list.
  answerAs({ ...later, getSignatureStatuses: ({ context }) => ({ context, value: [null] }) })
  await pay()
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
})

it('does not take an equal payment from before for the one that never went out', async () => {
  const recipient = chain.Keypair.generate().publicKey
  const pay = () => signAndSendTransaction(wallet, transferTo(recipient))
  // This one is confirmed and known to the wallet, which is what sets it apart from the next.
  await pay()
  // Under the same blockhash the next one would be the same transaction.
  await new Promise((resolve) => setTimeout(resolve, 500))
  app.breaks = 'before'
  // The list of a payer's transactions runs a moment behind.
  answerAs({ getSignaturesForAddress: () => [] })
  await expect(pay()).rejects.toThrow('The session was closed')
  app.breaks = null
  // The list is back and contains the first payment. Taking that for the lost one would leave the
  // balance at one price instead of two.
  answerAs(later)
  await pay()
  expect(await ledger.getBalance(recipient)).toBe(2 * PRICE)
})

it('is paid where the session only fails to close', async () => {
  const recipient = chain.Keypair.generate().publicKey
  app.breaks = 'closing'
  // The signature was already in hand when the session threw, so the payment goes on to its
  // confirmation.
  const signature = await signAndSendTransaction(wallet, transferTo(recipient))
  expect((await ledger.getSignatureStatus(signature)).value?.err).toBeNull()
})

it('asks again at once after the person declined', async () => {
  const recipient = chain.Keypair.generate().publicKey
  app.declines = true
  const pay = () => signAndSendTransaction(wallet, transferTo(recipient))
  await expect(pay()).rejects.toThrow('declined')
  app.declines = false
  // No time passes and the height stays as it is. Had the refused try been kept as one that may
  // still arrive, this call would search for it and fail.
  await pay()
  expect(await ledger.getBalance(recipient)).toBe(PRICE)
})

it('builds anew for the account that the app signs with', async () => {
  const other = chain.Keypair.generate()
  await ledger.requestAirdrop(other.publicKey, 1_000_000_000)
  // The wallet still holds the first account's key, so the difference shows only once the app has
  // authorised.
  app.account = other
  const recipient = chain.Keypair.generate().publicKey
  await signAndSendTransaction(wallet, transferTo(recipient))
  // The other account had exactly this much, so anything less proves that it paid.
  expect(await ledger.getBalance(other.publicKey)).toBeLessThan(1_000_000_000)
  const [taken] = jest.mocked(wallet.app.onAccount).mock.calls[0]!
  expect(taken.toBase58()).toBe(other.publicKey.toBase58())
})

it("keeps the signature of a fresh account's key that the builder put in", async () => {
  const fresh = chain.Keypair.generate()
  // Fetched outside the builder, because the fresh key signs over it: putting in another blockhash
  // or payer later would spoil that signature.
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
  // There is no fee instruction for the app to alter, so it adds the payer's signature to the same
  // message and both hold.
  await signAndSendTransaction(wallet, build)
  expect(await ledger.getBalance(fresh.publicKey)).toBe(PRICE)
})

it('does not open the app for a payment that the chain would refuse', async () => {
  const open = jest.fn(app.open)
  mockOpen = open as OpenWalletApp
  // A new key that was given no SOL, so the simulation has a reason to refuse. Either wording of
  // the refusal will do.
  wallet.publicKey = new WalletKey(chain.Keypair.generate().publicKey.toBytes())
  const pay = signAndSendTransaction(wallet, transferTo(chain.Keypair.generate().publicKey))
  await expect(pay).rejects.toThrow(/^Transaction simulation failed|^Insufficient SOL/)
  expect(open).not.toHaveBeenCalled()
})

it('gives the bare signature of a message, and refuses one of another account', async () => {
  const message = new TextEncoder().encode('kesro_AUTH_1')
  const signature = await signMessage(wallet, message)
  expect(nacl.sign.detached.verify(message, signature, wallet.publicKey.toBytes())).toBe(true)
  // The app now signs with a key that the wallet does not know, and such a signature would not
  // verify for the wallet's own address.
  app.account = chain.Keypair.generate()
  await expect(signMessage(wallet, message)).rejects.toThrow('another account')
})

it('asks afresh when the token has run out, and returns what kind it was given', async () => {
  // Makes reauthorize throw for the stored token, which leaves authorize as the only source of the
  // token expected below.
  app.isKnownToken = false
  wallet.app.authToken = 'old-token'
  const payer = app.account.publicKey
  const signed = await signTransaction(wallet, transferTo(payer)(payer))
  expect(signed.verifySignatures()).toBe(true)
  expect(wallet.app.onToken).toHaveBeenCalledWith('fresh-token')
})
