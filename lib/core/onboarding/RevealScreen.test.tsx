/*
 * Plays the reveal screen on fake timers inside the real `RegionProvider`, with the router and the
 * secure store replaced. Each test opens the screen with route parameters and moves the time
 * forward. It then checks what can be seen or pressed, and what was written and where the router
 * was sent.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { router } from 'expo-router'
import { StyleSheet } from 'react-native'

import { ELDERS } from '@/lib/core/region/elders'
import RevealScreen from '@/lib/core/onboarding/RevealScreen'
import { RegionProvider } from '@/lib/core/region/RegionProvider'
import { setItemAsync } from '@/lib/core/secureStore'

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with `mock`. It is read at each call, so `open` must set it before rendering.
 */
let mockParams: Record<string, string> = {}
jest.mock('expo-router', () => ({
  router: { replace: jest.fn() },
  useLocalSearchParams: () => mockParams,
}))
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
)
jest.mock('@/lib/core/secureStore', () => ({
  getItemAsync: async () => null,
  setItemAsync: jest.fn(async () => {}),
}))

/**
 * The async `act` also lets waiting promises and the redraws they cause finish before the next
 * check.
 */
const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms))
/**
 * The button is mounted from the start, but under `aria-hidden`, where a role query does not find
 * it. Null therefore means not yet offered.
 */
const enterButton = () => screen.queryByRole('button', { name: 'Enter Kesro' })

async function open(params: Record<string, string>) {
  mockParams = params
  await render(<RevealScreen />, { wrapper: RegionProvider })
}

beforeEach(() => {
  jest.useFakeTimers()
  jest.mocked(router.replace).mockClear()
  jest.mocked(setItemAsync).mockClear()
})

it('shows every Elder in turn, and stays with the person’s own', async () => {
  await open({ region: 'pacific', language: 'en' })
  const seen: number[] = []
  // Looks first and then steps, so 22 readings cover 0 to 4620 ms.
  for (let tick = 0; tick <= 21; tick += 1) {
    const portraits = screen.getAllByTestId('portrait')
    expect(portraits).toHaveLength(ELDERS.length)
    seen.push(portraits.findIndex((one) => StyleSheet.flatten(one.props.style).opacity === 1))
    await pass(220)
  }
  // Two full rounds of nine, then places 0, 1 and 2. The last reading falls on the landing, where
  // the place jumps to 8, that of the Pacific Elder.
  expect(seen.join('')).toBe('0123456780123456780128')
})

it('plays the scene in its time', async () => {
  await open({ region: 'pacific', language: 'mi' })
  // One millisecond before the landing at 4620. The later steps stop just as short of the greeting
  // at 5520 and the button at 6320.
  await pass(4_619)
  expect(screen.getByText('Calling the Elders...')).toBeOnTheScreen()
  expect(screen.queryByText('Aunty Leilani')).toBeNull()
  await pass(1)
  expect(screen.getByText('Aunty Leilani')).toBeOnTheScreen()
  expect(screen.queryByText('Calling the Elders...')).toBeNull()

  await pass(899)
  expect(screen.queryByText('— Aunty Leilani')).toBeNull()
  await pass(1)
  expect(screen.getByText('"Kia ora, e te uri o te moana."')).toBeOnTheScreen()

  await pass(799)
  expect(enterButton()).toBeNull()
  await pass(1)
  expect(enterButton()).toBeOnTheScreen()
})

// Igbo has no greeting of its own here, so the words fall back to English while `ig` is still
// stored. A missing or unknown language becomes `en`, and an unknown region becomes the first in
// the table.
it.each([
  [{ region: 'westAfrica', language: 'yo' }, 'Káàbọ̀, ọmọ oòrùn.', ['westAfrica', 'yo']],
  [{ region: 'westAfrica', language: 'ig' }, 'Welcome, child of the sun.', ['westAfrica', 'ig']],
  [{ region: 'mena' }, 'Peace be upon you, traveler.', ['mena', 'en']],
  [{ region: 'atlantis', language: 'xx' }, 'Welcome, child of the sun.', ['westAfrica', 'en']],
])('%j is greeted, and stored by the button alone', async (params, greeting, stored) => {
  await open(params as Record<string, string>)
  await pass(7_000)
  expect(screen.getByText(`"${greeting}"`)).toBeOnTheScreen()
  expect(setItemAsync).not.toHaveBeenCalled()

  const button = enterButton()!
  await fireEvent.press(button)
  // The second press must do nothing: the button is busy once the first has succeeded, so there is
  // one pair of writes and one change of route.
  await fireEvent.press(button)
  expect(jest.mocked(setItemAsync).mock.calls.map(([, value]) => value)).toEqual(stored)
  expect(jest.mocked(router.replace).mock.calls).toEqual([['/(tabs)/home']])
})

it('says so when the choice cannot be stored, and lets the person try again', async () => {
  jest.spyOn(console, 'warn').mockImplementation()
  // Only the first write fails, so the second press goes through the whole way.
  jest.mocked(setItemAsync).mockRejectedValueOnce(new Error('The store is full'))
  await open({ region: 'mena', language: 'ar' })
  await pass(7_000)
  await fireEvent.press(enterButton()!)
  expect(screen.getByRole('alert')).toHaveTextContent(/could not keep your choice/)
  expect(router.replace).not.toHaveBeenCalled()

  await fireEvent.press(enterButton()!)
  expect(router.replace).toHaveBeenCalledWith('/(tabs)/home')
})
