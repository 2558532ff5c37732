// Brings a fresh clone to where every other command can start. Uses nothing but Node itself.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'

export const ROOT = dirname(dirname(fileURLToPath(import.meta.url)))
const OLDEST_NODE = 20

/** Whether every package stands in the version of the lock file, by npm's own record of its work. */
function isInstalled() {
  const record = join(ROOT, 'node_modules', '.package-lock.json')
  if (!existsSync(record)) return false
  const { packages: found } = JSON.parse(readFileSync(record, 'utf8'))
  const { packages: wanted } = JSON.parse(readFileSync(join(ROOT, 'package-lock.json'), 'utf8'))
  return Object.entries(wanted).every(([place, { version, optional }]) =>
    // Optional ones are left out where they don't fit the machine. The project itself has no place.
    found[place] ? found[place].version === version : optional || !place,
  )
}

export function ensureInstalled() {
  const major = Number(process.versions.node.split('.')[0])
  if (major < OLDEST_NODE) {
    console.error(`Kesro needs Node ${OLDEST_NODE} or newer; this is ${process.version}.`)
    process.exit(1)
  }

  if (isInstalled()) return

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
}
