/*
 * Tests the time limit around the phone's secure store, and what becomes of writes that arrive
 * after it. The mocked store is a plain map, and single calls are made slow or silent to play a
 * device that hangs. A write that was given up may still land, and the newest value has to win all
 * the same.
 */
import * as phone from '@/lib/core/secureStore'
import { getItemAsync, setItemAsync } from '@/lib/core/storeInTime'

const mockItems = new Map<string, string>()
jest.mock('@/lib/core/secureStore', () => ({
  getItemAsync: jest.fn(async (key) => mockItems.get(key) ?? null),
  setItemAsync: jest.fn(async (key, value) => void mockItems.set(key, value)),
}))

beforeEach(() => void jest.useFakeTimers())

/**
 * The async form lets promises settle between the timers, which the retries depend on.
 */
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms)

it('gives a store up that does not answer', async () => {
  jest.mocked(phone.getItemAsync).mockReturnValueOnce(new Promise(() => {}))
  // The expectation is attached before the time passes, so the rejection finds a handler waiting.
  const reading = expect(getItemAsync('key')).rejects.toThrow('This device did not answer.')
  await pass(10_000)
  await reading
})

it('lets no write that was given up undo a later one', async () => {
  const late = (key: string, value: string) =>
    new Promise<void>((resolve) => {
      setTimeout(() => resolve(void mockItems.set(key, value)), 20_000)
    })
  // Both slow writes outlast the limit of 10 s and land 20 s after their call.
  jest.mocked(phone.setItemAsync).mockImplementationOnce(late).mockImplementationOnce(late)
  for (const value of ['first', 'second']) {
    const writing = expect(setItemAsync('key', value)).rejects.toThrow()
    await pass(10_000)
    await writing
  }
  await setItemAsync('key', 'third')
  expect(mockItems.get('key')).toBe('third')
  // Time enough for a late write to land, and for the right value to be put back.
  await pass(20_000)
  expect(mockItems.get('key')).toBe('third')
})

it('repeats the latest write, also when it came while an earlier one was repeated', async () => {
  const after = (ms: number) => (key: string, value: string) =>
    new Promise<void>((resolve) => {
      setTimeout(() => resolve(void mockItems.set(key, value)), ms)
    })
  // The first arrives at 20 s, when the second is written again, which ends at 28 s.
  jest.mocked(phone.setItemAsync).mockImplementationOnce(after(20_000))
  const first = expect(setItemAsync('other', 'first')).rejects.toThrow()
  await pass(10_000)
  await first
  await setItemAsync('other', 'second')
  jest.mocked(phone.setItemAsync).mockImplementationOnce(after(8_000))
  await pass(12_000)
  // Written at 22 s, while the repeat of the second runs until 28 s. At 32 s the third has to
  // stand.
  await setItemAsync('other', 'third')
  await pass(10_000)
  expect(mockItems.get('other')).toBe('third')
})
