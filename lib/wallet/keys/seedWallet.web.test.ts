/*
 * Runs the wallet functions on a simulated IndexedDB and Node's Web Crypto, as a browser page
 * would use them. Each opened page loads the modules anew while the database lives on, so a wallet
 * stored by one page can be reopened by the next. The tests share that database and depend on
 * their order.
 */
import 'fake-indexeddb/auto'
import { webcrypto } from 'node:crypto'
import { TextDecoder, TextEncoder } from 'node:util'

// On a busy machine the first loading of the libraries takes longer than a test may.
jest.setTimeout(30_000)

type SeedWallet = typeof import('./seedWallet')

/** A visit of its own: what the page held in memory is gone, what the browser keeps is not. */
function openPage(): SeedWallet {
  // The callback runs at once, so `page` is set before it is returned.
  let page!: SeedWallet
  jest.isolateModules(() => {
    page = require('./seedWallet')
  })
  return page
}

const PHRASE = `${'abandon '.repeat(11)}about`
const ADDRESS = 'HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk'

beforeAll(() => {
  Object.defineProperty(globalThis, 'crypto', { value: webcrypto, configurable: true })
  Object.assign(globalThis, {
    TextDecoder,
    TextEncoder,
    // Values pass through uncopied, so an object changed later changes for its receiver too.
    structuredClone: (value: unknown) => value,
  })
})

it.each([
  ['with the browser’s own cryptography', () => {}],
  [
    'in a browser without Ed25519',
    () => jest.spyOn(webcrypto.subtle, 'exportKey').mockRejectedValue(new Error('NotSupported')),
  ],
])('restores and reopens a wallet %s', async (_case, arrange) => {
  // In the second row the refused export sends `ed25519PublicKey` into its fallback, which must
  // reach the same address.
  arrange()
  const page = openPage()
  const keypair = await page.keypairFromMnemonic(PHRASE)
  expect(keypair.publicKey.toBase58()).toBe(ADDRESS)
  await page.storeKeypair(keypair)
  expect((await openPage().retrieveKeypair())?.publicKey.toBase58()).toBe(ADDRESS)
})

it('does not take a store that is out of reach for a moment for an empty one', async () => {
  const open = jest.spyOn(indexedDB, 'open')
  // Just the next two attempts to open the database fail; later ones go through.
  for (let reads = 0; reads < 2; reads++) {
    open.mockImplementationOnce(() => {
      throw new Error('The database is busy')
    })
  }
  const page = openPage()
  const another = await page.keypairFromMnemonic(page.generateMnemonic())
  await expect(page.storeKeypair(another)).rejects.toThrow('busy')
  open.mockRestore()
  // The wallet from the tests above is still there, and now that it can be read it is protected
  // again.
  await expect(page.storeKeypair(another)).rejects.toMatchObject({ address: ADDRESS })
})

it('answers that there is no biometric wallet in the browser', async () => {
  const biometric: typeof import('./biometricWallet') = require('./biometricWallet')
  expect((await biometric.checkBiometricSupport()).hasHardware).toBe(false)
  await expect(biometric.createPasskeyWallet()).rejects.toThrow('biometric hardware')
})
