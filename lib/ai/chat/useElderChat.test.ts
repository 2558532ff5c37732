/*
 * Runs `useElderChat` against a mocked router and a fake clock. Each question leaves a resolver in
 * `answers`, so a test decides when, in what order and from which source the replies come.
 * Changing `mockRegion` and rendering again plays a person who turns to another Elder or language.
 * Together the tests pin down that one question is open at a time, that replies wait out their
 * thinking time, and that late results do not reach a newer conversation.
 */
import { act, renderHook } from '@testing-library/react-native'

import { useElderChat } from '@/lib/ai/chat/useElderChat'
import * as router from '@/lib/ai/elderRouter'
import { ELDERS } from '@/lib/core/region/elders'
import { getLanguageByCode } from '@/lib/core/region/languages'

jest.mock('@/lib/ai/elderRouter', () => ({
  chatWithElderAI: jest.fn(),
  initPrivacyAI: jest.fn(),
  localizeElderText: jest.fn(),
}))
jest.mock('@/lib/ai/cloud/cloudChat', () => ({}))

/**
 * One object that `turnTo` changes in place. The hook sees the change only at its next render, so
 * `rerender` has to follow.
 */
const mockRegion = { activeElder: ELDERS[0], activeLanguage: getLanguageByCode('en')! }
jest.mock('@/lib/core/region/RegionProvider', () => ({ useRegion: () => mockRegion }))

const turnTo = (region: string, code: string) =>
  Object.assign(mockRegion, {
    activeElder: ELDERS.find((elder) => elder.region === region),
    activeLanguage: getLanguageByCode(code),
  })

/**
 * In the order of the questions: `answers[0]` settles the first one, even after a second has been
 * asked.
 */
const answers: ((message: string, source?: router.AnswerSource) => void)[] = []
/**
 * The async timer call also lets promises settle in between, which the hook needs before it sets
 * its thinking timer.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))

beforeEach(() => {
  jest.useFakeTimers()
  turnTo('westAfrica', 'en')
  answers.length = 0
  jest.mocked(router.initPrivacyAI).mockResolvedValue()
  jest.mocked(router.localizeElderText).mockImplementation(async (text) => text)
  // Takes away the rejection that one of the tests leaves behind, before the pending answers are
  // set up anew.
  jest.mocked(router.chatWithElderAI).mockReset()
  jest
    .mocked(router.chatWithElderAI)
    .mockImplementation(
      () =>
        new Promise((resolve) =>
          answers.push((message, source = 'aya') =>
            resolve({ message, source } as router.ElderChatResponse),
          ),
        ),
    )
})
afterEach(() => jest.useRealTimers())

async function open() {
  const { result, rerender } = await renderHook(() => useElderChat())
  const send = (text: string) => act(async () => result.current.sendMessage(text))
  const said = () => result.current.messages.map(({ text }) => text)
  return { result, rerender, send, said }
}

it('asks once, however often one taps, and tells the Elder what was said before', async () => {
  const { result, send, said } = await open()
  await send('   ')
  // Both calls fall into one `act`, with no render between them. The state still says that nothing
  // was asked, so only the ref can refuse the second.
  await act(async () => {
    expect(result.current.sendMessage(' Why? ')).toBe(true)
    expect(result.current.sendMessage('Why?')).toBe(false)
  })
  expect(await send('And now?')).toBe(false)
  answers[0]!('Because.')
  await pass(600)
  await send('Go on')

  expect(said()).toEqual(['Why?', 'Because.', 'Go on'])
  // The history is what stood before the question: empty at first, then the first question and its
  // answer. The new question travels apart, as `message`.
  const history = jest.mocked(router.chatWithElderAI).mock.calls.map(([asked]) => asked.chatHistory)
  expect(history).toEqual([
    [],
    [
      { role: 'user', text: 'Why?' },
      { role: 'elder', text: 'Because.' },
    ],
  ])
})

it.each([
  ['aya', 600],
  ['local', 1400],
] as const)('lets the Elder think before an answer from %s', async (source, thinkingMs) => {
  const { result, send } = await open()
  await send('Why?')
  answers[0]!('Because.', source)
  // The answer is there at once, so the whole minimum is still to wait: for "aya" it stays hidden
  // at 599 ms and shows at 600.
  await pass(thinkingMs - 1)
  expect(result.current.isThinking).toBe(true)
  await pass(1)
  expect(result.current).toMatchObject({ isThinking: false, source })
})

it('drops an answer that comes after the person has turned away, even if they are back', async () => {
  const { result, rerender, send, said } = await open()
  await send('Why?')
  turnTo('pacific', 'en')
  await rerender(undefined)
  expect(result.current).toMatchObject({ messages: [], isThinking: false })

  // Elder and language are the same as at the start, yet this is a new conversation object.
  // Answers are matched by that object, so the old one is dropped and leaves the new question
  // open.
  turnTo('westAfrica', 'en')
  await rerender(undefined)
  await send('Where?')
  answers[0]!('Because.')
  await pass(2000)
  expect(said()).toEqual(['Where?'])
  expect(result.current.isThinking).toBe(true)
  answers[1]!('Here.')
  await pass(600)
  expect(said()).toEqual(['Where?', 'Here.'])
})

it('answers with a wise word when everything else fails', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation()
  jest.mocked(router.chatWithElderAI).mockRejectedValue(new Error('broken'))
  const { send, said } = await open()
  await send('My secret')
  await pass(600)
  // In English the chosen line comes back unchanged and is used as it is; in another language an
  // unchanged line would give way to the greeting.
  expect(ELDERS[0].wisdom).toContain(said()[1])
  expect(log.mock.calls.join()).not.toContain('secret')
})

it('greets at once, and goes on when the rest has been translated', async () => {
  let translate = (_text: string) => {}
  jest
    .mocked(router.localizeElderText)
    .mockImplementation(() => new Promise((resolve) => (translate = resolve)))
  turnTo('mena', 'ar')
  const { result, rerender } = await open()
  const greeting = mockRegion.activeElder.greeting.ar
  expect(result.current.welcome.text).toBe(greeting)
  await act(async () => translate('أنا ستي فاطمة'))
  expect(result.current.welcome.text).toBe(`${greeting}\n\nأنا ستي فاطمة`)

  turnTo('southAsia', 'hi')
  await rerender(undefined)
  // Keeps the resolver of the Hindi translation, to settle it only after the person has moved on
  // to English.
  const late = translate
  turnTo('westAfrica', 'en')
  await rerender(undefined)
  await act(async () => late('मैं दादा राजेश हूँ'))
  expect(result.current.welcome.text).toContain('I am Dava Zir, The Oracle of the Coast.')
})
