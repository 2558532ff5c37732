import { Hono } from 'hono'

import type { Family } from '../world'

/** Whether this server answers for an outside service; true once its endpoints stand here. */
const services = {
  cohere: true,
  glm5: false,
  lelapa: false,
  gladia: false,
  pinata: false,
  tapestry: false,
  livepeer: false,
}

export function makeServicesFamily(): Family {
  const routes = new Hono()

  routes.get('/api/services/status', (c) => c.json(services))

  return { routes }
}
