/*
 * Runs whole questions and translations through the chat module with only the outside world
 * replaced: `fetch`, the secure store and the clock. Each test scripts `answers`, takes a fresh
 * app from `start`, and lets `settle` run the fake clock past the longest wait. What went out is
 * then read from `asked`, in the order of sending. `beforeEach` renews both the script and the
 * record, so a test that only adds answers spreads the old ones to keep the server's status.
 */
import type { AyaChatRequest } from '@/lib/ai/cloud/cloudChat'

/**
 * Jest lifts `jest.mock` above this line and lets its factory name outer variables only when they
 * start with `mock`. The map is read only inside the mocked functions, after it exists.
 */
const mockStored = new Map<string, string>()
jest.mock('@/lib/core/secureStore', () => ({
  getItemAsync: async (key: string) => mockStored.get(key) ?? null,
  setItemAsync: async (key: string, value: string) => void mockStored.set(key, value),
  deleteItemAsync: async (key: string) => void mockStored.delete(key),
}))

const FAST = 'glm-proxy'
const SERVER = 'chat'
const EDGE = 'cohere-proxy'
const PROVIDERS = [FAST, SERVER, EDGE]

/**
 * An object is the JSON body of a success, a number is a status with an empty body, and 'silence'
 * stays pending until the request is aborted.
 */
type Answer = object | number | 'silence'
/** By the last part of the address. A list is used up, and its last answer stays. */
let answers: Record<string, Answer | Answer[]>
interface Asked {
  name: string
  at: number
  body: any
}
let asked: Asked[]

jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
  const { pathname } = new URL(String(address))
  const name = pathname.split('/').at(-1)!
  const body = options?.body ? JSON.parse(options.body as string) : null
  asked.push({ name, at: Date.now(), body })
  const scripted = answers[name] ?? 503
  const answer = Array.isArray(scripted)
    ? scripted.length > 1
      ? scripted.shift()!
      : scripted[0]!
    : scripted
  if (typeof answer === 'object') return new Response(JSON.stringify(answer))
  if (typeof answer === 'number') return new Response('', { status: answer })
  return new Promise((_resolve, reject) => {
    // A signal that is aborted already fires no further event, so it has to be checked first.
    if (options?.signal?.aborted) reject(new Error('Aborted'))
    options?.signal?.addEventListener('abort', () => reject(new Error('Aborted')))
  })
})

const logs = (['log', 'warn', 'error'] as const).map((level) =>
  jest.spyOn(console, level).mockImplementation(),
)

/** As after a start of the app. */
function start() {
  let app!: typeof import('@/lib/ai/cloud/cloudChat') &
    typeof import('@/lib/ai/cloud/promptEncryption')
  // A new module registry forgets what the modules hold between calls, such as a missing edge
  // function. Both are loaded into the same one, so sealing switched on through one is seen by the
  // other.
  jest.isolateModules(() => {
    app = { ...require('@/lib/ai/cloud/cloudChat'), ...require('@/lib/ai/cloud/promptEncryption') }
  })
  return app
}

/** What became of the question, with the time that it takes skipped. */
async function settle<T>(work: Promise<T>) {
  // Both handlers are attached before the clock moves, so a rejection on the way is never
  // unhandled, and `at` is the moment of the ending, not the end of the skipped time.
  const ending = work.then(
    (value) => ({ value, problem: null, at: Date.now() }),
    (error: Error) => ({ value: null, problem: error.message, at: Date.now() }),
  )
  await jest.advanceTimersByTimeAsync(120_000)
  return ending
}

const providersAsked = () => asked.filter(({ name }) => PROVIDERS.includes(name))
const say = (text: string) => ({ message: { content: [{ type: 'text', text }] } })
const elderContext = { elderId: 'dava-zir', region: 'westAfrica' }

beforeEach(() => {
  jest.useFakeTimers()
  mockStored.clear()
  asked = []
  answers = { status: { cohere: true } }
})

afterEach(() => {
  jest.useRealTimers()
  // Checked after every test: these words from the questions and the snippet may not show up in
  // the log.
  expect(JSON.stringify(logs.map(({ mock }) => mock.calls))).not.toMatch(/morning|káàárọ̀|goats/)
})

// With everything failing, the fast model closes each round, and also opens it for English and for
// a sum. The edge function appears twice because 503 allows its second attempt.
it.each<[string, AyaChatRequest, string[]]>([
  ['English', { message: 'good morning' }, [FAST, SERVER, EDGE, EDGE, FAST]],
  ['Yoruba', { message: 'Ẹ káàárọ̀', language: 'yo' }, [SERVER, EDGE, EDGE, FAST]],
  ['a sum', { message: 'goats 4 + 5', language: 'yo' }, [FAST, SERVER, EDGE, EDGE, FAST]],
])('asks every provider in turn for %s', async (_case, request, expected) => {
  const { problem } = await settle(start().chatWithAya({ ...request, elderContext }))
  expect(problem).toBe('AYA_PROXY_UNAVAILABLE')
  expect(providersAsked().map(({ name }) => name)).toEqual(expected)
  const [first, second] = asked.filter(({ name }) => name === EDGE)
  expect(second!.at - first!.at).toBe(900)
})

