/*
 * Takes one DockFab through a whole cycle under fake timers: out, action, a swallowed third tap,
 * parked, out again, left alone, and out once more.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { DockFab } from '@/lib/ui/DockFab'

// The phone's own animations stand still in tests.
jest.mock('@/lib/ui/nativeDriver', () => ({ HAS_NATIVE_DRIVER: false }))

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const wait = (durationMs: number) => act(async () => jest.advanceTimersByTime(durationMs))

it('comes out, acts on the next tap, and parks by itself when left alone', async () => {
  const openFilters = jest.fn()
  await render(<DockFab label="Filters" onPress={openFilters} />)
  const tap = () => fireEvent.press(screen.getByRole('button', { name: 'Filters' }))

  await tap()
  await wait(1000)
  expect(openFilters).not.toHaveBeenCalled()
  await tap()
  await tap()
  expect(openFilters).toHaveBeenCalledTimes(1)

  // One second outlasts the 220 ms of parking, so the next tap just brings the button out. The
  // 5000 ms then outlast 4000 ms of stay plus 260 ms of parking.
  await wait(1000)
  await tap()
  await wait(5000)
  await tap()
  expect(openFilters).toHaveBeenCalledTimes(1)
})
