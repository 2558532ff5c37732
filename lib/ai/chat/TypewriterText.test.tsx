/*
 * Checks on a fake clock how many letters `TypewriterText` shows at a given moment, with and
 * without reduced motion.
 */
import { act, render, screen } from '@testing-library/react-native'

import { TypewriterText } from '@/lib/ai/chat/TypewriterText'

/**
 * Read at each render, so a test can change it after the mock is set up. Jest lets a mock factory
 * use outer variables only if their names begin with "mock".
 */
let mockIsStill = false
jest.mock('@/lib/ui/useReducedMotion', () => ({ useReducedMotion: () => mockIsStill }))
jest.mock('expo-router', () => ({ useIsFocused: () => true }))

const LONG = 'x'.repeat(1000)

/** How much a reader sees. The rest has its place, without a colour. */
function countSeen(): number {
  const rest = screen.root!.children.at(-1)!
  if (typeof rest === 'string') return rest.length
  expect(rest).toHaveStyle({ color: 'transparent' })
  return LONG.length - String(rest.children[0]).length
}

beforeEach(() => {
  jest.useFakeTimers()
  mockIsStill = false
})
afterEach(() => jest.useRealTimers())

it('types any text within a second, and never twice', async () => {
  const since = Date.now()
  await render(<TypewriterText text={LONG} since={since} />)
  expect(countSeen()).toBe(0)
  // 900 ms make 38 ticks of 24 ms, so 1000 letters go 27 at a time. After 240 ms that is 10 × 27 =
  // 270, and all show by 38 × 24 = 912 ms.
  await act(() => jest.advanceTimersByTime(240))
  expect(countSeen()).toBe(270)
  await act(() => jest.advanceTimersByTime(700))
  expect(countSeen()).toBe(1000)

  await screen.unmount()
  await render(<TypewriterText text={LONG} since={since} />)
  expect(countSeen()).toBe(1000)
})

it('shows the whole text to people who asked for less motion', async () => {
  mockIsStill = true
  await render(<TypewriterText text={LONG} since={Date.now()} />)
  expect(countSeen()).toBe(1000)
})
