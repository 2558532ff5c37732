/*
 * Checks the wallet functions against an in-memory store, whose `items` map the tests read and
 * write directly. Fixed vectors cover the way from phrase to seed, key and signature, and the
 * tests after them store, open, replace and clear sealed keys. Which key opens depends on the
 * address under `CONNECTED`, so many tests change that one item and ask again. The last table
 * breaks one write after another while a new wallet replaces an old one, and checks that one of
 * the two can still be opened. The map is emptied before each test, and three fixed keypairs serve
 * all of them.
 */
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js'

import { b58encode } from '@/lib/core/base58'
import { failAtWrite, type Fault, items, restart } from '@/lib/wallet/fakeSecureStore'
import { keypairFromSeed } from '@/lib/wallet/keys/keypair'
import { nacl } from '@/lib/wallet/keys/nacl'
import {
  clearStoredWallet,
  deriveEd25519Seed,
  generateMnemonic,
  keypairFromMnemonic,
  keypairFromPrivateKey,
  mnemonicToSeed,
  OtherWalletStoredError,
  retrieveKeypair,
  storedWalletAddress,
  storeKeypair,
  storeMnemonicHash,
  validateMnemonic,
  verifyMnemonicHash,
} from '@/lib/wallet/keys/seedWallet'

// Jest lifts this call above the imports, so the wallet code already meets the fake when it loads.
// The factory has to use `require`, because no import has run by then. It yields the same module
// as the import above, and so the same `items`.
jest.mock('@/lib/core/secureStore', () => require('@/lib/wallet/fakeSecureStore'))

/**
 * Spelled out here because seedWallet.ts does not export them. A renamed item there would leave
 * stored wallets unfound, and these tests would fail with it.
 */
const CONNECTED = 'kesro_wallet_pubkey'
const SEALED = 'kesro_wallet_encrypted_sk'
const PHRASE = `${'abandon '.repeat(11)}about`

// The wallet `old`, sealed by Node's and another library's code.
const SEALED_BY_ANOTHER_LIBRARY =
  '000102030405060708090a0b0c0d0e0f1011121314151617455309ea4f96b48509ffe2eba5ccd844159b42d54a332535f4063bb292714cef0efed9fa42352e11e916c9e387c81531dfacf35b4eef7b23f1a5ea59e252029b458cf9ce1ab873c947788ce25f5d2a91'

/**
 * A seed of 32 equal bytes gives the same address on every run. The blob above depends on that: it
 * opens only under the address of `old`.
 */
const walletOf = (fill: number) => keypairFromSeed(new Uint8Array(32).fill(fill))
const [old, fresh, third] = [walletOf(1), walletOf(2), walletOf(3)]
const [oldAddress, freshAddress] = [old.publicKey.toBase58(), fresh.publicKey.toBase58()]

/**
 * Null stands both for no connected address and for a key that does not open, since
 * `retrieveKeypair` turns errors into null.
 */
async function openedAddress() {
  return (await retrieveKeypair())?.publicKey.toBase58() ?? null
}

/** What the wallet context writes when it connects any kind of wallet. */
async function opensWhenConnected(address: string) {
  // Only the address is written, never a key, so true means that a key sealed earlier was found
  // for it. The address stays connected afterwards, and the next lines of a test see it.
  items.set(CONNECTED, address)
  return (await openedAddress()) === address
}

beforeEach(() => items.clear())

