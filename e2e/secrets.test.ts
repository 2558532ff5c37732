/*
 * Looks for keys, phrases, passphrases and session tokens in every place that watchTraces reads
 * after a wallet was made, restored or imported. The first test checks the search itself: it
 * plants a known phrase in each place and expects it to be found there. The others go through the
 * app and expect nothing. Watching has to begin before the secret exists, because requests and
 * console lines are caught as they happen.
 */
import assert from 'node:assert/strict'
import { Buffer } from 'node:buffer'
import { test } from 'node:test'
import type { Page } from 'playwright-core'

import { b58decode, b58encode } from '../lib/core/base58'
import { ROADS } from '../scripts/build.mjs'
import { usePlace } from './person'
import { createWallet, press, recover, sealBackup, WALLET_BACKUP, WALLET_SETUP } from './steps'
import { findSecrets, type Traces, watchTraces } from './traces'

const place = usePlace()

const PHRASE = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
/**
 * Runs 3, 10, 17 up to 220: all different and all within a byte.
 */
const BYTES = Uint8Array.from({ length: 32 }, (_, i) => 7 * i + 3)

/**
 * The order must be the one in which watchTraces returns its places, because the test compares the
 * two lists item by item. A new place needs a plant here, at the same position.
 */
const PLANTS: Record<keyof Traces, (page: Page, text: string) => Promise<unknown>> = {
  'the address bar': (page, text) => page.evaluate((hash) => (location.hash = hash), text),
  'the history': (page, text) => page.evaluate((state) => history.replaceState(state, ''), text),
  'the console': (page, text) => page.evaluate((line) => console.log({ line }), text),
  'a request': (page, text) =>
    page.evaluate(([url, body]) => fetch(url!, { method: 'POST', body }), [ROADS.backendUrl, text]),
  localStorage: (page, text) => page.evaluate((value) => localStorage.setItem('x', value), text),
  sessionStorage: (page, text) =>
    page.evaluate((value) => sessionStorage.setItem('x', value), text),
  'a cookie': (page, text) =>
    page.evaluate((value) => (document.cookie = `x=${encodeURIComponent(value)}`), text),
  'the database': (page, text) =>
    page.evaluate(
      (value) =>
        new Promise((resolve) => {
          // The store is made in the upgrade step, which runs because the database is new. Success
          // follows once that step is complete, so the record is there when the promise resolves.
          const opening = indexedDB.open('planted')
          opening.onupgradeneeded = () => opening.result.createObjectStore('x').add(value, 1)
          opening.onsuccess = () => resolve(opening.result.close())
        }),
      text,
    ),
  'the cache': (page, text) =>
    page.evaluate(async (value) => (await caches.open('x')).put('/x', new Response(value)), text),
}

/**
 * Each row gives the expected name of the spelling, the secret and a text that hides it. The
 * second base64 row puts one byte in front, which shifts the bytes against the groups of three and
 * changes the letters. The last row is a typed array turned into an object, {"0":3,"1":10}, where
 * index keys stand between the numbers.
 */
const SPELLINGS: [way: string, secret: string | Uint8Array, text: string][] = [
  ['text', PHRASE, `"${PHRASE}"`],
  ['words', PHRASE, JSON.stringify(PHRASE.split(' ').map((word, place) => ({ place, word })))],
  ['base58', BYTES, b58encode(BYTES)],
  ['base64', BYTES, `key:${Buffer.from(BYTES).toString('base64')}`],
  ['base64', BYTES, Buffer.concat([Buffer.from('+'), BYTES, BYTES]).toString('base64')],
  ['hex', BYTES, `0x${Buffer.from(BYTES).toString('hex').toUpperCase()}`],
  ['numbers', BYTES, JSON.stringify([...BYTES], null, 2)],
  ['numbers', BYTES, JSON.stringify(BYTES)],
]

