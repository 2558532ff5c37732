// One command, one address: the world around the app, then the app.
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { createServer } from 'node:net'
import { networkInterfaces } from 'node:os'
import { createInterface } from 'node:readline'

import { ensureInstalled, ROOT } from './install.mjs'

/**
 * Unset, empty, zero and non-numeric values are all falsy after Number(), so each falls back to
 * the default.
 */
const APP_PORT = Number(process.env.KESRO_APP_PORT || 8081)
const BACKEND_PORT = Number(process.env.KESRO_BACKEND_PORT || 4700)

const USAGE = `npm start                 the app in this machine's browser
npm start -- --phone      also for an Android phone on the same network
npm start -- --fresh      with an empty backend

KESRO_APP_PORT and KESRO_BACKEND_PORT name other ports than 8081 and 4700.`

const flags = process.argv.slice(2)
/**
 * --help counts as unknown too, which is how it reaches the usage text: it exits with 0, a
 * mistyped flag with 2.
 */
const unknown = flags.filter((flag) => !['--phone', '--fresh'].includes(flag))
if (unknown.length > 0) {
  console.log(USAGE)
  process.exit(unknown.includes('--help') ? 0 : 2)
}
const isForPhone = flags.includes('--phone')

// The browser would open whatever else answers there.
for (const [name, port] of Object.entries({
  KESRO_APP_PORT: APP_PORT,
  KESRO_BACKEND_PORT: BACKEND_PORT,
})) {
  try {
    // A port in use makes the server emit 'error', which rejects once() and leads to the catch.
    const probe = createServer().listen(port)
    await once(probe, 'listening')
    probe.close()
  } catch {
    console.error(
      `Port ${port} is in use. If Kesro runs already, stop it first; or name another port: ` +
        `${name}=${port + 10} npm start`,
    )
    process.exit(1)
  }
}

ensureInstalled()

const children = []
let isStopping = false

/**
 * The flag is set before the children are killed, so their exit handlers return early and the
 * first caller's code stands. Setting exitCode rather than calling exit() lets Node end by itself
 * once the children are gone.
 */
function stop(code) {
  if (isStopping) return
  isStopping = true
  for (const child of children) child.kill('SIGTERM')
  process.exitCode = code
}
process.on('SIGINT', () => stop(0))
process.on('SIGTERM', () => stop(0))

function run(name, args, options) {
  const child = spawn(process.execPath, args, { cwd: ROOT, ...options })
  children.push(child)
  child.on('exit', (code) => {
    if (isStopping) return
    console.error(`${name} has stopped${code ? ` (${code})` : ''}.`)
    // A child that ends unasked counts as a failure even with code 0, and a signal gives null;
    // both become 1.
    stop(code || 1)
  })
  return child
}

function ownNetworkAddress() {
  const all = Object.values(networkInterfaces()).flat()
  return all.find((one) => one?.family === 'IPv4' && !one.internal)?.address
}

function startBackend(lanAddress) {
  const args = ['--import', 'tsx', 'backend/main.ts', '--port', String(BACKEND_PORT)]
  if (flags.includes('--fresh')) args.push('--fresh')
  if (lanAddress) args.push('--host', lanAddress)
  const backend = run('The local backend', args, { stdio: ['ignore', 'pipe', 'inherit'] })
  // Resolves with the address the backend prints in its ready line. Other lines pass through to
  // the console, and reading goes on after that, so the pipe can't fill up and block the backend.
  return new Promise((resolve) => {
    createInterface({ input: backend.stdout }).on('line', (line) => {
      const ready = /^Kesro backend ready: (\S+)/.exec(line)
      if (ready) resolve(ready[1])
      else console.log(line)
    })
  })
}

/** Asks for the page and its scripts once, so that the first person to open it needn't wait. */
async function warmUp(address) {
  // Until the server answers, fetch throws and the loop tries again after 300 ms. A script
  // answered with an error status is printed, cut to 2000 characters, and not retried.
  while (!isStopping) {
    try {
      const page = await (await fetch(address)).text()
      for (const [, source] of page.matchAll(/<script src="([^"]+)"/g)) {
        const script = await fetch(new URL(source, address))
        const text = await script.text()
        if (!script.ok) console.error(text.slice(0, 2000))
      }
      return
    } catch {
      await new Promise((resolve) => setTimeout(resolve, 300))
    }
  }
}

const lanAddress = isForPhone ? ownNetworkAddress() : undefined
if (isForPhone && !lanAddress) {
  console.error('This machine is on no network that a phone could reach it over.')
  process.exit(1)
}

/**
 * The backend must come first, because its address goes into the app server's environment below.
 */
const backendUrl = await startBackend(lanAddress)
const expo = run(
  'The app server',
  [
    'node_modules/expo/bin/cli',
    'start',
    '--port',
    String(APP_PORT),
    isForPhone ? '--lan' : '--localhost',
  ],
  {
    stdio: isForPhone ? 'inherit' : ['ignore', 'pipe', 'inherit'],
    env: {
      ...process.env,
      EXPO_NO_TELEMETRY: '1',
      EXPO_PUBLIC_LOCAL_BACKEND_URL: backendUrl,
    },
  },
)
// What the bundler says while it starts is noise; from then on it tells of faults in the code.
let isReady = false
// With --phone the child inherits the terminal and expo.stdout is null, hence the ?. here.
// Otherwise early output is read and dropped.
expo.stdout?.on('data', (text) => isReady && process.stdout.write(text))

const address = `http://localhost:${APP_PORT}`
console.log('Preparing the app ...')
await warmUp(address)
// warmUp also returns when a stop cuts it short, and then nothing is ready to announce.
if (!isStopping) {
  isReady = true
  console.log(`\n  Kesro is ready: ${address}\n`)
  console.log(
    isForPhone
      ? `  On an Android phone: open Expo Go and enter exp://${lanAddress}:${APP_PORT}\n`
      : '  On an Android phone: stop this, run  npm start -- --phone  and open the address it prints in Expo Go.\n',
  )
}
