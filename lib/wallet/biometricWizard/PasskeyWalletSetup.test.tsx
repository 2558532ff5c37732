/*
 * Walks through the wizard as a person would, by button names, with the region and wallet
 * providers around it and the sensor, the store, the dialogs and the router replaced. One test
 * follows a creation to the end; the other checks that a refused one leaves nothing in the store.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { router } from 'expo-router'
import type { ReactNode } from 'react'

import { RegionProvider } from '@/lib/core/region/RegionProvider'
import { systemDialog } from '@/lib/ui/systemDialog'
import * as sensor from '@/lib/wallet/keys/biometricSensor'
import PasskeyWalletSetup from '@/lib/wallet/biometricWizard/PasskeyWalletSetup'
import { items } from '@/lib/wallet/fakeSecureStore'
import { WalletProvider } from '@/lib/wallet/WalletProvider'

// Jest lifts these calls above the imports, so the factory must require the module itself. It is
// the same module that items comes from, so the tests see what the wallet code wrote.
jest.mock('@/lib/core/secureStore', () => require('../fakeSecureStore'))
jest.mock('@/lib/wallet/keys/biometricSensor')
jest.mock('@/lib/ui/systemDialog')
jest.mock('@/lib/core/session', () => ({ registerSigner() {}, clearSession() {} }))
jest.mock('@/lib/wallet/onWallet', () => ({ announceWallet() {} }))
jest.mock('expo-router', () => ({ router: { push: jest.fn() } }))
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
)

const finger = jest.mocked(sensor)
const dialogs = () => jest.mocked(systemDialog).mock.calls

const wrapper = ({ children }: { children: ReactNode }) => (
  <RegionProvider>
    <WalletProvider>{children}</WalletProvider>
  </RegionProvider>
)

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }))

/**
 * Each findByRole waits out the 200 ms fade until the next step is there. The empty act lets
 * promises that were started on mounting settle first.
 */
async function openCreation() {
  await render(<PasskeyWalletSetup />, { wrapper })
  await act(async () => {})
  await press('Continue')
  await press('I Understand')
  await screen.findByRole('button', { name: 'Create My Wallet' })
}

// clearAllMocks forgets calls but keeps answers, so a false set by one case would reach the next
// without the lines that set them again.
beforeEach(() => {
  items.clear()
  jest.clearAllMocks()
  jest.spyOn(console, 'log').mockImplementation()
  finger.hasHardware.mockResolvedValue(true)
  finger.isEnrolled.mockResolvedValue(true)
  finger.supportedTypes.mockResolvedValue([1])
  finger.confirmIdentity.mockResolvedValue(true)
})

it('makes the wallet while the person looks around, and connects it', async () => {
  // The promise holds the sensor prompt open until pass is called, which lets the person go back a
  // step in the middle of a creation.
  let pass = (_isRight: boolean) => {}
  finger.confirmIdentity.mockReturnValue(new Promise((resolve) => (pass = resolve)))
  await openCreation()
  await press('Create My Wallet')
  await press('Go Back')
  await screen.findByText('Your Device Is Your Key')
  await act(async () => pass(true))
  await press('I Understand')

  await screen.findByText('Your Wallet Is Ready')
  const address = items.get('kesro_passkey_pubkey')!
  expect(screen.getByText(address)).toBeOnTheScreen()
  await waitFor(() => expect(items.get('kesro_wallet_pubkey')).toBe(address))

  await press('Skip Funding for Now')
  await screen.findByText('$1.00')
  await fireEvent.press(screen.getByRole('radio', { name: '$0.50' }))
  expect(screen.getByRole('radio', { name: '$0.50' })).toBeChecked()
  await press('Finish Setup')
  expect(router.push).toHaveBeenCalledWith('/(onboarding)/region')
})

it.each([
  ['has no sensor', () => finger.hasHardware.mockResolvedValue(false), 'with a recovery phrase'],
  ['knows no finger', () => finger.isEnrolled.mockResolvedValue(false), 'in your device settings'],
  ['is told "Cancel"', () => finger.confirmIdentity.mockResolvedValue(false), undefined],
])('makes nothing when the phone %s', async (_case, arrange, message) => {
  arrange()
  await openCreation()
  await press('Create My Wallet')
  // The button is enabled again when the attempt is over; the checks below would otherwise run too
  // early.
  await waitFor(() =>
    expect(screen.getByRole('button', { name: 'Create My Wallet' })).toBeEnabled(),
  )
  // An undefined message stands for no dialog at all, as after a cancel.
  expect(dialogs().map(([, text]) => text)).toEqual(
    message ? [expect.stringContaining(message)] : [],
  )
  expect(items.size).toBe(0)
})
