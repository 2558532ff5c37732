/*
 * Plays both sides of a sealed bet: it fetches the cluster's public key over the route, seals an
 * amount to it as a bettor would, and has `openBetAmount` open it again. The two sides share
 * nothing but a temporary directory, in which the first call leaves the key file that the second
 * one reads.
 */
import { RescueCipher } from '@arcium-hq/client'
import { x25519 } from '@noble/curves/ed25519.js'
import assert from 'node:assert/strict'
import { randomBytes } from 'node:crypto'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { test } from 'node:test'

import type { World } from '../../world'
import { makeClusterFamily, openBetAmount } from './cluster'

test('the cluster opens a bet that was sealed to its key before a restart', async (t) => {
  const dataDir = await mkdtemp(join(tmpdir(), 'kesro-cluster-'))
  t.after(() => rm(dataDir, { recursive: true }))
  // This has to come before the amount is opened, since it creates the key in `dataDir` and
  // publishes its public half.
  const { routes } = await makeClusterFamily({ dataDir } as World)
  const { pubkey } = await (await routes.request('/api/proxy/arcium/mxe-pubkey')).json()

  const own = randomBytes(32)
  const nonce = randomBytes(16)
  // Both sides reach the same secret: here from the bettor's private and the cluster's public key,
  // in the cluster from its own private key and `ephemeralPub`.
  const cipher = new RescueCipher(x25519.getSharedSecret(own, Buffer.from(pubkey, 'hex')))
  // `encrypt` takes a list and gives one ciphertext per value, so the only one stands at index 0.
  // The amount is 1.5 SOL, at 1,000,000,000 lamports each.
  const ciphertext = Uint8Array.from(cipher.encrypt([1_500_000_000n], nonce)[0]!)
  const sealed = { ciphertext, nonce, ephemeralPub: x25519.getPublicKey(own) }

  // A new `World` object stands for the restarted process. It holds nothing but the directory, so
  // the key has to come from the file.
  assert.equal(await openBetAmount({ dataDir } as World, sealed), 1_500_000_000n)
})
