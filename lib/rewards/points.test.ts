// The app's own modules against a running backend: who counts what is settled between the two.
import AsyncStorage from '@react-native-async-storage/async-storage'
import { waitFor } from '@testing-library/react-native'
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createInterface } from 'node:readline'
import { runInThisContext } from 'node:vm'
import nacl from 'tweetnacl'

import { b58encode } from '@/lib/core/base58'

jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)
jest.mock('@/lib/core/secureStore', () => require('@/lib/wallet/fakeSecureStore'))

/**
 * Port 0 lets the system choose a free port, so the address is known only from what the backend
 * prints. Its errors go straight to the test's own output.
 */
const backend = spawn(
  process.execPath,
  ['--import', 'tsx', 'backend/main.ts', '--memory', '--port', '0'],
  { stdio: ['ignore', 'pipe', 'inherit'] },
)
let url: string
let points: typeof import('@/lib/rewards/points')
let ledger: (typeof import('@/lib/rewards/pointsSystem'))['pointsSystem']
let session: typeof import('@/lib/core/session')
/** How each award ended, in the words of the log. */
let endings: string[]

beforeAll(async () => {
  // Lines that don't name an address leave url empty, and the loop reads on until one does.
  for await (const line of createInterface({ input: backend.stdout })) {
    url = /ready: (\S+)/.exec(line)?.[1] ?? ''
    if (url) break
  }
  process.env.EXPO_PUBLIC_API_URL = url
  process.env.EXPO_PUBLIC_DATABASE_URL = url
  // React Native's own has no network in tests.
  globalThis.fetch = runInThisContext('fetch')
  // The database client wants one, though nothing here listens.
  globalThis.WebSocket ??= jest.fn() as never
  // Required here rather than imported above, because an import would load these modules before
  // the address is set. The imports of their types vanish at run time.
  points = require('@/lib/rewards/points')
  ledger = require('@/lib/rewards/pointsSystem').pointsSystem
  session = require('@/lib/core/session')
}, 60_000)

afterAll(async () => {
  backend.kill()
  // Waits until the process is really gone, so that it doesn't outlast the tests.
  await once(backend, 'exit')
})

/** Somebody new, whose wallet signs for them. */
function newcomer(): string {
  // A fresh key pair gives a wallet that no earlier test has used, so the backend needn't be
  // emptied between tests.
  const { publicKey, secretKey } = nacl.sign.keyPair()
  const wallet = b58encode(publicKey)
  session.registerSigner(wallet, async (message) => nacl.sign.detached(message, secretKey))
  return wallet
}

/**
 * Makes the backend misbehave on the named route. The hook after each test takes the faults back.
 */
async function strike(fault: object) {
  await fetch(`${url}/_faults`, { method: 'POST', body: JSON.stringify(fault) })
}

beforeEach(() => {
  endings = []
  // awardPoints logs one line per award, whether it was counted, refused or booked on the device.
  // The number of lines therefore tells how many awards have ended.
  const listen = (...line: unknown[]) => void endings.push(line.slice(0, 2).join(' '))
  jest.spyOn(console, 'log').mockImplementation(listen)
  jest.spyOn(console, 'warn').mockImplementation(listen)
})

afterEach(() => fetch(`${url}/_faults`, { method: 'DELETE' }))

/**
 * recordDailyLogin and reconcileCreatorPoints return without waiting for their awards, so a test
 * must wait here before it looks at totals.
 */
const awarded = (count: number) => waitFor(() => expect(endings).toHaveLength(count))
const totalOf = async (wallet: string) => (await ledger.findUserPoints(wallet))?.totalPoints

