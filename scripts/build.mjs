// The two bundles that people get: the page for the browser and the phone's bytecode.
import { spawn } from 'node:child_process'
import { join } from 'node:path'

import { ROOT } from './install.mjs'

/** Where the browser roads run their own backend, beside one that may be in use. */
export const ROADS = {
  backendPort: 4750,
  backendUrl: 'http://127.0.0.2:4750',
  webFolder: join(ROOT, 'dist', 'web'),
}

const EXPO = join('node_modules', 'expo', 'bin', 'cli')

/** A build that stays on this machine: its addresses may be local ones. */
const LOCAL_BUILD = { EXPO_NO_TELEMETRY: '1', KESRO_LOCAL_BUILD: '1', CI: '1' }

export const BUILDS = {
  web: {
    run: [process.execPath, EXPO, 'export', '-p', 'web', '--output-dir', 'dist/web'],
    env: { ...LOCAL_BUILD, EXPO_PUBLIC_LOCAL_BACKEND_URL: ROADS.backendUrl },
  },
  android: {
    run: [process.execPath, EXPO, 'export', '-p', 'android', '--output-dir', 'dist/android'],
    env: LOCAL_BUILD,
  },
}

/** Runs a command; its output is kept back and returned with how it ended. */
export function runQuietly([command, ...args], env = {}, folder = ROOT) {
  return new Promise((resolve) => {
    const started = Date.now()
    const child = spawn(command, args, { cwd: folder, env: { ...process.env, ...env } })
    let output = ''
    child.stdout.on('data', (text) => (output += text))
    child.stderr.on('data', (text) => (output += text))
    child.on('error', (error) => (output += error.message))
    child.on('close', (code) => {
      resolve({ isGood: code === 0, output, seconds: (Date.now() - started) / 1000 })
    })
  })
}
