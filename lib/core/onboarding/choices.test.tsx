/*
 * Checks the two choice screens, region and language, by tapping cards and reading which route the
 * Continue button asks for. Region detection is a promise that each test settles itself, so a
 * suggestion can come before a tap, after it, or without a region. The language screen is opened
 * with different route parameters to see its Elder, its list and its fallback.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { router } from 'expo-router'

import { detectRegion } from '@/lib/core/region/detectRegion'
import LanguageScreen from '@/lib/core/onboarding/LanguageScreen'
import RegionScreen from '@/lib/core/onboarding/RegionScreen'
import { RegionProvider } from '@/lib/core/region/RegionProvider'
import type { RegionKey } from '@/lib/core/region/regions'

let mockParams: Record<string, string> = {}
jest.mock('expo-router', () => ({
  router: { navigate: jest.fn() },
  useLocalSearchParams: () => mockParams,
}))
jest.mock('@/lib/core/region/detectRegion', () => ({ detectRegion: jest.fn() }))
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
)
// Offers reading alone: a write from either screen would find no function to call.
jest.mock('@/lib/core/secureStore', () => ({ getItemAsync: async () => null }))

const HINT = /^Suggested from your location/
/**
 * Matched by pattern because a region card's label also holds the Elder's name, as in "South Asia,
 * Dada Rajesh".
 */
const card = (name: RegExp) => screen.getByRole('radio', { name })
const goOn = () => fireEvent.press(screen.getByRole('button', { name: 'Continue' }))

let suggest: (region: RegionKey | null) => Promise<void>

beforeEach(() => {
  jest.mocked(router.navigate).mockClear()
  // The promise runs its executor at once, so `suggest` is ready before the nested `beforeEach`
  // renders the screen. Until a test calls it, detection stays open.
  jest.mocked(detectRegion).mockReturnValue(
    new Promise((resolve) => {
      suggest = (region) => act(async () => resolve(region))
    }),
  )
})

describe('the region', () => {
  beforeEach(() => render(<RegionScreen />, { wrapper: RegionProvider }))

  it('is suggested, and one tap makes it the person’s own', async () => {
    await suggest('southAsia')
    expect(card(/South Asia/)).toBeChecked()
    expect(screen.getByText(HINT)).toBeOnTheScreen()

    // The tap changes no selection, only its origin: the card stays checked and the hint goes.
    await fireEvent.press(card(/South Asia/))
    expect(card(/South Asia/)).toBeChecked()
    expect(screen.queryByText(HINT)).toBeNull()

    await goOn()
    expect(router.navigate).toHaveBeenCalledWith({
      pathname: '/(onboarding)/language',
      params: { region: 'southAsia' },
    })
  })

  it('stays the one that was tapped when the suggestion comes late', async () => {
    await fireEvent.press(card(/Caribbean/))
    // The answer arrives after the tap and must change neither the selection nor the hint.
    await suggest('southAsia')
    expect(card(/Caribbean/)).toBeChecked()
    expect(card(/South Asia/)).not.toBeChecked()
    expect(screen.queryByText(HINT)).toBeNull()
  })

  it('is asked for when nothing can be suggested', async () => {
    await suggest(null)
    // Pressing without a choice must lead nowhere, as there is no region to pass on.
    await goOn()
    expect(router.navigate).not.toHaveBeenCalled()
  })
})

// A missing region and an unknown one both end at West Africa, whose key is then also what the
// next route receives.
it.each([
  ['southAsia', 'southAsia', 'Dada Rajesh', 9],
  ['mena', 'mena', 'Siti Fatima', 5],
  [undefined, 'westAfrica', 'Dava Zir', 8],
  ['atlantis', 'westAfrica', 'Dava Zir', 8],
])('the languages of %s', async (asked, region, elder, count) => {
  mockParams = asked ? { region: asked } : {}
  await render(<LanguageScreen />, { wrapper: RegionProvider })
  expect(screen.getByText(`${elder} speaks these languages.`)).toBeOnTheScreen()
  const cards = screen.getAllByRole('radio')
  expect(cards).toHaveLength(count)

  // Nothing is preselected on this screen, so the first press must not navigate.
  await goOn()
  expect(router.navigate).not.toHaveBeenCalled()
  // In all four cases the first card is English, which is why `en` is expected below.
  await fireEvent.press(cards[0]!)
  await goOn()
  expect(router.navigate).toHaveBeenCalledWith({
    pathname: '/(onboarding)/reveal',
    params: { region, language: 'en' },
  })
})
