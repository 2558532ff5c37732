/*
 * Derives, stores and reads back the EVM account against a fake secure store, whose `items` the
 * tests read and edit directly. The last test makes the store fail at one write after another and
 * checks what can still be read after a restart. All tests share `items`, so it is emptied before
 * each.
 */
import {
  deriveAndStoreEvmKey,
  deriveEvmFromMnemonic,
  hasEvmKey,
  retrieveEvmAddress,
  retrieveEvmKey,
  storeEvmKey,
} from '@/lib/wallet/keys/evmKey'
import { failAtWrite, type Fault, items, restart } from '@/lib/wallet/fakeSecureStore'

jest.mock('@/lib/core/secureStore', () => require('@/lib/wallet/fakeSecureStore'))

// On a busy machine the first loading of the libraries takes longer than a test may.
jest.setTimeout(30_000)

const ADDRESS = 'kesro_evm_address'
const PHRASE = `${'test '.repeat(11)}junk`
/**
 * The first account of a phrase that is widely used in development, so other wallets can confirm
 * it.
 */
const known = {
  address: '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266',
  privateKey: '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80',
} as const
/**
 * The private key is the number 1: 63 zeros, then a 1.
 */
const other = {
  address: '0x7E5F4552091A69125d5DfCb7b8C2659029395Bdf',
  privateKey: `0x${'1'.padStart(64, '0')}`,
} as const

beforeEach(() => items.clear())

it('derives the account that others derive, however the phrase is pasted', async () => {
  expect(await deriveEvmFromMnemonic(PHRASE)).toEqual(known)
  // Each of the eleven blanks becomes a line break and two blanks, which must not change the seed.
  expect(await deriveEvmFromMnemonic(PHRASE.replace(/ /g, '\n  '))).toEqual(known)
})

it('keeps the account, and none where there is none', async () => {
  expect([await retrieveEvmKey(), await retrieveEvmAddress(), await hasEvmKey()]).toEqual([
    null,
    null,
    false,
  ])
  expect(await deriveAndStoreEvmKey(PHRASE)).toEqual(known)
  // 144 hex digits are 72 bytes: the 32 of the key and 40 that sealing adds.
  expect(items.get('kesro_evm_encrypted_sk')).toMatch(/^[0-9a-f]{144}$/)
  expect([await retrieveEvmKey(), await retrieveEvmAddress(), await hasEvmKey()]).toEqual([
    known.privateKey,
    known.address,
    true,
  ])
})

it.each([
  ['without the prefix', known.privateKey.slice(2)],
  ['in capitals', `0X${known.privateKey.slice(2).toUpperCase()}`],
])('takes a key written %s', async (_case, text) => {
  await storeEvmKey(text, known.address)
  expect(await retrieveEvmKey()).toBe(known.privateKey)
})

it('opens what an earlier build has sealed, for its own address only', async () => {
  items.set(
    'kesro_evm_encrypted_sk',
    '000102030405060708090a0b0c0d0e0f101112131415161789c703d34249cef873b77c3ac97761986d3fbba8c988d74600e8c27305d5d952eb384e659beb69123598d67ad5fa654e',
  )
  // Small letters on purpose: the lock is made from the address in lower case, so the spelling
  // must not matter.
  items.set(ADDRESS, known.address.toLowerCase())
  expect(await retrieveEvmKey()).toBe(known.privateKey)
  // Another address makes another lock, and there is no list of earlier keys to fall back on.
  items.set(ADDRESS, other.address)
  expect(await retrieveEvmKey()).toBeNull()
})

it.each<Fault>(['refuses', 'loses', 'dies'])(
  'has the key of its address when the store %s at any write, and never loses the earlier one',
  async (fault) => {
    // Round 1 strikes the first write, round 2 the second, and so on, until a round ends in which
    // no fault struck.
    for (let number = 1, hasStruck = true; hasStruck; number++) {
      items.clear()
      await storeEvmKey(known.privateKey, known.address)
      failAtWrite(number, fault)
      // The rejection is expected here. What counts is what the store holds afterwards.
      await storeEvmKey(other.privateKey, other.address).catch(() => {})
      hasStruck = restart()

      const account = { address: await retrieveEvmAddress(), privateKey: await retrieveEvmKey() }
      // Either pair will do, but never the address of one with the key of the other.
      expect([known, other]).toContainEqual(account)
      // With the first address put back, its key must turn up, in place or among the earlier ones.
      items.set(ADDRESS, known.address)
      expect(await retrieveEvmKey()).toBe(known.privateKey)
    }
  },
)
