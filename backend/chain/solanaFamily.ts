import { Hono } from 'hono'
import { WebSocketServer } from 'ws'

import type { Family, World } from '../world'
import { CLUSTERS } from './chain'
import type { Ledger } from './ledger'
import { methods } from './methods'
import { RpcError } from './rpcError'
import { serveSubscriptions } from './subscriptions'

interface Call {
  id?: number | string | null
  method?: string
  params?: unknown[]
}

export function makeSolanaFamily({ chain }: World): Family {
  const routes = new Hono()
  const sockets = new WebSocketServer({ noServer: true })

  routes.post('/solana/:cluster', async (c) => {
    const cluster = CLUSTERS.find((name) => name === c.req.param('cluster'))
    if (!cluster) return c.notFound()
    const body = await c.req.json<Call | Call[]>().catch(() => null)
    if (!body) return c.json(failure(null, new RpcError(-32700, 'Parse error')))
    const ledger = chain.ledger(cluster)
    return c.json(
      Array.isArray(body) ? body.map((call) => answer(ledger, call)) : answer(ledger, body),
    )
  })

  return {
    routes,
    upgrade(request, socket, head) {
      const cluster = CLUSTERS.find((name) => request.url?.split('?')[0] === `/solana/${name}`)
      if (!cluster) return false
      sockets.handleUpgrade(request, socket, head, (client) =>
        serveSubscriptions(client, chain.ledger(cluster)),
      )
      return true
    },
    // Clients that are cut off instead would look for this server for ever.
    close: () => sockets.clients.forEach((client) => client.close(1000)),
  }
}

function answer(ledger: Ledger, { id = null, method = '', params = [] }: Call) {
  try {
    const run = Object.hasOwn(methods, method) ? methods[method] : undefined
    if (!run) throw new RpcError(-32601, 'Method not found')
    return { jsonrpc: '2.0', id, result: run(ledger, ...params) }
  } catch (error) {
    return failure(id, error)
  }
}

function failure(id: Call['id'], error: unknown) {
  if (!(error instanceof RpcError)) console.error(error)
  const { code = -32603, message, data } = error as RpcError
  return { jsonrpc: '2.0', id, error: { code, message, data } }
}
