/*
 * Keeps the members of each channel in memory and passes broadcasts, presence and database changes
 * to their sockets. A client's frame is decoded, then handled by `answer`, which expects a join
 * before anything that concerns a channel. Broadcasts also arrive over HTTP, and changes come from
 * one watcher that compares them with the filters of the members. The channel map is shared by all
 * these paths, and leaving or closing a socket clears its entries.
 */
import { Hono } from 'hono'
import { randomUUID } from 'node:crypto'
import { WebSocketServer, type WebSocket } from 'ws'

import type { Family, World } from '../world'
import { readAnonKey } from './anonKey'
import { checkFilter, isMeant, watchChanges, type ChangeFilter } from './changeFeed'
import { decodeFrame, encodeFrame, type Frame } from './frames'

/** One client on one channel. */
interface Member {
  socket: WebSocket
  joinRef: string | null
  hearsItself: boolean
  wantsAcknowledgement: boolean
  /** Members with the same key count as one person. */
  presenceKey: string
  /** What the member lets the others know of it; null while it isn't tracked. */
  presence: Record<string, unknown> | null
  /**
   * The ids tell the client which of its filters a change has met.
   */
  changes: (ChangeFilter & { id: number })[]
}

interface JoinConfig {
  broadcast?: { self?: boolean; ack?: boolean }
  presence?: { key?: string }
  postgres_changes?: ChangeFilter[]
  private?: boolean
}

