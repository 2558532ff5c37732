import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { pbkdf2Sync, scryptSync } from 'node:crypto'
import { TurboModuleRegistry } from 'react-native'

import { pbkdf2Sha512, scrypt } from '@/lib/wallet/keys/platformCrypto'

const askedFor: string[] = []
// Jest lifts this call above the imports and lets its factory use outside names only if they begin
// with "mock".
jest.mock('react-native-nitro-modules', () => ({
  NitroModules: { hasHybridObject: () => true, createHybridObject: mockNative },
}))

/** Node's own code behind the native module's signatures: both are OpenSSL underneath. */
function mockNative(name: string) {
  askedFor.push(name)
  // A small Buffer can be a slice of a larger shared pool. The copy has a buffer of exactly its
  // own length.
  const exact = (bytes: Buffer) => Uint8Array.from(bytes).buffer
  return {
    pbkdf2: async (
      password: ArrayBuffer,
      salt: ArrayBuffer,
      iterations: number,
      length: number,
      digest: string,
    ) => exact(pbkdf2Sync(Buffer.from(password), Buffer.from(salt), iterations, length, digest)),
    // `maxmem` is passed on, so a figure that is too small makes Node throw. For N 1024, r 8 and p
    // 16 it is 128 * 8 * 1042 = 1067008 bytes.
    deriveKey: async (
      password: ArrayBuffer,
      salt: ArrayBuffer,
      N: number,
      r: number,
      p: number,
      maxmem: number,
      length: number,
    ) => exact(scryptSync(Buffer.from(password), Buffer.from(salt), length, { N, r, p, maxmem })),
  }
}

// An empty object is enough for the second case, since the code only asks whether the module is
// there.
describe.each([
  ['in the development host', null, []],
  ['in a build of its own', {}, ['Pbkdf2', 'Scrypt']],
])('%s', (_case, module, expected) => {
  beforeEach(() => {
    // The list is shared by all tests, so names from an earlier one would spoil the comparison.
    askedFor.length = 0
    jest.spyOn(TurboModuleRegistry, 'get').mockReturnValue(module)
  })

  // The vectors that are published with RFC 7914, and the common one for PBKDF2 with SHA-512.
  it('derives the published keys', async () => {
    const [password, salt] = ['password', 'salt'].map(utf8ToBytes) as [Uint8Array, Uint8Array]
    expect(bytesToHex(await pbkdf2Sha512(password, salt, 1, 64))).toBe(
      '867f70cf1ade02cff3752599a3a53dc4af34c7a669815ae5d513554e1c8cf252c02d470a285a0501bad999bfe943c08f050235d7d68b1da55e63f73b60a57fce',
    )
    const key = await scrypt(password, utf8ToBytes('NaCl'), { N: 1024, r: 8, p: 16 }, 64)
    expect(bytesToHex(key)).toBe(
      'fdbabe1c9d3472007856e7190d01e9fe7c6ad7cbc8237830e77376634b3731622eaf30d92e22a3886ff109279d9830dac727afb94a83ee6d8360cbdfa2cc0640',
    )
    expect(askedFor).toEqual(expected)
  })

  // 1000 is a whole number and gets as far as the native code where there is one, which refuses it
  // as no power of two. 8.5 goes to the JavaScript version in both cases.
  it.each([
    { N: 1000, r: 8, p: 1 },
    { N: 1024, r: 8.5, p: 1 },
  ])('refuses the cost %j', async (cost) => {
    await expect(scrypt(utf8ToBytes('password'), utf8ToBytes('salt'), cost, 32)).rejects.toThrow()
  })
})
