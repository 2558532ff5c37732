/*
 * Checks which wallet the app finds in its store at a start, whatever an earlier run left there.
 * The tests write entries straight into a fake store or go through storeWallet, then read the
 * result with readStoredWallet. One group makes a write fail at every possible point of a change
 * of wallets, to see that address and kind still belong together. The store is shared by the
 * tests, so it is emptied before each.
 */
import { failAtWrite, items, restart } from '@/lib/wallet/fakeSecureStore'
import { keypairFromSeed } from '@/lib/wallet/keys/keypair'
import { storeKeypair } from '@/lib/wallet/keys/seedWallet'
import { readStoredWallet, storeWallet } from '@/lib/wallet/storedWallet'

jest.mock('@/lib/core/secureStore', () => require('./fakeSecureStore'))

/**
 * Fixed seeds give the same three different keys in every run.
 */
const mine = keypairFromSeed(new Uint8Array(32).fill(1))
const other = keypairFromSeed(new Uint8Array(32).fill(2)).publicKey
const random = keypairFromSeed(new Uint8Array(32).fill(3)).publicKey
const address = mine.publicKey.toBase58()

beforeEach(() => {
  items.clear()
  restart()
})

const kindAtStart = async () => (await readStoredWallet())?.kind

it.each([
  ['nothing marked and no key', [], 'external'],
  ['a demo', ['demo'], 'demo'],
  ['a local wallet', ['sealed', 'local'], 'local'],
  ['a fingerprint wallet', ['passkey', 'biometric'], 'biometric'],
  ['two marks of an old build, sealed key here', ['sealed', 'local', 'biometric'], 'local'],
  [
    'two marks of an old build, fingerprint key here',
    ['passkey', 'local', 'biometric'],
    'biometric',
  ],
  ['a creation cut short before its mark', ['sealed'], 'local'],
  ['a creation cut short over a demo', ['sealed', 'demo'], 'local'],
])('starts with %s as the right kind', async (_case, state, kind) => {
  // The address is there in every case, so the kind has to follow from the marks and keys alone.
  items.set('kesro_wallet_pubkey', address)
  if (state.includes('sealed')) await storeKeypair(mine)
  if (state.includes('passkey')) items.set('kesro_passkey_pubkey', address)
  if (state.includes('demo')) items.set('kesro_demo_mode', 'true')
  if (state.includes('local')) items.set('kesro_local_wallet_active', 'true')
  if (state.includes('biometric')) items.set('kesro_passkey_wallet_active', 'true')
  expect(await kindAtStart()).toBe(kind)
})

it('keeps no mark of the kind that was connected before', async () => {
  await storeKeypair(mine)
  await storeWallet({ publicKey: mine.publicKey, kind: 'local' })
  // The fingerprint wallet's key entry is put in by hand, as storeWallet is given only the address
  // and the kind.
  items.set('kesro_passkey_pubkey', other.toBase58())
  await storeWallet({ publicKey: other, kind: 'biometric' })
  expect(await kindAtStart()).toBe('biometric')
  await storeWallet({ publicKey: random, kind: 'demo' })
  expect(await kindAtStart()).toBe('demo')
  await storeWallet({ publicKey: mine.publicKey, kind: 'local' })
  expect(await kindAtStart()).toBe('local')
})

const KINDS = ['demo', 'external', 'biometric'] as const

/**
 * Three kinds give nine pairs; the filter below drops the three that change nothing.
 */
const changes = KINDS.flatMap((from) => KINDS.map((to) => [from, to] as const))

it.each(changes.filter(([from, to]) => from !== to))(
  'never starts with a mixture when the app ends while %s makes way for %s',
  async (from, to) => {
    // Fails the first write, then the second and so on, from a clean store each time. The loop
    // ends when the change needed fewer writes than the number set, so that no failure struck.
    for (let number = 1, hasStruck = true; hasStruck; number++) {
      items.clear()
      // Picks the address of whichever side is the fingerprint wallet. From demo to external
      // neither is, so this is undefined and no key entry is made.
      const behindFinger = { [from]: other, [to]: random }.biometric
      if (behindFinger) items.set('kesro_passkey_pubkey', behindFinger.toBase58())
      await storeWallet({ publicKey: other, kind: from })
      failAtWrite(number, 'dies')
      await storeWallet({ publicKey: random, kind: to }).catch(() => {})
      hasStruck = restart()
      const stored = await readStoredWallet()
      // The address found decides which kind must go with it. An empty store passes too: losing
      // the wallet's entry is allowed, mixing two is not.
      const kind = stored && (stored.publicKey.equals(random) ? to : from)
      // The number is compared along with the kind so that a failing test shows at which write it
      // happened.
      expect([number, stored?.kind ?? null]).toEqual([number, kind])
    }
  },
)

it('keeps no token of another wallet app', async () => {
  await storeWallet({ publicKey: other, kind: 'external' }, 'token')
  expect((await readStoredWallet())?.authToken).toBe('token')
  // Both wallets are external and only the address differs, so the old token must go although the
  // kind stays.
  await storeWallet({ publicKey: random, kind: 'external' })
  expect((await readStoredWallet())?.authToken).toBeNull()
})

it('clears an address that is none', async () => {
  items.set('kesro_wallet_pubkey', 'abc').set('kesro_demo_mode', 'true')
  expect(await readStoredWallet()).toBeNull()
  // The demo mark goes as well: left behind, it would outlive the address it belonged to.
  expect([...items.keys()]).toEqual([])
})
