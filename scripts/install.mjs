// Brings a fresh clone to where every other command can start. Uses nothing but Node itself.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, writeFileSync } from 'node:fs'
import { createHash } from 'node:crypto'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

export const ROOT = dirname(dirname(fileURLToPath(import.meta.url)))
const OLDEST_NODE = 20

export function ensureInstalled() {
  const major = Number(process.versions.node.split('.')[0])
  if (major < OLDEST_NODE) {
    console.error(`Kesro needs Node ${OLDEST_NODE} or newer; this is ${process.version}.`)
    process.exit(1)
  }

  const lock = readFileSync(join(ROOT, 'package-lock.json'))
  const wanted = createHash('sha256').update(lock).digest('hex')
  const mark = join(ROOT, 'node_modules', '.kesro-installed')
  if (existsSync(mark) && readFileSync(mark, 'utf8') === wanted) return

  console.log('Installing the packages that Kesro is built with (a minute or two, once) ...')
  const install = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    cwd: ROOT,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (install.status !== 0) {
    console.error('The packages could not be installed. Check your connection, then try again.')
    process.exit(install.status ?? 1)
  }
  writeFileSync(mark, wanted)
}
