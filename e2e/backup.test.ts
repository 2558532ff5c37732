/*
 * Carries a wallet from one browser profile to another by its sealed backup alone. The first
 * profile makes the wallet, notes its address and seals the keys; the second opens the backup,
 * imports the private key it shows and must end at the same address.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'

import { usePlace } from './person'
import {
  createWallet,
  press,
  readAddress,
  recover,
  sealBackup,
  WALLET_BACKUP,
  WALLET_SETUP,
} from './steps'

/**
 * Filled in by a hook before the tests run, so place.url can be read inside a test but not at the
 * top of the file.
 */
const place = usePlace()

const PASSPHRASE = 'correct horse battery'

test('a sealed backup brings the wallet to a new phone, though not with a wrong passphrase', async () => {
  const { page } = await place.arrive(WALLET_SETUP, { reducedMotion: 'reduce' })
  await createWallet(page)
  await page.goto(place.url + WALLET_BACKUP)
  const address = await readAddress(page)
  await press(page, 'Verify & Reveal')
  const backup = await sealBackup(page, PASSPHRASE)

  const { page: newPhone } = await place.arrive(WALLET_BACKUP, { reducedMotion: 'reduce' })
  // The line breaks around the backup stand for what a careless paste brings along.
  await newPhone.getByLabel('Paste your encrypted keystore here').fill(`\n${backup}\n`)
  // Closes the dialog before returning its title, so that the next try does not read the old
  // answer.
  const open = async (passphrase: string) => {
    await newPhone.getByLabel('Backup passphrase', { exact: true }).fill(passphrase)
    await press(newPhone, 'Decrypt Backup')
    const answer = newPhone.getByRole('dialog')
    await answer.waitFor()
    const title = await answer.getAttribute('aria-label')
    await press(newPhone, 'OK')
    return title
  }
  assert.match((await open('correct house battery'))!, /^Restore failed\. Wrong passphrase/)
  assert.match((await open(PASSPHRASE))!, /^Backup decrypted/)
  const key = await newPhone.getByRole('button', { name: 'Copy private key' }).textContent()

  await newPhone.goto(place.url + WALLET_SETUP)
  await recover(newPhone, 'Private Key', key!)
  await newPhone.goto(place.url + WALLET_BACKUP)
  assert.equal(await readAddress(newPhone), address)
})
