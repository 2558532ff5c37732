/*
 * Asks an Elder questions under a fake clock and a fake `fetch`, to pin down what is answered, by
 * whom and after how long. A test sets `think`, `delayMs` and `stalled` before it calls `ask`,
 * which loads a fresh app, runs the clock forward and returns the answer with the time it took.
 * What went over the wire can then be read in `asked`. The table at the end tests the sorting of
 * questions directly, without any request.
 */
import type { ElderChatRequest } from '@/lib/ai/elderRouter'
import { isWisdomQuery, needsReasoning } from '@/lib/ai/questionKinds'

const mockStored = new Map<string, string>()
// Jest lets a lifted factory use an outside variable only when its name starts with "mock".
jest.mock('@/lib/core/secureStore', () => ({
  getItemAsync: async (key: string) => mockStored.get(key) ?? null,
  setItemAsync: async (key: string, value: string) => void mockStored.set(key, value),
}))
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)

/**
 * Holds no word that asks for wisdom or reasoning, so by itself it is an ordinary question.
 * "goats" is what the check on the logs looks for.
 */
const SAID = 'hidden goats'

interface Asked {
  name: string
  body: any
}
let asked: Asked[]
/** The fast model's answer to a body, or null when every model is out of reach. */
let think: (body: any) => string | null
let delayMs: number
/** By the last part of the address. */
let stalled: string | null

jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
  const name = new URL(String(address)).pathname.split('/').at(-1)!
  const body = options?.body ? JSON.parse(options.body as string) : null
  asked.push({ name, body })
  // Hangs until the caller gives up, which takes a signal that is aborted in time.
  if (name === stalled) {
    return new Promise((_resolve, reject) => {
      options!.signal!.addEventListener('abort', () => reject(new Error('Aborted')))
    })
  }
  if (name === 'status') return new Response('{"cohere":true}')
  if (name === 'encrypt') return new Response('{"success":true,"ciphertext":"c1"}')
  // Sources other than the models fail at once, so `delayMs` slows down the models alone.
  if (!/glm-proxy|chat|cohere-proxy/.test(name)) return new Response('', { status: 503 })
  await new Promise((resolve) => setTimeout(resolve, delayMs))
  // Only the fast model can answer. The others take just as long and then fail.
  const text = name === 'glm-proxy' ? think(body) : null
  return text ? new Response(JSON.stringify({ text })) : new Response('', { status: 503 })
})

const logs = (['log', 'warn', 'error'] as const).map((level) =>
  jest.spyOn(console, level).mockImplementation(),
)

/** The Elder's answer to the first question after a start of the app, and how long it took. */
async function ask(request: Partial<ElderChatRequest>) {
  let app!: typeof import('@/lib/ai/elderRouter')
  jest.isolateModules(() => (app = require('@/lib/ai/elderRouter')))
  const start = Date.now()
  const work = app
    .chatWithElderAI({ message: SAID, elderId: 'mama-zurazu', ...request })
    .then((answer) => ({ ...answer, afterMs: Date.now() - start }))
  // The answer isn't awaited before this, because under the fake clock its timers fire only when
  // the test moves the time. 200 seconds lie well beyond the longest limit in the tests.
  await jest.advanceTimersByTimeAsync(200_000)
  return work
}

beforeEach(() => {
  jest.useFakeTimers()
  mockStored.clear()
  asked = []
  think = () => 'An answer.'
  delayMs = 0
  stalled = null
})

afterEach(() => {
  jest.useRealTimers()
  // Neither the person's words nor the model's may show up in the console.
  expect(JSON.stringify(logs.map(({ mock }) => mock.calls))).not.toMatch(/goats|An answer/)
})

const TROUBLE =
  /^Mama Zurazu is having trouble connecting right now\. Please try again in a moment\.$/
const NO_DEPTH = /^Mama Zurazu wanted to give you a deep answer, but the reasoning service is unav/
// Greeting, proverb, commentary, closing.
const WISDOM = /^(.+\n\n){3}.+$/s

