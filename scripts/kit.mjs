// npm run kit       every shared widget on one page, for whoever builds screens of them
import { spawn } from 'node:child_process'
import { join } from 'node:path'

import { ensureInstalled, ROOT } from './install.mjs'

const PORT = process.env.KESRO_KIT_PORT || '8083'

ensureInstalled()
console.log(`\n  The kit will be at http://localhost:${PORT} in a moment.\n`)
const expo = spawn(
  process.execPath,
  ['node_modules/expo/bin/cli', 'start', '--localhost', '--port', PORT],
  {
    cwd: ROOT,
    stdio: 'inherit',
    env: {
      ...process.env,
      EXPO_NO_TELEMETRY: '1',
      EXPO_OVERRIDE_METRO_CONFIG: join(ROOT, 'scripts', 'kitMetro.js'),
    },
  },
)
process.on('SIGTERM', () => expo.kill())
expo.on('exit', (code) => (process.exitCode = code ?? 0))
