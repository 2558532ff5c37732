/*
 * Tests the idle counter without React, on a fake clock that also moves `Date.now`. Each test
 * starts with a new counter that is already eligible, so its 45 seconds run from the start.
 */
import { createIdleWatch } from '@/lib/core/shell/useIdleScreensaver'

const show = jest.fn()
let watch: ReturnType<typeof createIdleWatch>

/** Whether the screensaver stands after these many seconds more. */
function isShownAfter(seconds: number): boolean {
  jest.advanceTimersByTime(seconds * 1000)
  // The last call holds the present state, as `show` is called only on a change. No call yet means
  // hidden.
  return show.mock.lastCall?.[0] ?? false
}

beforeEach(() => {
  jest.useFakeTimers()
  show.mockClear()
  watch = createIdleWatch(show)
  watch.setEligible(true)
})

test('it shows after 45 s, goes with the next touch and counts afresh', () => {
  expect(isShownAfter(44.9)).toBe(false)
  expect(isShownAfter(0.1)).toBe(true)
  watch.touch()
  expect(isShownAfter(44.9)).toBe(false)
  expect(isShownAfter(0.1)).toBe(true)
})

// The touch at 30 s restarts the count; the one at 30.5 s falls within the same second and is
// passed over. So it shows at 75 s, not at 75.5.
test('touches in quick succession restart the count once a second', () => {
  jest.advanceTimersByTime(30_000)
  watch.touch()
  jest.advanceTimersByTime(500)
  watch.touch()
  expect(isShownAfter(44.4)).toBe(false)
  expect(isShownAfter(0.1)).toBe(true)
})

test.each([
  ['playback stops', () => watch.setEligible(false), () => watch.setEligible(true)],
  ['the app is left', () => watch.setForeground(false), () => watch.setForeground(true)],
])('when %s it goes and stays away until things are back', (_case, leave, comeBack) => {
  expect(isShownAfter(45)).toBe(true)
  leave()
  // No time passes here: it has to go at once.
  expect(isShownAfter(0)).toBe(false)
  watch.touch()
  expect(isShownAfter(100)).toBe(false)
  comeBack()
  expect(isShownAfter(44.9)).toBe(false)
  expect(isShownAfter(0.1)).toBe(true)
})

// Being eligible isn't enough to start the timer while the app is in the background.
test('a song that starts while the app is away shows nothing', () => {
  watch.setEligible(false)
  watch.setForeground(false)
  watch.setEligible(true)
  expect(isShownAfter(100)).toBe(false)
})
