// npm run bench          the first load beside an empty app's, then the keys beside bare derivation
// npm run bench -- 21    the same with 21 rounds: for a machine that has much else to do
//
// What is compared takes turns within one run, so that the machine's noise falls on both alike.
import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

import { ensureInstalled, ROOT } from './install.mjs'

// Has to come before the imports below. They are dynamic because static ones would be resolved
// first, when packages such as playwright-core may not be installed yet.
ensureInstalled()
const { chromium } = await import('playwright-core')
const { BUILDS, ROADS, runQuietly } = await import('./build.mjs')
const { ensureChromium } = await import('./chromium.mjs')
const { timeKeys } = await import('./benchKeys.mjs')
const { serveWeb } = await import('./serveWeb.mjs')

/**
 * With an odd number the median is the true middle; with an even one it is the upper of the two
 * middle values.
 */
const ROUNDS = Number(process.argv[2] || 9)
const FOLDER = join(ROOT, '.local', 'bench')
/**
 * Latency is in milliseconds and throughput in bytes per second, hence the division by 8: 1.6
 * Mbit/s becomes 200,000 bytes.
 */
const SLOW = {
  latency: 150,
  downloadThroughput: (1.6 * 1000 * 1000) / 8,
  uploadThroughput: (0.75 * 1000 * 1000) / 8,
  offline: false,
}
const SLOW_PROCESSOR = 4

function buildKesro() {
  return built('Kesro', runQuietly(BUILDS.web.run, BUILDS.web.env), ROADS.webFolder)
}

/**
 * Writes a minimal app with one line of text and builds it with the same command as the real one,
 * so that what differs is the app and not the way it was built.
 */
function buildEmptyApp() {
  const folder = join(FOLDER, 'empty')
  const expo = {
    name: 'empty',
    slug: 'empty',
    web: { bundler: 'metro', output: 'single' },
    plugins: ['expo-router'],
  }
  const files = {
    'package.json': JSON.stringify({ name: 'empty', main: 'expo-router/entry' }),
    'app.json': JSON.stringify({ expo }),
    'metro.config.js': `
      const config = require('expo/metro-config').getDefaultConfig(__dirname)
      config.watchFolders = [${JSON.stringify(join(ROOT, 'node_modules'))}]
      module.exports = config`,
    'babel.config.js': `module.exports = { presets: ['babel-preset-expo'] }`,
    'app/index.js': `
      import { Text } from 'react-native'
      export default () => <Text>Hello</Text>`,
  }
  rmSync(folder, { recursive: true, force: true })
  mkdirSync(join(folder, 'app'), { recursive: true })
  for (const [name, text] of Object.entries(files)) writeFileSync(join(folder, name), text)

  // The command names the CLI relative to the project, but here runs in the empty app's folder, so
  // that path is made absolute. The output folder stays relative and therefore lands inside the
  // empty app.
  const [node, cli, ...args] = BUILDS.web.run
  const run = runQuietly([node, join(ROOT, cli), ...args], BUILDS.web.env, folder)
  return built('The empty app', run, join(folder, 'dist', 'web'))
}

/**
 * Takes a build that is already running and resolves to its folder. A failed build ends the whole
 * process, since there would be nothing to compare.
 */
async function built(name, run, folder) {
  const { isGood, output } = await run
  if (isGood) return folder
  console.error(`${name} could not be built:\n${output}`)
  process.exit(1)
}

/** Runs before the page's own scripts: notes when modules run and when there is something to see. */
function watchStart() {
  const ranAt = []
  let define
  // The bundle's runtime assigns its module-defining function to this global. The setter catches
  // that and keeps a wrapper instead, so a time is noted when a module's factory runs, not when it
  // is defined. A module that is loaded but never required is thus not counted.
  Object.defineProperty(window, '__d', {
    configurable: true,
    get: () => define,
    set: (original) => {
      define = (factory, ...rest) => {
        function watched(...given) {
          ranAt.push(performance.now())
          return factory.apply(this, given)
        }
        return original(watched, ...rest)
      }
    },
  })

  // The browser's own figure leaves out what fades in.
  const isSeen = (element) => element.checkVisibility({ opacityProperty: true })
  const isPicture = (element) => element.tagName === 'IMG' && element.complete
  // Looks at leaves alone, because a parent's textContent also holds the text of descendants that
  // may be hidden.
  const hasText = (element) => element.childElementCount === 0 && element.textContent.trim()
  function look(nowMs) {
    const elements = [...document.querySelectorAll('#root *')]
    const isScreen = elements.some((element) =>
      // The picture that people see is drawn on the parent.
      isPicture(element) ? isSeen(element.parentElement) : hasText(element) && isSeen(element),
    )
    // Nothing to see yet, so it looks again at the next frame. The figures below are taken once,
    // at the first frame that shows something.
    if (!isScreen) return requestAnimationFrame(look)
    // Scripts still loading at this moment are left out. The encoded size counted below is the
    // compressed one, as it came over the network.
    const scripts = performance
      .getEntriesByType('resource')
      .filter((file) => file.initiatorType === 'script' && file.responseEnd < nowMs)
    // Setting this is also the signal that measure waits for. The first paint may be earlier than
    // the screen, as the page itself can paint before the app does.
    window.start = {
      paintMs: performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? nowMs,
      screenMs: nowMs,
      scriptKb: scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1000,
      modules: ranAt.filter((time) => time < nowMs).length,
    }
  }
  requestAnimationFrame(look)
}

