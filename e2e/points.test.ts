/*
 * Makes a wallet under three kinds of server behaviour and compares the points booked in the
 * database with those remembered in the browser. Both are read after the fault is lifted and the
 * app is opened again.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'

import type { Fault } from '../backend/faults'
import { usePlace } from './person'
import { createWallet, readAddress, WALLET_BACKUP, WALLET_SETUP } from './steps'

const place = usePlace()

/**
 * The last two numbers are points in the database and on the device. With the server away they
 * part, 0 and 3; after a refusal the device keeps nothing either.
 */
const DAYS: [server: string, fault: Fault | null, booked: number, remembered: number][] = [
  ['answers', null, 3, 3],
  ['is away', { route: '* /*', kind: 'cutBefore' }, 0, 3],
  ['refuses', { route: 'POST /api/points/award', kind: 'fail', status: 403 }, 0, 0],
]

for (const [server, fault, booked, remembered] of DAYS) {
  test(`the first login of the day counts once when the server ${server}`, async () => {
    const { page } = await place.arrive(WALLET_SETUP, { reducedMotion: 'reduce' })
    if (fault) place.backend.faults.add(fault)
    // Listening starts before the wallet is made, since the line may be logged before createWallet
    // returns.
    const isSettled = page.waitForEvent('console', (line) => line.text().startsWith('[Points]'))
    await createWallet(page)
    await isSettled
    // The server's word comes first, what the device remembers of it a moment later.
    if (remembered) {
      // Without this wait the page load below could come before the record is written.
      await page.waitForFunction(() =>
        Object.keys(localStorage).some((item) => item.startsWith('@kesro/pts/')),
      )
    }
    place.backend.faults.clear()

    // Opened again, with the server back.
    await page.goto(place.url + WALLET_BACKUP, { waitUntil: 'networkidle' })
    const address = await readAddress(page)
    const { rows } = await place.backend.world.database.query<{ points: number }>(
      'select points from point_awards where wallet_address = $1',
      [address],
    )
    assert.equal(
      rows.reduce((sum, { points }) => sum + points, 0),
      booked,
    )
    // The key holds just the first 16 characters of the address. A missing record counts as 0
    // points.
    const record = await page.evaluate(
      (wallet) => localStorage.getItem(`@kesro/pts/${wallet}`),
      address!.slice(0, 16),
    )
    assert.equal(JSON.parse(record ?? '{"totalPoints":0}').totalPoints, remembered)
  })
}
