// An Elder's answer over the wire, from the local backend in a process of its own.
import { type ChildProcess, spawn } from 'node:child_process'

import { networkFetch } from '@/lib/wallet/localChain'

jest.mock('@/lib/core/secureStore', () => require('../wallet/fakeSecureStore'))
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)

const FAST = '/functions/v1/glm-proxy'
const SERVER = '/api/proxy/cohere/chat'
const EDGE = '/functions/v1/cohere-proxy'
const PROVIDERS = [FAST, SERVER, EDGE]

let backend: ChildProcess
let url: string
let app: typeof import('@/lib/ai/elderRouter')

/**
 * Talks to the backend's own control routes. Without a body `JSON.stringify` gives undefined, so a
 * GET stays free of one.
 */
async function control(path: string, method = 'GET', body?: object) {
  const options = { method, body: JSON.stringify(body) }
  return (await networkFetch(url + path, options)).json()
}

beforeAll(async () => {
  // Port 0 lets the system pick a free port, which is why the address has to be read from the line
  // that the backend prints when it is ready.
  const args = ['--import', 'tsx', 'backend/main.ts', '--memory', '--port', '0']
  backend = spawn(process.execPath, args, { stdio: ['ignore', 'pipe', 'inherit'] })
  url = await new Promise((resolve) => {
    backend.stdout!.on('data', (text) => {
      const ready = /ready: (\S+)/.exec(String(text))
      if (ready) resolve(ready[1]!)
    })
  })
  // Keeps the path and query but swaps the host, so whatever server the app addresses, the request
  // lands on the local backend.
  jest.spyOn(globalThis, 'fetch').mockImplementation((address, options) => {
    const { pathname, search } = new URL(String(address))
    return networkFetch(url + pathname + search, options)
  })
  for (const level of ['log', 'warn'] as const) jest.spyOn(console, level).mockImplementation()
  // Loaded only now, when the backend is up and `fetch` is redirected.
  app = require('@/lib/ai/elderRouter')
}, 60_000)

afterAll(() => backend.kill())

// Each row names the routes that fail, the routes expected in order, and the answer. With all
// three down, the edge function and the fast model are each asked once more. The source is "aya"
// throughout, so the confidence of 0.3 tells the Elder's own words.
it.each<[string, string[], string[], object]>([
  ['the first model', [], [FAST], { source: 'aya', confidence: 0.9 }],
  ['the last one that is up', [FAST, SERVER], PROVIDERS, { source: 'aya', confidence: 0.9 }],
  ['the Elder', PROVIDERS, [FAST, SERVER, EDGE, EDGE, FAST], { source: 'aya', confidence: 0.3 }],
])('is answered by %s', async (_case, broken, expected, answer) => {
  // Faults stay in the backend from one case to the next, so the old ones go first.
  await control('/_faults', 'DELETE')
  for (const path of broken) {
    await control('/_faults', 'POST', { route: `POST ${path}`, kind: 'fail' })
  }
  // The backend's log keeps growing, so only what comes after this count belongs to the case.
  const earlier = (await control('/_requests')).length

  const message = 'Who won the football match?'
  expect(await app.chatWithElderAI({ message, elderId: 'dava-zir' })).toMatchObject(answer)
  const requests: { path: string }[] = (await control('/_requests')).slice(earlier)
  const asked = requests.map(({ path }) => path).filter((path) => PROVIDERS.includes(path))
  expect(asked).toEqual(expected)
})
