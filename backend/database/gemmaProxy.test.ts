/*
 * Calls the handler directly, without a server: a POST with a key asks for an address, and a GET
 * of that address yields the bytes. The tests cover the whole download, a part of it, and both
 * refusals.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'

import type { World } from '../world'
import { localAnonKey } from './anonKey'
import { gemmaProxy } from './gemmaProxy'

/**
 * The cast is enough because the handler takes only `baseUrl` from the world.
 */
const world = { baseUrl: 'http://127.0.0.2:4700' } as World
const ADDRESS = `${world.baseUrl}/functions/v1/gemma-proxy`

const ask = (variant: string, key: string) =>
  gemmaProxy(
    new Request(ADDRESS, {
      method: 'POST',
      headers: { authorization: `Bearer ${key}` },
      body: JSON.stringify({ variant }),
    }),
    world,
  )

test('a model comes from the address that the function names, whole or in parts', async () => {
  const { url } = await (await ask('E2B', localAnonKey)).json()
  const whole = await gemmaProxy(new Request(url), world)
  const bytes = await whole.arrayBuffer()
  assert.equal(Number(whole.headers.get('content-length')), bytes.byteLength)

  // An open range runs to the end, so exactly the first 1000 bytes are missing.
  const rest = await gemmaProxy(new Request(url, { headers: { range: 'bytes=1000-' } }), world)
  assert.equal(rest.status, 206)
  assert.equal((await rest.arrayBuffer()).byteLength, bytes.byteLength - 1000)
})

test('strangers and unknown models get no address', async () => {
  assert.equal((await ask('E2B', 'nobody')).status, 401)
  // The key is accepted here, so the 400 comes from the variant.
  assert.equal((await ask('E9B', localAnonKey)).status, 400)
})
