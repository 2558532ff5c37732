// Where a page may leave a secret behind, and how it may be written there.
import { Buffer } from 'node:buffer'
import type { ConsoleMessage, Page, Request } from 'playwright-core'

import { b58encode } from '../lib/core/base58'
import { ROADS } from '../scripts/build.mjs'

/** What stands in each place. */
export type Traces = Record<string, string>

/** In the middle of other text, base64 has three forms, and edges that depend on its neighbours. */
function inBase64(bytes: Uint8Array): string[] {
  return [0, 1, 2].map((shift) => {
    const text = Buffer.concat([Buffer.alloc(shift), bytes]).toString('base64url')
    return text.slice(shift && shift + 1, -2)
  })
}

const WORDS_IN_A_ROW = 4
const NUMBERS_IN_A_ROW = 8

/** One after the other, whatever a list, an object or a log puts between them. */
const inSequence = (parts: readonly (string | number)[], gap: number) =>
  new RegExp(parts.join(`[^]{1,${gap}}?`), 'i')

function spell(secret: string | Uint8Array): Record<string, (string | RegExp)[]> {
  const bytes = Buffer.from(secret)
  const numbers = [...bytes].map((byte) => `(?<!\\d)${byte}(?!\\d)`)
  const words = typeof secret === 'string' ? secret.split(' ') : []
  const rows = words.slice(WORDS_IN_A_ROW - 1).map((_, i) => words.slice(i, i + WORDS_IN_A_ROW))
  return {
    text: typeof secret === 'string' ? [secret] : [],
    words: rows.map((row) => inSequence(row, 40)),
    base58: [b58encode(bytes)],
    base64: inBase64(bytes),
    hex: [new RegExp(bytes.toString('hex'), 'i')],
    numbers: [inSequence(numbers.slice(0, NUMBERS_IN_A_ROW), 12)],
  }
}

/** Says which secret stands where, and how it is written. */
export function findSecrets(traces: Traces, secrets: Record<string, string | Uint8Array>) {
  const found: string[] = []
  for (const [place, text] of Object.entries(traces)) {
    // Base64 has two dialects.
    const texts = [text, text.replace(/\+/g, '-').replace(/\//g, '_')]
    const holds = (form: string | RegExp) =>
      texts.some((one) => (typeof form === 'string' ? one.includes(form) : form.test(one)))
    for (const [name, secret] of Object.entries(secrets)) {
      for (const [way, forms] of Object.entries(spell(secret))) {
        if (forms.some(holds)) found.push(`${name} in ${place} as ${way}`)
      }
    }
  }
  return found
}

/** Notes what a page tells others from now on. Gives all that it has left behind so far. */
export function watchTraces(page: Page): () => Promise<Traces> {
  const told = { addresses: [] as unknown[], console: [] as unknown[], requests: [] as unknown[] }

  page.on('framenavigated', (frame) => told.addresses.push(frame.url()))
  page.on('pageerror', (error) => told.console.push(error.message, error.stack))
  page.on('console', (line: ConsoleMessage) => {
    told.console.push(line.text())
    for (const part of line.args()) {
      part.jsonValue().then(
        (value) => told.console.push(value),
        () => {},
      )
    }
  })
  page.on('websocket', (socket) => {
    told.requests.push(socket.url())
    socket.on('framesent', ({ payload }) => told.requests.push(String(payload)))
  })
  page.on('request', (request: Request) => {
    const { authorization, ...headers } = request.headers()
    // The session's token is made for this place, and for no other.
    const isAtHome = request.url().startsWith(ROADS.backendUrl)
    const sent = [request.url(), headers, request.postData(), !isAtHome && authorization]
    told.requests.push(sent)
  })

  return async () => {
    const left = await page.evaluate(readPage)
    const { addresses, console, requests } = told
    return {
      'the address bar': JSON.stringify([addresses, left.address]),
      'the history': left.history,
      'the console': JSON.stringify(console),
      'a request': JSON.stringify(requests),
      localStorage: left.local,
      sessionStorage: left.session,
      'a cookie': left.cookie,
      'the database': left.database,
      'the cache': left.cache,
    }
  }
}

/** Runs in the page. */
async function readPage() {
  // Bytes have no text of their own. A key that can be taken out of the browser is as good as told.
  const write = async (value: unknown): Promise<unknown> => {
    if (value instanceof CryptoKey) {
      return value.extractable ? crypto.subtle.exportKey('jwk', value) : 'sealed'
    }
    if (value instanceof ArrayBuffer) return [...new Uint8Array(value)]
    if (ArrayBuffer.isView(value)) return [...new Uint8Array(value.buffer)]
    if (value instanceof Blob) return value.text()
    if (typeof value !== 'object' || value === null) return value
    const parts = Object.entries(value).map(async ([key, part]) => [key, await write(part)])
    return Promise.all(parts)
  }
  const answer = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve, reject) => {
      request.onsuccess = () => resolve(request.result)
      request.onerror = () => reject(request.error)
    })

  const records: unknown[] = []
  for (const { name } of await indexedDB.databases()) {
    const database = await answer(indexedDB.open(name!))
    for (const store of database.objectStoreNames) {
      const read = database.transaction(store).objectStore(store)
      const [keys, values] = await Promise.all([answer(read.getAllKeys()), answer(read.getAll())])
      records.push(await write([keys, values]))
    }
    database.close()
  }
  const cached: unknown[] = []
  for (const name of await caches.keys()) {
    const cache = await caches.open(name)
    for (const request of await cache.keys()) {
      cached.push(request.url, await (await cache.match(request))!.text())
    }
  }
  const entries = (
    globalThis as never as { navigation: { entries(): { url: string; getState(): unknown }[] } }
  ).navigation.entries()
  return {
    address: location.href,
    history: JSON.stringify([
      history.state,
      document.title,
      window.name,
      entries.map((entry) => [entry.url, entry.getState()]),
    ]),
    local: JSON.stringify(Object.entries(localStorage)),
    session: JSON.stringify(Object.entries(sessionStorage)),
    cookie: document.cookie,
    database: JSON.stringify(records),
    cache: JSON.stringify(cached),
  }
}
