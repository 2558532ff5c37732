import { x25519 } from '@noble/curves/ed25519.js'
import { Hono } from 'hono'
import { randomBytes } from 'node:crypto'
import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import type { Family, World } from '../../world'

const inMemory = randomBytes(32)

/** The cluster's private key. Sealed amounts stay on the chain, so it outlives a restart with it. */
async function readKey({ dataDir }: World): Promise<Uint8Array> {
  if (!dataDir) return inMemory
  const file = join(dataDir, 'cluster.key')
  await writeFile(file, randomBytes(32), { flag: 'wx', mode: 0o600 }).catch((error) => {
    if (error.code !== 'EEXIST') throw error
  })
  return readFile(file)
}

/** The lamports of a shielded bet, as only the computation cluster can read them. */
export async function openBetAmount(
  world: World,
  sealed: { ciphertext: Uint8Array; ephemeralPub: Uint8Array; nonce: Uint8Array },
): Promise<bigint> {
  const { RescueCipher } = await import('@arcium-hq/client')
  const secret = x25519.getSharedSecret(await readKey(world), sealed.ephemeralPub)
  const [lamports] = new RescueCipher(secret).decrypt([[...sealed.ciphertext]], sealed.nonce)
  return lamports!
}

export async function makeClusterFamily(world: World): Promise<Family> {
  const pubkey = Buffer.from(x25519.getPublicKey(await readKey(world))).toString('hex')
  const routes = new Hono()
  routes.get('/api/proxy/arcium/mxe-pubkey', (c) => c.json({ pubkey }))
  return { routes }
}
