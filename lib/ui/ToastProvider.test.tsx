/*
 * Tests the provider and the toast together, with fake timers. Each test shows toasts through the
 * hook, moves the clock with `pass` and looks for the text on the screen.
 */
import { act, fireEvent, renderHook, screen } from '@testing-library/react-native'

import { ToastProvider, useToast } from '@/lib/ui/ToastProvider'

let showToast: ReturnType<typeof useToast>['showToast']

const show = (...toast: Parameters<typeof showToast>) => act(async () => showToast(...toast))

// In steps, so that React can answer one timer before the next is due.
async function pass(ms: number) {
  // `pass(250)` moves the clock by 100, 100 and 50.
  for (let left = ms; left > 0; left -= 100) {
    await act(async () => jest.advanceTimersByTime(Math.min(left, 100)))
  }
}

beforeEach(async () => {
  // Must come before the render, so that no real timer is started.
  jest.useFakeTimers()
  const { result } = await renderHook(useToast, { wrapper: ToastProvider })
  showToast = result.current.showToast
})

it('swaps the text of a running toast and keeps its time', async () => {
  await show('Uploading')
  await pass(2000)
  await show('Registering')
  expect(screen.queryByText('Uploading')).toBeNull()
  expect(screen.getByText('Registering')).toBeTruthy()
  // The first timer is due at 3000 and this ends at 3500, which leaves 500 ms for the way out. A
  // fresh timer would run until 5000.
  await pass(1500)
  expect(screen.queryByText('Registering')).toBeNull()
})

it('gives a toast of another kind its full time', async () => {
  await show('Uploading')
  await pass(2000)
  await show('Saved', 'success')
  // The new type restarted the timer, so 100 ms are left. The old one would have fired after 1000.
  await pass(2900)
  expect(screen.getByText('Saved')).toBeTruthy()
  await pass(500)
  expect(screen.queryByText('Saved')).toBeNull()
})

it('starts afresh after one was closed, even in the same moment', async () => {
  await show('Uploading')
  await pass(2999)
  // The old timer fires and the next toast comes before React draws again.
  await act(async () => {
    jest.advanceTimersByTime(1)
    showToast('Uploading again')
  })
  // The new toast is still here only if it got a timer of its own.
  await pass(2900)
  expect(screen.getByText('Uploading again')).toBeTruthy()
  await pass(500)
  expect(screen.queryByText('Uploading again')).toBeNull()
})

it('closes when pressed', async () => {
  await show('Saved', 'success')
  await fireEvent.press(screen.getByRole('button', { name: 'Close' }))
  await pass(200)
  expect(screen.queryByText('Saved')).toBeNull()
})
