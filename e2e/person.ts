// A person with a phone: the built web app in a real browser, against a backend of its own.
import { existsSync } from 'node:fs'
import { after, before } from 'node:test'
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core'

import { type Backend, startBackend } from '../backend/start'
import { ROADS } from '../scripts/build.mjs'
import { findChromium } from '../scripts/chromium.mjs'
import { serveWeb } from '../scripts/serveWeb.mjs'

const PHONE = { width: 360, height: 800 }

export interface Person {
  page: Page
  context: BrowserContext
  /** What the page's console reported as an error, and errors that nothing caught. */
  complaints: string[]
}

export interface Place {
  url: string
  backend: Backend
  /** Opens a fresh profile at the given path. */
  arrive(path?: string, options?: Parameters<Browser['newContext']>[0]): Promise<Person>
}

/** The running app for the tests of one file. */
export function usePlace(): Place {
  const place = {} as Place & { close: () => Promise<void> }
  before(async () => Object.assign(place, await openPlace()))
  after(() => place.close?.())
  return place
}

async function openPlace() {
  if (!existsSync(ROADS.webFolder)) throw new Error('No web build: run `npm run roads`')
  const host = new URL(ROADS.backendUrl).hostname
  const backend = await startBackend({ port: ROADS.backendPort, hosts: [host] })
  const site = await serveWeb(ROADS.webFolder, { backend: ROADS.backendUrl })
  const browser = await chromium.launch({ executablePath: findChromium() ?? undefined })

  async function close() {
    await browser.close()
    await site.stop()
    await backend.stop()
  }

  async function arrive(path = '/', options = {}): Promise<Person> {
    const context = await browser.newContext({
      viewport: PHONE,
      deviceScaleFactor: 2,
      hasTouch: true,
      timezoneId: 'Africa/Lagos',
      ...options,
    })
    // The compiler of these tests writes calls of this into functions, also those for the page.
    await context.addInitScript('globalThis.__name = (made) => made')
    const page = await context.newPage()
    const complaints: string[] = []
    page.on('pageerror', (error) => complaints.push(String(error)))
    page.on('console', (line) => line.type() === 'error' && complaints.push(line.text()))
    await page.goto(site.url + path)
    return { page, context, complaints }
  }

  return { url: site.url, backend, arrive, close }
}
