import { isAddress } from '@solana/kit'
import type { WebSocket } from 'ws'

import { writeAccount, type AccountOptions } from './accountForms'
import { SLOT_MS, type Ledger } from './ledger'

interface Call {
  id?: number | string
  method: string
  params?: [unknown, unknown?]
}

type Notify = (result: unknown) => void

/** Starts one subscription and returns what ends it; null when the parameters make no sense. */
type Subscribe = (ledger: Ledger, notify: Notify, params: unknown[]) => (() => void) | null

const subscriptions: Record<string, Subscribe> = {
  signature(ledger, notify, [signature]) {
    let isTold = false
    const tell = () => {
      const landed = ledger.transaction(String(signature))
      if (!landed || isTold) return
      isTold = true
      ledger.off('change', tell)
      notify({ context: { slot: landed.slot }, value: { err: landed.err } })
    }
    ledger.on('change', tell)
    // The transaction may have landed before anybody asked.
    setImmediate(tell)
    return () => ledger.off('change', tell)
  },

  account(ledger, notify, [address, options]) {
    if (typeof address !== 'string' || !isAddress(address)) return null
    const tell = (changed: string[]) => {
      if (!changed.includes(address)) return
      const account = ledger.account(address)
      const value = account && writeAccount(ledger, account, options as AccountOptions)
      notify({ context: { slot: ledger.slot }, value })
    }
    ledger.on('change', tell)
    return () => ledger.off('change', tell)
  },

  slot(ledger, notify) {
    const timer = setInterval(() => {
      const { slot } = ledger
      notify({ parent: slot - 1, root: slot - 32, slot })
    }, SLOT_MS)
    return () => clearInterval(timer)
  },
}

export function serveSubscriptions(client: WebSocket, ledger: Ledger) {
  const open = new Map<number, () => void>()
  let lastId = 0

  const send = (message: object) => client.send(JSON.stringify({ jsonrpc: '2.0', ...message }))

  client.on('message', (text) => {
    let call: Call
    try {
      call = JSON.parse(String(text))
    } catch {
      return send({ id: null, error: { code: -32700, message: 'Parse error' } })
    }
    // Clients ping without an id and expect no answer.
    if (call.id === undefined) return

    const { id, method, params = [] } = call
    const [, kind = '', ending] = /^(\w+?)(Subscribe|Unsubscribe)$/.exec(method) ?? []
    if (ending === 'Unsubscribe') {
      const subscription = Number(params[0])
      open.get(subscription)?.()
      return send({ id, result: open.delete(subscription) })
    }

    const subscription = ++lastId
    const notify: Notify = (result) =>
      send({ method: `${kind}Notification`, params: { subscription, result } })
    const start = Object.hasOwn(subscriptions, kind) ? subscriptions[kind] : undefined
    if (!start) return send({ id, error: { code: -32601, message: 'Method not found' } })
    const end = start(ledger, notify, params)
    if (!end) return send({ id, error: { code: -32602, message: 'Invalid params' } })
    open.set(subscription, end)
    send({ id, result: subscription })
  })

  client.on('close', () => open.forEach((end) => end()))
}