it('goes on after answers without a word in them, to the first that has one', async () => {
  answers = { ...answers, [FAST]: { text: ' ' }, [SERVER]: say(''), [EDGE]: say('Good morning!') }
  const { value } = await settle(start().chatWithAya({ message: 'good morning' }))
  expect(value).toMatchObject({ text: 'Good morning!', language: 'en', confidence: 0.9 })
  expect(providersAsked().map(({ name }) => name)).toEqual([FAST, SERVER, EDGE])
})

it('asks only what is there', async () => {
  answers = { status: { cohere: false }, [EDGE]: 404 }
  const app = start()
  // The same app is asked twice: the first 404 rules out a second attempt and is remembered, so
  // the next question goes to the fast model alone.
  for (const expected of [[EDGE, FAST], [FAST]]) {
    asked = []
    await settle(app.chatWithAya({ message: 'Ẹ káàárọ̀', language: 'yo' }))
    expect(providersAsked().map(({ name }) => name)).toEqual(expected)
  }
})

it.each([
  [false, 30_000],
  [true, 60_000],
])('ends when nobody answers at all (deep: %s)', async (deep, patienceMs) => {
  answers = { ...answers, [FAST]: 'silence', [SERVER]: 'silence', 'elder-rag': 'silence' }
  const { problem, at } = await settle(start().chatWithAya({ message: 'good morning', deep }))
  expect(problem).toBe('AYA_PROXY_UNAVAILABLE')
  const [first] = providersAsked()
  expect(first!.body).toMatchObject({
    max_tokens: deep ? 5000 : 4096,
    thinking: { type: deep ? 'enabled' : 'disabled' },
  })
  // The pause before the second edge attempt doesn't listen to the signal, so the ending may come
  // 900 ms after the patience has run out.
  expect(at - first!.at).toBeLessThanOrEqual(patienceMs + 900)
})

it('sends the conversation under the preamble, and what is known below the question', async () => {
  answers = {
    ...answers,
    [SERVER]: say('Yes.'),
    'elder-rag': { snippets: [null, { content: 'Goats\n---\nlike shade.', similarity: 0.9 }] },
  }
  await settle(
    start().chatWithAya({
      message: 'Ewúrẹ́?',
      language: 'yo',
      elderContext,
      chatHistory: [
        { role: 'USER', message: 'one' },
        { role: 'CHATBOT', message: 'two' },
      ],
    }),
  )
  const [system, ...turns] = providersAsked()[0]!.body.messages
  expect(system.role).toBe('system')
  expect(system.content).toMatch(/^You are Dava Zir/)
  expect(turns.slice(0, 2)).toEqual([
    { role: 'user', content: 'one' },
    { role: 'assistant', content: 'two' },
  ])
  // Each frame opens and closes with a `---` line, so two frames cut the message into question,
  // live facts, gap and wisdom. The snippet's own `---` must be gone, or `wisdom` would end too
  // early.
  const [question, live, between, wisdom] = turns[2].content.split('\n---')
  expect([question, between]).toEqual(['Ewúrẹ́?\n', '\n'])
  expect(live).toMatch(/^\nLIVE CONTEXT — fetched moments ago, treat as TODAY's ground truth\./)
  expect(wisdom).toMatch(/\nELDER WISDOM .+\n- Goats like shade\.$/)
})

it('asks nobody in the open about a sealed question, and counts as sealed only what was', async () => {
  answers = {
    ...answers,
    [FAST]: { text: 'Good morning!' },
    encrypt: { success: true, ciphertext: 'c1' },
  }
  const app = start()
  await settle(app.enableArcium())
  const sealed = await app.encryptPrompt('good morning')
  asked = []
  const { value } = await settle(app.chatWithAya({ message: sealed }))
  expect(value).toMatchObject({ text: 'Good morning!', encrypted: true })
  // All requests are compared here, not just those to providers: a sealed question may cause no
  // search for facts or wisdom.
  expect(asked.map(({ name }) => name)).toEqual([FAST])

  answers.encrypt = 503
  const plain = await settle(app.chatWithAya({ message: 'good morning' }))
  expect(plain.value).toMatchObject({ encrypted: false })
})

it.each([
  ['translated', say('Ẹ káàárọ̀'), 'Ẹ káàárọ̀'],
  ['given back when nobody can', 503, 'good morning'],
])('a text is %s', async (_case, answer, expected) => {
  answers[SERVER] = answer
  const { value } = await settle(start().translateWithAya('good morning', 'yo', 'en'))
  expect(value).toBe(expected)
  expect(asked.map(({ name }) => name)).not.toContain('elder-rag')
  // Twelve characters give 1.25 × 12 = 15 tokens, which the lower bound lifts to 900.
  expect(providersAsked()[0]!.body).toMatchObject({ model: 'c4ai-aya-expanse-8b', max_tokens: 900 })
})
