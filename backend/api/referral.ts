/*
 * Serves the invite link and records who invited whom. A referral is reported by the invited
 * wallet, which must be the one logged in, and the first referrer stored for it stays. The touch
 * route marks the invited wallet's referral as active.
 */
import { Hono } from 'hono'

import type { Family, World } from '../world'
import { refuseStranger } from './refuseStranger'

const ADDRESS = /^[1-9A-HJ-NP-Za-km-z]{32,44}$/

const APP_URL = `http://localhost:${process.env.KESRO_APP_PORT || 8081}/`

export function makeReferralFamily({ database }: World): Family {
  const routes = new Hono()

  // The invite link that people share: it leads to the app.
  routes.get('/r/:wallet', (c) => {
    const wallet = c.req.param('wallet')
    if (!ADDRESS.test(wallet))
      return c.text('This invitation is incomplete. Ask for it again.', 404)
    return c.redirect(APP_URL)
  })

  routes.post('/api/referral', async (c) => {
    const { referrer, referee } = await c.req.json()
    const refusal = refuseStranger(c, referee)
    if (refusal) return refusal
    // A missing referrer is tested as the text "undefined", which is too short to pass.
    if (!ADDRESS.test(referrer) || referrer === referee) {
      return c.json({ error: 'Nobody can be invited by this wallet' }, 400)
    }
    // The first one counts. Told again by a device that missed the answer, it is still true.
    const { rows } = await database.query<{ referrer: string }>(
      `insert into referrals as known (referee, referrer) values ($1, $2)
       on conflict (referee) do update set referrer = known.referrer
       returning referrer`,
      [referee, referrer],
    )
    // The update writes back the stored referrer because "do nothing" would return no row on a
    // conflict. So this compares with whoever came first.
    if (rows[0]?.referrer === referrer) return c.json({ ok: true })
    return c.json({ error: 'Somebody else invited this wallet' }, 400)
  })

  routes.post('/api/referral/touch', async (c) => {
    const { referee } = await c.req.json()
    const refusal = refuseStranger(c, referee)
    if (refusal) return refusal
    await database.query('update referrals set last_active_at = now() where referee = $1', [
      referee,
    ])
    return c.json({ ok: true })
  })

  return { routes }
}
