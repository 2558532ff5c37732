/*
 * Checks the biometric wallet against a store in memory and a sensor whose answers each test can
 * set. Results are judged by what the store holds, how often the person was asked and whether the
 * key fits the address. Two of the tests go further and end the app at one write after another,
 * then start it again and ask for the wallet.
 */
import * as sensor from '@/lib/wallet/keys/biometricSensor'
import {
  checkBiometricSupport,
  clearPasskeyWallet,
  createPasskeyWallet,
  deriveKeypairFromSalt,
  getPasskeyKeypair,
  hasPasskeyWallet,
  reconnectPasskeyWallet,
  signWithPasskey,
} from '@/lib/wallet/keys/biometricWallet'
import { failAtWrite, items, restart } from '@/lib/wallet/fakeSecureStore'
import { nacl } from '@/lib/wallet/keys/nacl'

jest.mock('@/lib/core/secureStore', () => require('@/lib/wallet/fakeSecureStore'))
jest.mock('@/lib/wallet/keys/biometricSensor')

const finger = jest.mocked(sensor)
const TO_CREATE = 'Confirm your identity to create your wallet'
const TO_SIGN = 'Confirm to sign this transaction'

beforeEach(() => {
  jest.resetAllMocks()
  items.clear()
  finger.hasHardware.mockResolvedValue(true)
  finger.isEnrolled.mockResolvedValue(true)
  finger.supportedTypes.mockResolvedValue([1])
  finger.confirmIdentity.mockResolvedValue(true)
})

// Worked out with Node's own SHA-256.
it('derives the wallet that earlier builds derived', () => {
  // Fixed inputs of 64 and 32 characters pin the address: a change in the derivation would give
  // another one, and wallets made before it would no longer be found.
  const { publicKey } = deriveKeypairFromSalt('ab'.repeat(32), 'cd'.repeat(16))
  expect(publicKey.toBase58()).toBe('HXuA3HgdtVVezMiPiDfZiHo2nJeFvZzkdH72GoVakTng')
})

// The last column counts prompts. Hardware and enrolment are checked before the person is asked,
// so those cases expect 0, while a cancel is the answer to the one prompt.
it.each([
  ['no hardware', () => finger.hasHardware.mockResolvedValue(false), 'does not have biometric', 0],
  ['no enrolment', () => finger.isEnrolled.mockResolvedValue(false), 'No biometric credentials', 0],
  ['a cancel', () => finger.confirmIdentity.mockResolvedValue(false), 'cancelled', 1],
])('creates nothing with %s', async (_case, arrange, problem, prompts) => {
  arrange()
  await expect(createPasskeyWallet()).rejects.toThrow(problem)
  expect(finger.confirmIdentity).toHaveBeenCalledTimes(prompts)
  expect(items.size).toBe(0)
})

it('asks a phone without hardware no further', async () => {
  finger.hasHardware.mockResolvedValue(false)
  expect(await checkBiometricSupport()).toEqual({
    hasHardware: false,
    isEnrolled: false,
    biometricTypes: [],
  })
  expect(finger.isEnrolled).not.toHaveBeenCalled()
})

it('creates one wallet, also when asked twice at once, and signs with it', async () => {
  // Both calls start before either has ended. Equal results show that the second one did not make
  // a wallet of its own.
  const [wallet, again] = await Promise.all([
    createPasskeyWallet('first-setup'),
    createPasskeyWallet(),
  ])
  expect(again).toEqual(wallet)
  expect(await createPasskeyWallet()).toEqual(wallet)
  expect(finger.confirmIdentity).toHaveBeenLastCalledWith(TO_CREATE)

  const keypair = await getPasskeyKeypair()
  expect(keypair?.publicKey.toBase58()).toBe(wallet.publicKey)
  expect(await reconnectPasskeyWallet()).toEqual(wallet)
  expect(finger.confirmIdentity).toHaveBeenLastCalledWith(TO_SIGN)

  const message = Uint8Array.of(1, 2, 3)
  const signature = await signWithPasskey(message)
  expect(nacl.sign.detached.verify(message, signature, keypair!.publicKey.toBytes())).toBe(true)
})

it('gives nothing away without the right finger, and asks for none without a wallet', async () => {
  expect([await getPasskeyKeypair(), await reconnectPasskeyWallet()]).toEqual([null, null])
  expect(finger.confirmIdentity).not.toHaveBeenCalled()
  await expect(signWithPasskey(Uint8Array.of(1))).rejects.toThrow('Wallet data missing')

  await createPasskeyWallet()
  finger.confirmIdentity.mockResolvedValue(false)
  // A refused finger gives null here just as a missing wallet does; signWithPasskey tells the two
  // apart by its message.
  expect([await getPasskeyKeypair(), await reconnectPasskeyWallet()]).toEqual([null, null])
  await expect(signWithPasskey(Uint8Array.of(1))).rejects.toThrow('Authentication required')
})

it('signs for the address it names when a creation was cut off at any write', async () => {
  // Each round cuts one write later, and the round in which no fault struck ends the loop. With
  // three writes, rounds 1 to 3 would strike and round 4 would run through.
  for (let number = 1, hasStruck = true; hasStruck; number++) {
    items.clear()
    failAtWrite(number, 'dies')
    await createPasskeyWallet().catch(() => {})
    // This also lifts a fault that has not struck, which could otherwise hit the creation below.
    hasStruck = restart()
    const named = items.get('kesro_passkey_pubkey')

    const { publicKey } = await createPasskeyWallet()
    // With no address left in the store this compares the new one with itself, so it binds only
    // when the cut came after the address was written.
    expect(publicKey).toBe(named ?? publicKey)
    expect((await getPasskeyKeypair())?.publicKey.toBase58()).toBe(publicKey)
  }
})

it('signs for the address it names when clearing was cut off at any write', async () => {
  for (let number = 1, hasStruck = true; hasStruck; number++) {
    items.clear()
    await createPasskeyWallet()
    // Set after the creation, so that only the writes of clearing are counted, deletions among
    // them.
    failAtWrite(number, 'dies')
    await clearPasskeyWallet().catch(() => {})
    hasStruck = restart()
    const { publicKey } = await createPasskeyWallet()
    expect((await getPasskeyKeypair())?.publicKey.toBase58()).toBe(publicKey)
  }
})

it('is another wallet after it was cleared', async () => {
  const { publicKey } = await createPasskeyWallet()
  await clearPasskeyWallet()
  expect(await hasPasskeyWallet()).toBe(false)
  expect((await createPasskeyWallet()).publicKey).not.toBe(publicKey)
})
