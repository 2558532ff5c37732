/*
 * Talks with the Elder through the chat field and checks both what the page shows and what the
 * backend was asked for. The tests share one backend: they add faults to its model routes, and its
 * request log tells which were called, when and with what status. A test starts watching just
 * before the question it cares about, so that earlier traffic does not count.
 */
import assert from 'node:assert/strict'
import { afterEach, test } from 'node:test'
import type { Page } from 'playwright-core'

import { usePlace } from './person'
import { chooseHome } from './steps'

const place = usePlace()
// The backend outlives each test, and a fault left standing would reach into the next one.
afterEach(() => place.backend.faults.clear())

const STILL = { reducedMotion: 'reduce' } as const

const FAST = '/functions/v1/glm-proxy'
const SERVER = '/api/proxy/cohere/chat'
const EDGE = '/functions/v1/cohere-proxy'
const MODELS = [FAST, SERVER, EDGE]

/** Gives what the backend has been asked for since, as far as `isMeant` says. */
function watchRequests(isMeant: (path: string) => boolean) {
  // Only the count is fixed now. The log is cut when the returned function is called, so one
  // watcher can be read again and again and sees more each time.
  const earlier = place.backend.requests.entries.length
  return () => place.backend.requests.entries.slice(earlier).filter(({ path }) => isMeant(path))
}

const isModel = (path: string) => MODELS.includes(path)

function breakModels(fault: { kind: 'fail' } | { kind: 'stall'; ms: number }) {
  for (const path of MODELS) place.backend.faults.add({ route: `POST ${path}`, ...fault })
}

/**
 * Returns once Enter is pressed, without waiting for an answer, so that a test can look at the
 * time in between.
 */
async function say(page: Page, words: string) {
  const field = page.getByRole('textbox', { name: 'Ask the Elder' })
  await field.fill(words)
  await field.press('Enter')
}

/** The Elder's answer, once it is there. */
async function ask(page: Page, question: string, answer: RegExp): Promise<string> {
  await say(page, question)
  return (await page.getByText(answer).first().textContent())!
}

const openElder = (page: Page) => page.getByRole('tab', { name: 'AI' }).click()

test('an Elder knows the price of gold, goes on from there and reads aloud', async () => {
  const { page } = await place.arrive('/ai', STILL)
  await ask(page, 'good morning', /^Welcome, sit down beside me/)

  const feeds = watchRequests((path) => path.startsWith('/feeds/'))
  await ask(page, 'what is the price of gold', /^Gold stands at \$4,210 /)
  // Sorted, because the order in which the feeds are asked does not matter here. Which feeds are
  // asked does: one more or one less fails the test.
  assert.deepEqual(
    feeds()
      .map(({ path }) => path.replace('/feeds/', ''))
      .sort(),
    [
      'api.duckduckgo.com/',
      'api.gold-api.com/price/XAG',
      'api.gold-api.com/price/XAU',
      'en.wikipedia.org/api/rest_v1/page/summary/price%20of%20gold',
    ],
  )
  // This question names no subject, so the answer has to come from the gold question before it.
  await ask(page, 'why?', /choose a question with a date/)
  const advice = await ask(page, 'Tell me everything about the naira', /who needs dollars/)
  assert.ok(advice.length >= 1000, `${advice.length} characters`)

  // Not awaited yet: the promise resolves when the page calls speak, which happens after the click
  // below. Awaiting it here would wait forever. The replacement makes no sound and reports no end,
  // so the reading lasts until it is stopped.
  const said = page.evaluate(
    () => new Promise((resolve) => (speechSynthesis.speak = ({ text }) => resolve(text))),
  )
  await page.getByRole('button', { name: 'Read aloud' }).last().click()
  // No more than the first 1400 characters are read aloud; a shorter answer is read whole.
  assert.equal(await said, advice.slice(0, 1400))
  await page.getByRole('button', { name: 'Stop reading aloud' }).click()
  await page.getByRole('button', { name: 'Stop reading aloud' }).waitFor({ state: 'detached' })
})

test('with every model down, each is asked in its turn and the Elder apologises', async () => {
  const { page } = await place.arrive('/ai', STILL)
  const requests = watchRequests(isModel)
  breakModels({ kind: 'fail' })
  await ask(page, 'good morning', /^Dava Zir is having trouble connecting right now\./)

  // Three routes make five requests: the edge route is asked twice running, and the fast one once
  // more at the end.
  assert.deepEqual(
    requests().map(({ path }) => path),
    [FAST, SERVER, EDGE, EDGE, FAST],
  )
  // The two tries at the edge route must lie at least 900 ms apart, so the second is not sent at
  // once.
  const [first, second] = requests().filter(({ path }) => path === EDGE)
  assert.ok(second!.at - first!.at >= 900)
})

test('a model that hangs is given ten seconds, and its late answer never shows', async () => {
  const { page } = await place.arrive('/ai', STILL)
  const requests = watchRequests(isModel)
  // Twelve seconds is longer than the page waits, yet short enough for the answer to arrive while
  // the test is still looking.
  breakModels({ kind: 'stall', ms: 12_000 })
  await say(page, 'good morning')
  const start = Date.now()
  await page
    .getByText(/^Dava Zir is having trouble connecting/)
    .first()
    .waitFor()
  const seconds = (Date.now() - start) / 1000
  // The upper bound shows that the ten seconds cover the whole question. Ten for each of three
  // models would come to thirty.
  assert.ok(seconds > 9.5 && seconds < 11, `${seconds} s`)

  // About 10 s have passed and 3 more make 13, so the answer held back for 12 s has been sent. The
  // status 200 proves it, and only then does its absence from the page mean anything.
  await page.waitForTimeout(3000)
  assert.equal(requests()[0]!.status, 200)
  assert.equal(await page.getByText('sit down beside me').count(), 0)
})

test('each Elder speaks their language, and an answer stays with the one who was asked', async () => {
  const { page } = await place.arrive('/(onboarding)/region', STILL)
  await chooseHome(page, 'East Africa', 'Swahili')
  await openElder(page)
  await ask(page, 'Bei ya dhahabu ni kiasi gani?', /dhahabu \$4,210/)

  const requests = watchRequests(isModel)
  // One time only, so that the Swahili question uses up the delay and the later Arabic one is not
  // held back.
  place.backend.faults.add({ route: `POST ${SERVER}`, kind: 'stall', ms: 5_000, times: 1 })
  await say(page, 'Habari za asubuhi')
  await page.getByText('Gathering wisdom...').waitFor()
  // Steps back through the history instead of loading an address, which would start the app afresh
  // and drop the question still pending.
  for (const screen of ['home', 'language', 'region']) {
    await page.goBack()
    await page.waitForURL(new RegExp(`/${screen}`))
  }
  await chooseHome(page, 'Middle East', 'Arabic')
  await openElder(page)
  await ask(page, 'ما سعر الذهب؟', /الذهب \$4,210/)
  // The first request to this route is the delayed one. It must have been answered, or the missing
  // Swahili words below would prove nothing.
  assert.equal(requests().find(({ path }) => path === SERVER)?.status, 200)
  assert.equal(await page.getByText('Karibu').count(), 0)
  assert.equal(await page.getByText('Mama Zurazu').count(), 0)
})