describe('phrases', () => {
  // The published vectors of BIP-39, all with this passphrase.
  it.each([
    [
      PHRASE,
      'c55257c360c07c72029aebc1b53c05ed0362ada38ead3e3e9efa3708e53495531f09a6987599d18264c1e1c92f2cf141630c7a3c4ab7c81b2f001698e7463b04',
    ],
    [
      'legal winner thank year wave sausage worth useful legal winner thank yellow',
      '2e8905819b8723fe2c1d161860e5ee1830318dbf49a83bd451cfb8440c28bd6fa457fe1296106559a3c80937a1c1069be3a3a5bd381ee6260e8d9739fce1f607',
    ],
    [
      'void come effort suffer camp survey warrior heavy shoot primary clutch crush open amazing screen patrol group space point ten exist slush involve unfold',
      '01f5bced59dec48e362f2c45b5de68b9fd6c92c6634f44d6d40aab69056506f0e35524a518034ddc1192e1dacd32c1ed3eaa3c3b131c88ed8e7e54c49a5d0998',
    ],
  ])('give the published seed: %s', async (phrase, seed) => {
    // The passphrase goes into the salt, behind the word `mnemonic`, so the same words without it
    // would give another seed.
    expect(bytesToHex(await mnemonicToSeed(phrase, 'TREZOR'))).toBe(seed)
  })

  // Trimming takes off the blank that `repeat` leaves at the end, so those rows fail for their
  // words and not for the blank.
  it.each([
    ['12 words', PHRASE, true],
    ['capitals and blanks around', ` \n${PHRASE.toUpperCase()}  `, true],
    ['line breaks and double blanks between', PHRASE.replace(/ /g, ' \r\n '), true],
    ['a checksum that does not match', 'abandon '.repeat(12), false],
    ['a word off the list', PHRASE.replace('about', 'kesro'), false],
    ['11 words', 'abandon '.repeat(11), false],
    ['nothing', '', false],
  ])('are judged with %s', (_case, phrase, isValid) => {
    expect(validateMnemonic(phrase)).toBe(isValid)
  })

  it('made here are valid, long enough and never the same', () => {
    // Each word carries 11 bits: 128 bits of entropy and 4 of checksum make 132, which is 12
    // words, and 256 and 8 make 264, which is 24.
    expect(generateMnemonic().split(' ')).toHaveLength(12)
    expect(generateMnemonic(256).split(' ')).toHaveLength(24)
    expect(validateMnemonic(generateMnemonic())).toBe(true)
    expect(generateMnemonic()).not.toBe(generateMnemonic())
  })

  it('lead to the wallet that others derive from them, however they are pasted', async () => {
    // Found at 44, 501, 0, 0 with each step hardened and no passphrase. Another path or a default
    // passphrase would lead people to an empty wallet.
    const address = 'HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk'
    for (const phrase of [PHRASE, ` ${PHRASE.toUpperCase().replace(/ /g, '\n')}`]) {
      expect((await keypairFromMnemonic(phrase)).publicKey.toBase58()).toBe(address)
    }
  })

  it('are recognised by their hash, which is all that stays of them', async () => {
    // With nothing stored the comparison is between null and a hash, so even the right phrase is
    // turned down.
    expect(await verifyMnemonicHash(PHRASE)).toBe(false)
    await storeMnemonicHash(PHRASE)
    // printf '%s' "abandon … about" | sha256sum
    expect(items.get('kesro_wallet_mnemonic_hash')).toBe(
      'c557eec878dfd852ba3f88087c4f350f09c55537ab5e549c3cd14320ec3cef38',
    )
    // The phrase is normalized before it is hashed, so doubled blanks change nothing.
    expect(await verifyMnemonicHash(PHRASE.replace(/ /g, '  '))).toBe(true)
    expect(await verifyMnemonicHash(generateMnemonic())).toBe(false)
  })
})

// The first vector that SLIP-0010 publishes for Ed25519.
it.each([
  [[], '2b4be7f19ee27bbf30c667b642d5f4aa69fd169872f8fc3059c08ebae2eb19e7'],
  [[0], '68e0fe46dfb67e368c75379acec591dad19df3cde26e63b93a8e704f1dade7a3'],
  [[0, 1, 2, 2, 1000000000], '8f94d394a8e8fd6b1bc2f3f49f5c47e385281d5c17e65324b0f62483e37e8793'],
])('derives the published key at %j', (path, key) => {
  // The paths are given without the hardened bit, which the function adds itself: 1000000000
  // becomes 3147483648, which still fits the unsigned 32 bits it is written into. The empty path
  // skips the loop and returns the left half of the first HMAC.
  const seed = hexToBytes('000102030405060708090a0b0c0d0e0f')
  expect(bytesToHex(deriveEd25519Seed(seed, path))).toBe(key)
})

