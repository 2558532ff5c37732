/*
 * Drives the whole backup screen with a real provider and real encryption, while the secure store,
 * sensor, clipboard, dialogs and router are replaced. Before each test a local wallet is put into
 * the store, and the provider restores it as it would at an app start. The tests then press and
 * type like a person and look at the screen and the last dialog. They cover when a key is hidden,
 * who gets to see it, whose address a backup carries and what stops a seal.
 */
import { act, configure, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { setStringAsync } from 'expo-clipboard'
import { AppState } from 'react-native'

import { b58encode } from '@/lib/core/base58'
import { RegionProvider } from '@/lib/core/region/RegionProvider'
import { systemDialog } from '@/lib/ui/systemDialog'
import WalletBackupScreen from '@/lib/wallet/backup/WalletBackupScreen'
import * as sensor from '@/lib/wallet/keys/biometricSensor'
import { items } from '@/lib/wallet/fakeSecureStore'
import { keypairFromSeed } from '@/lib/wallet/keys/keypair'
import { exportEncryptedKeystore } from '@/lib/wallet/keys/keystore'
import { storeKeypair } from '@/lib/wallet/keys/seedWallet'
import { WalletProvider } from '@/lib/wallet/WalletProvider'

// The same module that items is imported from, so the tests can fill and empty the store the app
// reads. It is required inside the factory because Jest lifts these calls above the imports.
jest.mock('@/lib/core/secureStore', () => require('../fakeSecureStore'))
jest.mock('@/lib/ui/systemDialog')
jest.mock('@/lib/core/session', () => ({ registerSigner() {}, clearSession() {} }))
jest.mock('@/lib/wallet/onWallet', () => ({ announceWallet() {} }))
jest.mock('@/lib/wallet/keys/biometricSensor')
jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }))
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
)

/**
 * Jest lets a lifted factory use an outer variable only when its name begins with mock.
 */
let mockLeave: () => void
jest.mock('expo-router', () => ({
  // Treats mounting as gaining focus. The assignment also returns the cleanup to React, so
  // mockLeave can play leaving the screen while it stays mounted.
  useFocusEffect(effect: () => () => void) {
    const { useEffect } = require('react')
    useEffect(() => (mockLeave = effect()), [effect])
  },
}))

// Keys are sealed for real, and a busy machine takes its time.
configure({ asyncUtilTimeout: 10_000 })

/**
 * Fixed seeds give the same two wallets on each run: own is the connected one, foreign is known to
 * no store.
 */
const own = keypairFromSeed(new Uint8Array(32).fill(1))
const foreign = keypairFromSeed(new Uint8Array(32).fill(2))
const PASSPHRASE = 'correct horse'

let goToBackground: () => void

beforeEach(async () => {
  items.clear()
  jest.clearAllMocks()
  // No sensor, so revealing asks for no fingerprint unless a test sets one up.
  jest.mocked(sensor.hasHardware).mockResolvedValue(false)
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_type, listener) => {
    goToBackground = () => {
      // The state changes before the listener is called, because the hook reads AppState and
      // ignores the event's argument.
      AppState.currentState = 'background'
      listener('background')
    }
    return { remove() {} } as never
  })
  // Undoes what an earlier test left behind. A state of 'background' would make show wait and then
  // refuse the key.
  AppState.currentState = 'active'
  await storeKeypair(own)
  // Together with the stored keypair this lets the provider find a local wallet.
  items.set('kesro_local_wallet_active', 'true')
})

async function open() {
  await render(<WalletBackupScreen />, {
    wrapper: ({ children }) => (
      <RegionProvider>
        <WalletProvider>{children}</WalletProvider>
      </RegionProvider>
    ),
  })
  // The address appears once the wallet is restored. A press before that would meet a screen
  // without one.
  await screen.findByText(own.publicKey.toBase58())
}

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }))
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text)
const keyInSight = () => screen.queryByRole('button', { name: 'Copy private key' })
/**
 * Title and message of the newest dialog, or undefined when none was opened since the mocks were
 * cleared.
 */
const lastDialog = () => jest.mocked(systemDialog).mock.lastCall?.slice(0, 2)

async function reveal() {
  await press('Verify & Reveal')
  await waitFor(() => expect(keyInSight()).toBeOnTheScreen())
}

it.each([
  ['the screen is left', () => mockLeave()],
  ['the app goes to the background', () => goToBackground()],
])('hides the key when %s', async (_case, go) => {
  await open()
  await reveal()
  expect(screen.getByText(b58encode(own.secretKey))).toBeOnTheScreen()
  // Revealing must not copy. That takes a tap of its own.
  expect(setStringAsync).not.toHaveBeenCalled()
  await act(async () => go())
  expect(keyInSight()).toBeNull()
})

it('shows no key to whoever turns the fingerprint prompt away', async () => {
  jest.mocked(sensor.hasHardware).mockResolvedValue(true)
  jest.mocked(sensor.isEnrolled).mockResolvedValue(true)
  jest.mocked(sensor.supportedTypes).mockResolvedValue([])
  jest.mocked(sensor.confirmIdentity).mockResolvedValue(false)
  await open()
  await press('Verify & Reveal')
  await waitFor(() => expect(sensor.confirmIdentity).toHaveBeenCalled())
  // The button is enabled again once the task is over. Without this wait the checks below could
  // pass before a key had time to appear.
  await waitFor(() => expect(screen.getByRole('button', { name: 'Verify & Reveal' })).toBeEnabled())
  expect(keyInSight()).toBeNull()
  // Turning the prompt away is a choice, not a failure, so no dialog may follow.
  expect(lastDialog()).toBeUndefined()
})

it('names the wallet whose key is sealed, not the connected one', async () => {
  await open()
  await type(
    'Paste your encrypted keystore here',
    await exportEncryptedKeystore(foreign.secretKey, '', PASSPHRASE),
  )
  await type('Backup passphrase', PASSPHRASE)
  await press('Decrypt Backup')
  await waitFor(() => expect(lastDialog()?.[0]).toBe('Backup decrypted'))
  // The opened key takes the place where the wallet's own would be shown, and the seal below works
  // on it.
  expect(screen.getByText(b58encode(foreign.secretKey))).toBeOnTheScreen()

  await type('Backup passphrase (8+ chars, longer = safer)', PASSPHRASE)
  await type('Confirm passphrase', PASSPHRASE)
  await press('Create Encrypted Backup')
  const made = await screen.findByText(/^{"v":1,/)
  // The new backup must name the owner of the key inside, though another wallet is connected.
  expect(JSON.parse(String(made.children[0])).pub).toBe(foreign.publicKey.toBase58())
})

it('seals nothing without a key, a passphrase of 8 characters, and the same one again', async () => {
  await open()
  // Each call ends in a new dialog, so the title returned belongs to this attempt.
  const ask = async (passphrase: string, confirmation: string) => {
    await type('Backup passphrase (8+ chars, longer = safer)', passphrase)
    await type('Confirm passphrase', confirmation)
    await press('Create Encrypted Backup')
    return lastDialog()?.[0]
  }
  expect(await ask(PASSPHRASE, PASSPHRASE)).toBe('Reveal first')
  await reveal()
  // Seven characters, and a mismatch as well: the length is reported first.
  expect(await ask('seven 7', 'other')).toBe('Weak passphrase')
  // Both have 13 characters and differ in one letter, so nothing but the comparison can refuse
  // them.
  expect(await ask(PASSPHRASE, 'correct house')).toBe('Mismatch')
})
