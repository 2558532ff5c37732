// Small secrets and settings in the browser: each value sealed with AES-GCM under a key that the
// page can use but never read.
import { Buffer } from 'buffer'

import { inTime } from '@/lib/core/inTime'

const DATABASE = 'kesro-secure'
const KEY_STORE = 'keys'
const MASTER_KEY = 'aes-gcm-master'
const ENTRY_PREFIX = 'kesro.sec.'
const IV_BYTES = 12
const PATIENCE_MS = 5_000

export interface SecureStoreOptions {
  keychainAccessible?: number
}

/** The phone's own choice: a page has nothing to lock. */
export const WHEN_UNLOCKED = undefined

function finished<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = (event) => {
      // Handled by whoever waits here; unhandled, it would abort the transaction.
      event.preventDefault()
      event.stopPropagation()
      reject(request.error)
    }
  })
}

function openDatabase(): Promise<IDBDatabase> {
  const request = indexedDB.open(DATABASE, 1)
  request.onupgradeneeded = () => request.result.createObjectStore(KEY_STORE)
  return finished(request)
}

async function loadMasterKey(): Promise<CryptoKey> {
  // Short of space, a browser clears what pages have stored, and with it the only copy of a key.
  navigator.storage?.persist?.().catch(() => {})
  const database = await openDatabase()
  try {
    const read = () =>
      finished<CryptoKey | undefined>(
        database.transaction(KEY_STORE).objectStore(KEY_STORE).get(MASTER_KEY),
      )
    const stored = await read()
    if (stored) return stored

    const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    try {
      // `add` refuses a second key: two tabs opened at once must end up sealing with the same one.
      const store = database.transaction(KEY_STORE, 'readwrite').objectStore(KEY_STORE)
      await finished(store.add(fresh, MASTER_KEY))
    } catch (error) {
      if ((error as DOMException | null)?.name !== 'ConstraintError') throw error
    }
    const winner = await read()
    if (!winner) throw new Error('The key of the secure store could not be kept')
    return winner
  } finally {
    database.close()
  }
}

let masterKey: Promise<CryptoKey> | null = null

function getMasterKey(): Promise<CryptoKey> {
  // Some browsers never answer the first opening of a database, and answer the second at once.
  const loading = () => inTime(loadMasterKey(), PATIENCE_MS, 'The secure store does not answer')
  masterKey ??= loading().catch((error) => {
    masterKey = null
    throw error
  })
  return masterKey
}

const toBase64 = (bytes: ArrayBuffer) => Buffer.from(bytes).toString('base64')
const fromBase64 = (text: string) => Buffer.from(text, 'base64')

export async function getItemAsync(key: string): Promise<string | null> {
  const [iv, sealed] = (localStorage.getItem(ENTRY_PREFIX + key) ?? '').split('.')
  if (!iv || !sealed) return null
  try {
    const opened = await crypto.subtle.decrypt(
      { name: 'AES-GCM', iv: fromBase64(iv) },
      await getMasterKey(),
      fromBase64(sealed),
    )
    return new TextDecoder().decode(opened)
  } catch {
    return null
  }
}

export async function setItemAsync(
  key: string,
  value: string,
  _options?: SecureStoreOptions,
): Promise<void> {
  const iv = crypto.getRandomValues(new Uint8Array(IV_BYTES))
  const sealed = await crypto.subtle.encrypt(
    { name: 'AES-GCM', iv },
    await getMasterKey(),
    new TextEncoder().encode(value),
  )
  localStorage.setItem(ENTRY_PREFIX + key, `${toBase64(iv.buffer)}.${toBase64(sealed)}`)
}

export async function deleteItemAsync(key: string): Promise<void> {
  localStorage.removeItem(ENTRY_PREFIX + key)
}
