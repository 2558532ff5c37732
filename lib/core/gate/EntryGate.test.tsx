/*
 * Checks where the entry screen sends people and exactly when. Region and wallet are mocked by two
 * plain objects that `know` changes, and fake timers move only through `pass`. Each test starts
 * with both still loading, so it must first say what becomes known.
 */
import { act, render, screen } from '@testing-library/react-native'
import { router } from 'expo-router'

import { EntryGate } from '@/lib/core/gate/EntryGate'

/**
 * Jest lifts jest.mock above the other statements and lets its factories use outside variables
 * only if their names begin with 'mock'.
 */
const mockRegion = { loading: false, isRegionSet: false }
const mockWallet = { loading: false, connected: false }
jest.mock('@/lib/core/region/RegionProvider', () => ({ useRegion: () => ({ ...mockRegion }) }))
jest.mock('@/lib/wallet/WalletProvider', () => ({ useWallet: () => ({ ...mockWallet }) }))
jest.mock('expo-router', () => ({ router: { replace: jest.fn() } }))

const LOADING = { loading: true }
const NO_REGION = { loading: false, isRegionSet: false }
const REGION = { loading: false, isRegionSet: true }
const NO_WALLET = { loading: false, connected: false }
const WALLET = { loading: false, connected: true }

async function know(region: Partial<typeof mockRegion>, wallet: Partial<typeof mockWallet>) {
  Object.assign(mockRegion, region)
  Object.assign(mockWallet, wallet)
  // Changing a plain object doesn't tell React anything, so the screen has to be rendered again to
  // read it.
  await screen.rerender(<EntryGate />)
}

// In steps, so that React can answer one timer before the next is due.
async function pass(ms: number) {
  for (let left = ms; left > 0; left -= 500) {
    await act(async () => jest.advanceTimersByTime(Math.min(left, 500)))
  }
}

/**
 * One millisecond early nothing may have happened, which pins the moment exactly and not just the
 * route.
 */
async function expectToLeaveIn(ms: number, route: string) {
  await pass(ms - 1)
  expect(router.replace).not.toHaveBeenCalled()
  await pass(1)
  expect(jest.mocked(router.replace).mock.calls).toEqual([[route]])
}

beforeEach(async () => {
  jest.useFakeTimers()
  jest.mocked(router.replace).mockClear()
  Object.assign(mockRegion, LOADING)
  Object.assign(mockWallet, LOADING)
  await render(<EntryGate />)
})

// 270 is the short fade of 220 and the 50 after it; 10,350 is the intro's 9,500, a fade of 800 and
// the same 50.
it.each([
  ['a known person', REGION, WALLET, 270, '/(tabs)/home'],
  ['a known person without a region', NO_REGION, WALLET, 270, '/(onboarding)/region'],
  ['a newcomer', NO_REGION, NO_WALLET, 10_350, '/(onboarding)/wallet'],
])('%s passes in time', async (_who, region, wallet, ms, route) => {
  await know(region, wallet)
  await expectToLeaveIn(ms, route)
})

it('shows the intro to newcomers only', async () => {
  await know(REGION, WALLET)
  expect(screen.queryByRole('img')).toBeNull()

  // The screen decides once per mount who is visiting, so a newcomer needs a fresh one.
  await screen.unmount()
  Object.assign(mockWallet, NO_WALLET)
  await render(<EntryGate />)
  expect(screen.getByRole('img', { name: /^Kesro\. The Voice/ })).toBeVisible()
})

// The intro ends during the 15 seconds of waiting, so a newcomer has only the fade left: 800 + 50.
it.each([
  ['a known person', WALLET, 270, '/(tabs)/home'],
  ['a newcomer', NO_WALLET, 850, '/(onboarding)/wallet'],
])('%s waits for a late region', async (_who, wallet, ms, route) => {
  await know(LOADING, wallet)
  await pass(15_000)
  await know(REGION, wallet)
  await expectToLeaveIn(ms, route)
})

it('starts leaving anew when a wallet connects during the fade', async () => {
  await know(NO_REGION, NO_WALLET)
  // Halfway through the fade of 800. The new wallet cancels the pending departure, and the full
  // 850 begins again, now towards the region screen.
  await pass(9_500 + 400)
  await know(NO_REGION, WALLET)
  await expectToLeaveIn(850, '/(onboarding)/region')
  await pass(5_000)
  expect(router.replace).toHaveBeenCalledTimes(1)
})

it('goes nowhere once it is gone', async () => {
  await know(REGION, WALLET)
  await pass(100)
  await screen.unmount()
  await pass(15_000)
  expect(router.replace).not.toHaveBeenCalled()
})
