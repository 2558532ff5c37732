// What people do on the way through the app, by the names that they read or hear.
import type { Page } from 'playwright-core'

/** Where the first run begins, past the opening pictures. */
export const WALLET_SETUP = '/(onboarding)/wallet'

export const press = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).click()

/** The recovery phrase as it is read off the screen, word by word. */
export async function readPhrase(page: Page): Promise<string> {
  const words = page.getByRole('listitem')
  await words.first().waitFor()
  return (await words.allTextContents()).map((text) => text.replace(/^\d+/, '')).join(' ')
}

export async function createWallet(page: Page): Promise<string> {
  await press(page, 'Create with Seed Phrase')
  return readPhrase(page)
}

export async function savePhrase(page: Page) {
  await press(page, 'Continue')
  await press(page, "I've Saved It")
}

export async function recover(page: Page, kind: 'Recovery Phrase' | 'Private Key', secret: string) {
  await press(page, 'Import Existing Wallet')
  await page.getByRole('radio', { name: kind }).click()
  await page.getByRole('textbox').fill(secret)
  await press(page, 'Recover Wallet')
  await press(page, 'OK')
}

/** Where a wallet's keys are shown and sealed. */
export const WALLET_BACKUP = '/settings/wallet-backup'

export const readAddress = (page: Page) =>
  page.getByRole('button', { name: 'Copy public key' }).textContent()

/** The backup that the person would copy. The keys must have been revealed. */
export async function sealBackup(page: Page, passphrase: string) {
  await page.getByLabel(/^Backup passphrase \(/).fill(passphrase)
  await page.getByLabel('Confirm passphrase').fill(passphrase)
  await press(page, 'Create Encrypted Backup')
  return page.getByRole('button', { name: 'Copy encrypted backup' }).textContent()
}

export async function chooseHome(page: Page, region: string, language: string) {
  await page.getByRole('radio', { name: region }).click()
  await press(page, 'Continue')
  await page.getByRole('radio', { name: language }).click()
  await press(page, 'Continue')
  await press(page, 'Enter Kesro')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
}