// The last number is when the answer is due. An ordinary question is cut off at 10 seconds, so a
// model that needs 12 comes too late, and the same wait is 15 seconds for the Swahili proverb. A
// question to think about may take 30: at 12 seconds the model's answer gets through, at 40 it
// doesn't. A Deep Answer still waits at 40.
it.each<[string, number, Partial<ElderChatRequest>, RegExp, string, number]>([
  ['a question', 12_000, {}, TROUBLE, 'aya', 10_000],
  [
    'a question for wisdom',
    12_000,
    { message: `Bless ${SAID}, a proverb` },
    WISDOM,
    'local',
    10_000,
  ],
  ['the same in Swahili', 12_000, { message: 'proverb', language: 'sw' }, WISDOM, 'local', 15_000],
  ['a question to think about', 12_000, { message: `Should I buy ${SAID}?` }, /^An/, 'aya', 12_000],
  ['the same, for longer still', 40_000, { message: 'Should I?' }, NO_DEPTH, 'aya', 30_000],
  ['a Deep Answer', 40_000, { deep: true }, /^An answer/, 'aya', 40_000],
])('answers %s in time when models take %i ms', async (_case, ms, request, text, source, due) => {
  delayMs = ms
  const answer = await ask(request)
  expect(answer.message).toMatch(text)
  expect(answer).toMatchObject({ source, language: request.language ?? 'en' })
  // Can be exact, since the fake clock adds no running time of its own.
  expect(answer.afterMs).toBe(due)
})

// `wisdomStore` gives up after 4 seconds. Even if the model's 5 seconds start only then, that
// makes 9, within the 10 of an ordinary question.
it('leaves a slow model its time when the community has nothing to say', async () => {
  stalled = 'elder-rag'
  delayMs = 5_000
  expect((await ask({})).message).toBe('An answer.')
})

it.each<[string, Partial<ElderChatRequest>, RegExp]>([
  ['a question', {}, TROUBLE],
  ['a question to nobody', { elderId: 'nobody' }, /^The Elder is having trouble connecting/],
  ['a question to think about', { message: 'Should I?' }, NO_DEPTH],
  ['a question for wisdom', { message: 'Inspire me' }, WISDOM],
])('answers %s when every model is out of reach', async (_case, request, text) => {
  think = () => null
  const answer = await ask(request)
  expect(answer.message).toMatch(text)
  expect(answer.suggestions).toHaveLength(3)
  // Models that fail at once must not leave the person waiting for a time limit to run out.
  expect(answer.afterMs).toBeLessThan(3_000)
})

it('asks in English, with the conversation, for an answer in the language of the person', async () => {
  // Two kinds of request reach the fast model here. The opening of the system message tells the
  // translation into English from the question itself.
  think = ({ messages }) => (messages[0].content.startsWith('You are a tr') ? 'A match?' : 'Ndiyo.')
  const chatHistory = [
    { role: 'user', text: 'one' },
    { role: 'elder', text: 'two' },
  ] as const
  const answer = await ask({ message: 'Mechi ya football?', language: 'sw', chatHistory })
  expect(answer).toMatchObject({ message: 'Ndiyo.', language: 'sw', source: 'aya' })
  expect(answer.suggestions[0]).toBe('Match predictions')
  // The last request is the one for the answer, as the translation goes to the same model before
  // it.
  const [system, ...turns] = asked.findLast(({ name }) => name === 'glm-proxy')!.body.messages
  expect(system.content).toMatch(/^You are Mama Zurazu.+respond entirely in Swahili/s)
  expect(turns).toEqual([
    { role: 'user', content: 'one' },
    { role: 'assistant', content: 'two' },
    { role: 'user', content: expect.stringMatching(/^A match\?/) },
  ])
})

it('shows a question to nobody but the models once it is sealed', async () => {
  // Set before the app starts, since the switch is read from the store at the start.
  mockStored.set('arcium_mpc_enabled', 'true')
  expect(await ask({})).toMatchObject({ message: 'An answer.', wasEncrypted: true })
  // The sealing service has to read the question in order to seal it. In no other request body may
  // it appear in plain words.
  const told = asked.filter(({ body }) => JSON.stringify(body)?.includes(SAID))
  expect(told.map(({ name }) => name)).toEqual(['encrypt'])
  expect(asked.map(({ name }) => name)).not.toContain('elder-rag')
})

// The first flag is for wisdom, the second for reasoning, and one message can have both. The last
// two rows differ only in the dot after "vs", which alone changes the outcome.
it.each([
  ['Good morning', false, false],
  ['Give me WISDOM', true, false],
  ['Give me wisdom, should I invest?', true, true],
  // "eth" stands in it.
  ['Tell me something nice', false, true],
  ['The top of the hill', false, false],
  ['What is the best way', false, true],
  ['Lions vs. Eagles, the best', false, false],
  ['Lions vs Eagles, the best', false, true],
])('"%s" wants wisdom: %s, reasoning: %s', (message, isWisdom, isReasoning) => {
  expect([isWisdomQuery(message), needsReasoning(message)]).toEqual([isWisdom, isReasoning])
})
