/**
 * Runs the sealing module against a store in memory and a fake `fetch`, with no network. The tests
 * set `answers` to steer the service and read `asked` to see what was sent to it. Each `start`
 * loads a fresh copy of the module, so its variables begin anew while `mockStored` carries over,
 * as on a phone between two runs. The store and both records are reset before each test, so a test
 * must change `answers` after that and before the call that it is meant to affect.
 */
const mockStored = new Map<string, string>()
jest.mock('@/lib/core/secureStore', () => ({
  getItemAsync: async (key: string) => mockStored.get(key) ?? null,
  setItemAsync: async (key: string, value: string) => void mockStored.set(key, value),
  deleteItemAsync: async (key: string) => void mockStored.delete(key),
}))

const PROMPT = 'Should I sell my goats?'
const CLUSTER_KEY = 'ab'.repeat(32)
const SEALED = { success: true, ciphertext: 'c1', nonce: 'n1', tag: 't1' }

/** By the last part of the address: a body, a status, or silence. */
let answers: Record<string, object | number | 'silence'>
let asked: { path: string; body: unknown }[]

jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, options) => {
  const path = String(address).split('/').at(-1)!
  // Only requests with a body are kept, so fetching the cluster's key leaves no trace in `asked`.
  if (options?.body) asked.push({ path, body: JSON.parse(options.body as string) })
  const answer = answers[path] ?? 500
  if (typeof answer === 'object') return new Response(JSON.stringify(answer))
  if (typeof answer === 'number') return new Response('', { status: answer })
  // Silence settles only through the caller's signal. A request without a time limit would hang
  // the test here.
  return new Promise((_resolve, reject) => {
    options!.signal!.addEventListener('abort', () => reject(new Error('Aborted')))
  })
})

const logs = (['log', 'warn', 'error'] as const).map((level) =>
  jest.spyOn(console, level).mockImplementation(),
)

/** As after a start of the app, which reads what the last run stored. */
async function start() {
  let app!: typeof import('@/lib/ai/cloud/promptEncryption')
  // The module keeps its switch and session in variables, so a plain second `require` would hand
  // back the old copy with its old state.
  jest.isolateModules(() => {
    app = require('@/lib/ai/cloud/promptEncryption')
  })
  await app.initArciumClient()
  return app
}

beforeEach(() => {
  mockStored.clear()
  asked = []
  answers = { 'mxe-pubkey': { pubkey: CLUSTER_KEY }, encrypt: SEALED }
})

// Both the question and the opened answer contain this word, so neither may reach the console in
// any test.
afterEach(() => {
  expect(JSON.stringify(logs.map(({ mock }) => mock.calls))).not.toContain('goats')
})

it('seals nothing until it is switched on, and then once', async () => {
  const app = await start()
  expect(await app.encryptPrompt(PROMPT)).toBe(PROMPT)
  expect(asked).toEqual([])

  await app.enableArcium()
  const sealed = await app.encryptPrompt(PROMPT)
  // The comparison is by exact text, so the order of the keys c, n, t, v matters too.
  expect(sealed).toBe(`ARC:${btoa('{"c":"c1","n":"n1","t":"t1","v":1}')}`)
  // A sealed prompt comes back as it is, without a second request, which the count below confirms.
  expect(await app.encryptPrompt(sealed)).toBe(sealed)
  expect(asked).toHaveLength(1)
  expect(app.getPrivacyStatus()).toMatchObject({ hasSession: true, serviceReachable: true })
})

it.each([
  ['refuses', { success: false }],
  ['gives no ciphertext', { success: true }],
  ['is down', 503],
  ['stays silent', 'silence'],
] as const)(
  'lets the question out plain, and says so, when the service %s',
  async (_case, answer) => {
    const app = await start()
    await app.enableArcium()
    // Changed only after enabling, so that reachability starts from a key that was had and the
    // failed sealing itself must turn it to false.
    answers.encrypt = answer
    const question = await app.encryptPrompt(PROMPT)
    expect(question).toBe(PROMPT)
    expect(app.isSealed(question)).toBe(false)
    expect(app.getPrivacyStatus().serviceReachable).toBe(false)
  },
)

it('opens answers that are sealed, and leaves the others alone', async () => {
  const app = await start()
  await app.enableArcium()
  answers.decrypt = { plaintext: 'Keep the goats.' }
  const sealed = await app.encryptPrompt(PROMPT)
  expect(await app.decryptResponse(sealed)).toBe('Keep the goats.')
  expect(asked.at(-1)!.body).toMatchObject({ ciphertext: 'c1', nonce: 'n1', tag: 't1' })

  // The second text has the mark but no JSON behind it. The third decodes to null, which has no
  // fields to take out, and must not throw either.
  for (const text of ['Keep them.', 'ARC: the arc of history', `ARC:${btoa('null')}`]) {
    expect(await app.decryptResponse(text)).toBe(text)
  }
  answers.decrypt = 503
  expect(await app.decryptResponse(sealed)).toBe(sealed)
})

it('keeps the session over a pause and a restart, until it is cleared', async () => {
  const app = await start()
  await app.enableArcium()
  const session = mockStored.get('arcium_session_id')
  expect(session).toMatch(/^arc_[a-z0-9]{24}$/)
  await app.disableArcium()
  expect((await start()).isArciumEnabled()).toBe(false)
  // The first copy still holds its session id, so switching on again reuses it instead of making
  // another.
  await app.enableArcium()

  const restarted = await start()
  expect(restarted.isArciumEnabled()).toBe(true)
  expect(mockStored.get('arcium_session_id')).toBe(session)
  await restarted.clearArciumSession()
  // Still switched on, but without a session the prompt goes out plain.
  expect(await restarted.encryptPrompt(PROMPT)).toBe(PROMPT)
  await restarted.enableArcium()
  expect(mockStored.get('arcium_session_id')).not.toBe(session)
})

it('says that nothing is sealed while the key of the cluster cannot be had', async () => {
  answers['mxe-pubkey'] = 503
  const app = await start()
  await app.enableArcium()
  expect(app.getPrivacyStatus()).toMatchObject({ enabled: true, serviceReachable: false })
})
