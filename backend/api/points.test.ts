/*
 * Runs the points and invitation endpoints over HTTP against one started backend that all the
 * tests share. Each test makes its own newcomers with fresh key pairs, so totals and invitations
 * of one test don't reach another. A newcomer signs a login message, gets a token, and then sends
 * requests that carry it. The last test turns from the API to the REST paths of the database and
 * tries what the public key may do there.
 */
import assert from 'node:assert/strict'
import { after, before, test } from 'node:test'
import { Keypair } from '@solana/web3.js'
import nacl from 'tweetnacl'

import { localAnonKey } from '../database/anonKey'
import { type Backend, startBackend } from '../start'

let backend: Backend
before(async () => {
  backend = await startBackend()
})
after(() => backend.stop())

async function post(path: string, body: object, headers = {}) {
  // The caller's headers come last, so a token or key can be added to the content type.
  const reply = await fetch(backend.url + path, {
    method: 'POST',
    headers: { 'content-type': 'application/json', ...headers },
    body: JSON.stringify(body),
  })
  // An answer without a JSON body, such as a 204, gives null here instead of failing the test.
  return { status: reply.status, body: await reply.json().catch(() => null) }
}

/** Somebody logged in, and what they ask for in their own name or in another's. */
async function newcomer() {
  const { publicKey, secretKey } = Keypair.generate()
  const wallet = publicKey.toBase58()
  // The time in the message is the current one, and the signature covers exactly this text, so
  // both must be sent unchanged.
  const message = `kesro_AUTH_${Date.now()}_0123456789abcdef`
  const signed = nacl.sign.detached(Buffer.from(message), secretKey)
  const signature = Buffer.from(signed).toString('base64')
  const login = await post('/api/auth/verify', { wallet, message, signature })
  const headers = { authorization: `Bearer ${login.body.token}` }
  return {
    wallet,
    ask: (path: string, body: object) => post(path, body, headers),
    award: (action: string, ref?: string) =>
      post('/api/points/award', { wallet, action, ref }, headers),
  }
}

const dayFromNow = (days: number) =>
  new Date(Date.now() + days * 86_400_000).toISOString().slice(0, 10)

test('the server decides what an action is worth, and gives it once for each reference', async () => {
  const ama = await newcomer()
  // The steps build on each other: each total includes everything above it, so their order
  // matters. An undefined total stands for a refusal with status 400.
  const steps: [action: string, ref: string | undefined, total: number | undefined][] = [
    ['daily_login', dayFromNow(0), 3],
    ['daily_login', undefined, 3],
    // Sent before midnight, or from a phone whose clock is years off.
    ['daily_login', dayFromNow(-1), 6],
    ['daily_login', '2019-01-01', 6],
    ['mission_completed', 'mission_first_bet', 56],
    ['mission_completed', 'mission_first_bet', 56],
    ['mission_completed', 'mission_of_my_own', undefined],
    ['gift_to_myself', undefined, undefined],
    // 5 % more from 50 points on: 10.5 is rounded up.
    ['market_created', undefined, 67],
    ['market_created', undefined, 78],
  ]
  for (const [action, ref, total] of steps) {
    const { status, body } = await ama.award(action, ref)
    assert.deepEqual([action, status, body.new_total], [action, total ? 200 : 400, total])
  }
})

test('nobody speaks for another wallet', async () => {
  const [ama, bayo] = await Promise.all([newcomer(), newcomer()])
  // Every request names ama's wallet as the one spoken for. In the second, bayo is the referrer,
  // and even so may not report it for ama.
  const requests: [string, object][] = [
    ['/api/points/award', { wallet: ama.wallet, action: 'market_created' }],
    ['/api/referral', { referrer: bayo.wallet, referee: ama.wallet }],
    ['/api/referral/touch', { referee: ama.wallet }],
  ]
  for (const [path, body] of requests) {
    // Without a token the answer is 401; with bayo's valid token it is 403.
    assert.equal((await post(path, body)).status, 401, path)
    assert.equal((await bayo.ask(path, body)).status, 403, path)
  }
})

test('the first invitation counts, however often it is reported', async () => {
  const [ama, bayo, chidi] = await Promise.all([newcomer(), newcomer(), newcomer()])
  const report = async (referrer: string) =>
    (await ama.ask('/api/referral', { referrer, referee: ama.wallet })).status
  // Inviting oneself is refused and stores nothing, so bayo's report after it is still the first.
  assert.equal(await report(ama.wallet), 400)
  assert.equal(await report(bayo.wallet), 200)
  assert.equal(await report(bayo.wallet), 200)
  assert.equal(await report(chidi.wallet), 400)
})

test('with the key of the app, totals can be read and nothing can be written', async () => {
  const ama = await newcomer()
  await ama.award('market_created')
  const key = { apikey: localAnonKey }
  const read = async (table: string) =>
    (await fetch(`${backend.url}/rest/v1/${table}?select=*`, { headers: key })).json()
  const rows: { wallet_address: string; total_points: number }[] = await read('user_points_cache')
  // A new wallet starts in the lowest tier, where 10 points count in full.
  assert.equal(rows.find((row) => row.wallet_address === ama.wallet)?.total_points, 10)

  for (const table of ['point_awards', 'genesis_activity', 'referrals']) {
    // 42501 is the PostgreSQL code for insufficient privilege.
    assert.equal((await read(table)).code, '42501', table)
  }
  const gift = { wallet_address: ama.wallet, total_points: 1_000_000 }
  assert.equal((await post('/rest/v1/user_points_cache', gift, key)).body.code, '42501')
  const touch = await post('/rest/v1/rpc/touch_genesis_activity', { p_wallet: ama.wallet }, key)
  assert.equal(touch.status, 204)
})
