/*
 * Serves the families of endpoints over HTTP and websocket, and breaks chosen requests on demand.
 * `listen` binds the ports, but requests wait in `#answer` until `open` has built the app from the
 * families. Then each is logged, compared with the shared `faults`, and either acts or goes
 * through `#strike`. Paths that start with `/_` control the server itself and skip both the log
 * and the faults. Upgrades go through `#upgrade`, which does not wait for the app.
 */
import { getRequestListener, type HttpBindings } from '@hono/node-server'
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { Hono } from 'hono'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import type { AddressInfo, Socket } from 'node:net'
import type { Duplex } from 'node:stream'

import { Faults, type Fault } from './faults'
import { RequestLog } from './requestLog'
import type { Family } from './world'

const ALLOWED_HEADERS = [
  'authorization content-type cache-control range prefer',
  'x-wallet x-wallet-address x-auth-message x-auth-signature',
  'apikey accept-profile content-profile x-client-info x-supabase-api-version x-region',
  'x-upsert x-metadata x-retry-count',
  'solana-client',
  'user-agent x-arcium-network x-arcium-level',
].flatMap((line) => line.split(' '))

const CORS_HEADERS = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, HEAD, POST, PUT, PATCH, DELETE, OPTIONS',
  'access-control-allow-headers': ALLOWED_HEADERS.join(', '),
  'access-control-expose-headers': 'content-range, x-total-count, x-relay-error',
  'access-control-max-age': '600',
}

/** The web server: opens its ports first, and answers once it has been given its families. */
export class BackendServer {
  readonly faults = new Faults()
  readonly requests = new RequestLog()
  #servers: Server[] = []
  #sockets = new Set<Socket>()
  #families: Family[] = []
  #app: Promise<Hono>
  #open!: (app: Hono) => void

  constructor() {
    // Keeps the resolver for `open`. Requests that arrive before it await this promise instead of
    // getting a 404.
    this.#app = new Promise((resolve) => (this.#open = resolve))
  }

  /**
   * Takes `port` of every host, or any free one for 0, and the port above it: Solana clients look
   * for their websocket there. Returns the port.
   */
  async listen(hosts: string[], port: number): Promise<number> {
    const web = getRequestListener((request, env) => this.#answer(request, env as HttpBindings), {
      overrideGlobalObjects: false,
    })
    const first = hosts[0] ?? '127.0.0.1'
    // For port 0 the first host is bound here, to learn which number the system gave. The loop
    // then skips that host and binds the same number on the others.
    const taken = port || (await this.#listen(first, 0, web))
    try {
      for (const host of hosts) {
        if (port || host !== first) await this.#listen(host, taken, web)
        await this.#listen(host, taken + 1, refuse)
      }
    } catch (error) {
      await this.close()
      const isBusy = (error as NodeJS.ErrnoException).code === 'EADDRINUSE'
      // A free port may have a busy neighbour: 5000 was given, but 5001 is taken. With port 0
      // everything is closed and another pair is tried; a port that the caller named is never
      // changed, and the error goes up.
      if (isBusy && !port) return this.listen(hosts, 0)
      throw error
    }
    return taken
  }

  open(families: Family[]) {
    const app = new Hono()
    for (const family of families) app.route('/', family.routes)
    app.notFound((c) => c.json({ error: `Nothing answers ${c.req.method} ${c.req.path}` }, 404))
    app.onError((error, c) => {
      console.error(`${c.req.method} ${c.req.path}`, error)
      return c.json({ error: error.message }, 500)
    })
    this.#families = families
    this.#open(this.#withControls(app))
  }

