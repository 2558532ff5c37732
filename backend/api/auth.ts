import { Buffer } from 'node:buffer'
import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto'
import { PublicKey } from '@solana/web3.js'
import { type Context, Hono } from 'hono'
import nacl from 'tweetnacl'

import type { Family } from '../world'

const LOGIN_TEXT = /^kesro_AUTH_(\d+)_[0-9a-f]{16}$/
const LOGIN_MS = 5 * 60_000
const SESSION_MS = 24 * 3_600_000

// Made at every start: tokens of an earlier run are refused, as after a real server's change of keys.
const secret = randomBytes(32)
const usedLogins = new Map<string, number>()

function seal(payload: string): string {
  return createHmac('sha256', secret).update(payload).digest('base64url')
}

function makeToken(wallet: string, expiresAt: number): string {
  const payload = Buffer.from(JSON.stringify({ wallet, expiresAt })).toString('base64url')
  return `${payload}.${seal(payload)}`
}

/** The wallet in whose name a request comes, by its session token; null without a good one. */
export function sessionWallet(c: Context): string | null {
  const [payload, mark] = (c.req.header('authorization') ?? '').replace(/^Bearer /, '').split('.')
  if (!payload || !mark) return null
  const expected = Buffer.from(seal(payload))
  const given = Buffer.from(mark)
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return null
  const { wallet, expiresAt } = JSON.parse(Buffer.from(payload, 'base64url').toString())
  return expiresAt > Date.now() ? wallet : null
}

export function isSignedBy(wallet: string, message: string, signature: Uint8Array): boolean {
  try {
    const key = new PublicKey(wallet).toBytes()
    return nacl.sign.detached.verify(Buffer.from(message), signature, key)
  } catch {
    return false
  }
}

/** Each login text is good once, and only for a while after it was made. */
function takeLogin(message: string): boolean {
  const madeAt = Number(LOGIN_TEXT.exec(message)?.[1] ?? NaN)
  const now = Date.now()
  for (const [text, until] of usedLogins) if (until < now) usedLogins.delete(text)
  if (!(Math.abs(now - madeAt) < LOGIN_MS) || usedLogins.has(message)) return false
  usedLogins.set(message, madeAt + LOGIN_MS)
  return true
}

export function makeAuthFamily(): Family {
  const routes = new Hono()

  routes.post('/api/auth/verify', async (c) => {
    const { wallet, message, signature } = await c.req.json()
    const isGood =
      [wallet, message, signature].every((field) => typeof field === 'string') &&
      isSignedBy(wallet, message, Buffer.from(signature, 'base64')) &&
      takeLogin(message)
    if (!isGood) return c.json({ ok: false, error: 'The login is not signed by this wallet' }, 401)
    const expiresAt = Date.now() + SESSION_MS
    return c.json({ ok: true, token: makeToken(wallet, expiresAt), expiresAt })
  })

  return { routes }
}