async function measure(browser, url, isSlow) {
  // A new context starts with an empty cache, so every round is a first load.
  const context = await browser.newContext({ viewport: { width: 360, height: 800 } })
  const page = await context.newPage()
  if (isSlow) {
    const devtools = await context.newCDPSession(page)
    await devtools.send('Network.enable')
    await devtools.send('Network.emulateNetworkConditions', SLOW)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOW_PROCESSOR })
  }
  // Must be registered before the page is opened, or the bundle would define its modules
  // unwatched.
  await page.addInitScript(watchStart)
  await page.goto(url)
  const start = await (await page.waitForFunction(() => window.start)).jsonValue()
  await context.close()
  return start
}

function median(values) {
  // Sorts a copy, by number rather than as text. Of 9 values it takes index 4, the fifth.
  return [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)]
}

/**
 * Each row's values are two lists, the app's own and then the one it is held against. Medians of
 * 130 and 100 print as 130, 100 and a ratio of 1.30. The goal is only printed beside it; missing
 * it fails nothing.
 */
function printTable(title, names, rows) {
  const cells = (texts) => texts.map((text) => text.padStart(10)).join('')
  console.log(`\n${title.padEnd(52)}${cells([...names, 'ratio', 'goal'])}`)
  for (const { label, values, goal = '' } of rows) {
    const [own, floor] = values.map(median)
    const digits = own < 20 ? 1 : 0
    const texts = [own.toFixed(digits), floor.toFixed(digits), (own / floor).toFixed(2)]
    console.log(`${label.padEnd(52)}${cells([...texts, String(goal)])}`)
  }
}

const LOAD_ROWS = [
  { label: 'JavaScript before the first screen, kB gzipped', field: 'scriptKb', goal: 1.3 },
  { label: 'modules run before the first screen', field: 'modules', goal: 1.3 },
  { label: 'first text or picture painted, ms', field: 'paintMs', goal: 1.2 },
  { label: 'the same by the app itself, not its page, ms', field: 'screenMs' },
]

/**
 * The order of the sites decides the columns: the app first, the empty one second. Both are built
 * before anything is measured.
 */
async function compareLoads(browser) {
  const sites = [
    await serveWeb(await buildKesro(), { backend: ROADS.backendUrl }),
    await serveWeb(await buildEmptyApp()),
  ]
  for (const isSlow of [false, true]) {
    // One list of starts per site, filled in turns: app, empty, app, empty. Below, each row picks
    // its one field out of them.
    const seen = sites.map(() => [])
    for (let round = 0; round < ROUNDS; round++) {
      for (const [index, { url }] of sites.entries()) {
        seen[index].push(await measure(browser, url, isSlow))
      }
    }
    const title = isSlow
      ? `1.6 Mbit/s, 150 ms away, processor ${SLOW_PROCESSOR} times slower`
      : 'This machine as it is'
    const rows = LOAD_ROWS.map(({ field, ...row }) => ({
      ...row,
      values: seen.map((starts) => starts.map((start) => start[field])),
    }))
    printTable(title, ['Kesro', 'empty'], rows)
  }
  await Promise.all(sites.map((site) => site.stop()))
}

const browser = await chromium.launch({ executablePath: ensureChromium() })
try {
  await compareLoads(browser)
  printTable('Keys, ms', ['Kesro', 'bare'], await timeKeys(browser, join(FOLDER, 'keys')))
} finally {
  await browser.close()
}
