// npm test          everything that must hold before a change lands
// npm run check     format, lint, types and unit tests
// npm run roads     the roads through the built web app, in a real browser
import { readdirSync } from 'node:fs'
import { join } from 'node:path'

import { ensureInstalled, ROOT } from './install.mjs'

ensureInstalled()
/**
 * Static imports would be evaluated before ensureInstalled() is called; these wait for it.
 */
const { BUILDS, runQuietly } = await import('./build.mjs')
const { ensureChromium } = await import('./chromium.mjs')

const bin = (name) => join('node_modules', '.bin', name)

/**
 * readdirSync gives paths relative to the folder, so it is put back in front: a/b.test.ts below
 * backend becomes backend/a/b.test.ts.
 */
function testsBelow(folder) {
  return readdirSync(join(ROOT, folder), { recursive: true })
    .filter((file) => file.endsWith('.test.ts'))
    .map((file) => join(folder, file))
}

const nodeTests = (folder, ...flags) => [
  process.execPath,
  ...['--import', 'tsx', '--test', ...flags],
  ...testsBelow(folder),
]

const CHECKS = [
  { name: 'format', run: [bin('prettier'), '--check', '--log-level', 'warn', '.'] },
  { name: 'lint', run: [bin('eslint'), '.', '--max-warnings', '0'] },
  { name: 'types, phone', run: [bin('tsc'), '-p', 'tsconfig.json'] },
  { name: 'types, browser', run: [bin('tsc'), '-p', 'tsconfig.web.json'] },
  { name: 'unit tests, app', run: [bin('jest')] },
  { name: 'unit tests, backend', run: nodeTests('backend') },
]
const WEB = { name: 'web build', ...BUILDS.web }
const ANDROID = { name: 'Android bundle', ...BUILDS.android }

function roads() {
  const chromium = ensureChromium()
  return {
    name: 'browser roads',
    // One after the other: they share the backend's address, which is written into the build.
    run: nodeTests('e2e', '--test-concurrency=1'),
    env: { KESRO_CHROMIUM: chromium },
  }
}

let passed = 0
let failed = 0

async function step({ name, run, env }) {
  const { isGood, output, seconds } = await runQuietly(run, env)
  if (isGood) passed++
  else failed++
  console.log(`${isGood ? 'ok    ' : 'FAILED'} ${name} (${seconds.toFixed(0)} s)`)
  // Picks the count lines of Node's test runner, such as "# pass 12", and Jest's "Tests:" line. A
  // good step shows only these, a failed one its whole output.
  const summary = /^(# (tests|pass|fail) \d+|ℹ (tests|pass|fail) \d+|Tests: .*)$/gm
  const shown = isGood ? (output.match(summary) ?? []).join('\n') : output
  if (shown) console.log(shown.trim().replace(/^/gm, '       '))
  return isGood
}

/**
 * Ends at the first failure; the steps after it neither run nor count as passed or failed.
 */
async function inTurn(steps) {
  for (const one of steps) if (!(await step(one))) return false
  return true
}

const WHAT = {
  // roads() calls ensureChromium before any check starts. The checks then run side by side with
  // the two builds, which take turns. The browser roads come last, and only if nothing failed,
  // since they need the finished web build.
  all: async () => {
    const road = roads()
    await Promise.all([...CHECKS.map(step), inTurn([WEB, ANDROID])])
    if (failed === 0) await step(road)
  },
  check: () => Promise.all(CHECKS.map(step)),
  roads: () => inTurn([WEB, roads()]),
}

await WHAT[process.argv[2] ?? 'all']()
console.log(`\n${passed} passed, ${failed} failed`)
process.exitCode = failed === 0 ? 0 : 1