  async close() {
    this.faults.clear()
    // `server.close` stops new connections at once, but its callback waits for the open ones. So
    // the promises are only collected here and awaited after the sockets are destroyed; awaiting
    // them first could hang on an open websocket.
    const closed = this.#servers.map((server) => new Promise((resolve) => server.close(resolve)))
    for (const family of this.#families) family.close?.()
    for (const socket of this.#sockets) socket.destroySoon()
    await Promise.all(closed)
    this.#servers = []
  }

  async #listen(
    host: string,
    port: number,
    listener: (incoming: IncomingMessage, outgoing: ServerResponse) => void,
  ) {
    const server = createServer((incoming, outgoing) => {
      // Set here, so that answers which no handler wrote carry them as well.
      for (const [name, value] of Object.entries(CORS_HEADERS)) outgoing.setHeader(name, value)
      // Preflights end here, so they are neither logged nor struck by a fault.
      if (incoming.method === 'OPTIONS') outgoing.writeHead(204).end()
      else listener(incoming, outgoing)
    })
    // A browser repeats a request by itself, a POST too, when a reused connection breaks. Nothing
    // is reused here, so that a `cut` acts once.
    server.maxRequestsPerSocket = 1
    // Set on both ports, so a websocket is accepted on the upper one too, where plain requests get
    // a 426.
    server.on('upgrade', (request, socket, head) => this.#upgrade(request, socket, head))
    server.on('connection', (socket) => {
      this.#sockets.add(socket)
      socket.once('close', () => this.#sockets.delete(socket))
    })
    await new Promise<void>((resolve, reject) => {
      server.once('error', reject)
      server.listen(port, host, resolve)
    })
    this.#servers.push(server)
    return (server.address() as AddressInfo).port
  }

  async #answer(request: Request, env: HttpBindings): Promise<Response> {
    const app = await this.#app
    const path = new URL(request.url).pathname
    if (path.startsWith('/_')) return app.fetch(request, env)

    const { method, headers, signal } = request
    // The body can be read only once, but `twice` acts twice. It is kept as a buffer, from which
    // `act` builds a new request each time.
    const body = request.body ? await request.arrayBuffer() : undefined
    const act = async () =>
      app.fetch(new Request(request.url, { method, headers, body, signal }), env)

    const rpc = path.startsWith('/solana/') ? rpcMethods(body) : []
    const entry = { method, path, ...(rpc.length && { rpc }), at: Date.now(), status: null }
    this.requests.add(entry)
    // Changes the same object that the log holds. A destroyed response never emits `finish`, so
    // its status stays null.
    env.outgoing.once('finish', () => Object.assign(entry, { status: env.outgoing.statusCode }))

    const fault = this.faults.take(method, path, rpc)
    return fault ? this.#strike(fault, act, env) : act()
  }

  async #strike(fault: Fault, act: () => Promise<Response>, env: HttpBindings) {
    // The returned marker tells the adapter that there is nothing left to write to the destroyed
    // response.
    const cut = () => {
      env.outgoing.destroy()
      return RESPONSE_ALREADY_SENT
    }
    switch (fault.kind) {
      case 'fail':
        return Response.json(fault.body ?? { error: 'Failed on request' }, {
          status: fault.status ?? 500,
        })
      case 'stall':
        return (await this.faults.hold(fault.ms)) ? act() : cut()
      case 'cut':
        // Reads the answer to its end, so that a handler that streams has finished its work before
        // the connection goes.
        await (await act()).arrayBuffer()
        return cut()
      case 'cutBefore':
        return cut()
      case 'twice':
        await (await act()).arrayBuffer()
        return act()
    }
  }

  #upgrade(request: IncomingMessage, socket: Duplex, head: Buffer) {
    socket.on('error', () => socket.destroy())
    const path = new URL(request.url ?? '/', 'http://localhost').pathname
    // A fault of any kind closes the socket here, and it counts as used. Otherwise families are
    // asked in order until one returns true; before `open` there are none, so the answer is 404.
    if (this.faults.take('GET', path, [])) socket.destroy()
    else if (!this.#families.some((family) => family.upgrade?.(request, socket, head)))
      socket.end('HTTP/1.1 404 Not Found\r\nconnection: close\r\ncontent-length: 0\r\n\r\n')
  }

  #withControls(app: Hono) {
    app.get('/_requests', (c) => c.json(this.requests.entries))
    app.get('/_faults', (c) => c.json(this.faults.list))
    app.post('/_faults', async (c) => {
      try {
        this.faults.add(await c.req.json<Fault>())
      } catch (error) {
        return c.json({ error: (error as Error).message }, 400)
      }
      return c.json(this.faults.list)
    })
    app.delete('/_faults', (c) => {
      this.faults.clear()
      return c.json([])
    })
    return app
  }
}

function refuse(_incoming: IncomingMessage, outgoing: ServerResponse) {
  outgoing.writeHead(426, { 'content-type': 'application/json' })
  outgoing.end('{"error":"This port speaks websocket only"}')
}

/**
 * `flat` treats a single call and a batch alike: both `{"method":"getSlot"}` and a list with it
 * give `['getSlot']`. A missing body or broken JSON gives an empty list, so the request still
 * reaches its handler, which can answer for itself.
 */
function rpcMethods(body: ArrayBuffer | undefined): string[] {
  try {
    const calls = [JSON.parse(new TextDecoder().decode(body))].flat()
    return calls.map((call) => String(call?.method))
  } catch {
    return []
  }
}
