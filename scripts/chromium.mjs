// Finds the browser that the roads are walked in, and installs it where the machine offers a way.
import { spawnSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

/**
 * Goes folder by folder, so an earlier folder in PATH wins over an earlier name in the list.
 */
function onPath(names) {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    for (const name of names) {
      const file = join(folder, name)
      try {
        accessSync(file, constants.X_OK)
        return file
      } catch {
        // Not here.
      }
    }
  }
  return null
}

export function findChromium() {
  // A path set in the environment goes first and is returned without a look at whether it exists.
  return process.env.KESRO_CHROMIUM || onPath(NAMES)
}

/**
 * Returns a path or ends the process, so callers need not handle a missing browser.
 */
export function ensureChromium() {
  const found = findChromium()
  if (found) return found

  // Windows has no getuid; the result is then undefined and the installation is skipped.
  const isRoot = process.getuid?.() === 0
  if (isRoot && onPath(['apt-get'])) {
    console.log('Installing Chromium for the browser tests ...')
    spawnSync('apt-get', ['update', '-qq'], { stdio: 'ignore' })
    spawnSync('apt-get', ['install', '-y', '-qq', 'chromium'], {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    })
    // Searching again, not apt-get's exit status, decides whether the installation worked.
    const installed = findChromium()
    if (installed) return installed
  }
  console.error(
    'The browser tests need Chromium. Install it (on Debian: sudo apt-get install chromium) or ' +
      'name an installed one in KESRO_CHROMIUM, then try again.',
  )
  process.exit(1)
}