it('signs as RFC 8032 shows', () => {
  const seed = hexToBytes('4ccd089b28ff96da9db6c346ec114e0f5b8a319f35aba624da8cf6ed4fb8a6fb')
  const { publicKey, secretKey } = keypairFromSeed(seed)
  expect(bytesToHex(publicKey.toBytes())).toBe(
    '3d4017c3e843895a92b70aa74d1b7ebc9c982ccf2ec4968cc0cd55f12af4660c',
  )
  // Ed25519 draws no random number when it signs, so this key and the one-byte message must give
  // the same 64 bytes each time.
  expect(bytesToHex(nacl.sign.detached(Uint8Array.of(0x72), secretKey))).toBe(
    '92a009a9f0d4cab8720e820b5f642540a2b27b5416503f8fb3762223ebdb69da085ac1e43e15996e458f3613d0f11d8c387b2eaeb4302aeeb00d291612bb0c00',
  )
})

describe('private keys', () => {
  // A secret key is 64 bytes, the seed and then the public key. The import derives from the first
  // 32 alone, so both lengths end in the same keypair.
  it.each([
    ['the whole key', b58encode(old.secretKey)],
    ['its seed', b58encode(old.secretKey.subarray(0, 32))],
    ['blanks around it', ` ${b58encode(old.secretKey)}\n`],
  ])('are imported from %s', (_case, text) => {
    expect(keypairFromPrivateKey(text)).toEqual(old)
  })

  // It has the right length, so only the comparison with the key derived from its first half can
  // catch it.
  const halvesOfTwo = new Uint8Array([
    ...old.secretKey.subarray(0, 32),
    ...fresh.publicKey.toBytes(),
  ])
  // Base58 leaves out the four characters of the first row. A leading `1` stands for one zero
  // byte, so 33 of them decode to 33 bytes.
  it.each([
    ['0OIl', 'Invalid base58 character'],
    ['', 'Invalid private key length: 0 bytes (expected 32 or 64)'],
    ['1'.repeat(33), 'Invalid private key length: 33 bytes (expected 32 or 64)'],
    [b58encode(halvesOfTwo), 'its two halves do not match'],
  ])('are refused: %s', (text, problem) => {
    expect(() => keypairFromPrivateKey(text)).toThrow(problem)
  })
})

describe('the stored wallet', () => {
  it('opens what an earlier build has sealed', async () => {
    // The blob lies there with no address beside it. The connected address supplies the lock text
    // that opens it.
    items.set(SEALED, SEALED_BY_ANOTHER_LIBRARY)
    expect(await opensWhenConnected(oldAddress)).toBe(true)
  })

  it('is sealed under a fresh nonce each time, and opens again', async () => {
    await storeKeypair(old)
    const first = items.get(SEALED)!
    await storeKeypair(old, 'imported')
    // 24 bytes of nonce, 16 of authentication tag and 64 of key make 104 bytes, or 208 hex digits.
    expect(first).toMatch(/^[0-9a-f]{208}$/)
    expect(items.get(SEALED)).not.toBe(first)
    expect(await retrieveKeypair()).toEqual(old)
    expect(items.get('kesro_wallet_type')).toBe('imported')
  })

  it('stays shut when its blob was altered', async () => {
    await storeKeypair(old)
    const sealed = items.get(SEALED)!
    // The last digit always changes, `0` to `1` and others to `0`. One altered digit is enough for
    // the box to fail its authentication.
    items.set(
      SEALED,
      sealed.replace(/.$/, (digit) => (digit === '0' ? '1' : '0')),
    )
    expect(await openedAddress()).toBeNull()
  })

  it('is shut after a disconnect, still has its name, and opens when connected again', async () => {
    await storeKeypair(old)
    items.delete(CONNECTED)
    expect(await openedAddress()).toBeNull()
    expect(await storedWalletAddress()).toBe(oldAddress)
    // The old key must not be handed out under another address. That address stays connected, so
    // the next line also shows that the name of a held key is found when the connected one has
    // none.
    expect(await opensWhenConnected(freshAddress)).toBe(false)
    expect(await storedWalletAddress()).toBe(oldAddress)
    expect(await opensWhenConnected(oldAddress)).toBe(true)
  })

  it('makes room for another only when the person has agreed to lose this one', async () => {
    await storeKeypair(old)
    // No consent, an empty one, and consent to lose some other wallet. Only the address actually
    // at stake may unlock the replacement.
    for (const replaces of [undefined, null, third.publicKey.toBase58()]) {
      const storing = storeKeypair(fresh, 'generated', { replaces })
      await expect(storing).rejects.toThrow(OtherWalletStoredError)
      await expect(storing).rejects.toMatchObject({ address: oldAddress })
    }
    expect(await openedAddress()).toBe(oldAddress)

    await storeKeypair(fresh, 'generated', { replaces: oldAddress })
    expect(await openedAddress()).toBe(freshAddress)
    expect(await opensWhenConnected(oldAddress)).toBe(false)
  })

  it('lets one of two at the same time through', async () => {
    // Both calls start before either has finished. `inTurn` lets the second read the store only
    // after the first is done, so it finds the key of `old` and refuses. Side by side, both could
    // find the store empty.
    const endings = await Promise.allSettled([storeKeypair(old), storeKeypair(fresh)])
    expect(endings.map(({ status }) => status)).toEqual(['fulfilled', 'rejected'])
    expect(await openedAddress()).toBe(oldAddress)
  })

  it('keeps a key that nobody can name: it opens when its address comes back', async () => {
    // Neither the connected address nor the new one opens this blob, so there is no name to refuse
    // with. Storing goes ahead, but must keep the blob instead of writing over it.
    items.set(SEALED, SEALED_BY_ANOTHER_LIBRARY)
    expect(await storedWalletAddress()).toBeNull()
    await storeKeypair(fresh)
    expect(await openedAddress()).toBe(freshAddress)
    expect(await opensWhenConnected(oldAddress)).toBe(true)
  })

  it('leaves nothing behind when it is cleared', async () => {
    await storeKeypair(old)
    await storeKeypair(fresh, 'generated', { replaces: oldAddress })
    await clearStoredWallet()
    // `clearStoredWallet` deletes seven items by name. This one is not among them and holds no
    // key.
    expect([...items.keys()]).toEqual(['kesro_store_trial_v1'])
  })
})

