import assert from 'node:assert/strict'
import { test } from 'node:test'

import { usePlace } from './person'
import { createWallet, press, recover, WALLET_SETUP } from './steps'

const place = usePlace()

const BACKUP = '/settings/wallet-backup'
const PASSPHRASE = 'correct horse battery'

test('a sealed backup brings the wallet to a new phone, though not with a wrong passphrase', async () => {
  const { page } = await place.arrive(WALLET_SETUP, { reducedMotion: 'reduce' })
  await createWallet(page)
  await page.goto(place.url + BACKUP)
  const address = await page.getByRole('button', { name: 'Copy public key' }).textContent()
  await press(page, 'Verify & Reveal')
  await page.getByLabel(/^Backup passphrase \(/).fill(PASSPHRASE)
  await page.getByLabel('Confirm passphrase').fill(PASSPHRASE)
  await press(page, 'Create Encrypted Backup')
  const backup = await page.getByRole('button', { name: 'Copy encrypted backup' }).textContent()

  const { page: newPhone } = await place.arrive(BACKUP, { reducedMotion: 'reduce' })
  await newPhone.getByLabel('Paste your encrypted keystore here').fill(`\n${backup}\n`)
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
  await newPhone.goto(place.url + BACKUP)
  const restored = newPhone.getByRole('button', { name: 'Copy public key' })
  assert.equal(await restored.textContent(), address)
})
