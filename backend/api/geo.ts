import { Hono } from 'hono'

import type { Family } from '../world'

export function makeGeoFamily(): Family {
  const routes = new Hono()

  // Callers come from this machine, which no address table can place.
  routes.get('/api/geo', (c) => c.json({ region: 'westAfrica' }))

  return { routes }
}
