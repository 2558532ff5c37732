import type { Context } from 'hono'

import { sessionWallet } from './auth'

/** The refusal of a request that speaks for a wallet other than its own; null for the owner's. */
export function refuseStranger(c: Context, wallet: unknown): Response | null {
  const asking = sessionWallet(c)
  if (!asking) return c.json({ error: 'Log in first' }, 401)
  return asking === wallet ? null : c.json({ error: 'This is another wallet' }, 403)
}
