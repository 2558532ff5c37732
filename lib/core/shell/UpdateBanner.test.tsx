/*
 * Tests the banner together with the real update hook: only the native update module, the region
 * and the safe area are mocked. `start` renders the banner with a given answer to the check and
 * catches the listener for app state, so that a test can play the return to the app through
 * `comeBack`.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { AppState } from 'react-native'

import { getManifestUpdateId } from '@/lib/core/shell/appUpdate'
import { UpdateBanner } from '@/lib/core/shell/UpdateBanner'

const mockUpdates = {
  updateId: 'running',
  checkForUpdateAsync: jest.fn(),
  fetchUpdateAsync: jest.fn(),
  reloadAsync: jest.fn(),
}
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
)
// The real loader gives null in development, and the hook would then never check.
jest.mock('@/lib/core/shell/appUpdateService', () => ({ loadUpdates: async () => mockUpdates }))
jest.mock('@/lib/core/region/RegionProvider', () => ({
  useRegion: () => ({ elderColors: { primary: '#FFD700' } }),
}))

const FRESH = { isAvailable: true, isRollBackToEmbedded: false, manifest: { id: 'fresh' } }

/**
 * Set by `start`, so it can be called only after that.
 */
let comeBack: () => Promise<void>

async function start(found: object) {
  mockUpdates.checkForUpdateAsync.mockResolvedValue(found)
  // Has to come before the render, as the hook adds its listener on mount.
  const listen = jest.spyOn(AppState, 'addEventListener')
  await render(<UpdateBanner />)
  const listener = listen.mock.calls[0]![1]
  comeBack = () => act(async () => listener('active'))
}

beforeEach(() => {
  // Forgets the calls of earlier tests, or `start` would pick up the listener of a banner long
  // gone.
  jest.clearAllMocks()
  for (const method of ['log', 'warn', 'error'] as const) {
    jest.spyOn(console, method).mockImplementation(() => {})
  }
  mockUpdates.fetchUpdateAsync.mockResolvedValue({})
})

// An update is offered only when it is available, is no roll-back and has another id than the
// running one. What isn't offered isn't downloaded either.
test.each([
  ['a fresh one', FRESH, true],
  ['the running one', { ...FRESH, manifest: { id: 'running' } }, false],
  ['a roll-back', { ...FRESH, isRollBackToEmbedded: true, manifest: undefined }, false],
  ['none', { isAvailable: false }, false],
])('%s is offered or not', async (_case, found, isOffered) => {
  await start(found)
  expect(screen.queryByRole('button', { name: 'Restart' }) !== null).toBe(isOffered)
  expect(mockUpdates.fetchUpdateAsync).toHaveBeenCalledTimes(isOffered ? 1 : 0)
})

test('it asks again on return, three minutes after the last try at the earliest', async () => {
  // Any time beyond the gap will do: the hook counts from 0, so the first check passes at once.
  const now = jest.spyOn(Date, 'now').mockReturnValue(1_000_000)
  await start({ isAvailable: false })
  // The second check, at 180,000 ms, fails but still counts as a try: at 359,999 ms the gap is one
  // short, and the third comes at 360,000.
  mockUpdates.checkForUpdateAsync.mockRejectedValue(new Error('Network request failed'))
  for (const [passedMs, checks] of [
    [179_999, 1],
    [180_000, 2],
    [359_999, 2],
    [360_000, 3],
  ] as const) {
    now.mockReturnValue(1_000_000 + passedMs)
    await comeBack()
    expect(mockUpdates.checkForUpdateAsync).toHaveBeenCalledTimes(checks)
  }
  now.mockRestore()
})

test('a restart that fails can be tried again', async () => {
  await start(FRESH)
  // The download in the background has already run within `start`, so this failure meets the one
  // that the button starts.
  mockUpdates.fetchUpdateAsync.mockRejectedValueOnce(new Error('Network request failed'))
  await fireEvent.press(screen.getByRole('button', { name: 'Restart' }))
  expect(mockUpdates.reloadAsync).not.toHaveBeenCalled()

  await fireEvent.press(screen.getByRole('button', { name: 'Restart', busy: false }))
  await waitFor(() => expect(mockUpdates.reloadAsync).toHaveBeenCalledTimes(1))
  // The offer goes before the restart, and the mocked restart leaves the app running.
  expect(screen.queryByRole('button')).toBeNull()
})

test.each([
  [{ id: 'a' }, 'a'],
  [{ id: 7 }, undefined],
  [null, undefined],
  ['a', undefined],
])('the update id of %j is %s', (manifest, id) => {
  expect(getManifestUpdateId(manifest)).toBe(id)
})
