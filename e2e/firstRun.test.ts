/*
 * Walks through the first run as a newcomer: making a wallet, saving the phrase, choosing a region
 * and a language. The page is then loaded again, and the phrase typed into a second profile, to
 * see that address and text direction hold. The region is checked in the backend's database, not
 * on the screen.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Page } from 'playwright-core'

import { usePlace } from './person'
import {
  chooseHome,
  createWallet,
  readAddress,
  recover,
  savePhrase,
  WALLET_BACKUP,
  WALLET_SETUP,
} from './steps'

const place = usePlace()
const STILL = { reducedMotion: 'reduce' } as const

/**
 * An empty dir attribute counts as left to right, the browser's default.
 */
const direction = (page: Page) => page.evaluate(() => document.documentElement.dir || 'ltr')

/** The wallets that chose this region, by the database. */
async function walletsOf(region: string): Promise<string[]> {
  const { rows } = await place.backend.world.database.query<{ wallet: string }>(
    'select wallet from account_regions where region = $1 order by updated_at',
    [region],
  )
  return rows.map(({ wallet }) => wallet)
}

/**
 * Loads the backup screen anew, so the address comes from what the device has kept, and the page
 * is left standing there.
 */
async function addressOf(page: Page): Promise<string | null> {
  await page.goto(place.url + WALLET_BACKUP)
  return readAddress(page)
}

test('a newcomer makes a wallet, meets the Elder and is the same person tomorrow and on a new phone', async () => {
  const { page, complaints } = await place.arrive('/', STILL)
  await page.getByText('The Voice of the Global South').waitFor()
  const phrase = await createWallet(page)
  assert.equal(phrase.split(' ').length, 12)
  await savePhrase(page)
  await chooseHome(page, 'Middle East', 'Arabic')
  assert.equal(await direction(page), 'rtl')

  await page.goto(place.url)
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  assert.equal(await direction(page), 'rtl')
  const address = await addressOf(page)
  // The region chosen as Middle East is stored as mena, and no other wallet may stand under it.
  assert.deepEqual(await walletsOf('mena'), [address])
  await page.goto(`${place.url}/(onboarding)/region`)
  await chooseHome(page, 'Caribbean', 'English')
  assert.equal(await direction(page), 'ltr')
  assert.deepEqual(await walletsOf('caribbean'), [address])
  // Covers everything the first phone did up to here, reloads included.
  assert.deepEqual(complaints, [])

  const { page: newPhone } = await place.arrive(WALLET_SETUP, STILL)
  // Each space becomes two spaces and a line break, with more around the whole, as in a phrase
  // copied from a note. The import has to see through that.
  await recover(newPhone, 'Recovery Phrase', `\n ${phrase.replace(/ /g, '  \n')}\n`)
  assert.equal(await addressOf(newPhone), address)
})

test('a wallet is made and kept while no server answers', async () => {
  // Set before the person arrives, so even the first load gets nothing from the backend. The app's
  // own files come from a separate server and still load.
  place.backend.faults.add({ route: '* /*', kind: 'stall' })
  const { page } = await place.arrive(WALLET_SETUP, STILL)
  await createWallet(page)
  await savePhrase(page)
  await chooseHome(page, 'Pacific', 'English')
  await page.goto(place.url)
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  place.backend.faults.clear()
})