describe("the day's first login", () => {
  it.each([
    ['the server answers', null],
    ['the answer is lost after the server acted', { kind: 'cut', times: 1 }],
    ['a server in between sends it twice', { kind: 'twice' }],
  ])('counts once when %s', async (_case, fault) => {
    const wallet = newcomer()
    if (fault) await strike({ route: 'POST /api/points/award', ...fault })
    // The first call stores the date within its turn, and the second finds it and stops. That
    // leaves one award for two calls.
    await Promise.all([points.recordDailyLogin(wallet), points.recordDailyLogin(wallet)])
    await awarded(1)
    // The same person on a second device.
    await AsyncStorage.clear()
    // With the storage cleared, the device reports the day once more. A second line appears in the
    // log, but the total stays at 3.
    await points.recordDailyLogin(wallet)
    await awarded(2)
    expect(await totalOf(wallet)).toBe(3)
  })

  it('is kept by the device while the server is away, and not added to what the server knows', async () => {
    const wallet = newcomer()
    await points.autoAwardPoints(wallet, 'market_created')
    await strike({ route: '* /*', kind: 'cutBefore' })
    await points.recordDailyLogin(wallet)
    await awarded(2)
    // The server's 10 for the market, which the device remembers, and 3 booked here for the login.
    expect(await totalOf(wallet)).toBe(13)

    await fetch(`${url}/_faults`, { method: 'DELETE' })
    // The date is already stored, so nothing is sent. The server's row can be read again and
    // replaces the 13 on the device with 10.
    await points.recordDailyLogin(wallet)
    expect(await totalOf(wallet)).toBe(10)
  })

  it('earns nothing when the server refuses', async () => {
    const wallet = newcomer()
    session.clearSession()
    await points.recordDailyLogin(wallet)
    await awarded(1)
    expect(endings[0]).toMatch('rejected')
    // A refused award is not booked on the device, unlike one that found no server.
    expect(await totalOf(wallet)).toBe(0)
  })
})

it('says that it does not know, rather than zero', async () => {
  await strike({ route: '* /*', kind: 'cutBefore' })
  expect(await ledger.findUserPoints(newcomer())).toBeNull()
})

// With no points to start from, the streak shows by itself: 50 + 25 for four wins and 50 + 100 for
// '7', which comes as text. At 400 points, 50 is raised to 57.5 and rounded to 58. A mission
// without xp gives NaN, which earns nothing.
it.each([
  [1600, 'bet_placed', {}, 6],
  [3000, 'market_created', {}, 13],
  [400, 'prediction_won', {}, 58],
  [0, 'prediction_won', { winStreak: 4 }, 75],
  [0, 'prediction_won', { winStreak: '7' }, 150],
  [0, 'mission_completed', { xp: 40 }, 40],
  [0, 'mission_completed', {}, 0],
] as const)('with %d points, "%s" %j is worth %d', async (total, action, details, worth) => {
  // With the server out of reach the device books its own amounts, and those are what this test is
  // about.
  await strike({ route: '* /*', kind: 'cutBefore' })
  const wallet = newcomer()
  // Books the starting total directly, without a multiplier, so that the wallet stands in the
  // wanted tier before the action.
  await ledger.awardPoints({
    userWallet: wallet,
    activity: 'earlyUser',
    amount: total,
    auth: { wallet },
  })
  await points.autoAwardPoints(wallet, action, details)
  expect(await totalOf(wallet)).toBe(total + worth)
})

it('pays for earlier uploads once', async () => {
  const wallet = newcomer()
  const masters = [wallet, wallet, 'somebody else'].map((creatorWallet, index) => ({
    creatorWallet,
    masterIdHex: `${index}`.repeat(64),
  }))
  // The list must be stored before the first reconciling, because the library reads it only once.
  await AsyncStorage.setItem('@kesro/creator-library', JSON.stringify(masters))
  // Already paid for when it was uploaded.
  await points.autoAwardPoints(wallet, 'audio_uploaded', { masterId: masters[0]!.masterIdHex })

  await points.reconcileCreatorPoints(wallet)
  await points.reconcileCreatorPoints(wallet)
  await awarded(3)
  // Two masters of this wallet at 20 each. The first is reported twice under the same id and
  // counts once, the third belongs to another wallet, and the second run finds its mark and sends
  // nothing. Hence three awards in the log.
  expect(await totalOf(wallet)).toBe(40)
})

it('keeps the Genesis spot of whoever earns points fresh', async () => {
  await points.autoAwardPoints(newcomer(), 'creator_tipped')
  const requests: { path: string; status: number }[] = await (
    await fetch(`${url}/_requests`)
  ).json()
  // Earlier tests touched the spot too, so the last such request is the one to look at.
  const touch = requests.findLast(({ path }) => path.endsWith('/rpc/touch_genesis_activity'))
  expect(touch?.status).toBe(204)
})
