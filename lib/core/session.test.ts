import { waitFor } from '@testing-library/react-native'

const mockStored = new Map<string, string>()
/** A slow phone: changes that are under way together may end in any order. */
const mockPause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))
jest.mock('@/lib/core/secureStore', () => ({
  getItemAsync: async (key: string) => mockStored.get(key) ?? null,
  async setItemAsync(key: string, value: string) {
    await mockPause(10)
    mockStored.set(key, value)
  },
  async deleteItemAsync(key: string) {
    mockStored.delete(key)
    await mockPause(20)
  },
}))

const HOUR = 3_600_000
const signer = async () => new Uint8Array(64).fill(7)

interface Asked {
  path: string
  token: string | null
  body: Record<string, string>
}

let asked: Asked[]
let session: typeof import('@/lib/core/session')
/** What the server says to a request that is no login, by the token that came with it. */
let refused: Set<string>
let lifetimeMs: number
let holdLogin: Promise<void> | null

beforeEach(() => {
  mockStored.clear()
  asked = []
  refused = new Set()
  lifetimeMs = 24 * HOUR
  holdLogin = null
  let logins = 0
  globalThis.fetch = jest.fn(async (address: string, options: RequestInit = {}) => {
    const headers = (options.headers ?? {}) as Record<string, string>
    const token = headers.Authorization?.replace('Bearer ', '') ?? null
    const { origin, pathname } = new URL(address)
    const path = origin.includes('127.0.0.2') ? pathname : address
    asked.push({ path, token, body: JSON.parse((options.body as string) ?? '{}') })
    if (pathname !== '/api/auth/verify') {
      return new Response(null, { status: token && refused.has(token) ? 401 : 200 })
    }
    const reply = { ok: true, token: `token-${++logins}`, expiresAt: Date.now() + lifetimeMs }
    await holdLogin
    return new Response(JSON.stringify(reply))
  }) as typeof fetch
  jest.isolateModules(() => {
    session = require('@/lib/core/session')
  })
})

const logins = () => asked.filter(({ path }) => path === '/api/auth/verify')
const tokensSentTo = (path: string) =>
  asked.filter((request) => request.path === path).map(({ token }) => token)

it('logs in once for requests that start together, and says who it is', async () => {
  session.registerSigner('walletA', signer)
  await Promise.all([session.authedFetch('/api/x'), session.authedFetch('/api/x')])
  expect(tokensSentTo('/api/x')).toEqual(['token-1', 'token-1'])
  expect(logins()).toHaveLength(1)
  expect(logins()[0]!.body).toEqual({
    wallet: 'walletA',
    message: expect.stringMatching(/^kesro_AUTH_\d+_[0-9a-f]{16}$/),
    signature: Buffer.alloc(64, 7).toString('base64'),
  })
})

it.each([
  ['a stranger', 'https://example.org/api/x', [null]],
  ['a stranger whose name begins like ours', 'http://127.0.0.2.example.org:4700/api/x', [null]],
  ['our own server by its full address', 'http://127.0.0.2:4700/api/x', ['token-1']],
])('gives the token to %s accordingly', async (_who, address, tokens) => {
  session.registerSigner('walletA', signer)
  await session.authedFetch(address)
  expect(asked.filter(({ path }) => !path.includes('auth')).map(({ token }) => token)).toEqual(
    tokens,
  )
})

it('renews a refused token once, and never brings the dead one back', async () => {
  session.registerSigner('walletA', signer)
  await session.getSessionToken()
  await waitFor(() => expect(mockStored.get('kesro_session_token')).toBe('token-1'))
  refused.add('token-1')
  expect((await session.authedFetch('/api/x')).status).toBe(200)
  expect(tokensSentTo('/api/x')).toEqual(['token-1', 'token-2'])

  refused.add('token-2').add('token-3')
  expect((await session.authedFetch('/api/y')).status).toBe(401)
  expect(tokensSentTo('/api/y')).toEqual(['token-2', 'token-3'])
})

it('does not read a token back that was refused while it was being stored', async () => {
  session.registerSigner('walletA', signer)
  refused.add('token-1')
  expect((await session.authedFetch('/api/x')).status).toBe(200)
  expect(tokensSentTo('/api/x')).toEqual(['token-1', 'token-2'])
})

it('goes on without a token when the login gets no answer', async () => {
  jest.useFakeTimers()
  holdLogin = new Promise(() => {})
  session.registerSigner('walletA', signer)
  const asking = session.authedFetch('/api/x')
  await jest.advanceTimersByTimeAsync(30_000)
  expect((await asking).status).toBe(200)
  expect(tokensSentTo('/api/x')).toEqual([null])
  jest.useRealTimers()
})

it('discards a login that ends after the wallet has changed', async () => {
  let release!: () => void
  holdLogin = new Promise((resolve) => (release = resolve))
  session.registerSigner('walletA', signer)
  const late = session.getSessionToken()
  await waitFor(() => expect(logins()).toHaveLength(1))
  session.registerSigner('walletB', signer)
  holdLogin = null
  expect(await session.getSessionToken()).toBe('token-2')
  release()
  expect(await late).toBeNull()
  expect(await session.getSessionToken()).toBe('token-2')
  await waitFor(() => expect(mockStored.get('kesro_session_meta')).toContain('walletB'))
  expect(mockStored.get('kesro_session_token')).toBe('token-2')
})

it.each([
  ['an hour and a bit', HOUR + 60_000, 1],
  ['an hour', HOUR, 2],
])('uses a token with %s left accordingly', async (_left, left, count) => {
  lifetimeMs = left
  session.registerSigner('walletA', signer)
  await session.getSessionToken()
  await session.getSessionToken()
  expect(logins()).toHaveLength(count)
})

it('asks without a token where no wallet is, or where it will not sign', async () => {
  await session.authedFetch('/api/x')
  session.registerSigner('walletA', () => Promise.reject(new Error('declined')))
  await session.authedFetch('/api/x')
  expect(tokensSentTo('/api/x')).toEqual([null, null])
  expect(logins()).toHaveLength(0)
})
