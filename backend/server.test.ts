/*
 * Tests the server over real HTTP, with one small family whose handlers count in `payments` how
 * often they acted. That counter tells apart faults that look the same to the client, such as
 * `cut` and `cutBefore`. All tests share one server, so faults and counter are reset before each;
 * the request log is not.
 */
import { Hono } from 'hono'
import assert from 'node:assert/strict'
import { after, before, beforeEach, test } from 'node:test'

import { BackendServer } from './server'

const server = new BackendServer()
let url = ''
let payments = 0

before(async () => {
  const routes = new Hono()
  routes.post('/pay', async (c) => {
    const { amount } = await c.req.json()
    payments += amount
    return c.json({ payments })
  })
  routes.post('/solana/devnet', (c) => c.json({ result: ++payments }))
  routes.get('/broken', () => {
    throw new Error('Out of order')
  })
  // Port 0 takes any free port, so that the tests can run beside a backend already in use.
  url = `http://127.0.0.1:${await server.listen(['127.0.0.1'], 0)}`
  server.open([{ routes }])
})
after(() => server.close())
beforeEach(() => {
  server.faults.clear()
  payments = 0
})

const post = (path: string, body: unknown, signal?: AbortSignal) =>
  fetch(url + path, { method: 'POST', body: JSON.stringify(body), signal })

/**
 * Turns a broken connection into a value, so that the table of cases can expect it like any other
 * answer.
 */
async function answerOf(request: Promise<Response>) {
  try {
    const response = await request
    return [response.status, await response.json()]
  } catch {
    return 'no answer'
  }
}

const cases = [
  {
    fault: { kind: 'fail', status: 503, body: { error: 'Closed' } },
    answer: [503, { error: 'Closed' }],
    paid: 0,
  },
  { fault: { kind: 'cut' }, answer: 'no answer', paid: 1 },
  { fault: { kind: 'cutBefore' }, answer: 'no answer', paid: 0 },
  { fault: { kind: 'twice' }, answer: [200, { payments: 2 }], paid: 2 },
  { fault: { kind: 'stall', ms: 50 }, answer: [200, { payments: 1 }], paid: 1 },
]

for (const { fault, answer, paid } of cases) {
  test(`a route told to ${fault.kind} does so once, then works again`, async () => {
    // `POST /p*` covers `/pay`, and `times: 1` uses the fault up with the first request. The
    // spread comes last and adds the kind and its settings.
    const told = await post('/_faults', { route: 'POST /p*', times: 1, ...fault })
    assert.equal(told.status, 200)

    assert.deepEqual(await answerOf(post('/pay', { amount: 1 })), answer)
    assert.equal(payments, paid)
    // The count goes on from what the struck request paid: after `twice` it is 3, after
    // `cutBefore` it is 1.
    assert.deepEqual(await answerOf(post('/pay', { amount: 1 })), [200, { payments: paid + 1 }])
  })
}

test('a request held for ever never acts, even when the faults are cleared', async () => {
  server.faults.add({ route: 'POST /pay', kind: 'stall' })
  const seen = server.requests.entries.length
  const held = answerOf(post('/pay', { amount: 1 }))
  // Waits until the server has logged the request, which it does in the same turn in which the
  // stall takes hold. Clearing earlier could remove the fault before it strikes, and the payment
  // would go through.
  while (server.requests.entries.length === seen) await new Promise(setImmediate)

  await fetch(`${url}/_faults`, { method: 'DELETE' })
  assert.equal(await held, 'no answer')
  assert.equal(payments, 0)
})

test('a fault strikes one chain method and spares the others, in a batch too', async () => {
  server.faults.add({ route: 'solana:sendTransaction', kind: 'fail' })

  const ask = async (body: unknown) => (await post('/solana/devnet', body)).status
  assert.equal(await ask({ method: 'getSlot' }), 200)
  // The batch is one HTTP request, so a fault on one of its calls fails the whole of it.
  assert.equal(await ask([{ method: 'getSlot' }, { method: 'sendTransaction' }]), 500)
})

test('a misspelt fault is refused instead of letting a test pass for nothing', async () => {
  assert.equal((await post('/_faults', { route: 'POST /pay', kind: 'explode' })).status, 400)
  assert.equal((await post('/_faults', { route: '/pay', kind: 'fail' })).status, 400)
})

test('a browser may read every answer, errors included', async () => {
  // `/failing` has no handler: its 500 comes from the fault alone, while that of `/broken` comes
  // from a handler that throws.
  server.faults.add({ route: 'GET /failing', kind: 'fail' })
  const answers = [
    [200, await fetch(`${url}/_requests`)],
    [204, await fetch(`${url}/pay`, { method: 'OPTIONS' })],
    [404, await fetch(`${url}/nowhere`)],
    [500, await fetch(`${url}/broken`)],
    [500, await fetch(`${url}/failing`)],
  ] as const
  for (const [status, response] of answers) {
    assert.equal(response.status, status)
    assert.equal(response.headers.get('access-control-allow-origin'), '*')
  }
})
