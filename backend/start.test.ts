/*
 * Starts the whole backend with its defaults, in memory and on a free port, and asks several
 * families through one address.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'

import { startBackend } from './start'

test('one process answers for the database, the chain and the API server', async (t) => {
  const backend = await startBackend()
  // Registered before the first assertion, so that a failing one still stops the server.
  t.after(() => backend.stop())
  const get = async (path: string) => (await fetch(backend.url + path)).json()

  const services = Object.entries(await get('/api/services/status'))
  assert.equal(services.filter(([, isUp]) => typeof isUp === 'boolean').length, 7)
  assert.match((await get('/api/geo')).region, /^[a-z]+[A-Z]?[a-z]+$/)

  const health = await fetch(`${backend.url}/solana/devnet`, {
    method: 'POST',
    body: JSON.stringify({ jsonrpc: '2.0', id: 1, method: 'getHealth' }),
  })
  assert.equal((await health.json()).result, 'ok')
  // Goes straight to the database object, not over HTTP.
  assert.equal((await backend.world.database.query('select 1')).rows.length, 1)
})
