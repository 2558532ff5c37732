// The wallet's own key derivation, timed in the browser beside the same derivation done bare.
import { mkdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

import { build } from 'esbuild'

import { ROOT } from './install.mjs'
import { serveWeb } from './serveWeb.mjs'

// So many that the median is the derivation's own time, not the compiler's first look at it.
const ROUNDS = 40

/**
 * Source of the test page, bundled below. Each task is a pair, the wallet's own way first and the
 * bare one second, as the printed table expects. They hang on window because the timing function
 * is sent into the page and can reach them only there.
 */
const PAGE = `
import { scrypt as bareScrypt } from '@noble/hashes/scrypt.js'
import { generateMnemonic, keypairFromMnemonic } from '@/lib/wallet/keys/seedWallet'
import { scrypt } from '@/lib/wallet/keys/platformCrypto'

const bytes = (text) => new TextEncoder().encode(text)
const phrase = generateMnemonic()
const salt = bytes('mnemonic')
const cost = { N: 2 ** 14, r: 8, p: 1 }

async function barePbkdf2() {
  const key = await crypto.subtle.importKey('raw', bytes(phrase), 'PBKDF2', false, ['deriveBits'])
  const how = { name: 'PBKDF2', hash: 'SHA-512', salt, iterations: 2048 }
  await crypto.subtle.deriveBits(how, key, 512)
}

window.tasks = {
  restore: [() => keypairFromMnemonic(phrase), barePbkdf2],
  keystore: [
    () => scrypt(bytes('password'), salt, cost, 32),
    () => bareScrypt(bytes('password'), salt, { ...cost, dkLen: 32 }),
  ],
}
`

/** Runs in the page. Both take turns. */
async function timeInTurns({ name, rounds }) {
  const times = window.tasks[name].map(() => [])
  for (let round = 0; round < rounds; round++) {
    for (const [index, run] of window.tasks[name].entries()) {
      const started = performance.now()
      // Awaiting covers both kinds of task, those that return a promise and those that finish at
      // once.
      await run()
      times[index].push(performance.now() - started)
    }
  }
  return times
}

export async function timeKeys(browser, folder) {
  mkdirSync(folder, { recursive: true })
  // Files ending in .web.ts are tried first, so the wallet's modules resolve to their browser
  // variants where there are any. A browser has no process, so reads of process.env are replaced
  // by an empty object.
  await build({
    stdin: { contents: PAGE, resolveDir: ROOT, loader: 'ts' },
    bundle: true,
    minify: true,
    outfile: join(folder, 'page.js'),
    alias: { '@': ROOT },
    resolveExtensions: ['.web.ts', '.ts', '.js'],
    define: { 'process.env': '{}' },
  })
  // The script is a file of its own because the served content policy allows no inline ones.
  writeFileSync(join(folder, 'index.html'), '<!doctype html><script src="/page.js"></script>')

  // Served over localhost, which browsers treat as a secure context; crypto.subtle exists only in
  // those.
  const site = await serveWeb(folder)
  const page = await browser.newPage()
  await page.goto(site.url)
  const values = {}
  for (const name of ['restore', 'keystore']) {
    // The function is sent as text and sees nothing of this module, so the number of rounds
    // travels as an argument.
    values[name] = await page.evaluate(timeInTurns, { name, rounds: ROUNDS })
  }
  await page.close()
  await site.stop()
  return [
    { label: 'a phrase restored, beside PBKDF2', values: values.restore, goal: 2 },
    { label: 'a keystore opened, beside scrypt', values: values.keystore, goal: 1.2 },
  ]
}