/** Channels: messages between clients, who is there, and changes of published tables. */
export async function openRealtime({ database }: World): Promise<Family> {
  // Keyed by the full topic. A socket has at most one member per topic, and a set is removed with
  // its last member.
  const channels = new Map<string, Set<Member>>()
  let lastChangeId = 0

  // Gives a copy, so members may leave while a caller walks through it.
  const membersOf = (topic: string) => [...(channels.get(topic) ?? [])]
  const memberOf = (topic: string, socket: WebSocket) =>
    membersOf(topic).find((member) => member.socket === socket)

  function send(socket: WebSocket, frame: Partial<Frame> & Pick<Frame, 'topic' | 'event'>) {
    if (socket.readyState !== socket.OPEN) return
    // The defaults come first, so fields of the frame override them.
    socket.send(encodeFrame({ joinRef: null, ref: null, payload: {}, ...frame }))
  }

  function reply(socket: WebSocket, frame: Frame, status: 'ok' | 'error', response: object = {}) {
    // Keeps the `ref` and `joinRef` of the request, by which the client can tell what is being
    // answered.
    send(socket, { ...frame, event: 'phx_reply', payload: { status, response } })
  }

  function broadcast(topic: string, payload: Record<string, unknown>, sender?: Member) {
    for (const member of membersOf(topic)) {
      // Messages that came over HTTP have no sender and so reach the whole channel.
      if (member === sender && !member.hearsItself) continue
      send(member.socket, { topic, event: 'broadcast', payload })
    }
  }

  function setPresence(topic: string, member: Member, next: Record<string, unknown> | null) {
    const previous = member.presence
    // A new reference marks each state, even when the same content is tracked again.
    member.presence = next && { ...next, phx_ref: randomUUID() }
    const entry = (presence: Member['presence']) =>
      presence ? { [member.presenceKey]: { metas: [presence] } } : {}
    // An update is a leave of the old state and a join of the new one in a single message; a first
    // state has no leaves, a removed one no joins.
    const payload = { joins: entry(member.presence), leaves: entry(previous) }
    for (const { socket } of membersOf(topic)) {
      send(socket, { topic, event: 'presence_diff', payload })
    }
  }

  function presenceState(topic: string) {
    const state: Record<string, { metas: object[] }> = {}
    for (const { presenceKey, presence } of membersOf(topic)) {
      // Two tabs with the same key share one entry with two `metas`.
      if (presence) (state[presenceKey] ??= { metas: [] }).metas.push(presence)
    }
    return state
  }

  function leave(topic: string, member: Member) {
    channels.get(topic)?.delete(member)
    if (channels.get(topic)?.size === 0) channels.delete(topic)
    // The member is already out of the channel here, so only those who remain hear of it.
    if (member.presence) setPresence(topic, member, null)
  }

  async function join(socket: WebSocket, frame: Frame) {
    const { topic } = frame
    const config = (frame.payload.config ?? {}) as JoinConfig
    // No policy lets the anonymous role into a private channel.
    if (config.private) {
      const reason = 'Unauthorized: You do not have permissions to read from this Channel topic'
      return reply(socket, frame, 'error', { reason })
    }

    const previous = memberOf(topic, socket)
    // Joining again replaces the old member; otherwise the socket would get messages twice.
    if (previous) leave(topic, previous)
    const member: Member = {
      socket,
      joinRef: frame.joinRef,
      hearsItself: config.broadcast?.self ?? false,
      wantsAcknowledgement: config.broadcast?.ack ?? false,
      presenceKey: config.presence?.key || randomUUID(),
      presence: null,
      changes: (config.postgres_changes ?? []).map((change) => ({ ...change, id: ++lastChangeId })),
    }
    if (!channels.has(topic)) channels.set(topic, new Set())
    // The member is added before the first `await`, so a message sent right after the join finds
    // it.
    channels.get(topic)!.add(member)

    // The ids have to be known to the client before a change can refer to them.
    reply(socket, frame, 'ok', { postgres_changes: member.changes })
    send(socket, { topic, event: 'presence_state', payload: presenceState(topic) })
    if (member.changes.length === 0) return

    // One failing filter is enough to reject them all, and its message is what the client gets to
    // read. The member stays in the channel for broadcasts and presence.
    const problem = await Promise.all(
      member.changes.map((change) => checkFilter(database, change)),
    ).then(
      () => null,
      (error: Error) => error.message,
    )
    if (problem) {
      member.changes = []
      console.error(`${topic} hears of no changes: ${problem}`)
    }
    send(socket, {
      topic,
      event: 'system',
      payload: {
        extension: 'postgres_changes',
        status: problem ? 'error' : 'ok',
        message: problem ?? 'Subscribed to PostgreSQL',
        channel: topic.replace(/^realtime:/, ''),
      },
    })
  }

  async function answer(socket: WebSocket, frame: Frame) {
    const { topic, event, payload } = frame
    // A heartbeat belongs to no joined channel, so it is answered before members are looked up.
    if (event === 'heartbeat') return reply(socket, frame, 'ok')
    if (event === 'phx_join') return join(socket, frame)
    // A key that is renewed names the same role.
    if (event === 'access_token') return

    const member = memberOf(topic, socket)
    if (!member) return reply(socket, frame, 'error', { reason: 'unmatched topic' })
    switch (event) {
      case 'phx_leave':
        leave(topic, member)
        return reply(socket, frame, 'ok')
      case 'broadcast':
        broadcast(topic, payload, member)
        if (member.wantsAcknowledgement) reply(socket, frame, 'ok')
        return
      case 'presence':
        // Any presence event other than `track` removes the state.
        setPresence(
          topic,
          member,
          payload.event === 'track' ? (payload.payload as Record<string, unknown>) : null,
        )
        return reply(socket, frame, 'ok')
      default:
        return reply(socket, frame, 'error', { reason: `unknown event ${event}` })
    }
  }

  await watchChanges(database, async (change) => {
    for (const [topic, members] of channels) {
      for (const member of members) {
        const ids: number[] = []
        for (const wanted of member.changes) {
          if (await isMeant(database, change, wanted)) ids.push(wanted.id)
        }
        // A member gets one message per change, listing each of its filters that matched, and none
        // if no filter did.
        if (ids.length === 0) continue
        send(member.socket, { topic, event: 'postgres_changes', payload: { ids, data: change } })
      }
    }
  })

  // Opens no port of its own; connections come in through `upgrade` below.
  const sockets = new WebSocketServer({ noServer: true })
  sockets.on('connection', (socket) => {
    socket.on('message', (data: Buffer, isBinary) => {
      // Starting inside a promise sends errors thrown by `decodeFrame` to the same `catch` as
      // those of `answer`.
      Promise.resolve()
        .then(() => answer(socket, decodeFrame(data, isBinary)))
        .catch((error) => {
          console.error('A channel message could not be answered', error)
          // 1011 is the close code for an unexpected condition on the server; closing also runs
          // the cleanup below.
          socket.close(1011)
        })
    })
    socket.on('close', () => {
      // One socket can be in several channels, and the keys are copied because `leave` may delete
      // from the map.
      for (const topic of [...channels.keys()]) {
        const member = memberOf(topic, socket)
        if (member) leave(topic, member)
      }
    })
  })

  const routes = new Hono()
  // Registered ahead of the two routes below, so that neither runs without an accepted key.
  routes.use('/realtime/v1/api/*', async (c, next) => {
    if (readAnonKey(c.req.header('apikey'))) return next()
    return c.json({ message: 'Invalid API key' }, 401)
  })
  routes.post('/realtime/v1/api/broadcast', async (c) => {
    const { messages } = await c.req.json<{
      messages: { topic: string; event: string; payload: unknown }[]
    }>()
    for (const { topic, event, payload } of messages) {
      // Callers over HTTP leave out the prefix that the topics of sockets carry: `room` here
      // reaches members of `realtime:room`.
      broadcast(`realtime:${topic}`, { type: 'broadcast', event, payload })
    }
    return c.body(null, 202)
  })
  routes.post('/realtime/v1/api/broadcast/:topic/events/:event', async (c) => {
    const { topic, event } = c.req.param()
    broadcast(`realtime:${topic}`, { type: 'broadcast', event, payload: await c.req.json() })
    return c.body(null, 202)
  })

  return {
    routes,
    upgrade(request, socket, head) {
      const { pathname, searchParams } = new URL(request.url ?? '/', 'http://localhost')
      // False leaves the request to others; true means it was dealt with, even when it was
      // refused.
      if (pathname !== '/realtime/v1/websocket') return false
      if (readAnonKey(searchParams.get('apikey'))) {
        // `handleUpgrade` doesn't emit this event itself, and without it the listeners above would
        // never be attached.
        sockets.handleUpgrade(request, socket, head, (client) => sockets.emit('connection', client))
      } else {
        // An upgrade hands over a bare socket, so the refusal is written out as raw HTTP.
        socket.end('HTTP/1.1 401 Unauthorized\r\nconnection: close\r\ncontent-length: 0\r\n\r\n')
      }
      return true
    },
  }
}
