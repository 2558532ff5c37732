/*
 * Puts the REST, storage and realtime routes and the named functions behind one router. The
 * realtime part is opened first because it supplies both routes and the handler for socket
 * upgrades, which is passed on beside the router.
 */
import { Hono } from 'hono'

import type { MakeFamily } from '../world'
import { functions } from './functions'
import { openRealtime } from './realtime'
import { restRoutes } from './rest'
import { storageRoutes } from './storage'

/** The hosted database project: tables, procedures, functions, files and channels. */
export const makeDatabaseFamily: MakeFamily = async (world) => {
  const realtime = await openRealtime(world)
  const routes = new Hono()
  routes.route('/', restRoutes(world.database))
  routes.route('/', storageRoutes(world))
  routes.route('/', realtime.routes)

  routes.all('/functions/v1/:name', (c) => {
    const answer = functions.get(c.req.param('name'))
    // The function gets the raw request, whatever its method, and reads the body itself.
    if (answer) return answer(c.req.raw, world)
    return c.json({ code: 'NOT_FOUND', message: 'Requested function was not found' }, 404)
  })

  return { routes, upgrade: realtime.upgrade }
}
