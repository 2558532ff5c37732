/*
 * Checks what is handed to the device's voice and which endings reach the caller, with
 * `expo-speech` replaced by mocks.
 */
import { speak, type SpeechOptions, stop } from 'expo-speech'

import { clean, isElderSpeaking, speakElder, stopElder } from '@/lib/ai/chat/elderSpeech'

// `stop` has to return a promise, because `speakElder` awaits it and `stopElder` calls `catch` on
// it.
jest.mock('expo-speech', () => ({ speak: jest.fn(), stop: jest.fn(async () => {}) }))

/**
 * The options of the nth `speak` call, counted from 0 in each test. Through them a test plays the
 * device and reports an end or an error.
 */
const voice = (turn: number) => jest.mocked(speak).mock.calls[turn]![1] as Required<SpeechOptions>

beforeEach(() => jest.clearAllMocks())

it.each([
  ['## **Save** _little_ by `little`', 'Save little by little'],
  ['See [the rates](https://x.y/z) at https://x.y/z?a=b today', 'See the rates at today'],
  ['Up ↑ ☀️ 🚀 we\n\n go', 'Up we go'],
  ['```\ncode\n``` 🚀 https://x.y', ''],
])('says %j as %j', (text, words) => {
  // A picture's invisible selector may stay: nobody hears it.
  expect(clean(text).replace(/\uFE0F ?/g, '')).toBe(words)
})

it('says at most 1,400 letters, and nothing where nothing is left', async () => {
  const onDone = jest.fn()
  // Not awaited on purpose: with no words left, `onDone` is called before the function first
  // waits.
  speakElder('🚀', 'en', onDone)
  expect(speak).not.toHaveBeenCalled()
  expect(onDone).toHaveBeenCalledTimes(1)
  await speakElder('a'.repeat(3000), 'sw')
  expect(speak).toHaveBeenCalledWith(
    'a'.repeat(1400),
    expect.objectContaining({ language: 'sw', rate: 0.92, pitch: 0.96 }),
  )
})

it('is done at once in a browser without a voice', async () => {
  jest.mocked(stop).mockRejectedValueOnce(new TypeError('speechSynthesis is undefined'))
  const onDone = jest.fn()
  await speakElder('One', 'en', onDone)
  expect(onDone).toHaveBeenCalledTimes(1)
  expect(isElderSpeaking()).toBe(false)
})

it('lets the end of an earlier voice change nothing for the next one', async () => {
  const [first, second] = [jest.fn(), jest.fn()]
  await speakElder('One', 'en', first)
  await speakElder('Two', 'en', second)
  // The late error belongs to the first voice, whose symbol is no longer the current one, so it
  // neither calls `first` nor ends the second.
  voice(0).onError(new Error('interrupted'))
  expect(first).not.toHaveBeenCalled()
  expect(isElderSpeaking()).toBe(true)
  voice(1).onDone()
  expect(second).toHaveBeenCalledTimes(1)
  expect(isElderSpeaking()).toBe(false)

  await speakElder('Three', 'en', first)
  // `stopElder` clears the current voice first, so the `onStopped` that follows finds nothing to
  // end.
  stopElder()
  voice(2).onStopped()
  expect(stop).toHaveBeenCalled()
  expect(first).not.toHaveBeenCalled()
})