test('the sweep finds a secret in every place and every spelling', async () => {
  for (const [way, secret, text] of SPELLINGS) {
    const found = findSecrets({ here: text }, { it: secret })
    assert.ok(found.includes(`it in here as ${way}`), `${text} passed`)
  }
  const { page } = await place.arrive()
  const readTraces = watchTraces(page)
  // Nothing may be found before planting, or the hits below could not be credited to the plants.
  assert.deepEqual(findSecrets(await readTraces(), { it: PHRASE }), [])
  for (const plant of Object.values(PLANTS)) await plant(page, PHRASE)
  const found = findSecrets(await readTraces(), { it: PHRASE })
  const places = Object.keys(PLANTS).map((name) => `it in ${name} as words`)
  // Compared by words alone, because the address bar and the cookie write spaces as %20. The whole
  // phrase does not match there, but four words in a row with gaps between them do.
  assert.deepEqual(
    found.filter((where) => where.endsWith('words')),
    places,
  )
})

const PASSPHRASE = 'correct horse battery'

/** Shows the private key, and seals it under the passphrase. */
async function reveal(page: Page): Promise<Uint8Array> {
  await page.goto(place.url + WALLET_BACKUP)
  await press(page, 'Verify & Reveal')
  const key = await page.getByRole('button', { name: 'Copy private key' }).textContent()
  // Sealing is part of the way on purpose: it brings the passphrase into the page, which is then
  // searched for it too.
  await sealBackup(page, PASSPHRASE)
  return Uint8Array.from(b58decode(key!))
}

/** Whatever is drawn from now on fails at the phrase. */
async function crash(page: Page) {
  await page.evaluate(() => {
    const lists = Array.prototype
    const { map } = lists
    const value = function (this: unknown[], ...given: Parameters<typeof map>) {
      // Twelve strings are taken for the phrase's words. Other lists go on to the real map, so the
      // rest of the page keeps working.
      if (this.length === 12 && typeof this[0] === 'string') throw new Error('Forced')
      return map.apply(this, given)
    }
    Object.defineProperty(lists, 'map', { value })
  })
  // The changed map draws nothing by itself. Ticking the box makes the screen draw again, and the
  // words vanishing shows that it crashed.
  await page.getByRole('checkbox').click()
  await page.getByRole('listitem').first().waitFor({ state: 'detached' })
}

const KEY = b58encode(BYTES)
/**
 * The first two ways return the phrase, which is then searched for as well. Importing a key
 * returns nothing, as there is no phrase.
 */
const ROADS_TO_A_KEY: [string, (page: Page) => Promise<string | void>][] = [
  ['making a wallet', createWallet],
  ['restoring a wallet', (page) => recover(page, 'Recovery Phrase', PHRASE).then(() => PHRASE)],
  ['importing a key', (page) => recover(page, 'Private Key', KEY)],
]

for (const [name, getKey] of ROADS_TO_A_KEY) {
  test(`${name} and revealing its key leaves no secret behind`, async () => {
    const { page } = await place.arrive(WALLET_SETUP, { reducedMotion: 'reduce' })
    const readTraces = watchTraces(page)
    // Waiting starts before the key is made, since the login may be over by the time getKey
    // returns.
    const login = page.waitForResponse(/\/api\/auth\/verify$/)
    const phrase = await getKey(page)
    const { token } = await (await login).json()
    const key = await reveal(page)

    // The first 32 bytes are sought on their own too: in base58 a part of the key does not appear
    // inside the whole. The token may travel in the authorization header to the backend, which
    // watchTraces leaves out, but nowhere else.
    const secrets = { key, seed: key.subarray(0, 32), passphrase: PASSPHRASE, token }
    const all = phrase ? { ...secrets, phrase } : secrets
    assert.deepEqual(findSecrets(await readTraces(), all), [])
  })
}

test('a screen that crashes over a phrase tells nobody', async () => {
  const { page } = await place.arrive(WALLET_SETUP, { reducedMotion: 'reduce' })
  const readTraces = watchTraces(page)
  const phrase = await createWallet(page)
  await crash(page)
  const traces = await readTraces()
  // Makes sure that the error did reach the console. Without it, finding no phrase there would say
  // nothing.
  assert.match(traces['the console']!, /Forced/)
  // What the crashed screen shows is not among the places watchTraces reads, so it is added by
  // hand.
  traces['the screen'] = await page.locator('body').innerText()
  assert.deepEqual(findSecrets(traces, { phrase }), [])
})