/**
 * Each state holds the key of `old`. They differ in what names it: the connected address, only the
 * address stored with the key, or, for the earlier build, only the connected address beside a bare
 * blob.
 */
const before: Record<string, () => Promise<void> | void> = {
  'is connected': () => storeKeypair(old),
  'was disconnected': async () => {
    await storeKeypair(old)
    items.delete(CONNECTED)
  },
  'made way for another kind': async () => {
    await storeKeypair(old)
    items.set(CONNECTED, third.publicKey.toBase58())
  },
  'comes from an earlier build': () => {
    items.set(SEALED, SEALED_BY_ANOTHER_LIBRARY)
    items.set(CONNECTED, oldAddress)
  },
}
const FAULTS: Fault[] = ['refuses', 'loses', 'cuts', 'dies']

it.each(Object.keys(before).flatMap((state) => FAULTS.map((fault) => [state, fault] as const)))(
  'when the old wallet %s and the store %s at any write, the old or the new one opens',
  async (state, fault) => {
    // Each round starts afresh and lets the fault strike one write later. The loop ends with the
    // first round in which none struck, so a write added to `storeKeypair` is covered without a
    // change here.
    for (let number = 1, hasStruck = true; hasStruck; number++) {
      items.clear()
      await before[state]!()
      const connectedBefore = items.get(CONNECTED)

      failAtWrite(number, fault)
      const isStored = await storeKeypair(fresh, 'generated', { replaces: oldAddress }).then(
        () => true,
        () => false,
      )
      hasStruck = restart()

      const connected = items.get(CONNECTED)
      const after = `write ${number}, ${isStored ? 'stored' : 'failed'}`
      // `after` stands on both sides so that a failed comparison prints the write and the ending.
      // A reported success must have connected the new wallet, while after a failure either
      // address may stand there, as the last write can land and still be reported as failed.
      expect([after, connected]).toEqual([after, isStored ? freshAddress : connected])
      expect([freshAddress, connectedBefore]).toContain(connected)
      if (connected === freshAddress) {
        expect([after, await openedAddress()]).toEqual([after, freshAddress])
      } else {
        // The new key may already be in the slot although its address was never connected, so
        // either name is right. The old key has to open all the same.
        expect([oldAddress, freshAddress]).toContain(await storedWalletAddress())
        expect([after, await opensWhenConnected(oldAddress)]).toEqual([after, true])
      }

      // Whatever the fault left behind must not block a second attempt. Consent names the address
      // at stake now, which may be either wallet's.
      await storeKeypair(fresh, 'generated', { replaces: await storedWalletAddress() })
      expect([after, await openedAddress()]).toEqual([after, freshAddress])
    }
  },
)
