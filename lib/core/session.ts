// Who is asking, as far as the API server is concerned: the wallet signs a login once, and its token
// goes with every request after that.
import { Buffer } from 'buffer'

import { getVpsUrl } from '@/lib/core/api'
import { inTime } from '@/lib/core/inTime'
import { settings } from '@/lib/core/settings'
import { deleteItemAsync, getItemAsync, setItemAsync } from '@/lib/core/storeInTime'

const TOKEN_ITEM = 'kesro_session_token'
const META_ITEM = 'kesro_session_meta'
const RENEWAL_MARGIN_MS = 3_600_000
// Every request in the wallet's name waits for its login.
const LOGIN_MS = 15_000

type Signer = (message: Uint8Array) => Promise<Uint8Array>

interface SessionMeta {
  wallet: string
  expiresAt: number
}

interface Session {
  token: string
  meta: SessionMeta
}

let registered: { wallet: string; signer: Signer } | null = null
let session: Session | null = null
let login: Promise<string | null> | null = null
/** The stored keys change in turn: a slow change must not undo the one after it. */
let lastChange: Promise<unknown> = Promise.resolve()

const ignore = () => {}

function changeStored(change: () => Promise<void>[]): Promise<unknown> {
  lastChange = lastChange.then(() => Promise.all(change().map((one) => one.catch(ignore))))
  return lastChange
}

function deleteStored(...items: string[]): Promise<unknown> {
  return changeStored(() => items.map((item) => deleteItemAsync(item)))
}

export function clearSession(): void {
  registered = null
  session = null
  login = null
  void deleteStored(TOKEN_ITEM, META_ITEM)
}

export function registerSigner(wallet: string, signer: Signer): void {
  if (registered && registered.wallet !== wallet) clearSession()
  registered = { wallet, signer }
}

async function readStored(): Promise<Session | null> {
  try {
    await lastChange
    const [token, meta] = await Promise.all([getItemAsync(TOKEN_ITEM), getItemAsync(META_ITEM)])
    return token && meta ? { token, meta: JSON.parse(meta) } : null
  } catch {
    return null
  }
}

function makeLoginText(): string {
  const nonce = crypto.getRandomValues(new Uint8Array(8))
  return `kesro_AUTH_${Date.now()}_${Buffer.from(nonce).toString('hex')}`
}

async function verify(proof: Record<'wallet' | 'message' | 'signature', string>) {
  const reply = await fetch(`${getVpsUrl()}/api/auth/verify`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(proof),
  })
  const { ok, token, expiresAt } = await reply.json()
  return reply.ok && ok === true && token ? { token, expiresAt } : null
}

async function logIn(wallet: string, signer: Signer): Promise<string | null> {
  try {
    const message = makeLoginText()
    const signature = await signer(new TextEncoder().encode(message))
    const proof = { wallet, message, signature: Buffer.from(signature).toString('base64') }
    const good = await inTime(verify(proof), LOGIN_MS, 'The login gets no answer')
    // The wallet may have changed while the person was reading the request to sign.
    if (!good || registered?.wallet !== wallet) return null

    const { token, expiresAt } = good
    const meta = { wallet, expiresAt }
    session = { token, meta }
    void changeStored(() =>
      session?.token === token
        ? [setItemAsync(TOKEN_ITEM, token), setItemAsync(META_ITEM, JSON.stringify(meta))]
        : [],
    )
    return token
  } catch {
    return null
  }
}

export async function getSessionToken(): Promise<string | null> {
  if (!registered) return null
  const { wallet } = registered
  if (!session) {
    const stored = await readStored()
    if (registered?.wallet !== wallet) return getSessionToken()
    session ??= stored
  }
  const isFresh = session && session.meta.expiresAt - Date.now() > RENEWAL_MARGIN_MS
  if (session && isFresh && session.meta.wallet === wallet) return session.token

  if (!login) {
    const flight = logIn(wallet, registered.signer).finally(() => {
      if (login === flight) login = null
    })
    login = flight
  }
  return login
}

export async function primeSession(): Promise<void> {
  await getSessionToken().catch(ignore)
}

const HOME_ORIGINS = [settings.apiUrl, settings.databaseUrl].map((url) => new URL(url).origin)

interface RequestOptions {
  method?: string
  headers?: Record<string, string>
  body?: BodyInit
}

/** A request in the name of the connected wallet. The token goes to Kesro's own servers only. */
export async function authedFetch(path: string, options: RequestOptions = {}): Promise<Response> {
  const address = path.startsWith('http') ? path : getVpsUrl() + path
  if (!HOME_ORIGINS.includes(new URL(address).origin)) return fetch(address, options)

  const send = (token: string) => {
    const { authorization: _given, Authorization: _too, ...headers } = options.headers ?? {}
    return fetch(address, { ...options, headers: { ...headers, Authorization: `Bearer ${token}` } })
  }
  const token = await getSessionToken()
  if (!token) return fetch(address, options)

  const reply = await send(token)
  if (reply.status !== 401) return reply
  if (session?.token === token) {
    session = null
    // Awaited: the next line would read the dead token back.
    await deleteStored(TOKEN_ITEM)
  }
  const renewed = await getSessionToken()
  return renewed ? send(renewed) : reply
}
