/*
 * Runs the wallet, recover and backup screens inside the real region and wallet providers, with
 * keys derived for real and only the edges of the app replaced. The fake store's items show what
 * was written, and the mocked router and dialog record where the app went and what it asked. The
 * last group repeats each road to a wallet with one storage write after another going wrong, and
 * checks that the wallet on the device is the one the person was given. Storage, recorded calls
 * and logs are emptied before each test.
 */
import { act, configure, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { router } from 'expo-router'
import type { ReactNode } from 'react'

import { b58encode } from '@/lib/core/base58'
import { RegionProvider } from '@/lib/core/region/RegionProvider'
import { systemDialog } from '@/lib/ui/systemDialog'
import { failAtWrite, type Fault, items, restart } from '@/lib/wallet/fakeSecureStore'
import { keypairFromSeed } from '@/lib/wallet/keys/keypair'
import BackupPhraseScreen from '@/lib/wallet/onboarding/BackupPhraseScreen'
import RecoverScreen from '@/lib/wallet/onboarding/RecoverScreen'
import WalletScreen from '@/lib/wallet/onboarding/WalletScreen'
import { keypairFromMnemonic, retrieveKeypair, storeKeypair } from '@/lib/wallet/keys/seedWallet'
import { readStoredWallet } from '@/lib/wallet/storedWallet'
import { WalletProvider } from '@/lib/wallet/WalletProvider'

// The same module from which this test imports items and failAtWrite, so the test sees and
// disturbs the very store that the app writes to.
jest.mock('@/lib/core/secureStore', () => require('../fakeSecureStore'))
jest.mock('@/lib/ui/systemDialog')
jest.mock('@/lib/core/session', () => ({ registerSigner() {}, clearSession() {} }))
jest.mock('@/lib/wallet/onWallet', () => ({ announceWallet() {} }))
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
)
// Nothing really navigates: a screen stays mounted after its work, and the tests read the recorded
// routes instead.
jest.mock('expo-router', () => ({
  Redirect: () => null,
  router: { navigate: jest.fn(), replace: jest.fn() },
}))

// Keys are derived for real, and a busy machine takes its time.
jest.setTimeout(60_000)
configure({ asyncUtilTimeout: 10_000 })

/**
 * Eleven times "abandon" and then "about" is a well-known test phrase with a valid checksum.
 * Twelve times "abandon" fails that checksum, which the refusal test below makes use of.
 */
const PHRASE = `${'abandon '.repeat(11)}about`
/**
 * Made from a fixed seed, so the wallet that is "already here" has the same address in each run.
 */
const old = keypairFromSeed(new Uint8Array(32).fill(1))
const oldAddress = old.publicKey.toBase58()

const wrapper = ({ children }: { children: ReactNode }) => (
  <RegionProvider>
    <WalletProvider>{children}</WalletProvider>
  </RegionProvider>
)

async function open(Screen: () => ReactNode) {
  await render(<Screen />, { wrapper })
  // Lets the promises and effects that began with the first render settle before a test touches
  // the screen.
  await act(async () => {})
}

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }))
const isIdle = (name: string) =>
  waitFor(() => expect(screen.getByRole('button', { name })).toBeEnabled())
const openedScreens = () => jest.mocked(router.navigate).mock.calls.map(([route]) => route)
const dialogs = () => jest.mocked(systemDialog).mock.calls

async function openedAddress() {
  return (await retrieveKeypair())?.publicKey.toBase58()
}

async function addressOf(phrase: string) {
  return (await keypairFromMnemonic(phrase)).publicKey.toBase58()
}

/**
 * Waits until exactly one dialog has been asked for, then presses its button by the text on it.
 * The buttons are the third argument of the dialog call.
 */
async function answer(button: string) {
  await waitFor(() => expect(dialogs()).toHaveLength(1))
  await act(async () => dialogs()[0]![2].find(({ text }) => text === button)!.onPress!())
}

/** The words on the backup screen, in the order of their numbers. */
async function readPhrase() {
  await open(BackupPhraseScreen)
  // The number comes first in a card and the word last, so the last child is the word.
  const words = screen.getAllByRole('listitem').map((card) => card.children.at(-1))
  return words.map((word) => (typeof word === 'string' ? word : word!.children[0])).join(' ')
}

const logged: string[] = []
beforeEach(() => {
  items.clear()
  logged.length = 0
  jest.clearAllMocks()
  for (const level of ['log', 'warn', 'error'] as const) {
    // Keeps the console quiet and collects each call as one line of text, so that a test can
    // search it for the phrase.
    jest.spyOn(console, level).mockImplementation((...parts) => void logged.push(parts.join(' ')))
  }
})

describe('a new wallet', () => {
  it('shows the phrase that brings it back, once and nowhere else', async () => {
    await open(WalletScreen)
    // Taken once and called twice within one act, so both taps come from the same render, before
    // the button can appear disabled. Only the one-at-a-time guard can hold back the second.
    const tap = screen.getByRole('button', { name: 'Create with Seed Phrase' }).props.onClick
    await act(async () => {
      tap()
      tap()
    })
    await waitFor(() => expect(openedScreens()).toEqual(['/(onboarding)/backup-phrase']))

    const phrase = await readPhrase()
    expect(await addressOf(phrase)).toBe(await openedAddress())
    // Looks for the first two words side by side, in the logs and in the stored values alike. A
    // single word could turn up by chance.
    expect([...logged, ...items.values()].join()).not.toMatch(
      phrase.split(' ').slice(0, 2).join(' '),
    )

    // Opened a second time, the backup screen has no words left to show and offers a button
    // instead.
    await open(BackupPhraseScreen)
    expect(screen.queryAllByRole('listitem')).toEqual([])
    expect(screen.getByRole('button', { name: 'Back up this wallet' })).toBeVisible()
  })
})

describe('recovering', () => {
  async function recover(input: string) {
    await fireEvent.changeText(screen.getByLabelText(/^Enter your/), input)
    await press('Recover Wallet')
  }

  it.each([
    ['11 words', 'abandon '.repeat(11), 'Enter 12 or 24 words. You entered 11.'],
    ['a wrong word', 'abandon '.repeat(12), 'Invalid recovery phrase. Check each word carefully.'],
  ])('refuses %s and stores nothing', async (_case, input, problem) => {
    await open(RecoverScreen)
    await recover(input)
    expect(await screen.findByText(problem)).toBeOnTheScreen()
    // Both refusals come before the first write, so the store is still empty.
    expect(items.size).toBe(0)
  })

  it('takes a phrase as people paste it, and forgets what they typed', async () => {
    await open(RecoverScreen)
    // Capitals, line breaks and space at the front, as a paste may bring them. The screen itself
    // only trims the ends, so this also covers how the key functions read the rest.
    await recover(`\n ${PHRASE.toUpperCase().replace(/ /g, ' \r\n ')}`)
    await waitFor(() => expect(openedScreens()).toEqual(['/(onboarding)/region']))
    expect(await openedAddress()).toBe(await addressOf(PHRASE))
    expect(screen.getByLabelText(/^Enter your/)).toHaveDisplayValue('')
  })

  // The last column is the address expected in the store afterwards. The one for the replaced
  // wallet is written out and not derived here, so a change in the derivation would show.
  it.each([
    ['stays when the person cancels', 'Cancel', oldAddress],
    ['stays to be backed up', 'Back it up first', oldAddress],
    ['goes when the person agrees', 'Replace it', 'HAgk14JpMQLgt6rVgv7cBQFJWFto5Dqxi472uT3DKpqk'],
  ])('the wallet that is here %s', async (_case, button, left) => {
    await storeKeypair(old)
    await open(RecoverScreen)
    await recover(PHRASE)
    await answer(button)
    // Both buttons are disabled during the work, but the recover button stays so after a success,
    // because the input is then empty. This one shows the end in every case.
    await isIdle('Back to Wallet Setup')
    expect(dialogs()[0]![1]).toContain(oldAddress.slice(0, 8))
    expect(await openedAddress()).toBe(left)
  })

  it('opens the wallet that was only disconnected', async () => {
    await storeKeypair(old)
    // Takes away the stored public key and leaves the secret key, which is how a disconnected
    // wallet looks.
    items.delete('kesro_wallet_pubkey')
    await open(RecoverScreen)
    await recover(PHRASE)
    await answer('Open that wallet')
    await waitFor(() => expect(router.replace).toHaveBeenCalledWith('/(onboarding)/region'))
    expect(await openedAddress()).toBe(oldAddress)
  })
})

describe('whichever write goes wrong, a second try ends with a wallet that opens', () => {
  const typeSecret = (secret: string) =>
    fireEvent.changeText(screen.getByLabelText(/^Enter your/), secret)
  // Each road opens its screen, names the button to press and tells the address to expect. The
  // address is a function because the new wallet's phrase exists only after the run, and reading
  // it uses up its one showing.
  const ROADS = {
    'a new wallet': {
      begin: () => open(WalletScreen),
      button: 'Create with Seed Phrase',
      address: async () => addressOf(await readPhrase()),
    },
    'a restored wallet': {
      begin: async () => {
        await open(RecoverScreen)
        await typeSecret(PHRASE)
      },
      button: 'Recover Wallet',
      address: () => addressOf(PHRASE),
    },
    'an imported key': {
      begin: async () => {
        await open(RecoverScreen)
        // The screen starts with the recovery phrase, so the mode has to change before the key is
        // typed.
        await fireEvent.press(screen.getByRole('radio', { name: 'Private Key' }))
        await typeSecret(b58encode(old.secretKey))
      },
      button: 'Recover Wallet',
      address: async () => oldAddress,
    },
  }
  const FAULTS: Fault[] = ['refuses', 'loses', 'cuts', 'hangs']
  /** How long a person looks at a button that is busy. */
  const PATIENCE_MS = 12_000
  // Three roads with four faults each make twelve tests.
  const rows = Object.entries(ROADS).flatMap(([name, road]) =>
    FAULTS.map((fault) => [name, fault, road] as const),
  )

  // With fake timers the twelve seconds of patience pass without a real wait.
  beforeEach(() => void jest.useFakeTimers())
  afterEach(() => jest.useRealTimers())

  it.each(rows)('%s, where the store %s', async (_name, fault, { begin, button, address }) => {
    const isOver = () => openedScreens().length > 0
    // The first round spoils write 1, the next one write 2, and so on. A round in which the fault
    // no longer strikes has gone past the last write, and ends the loop.
    for (let write = 1, hasStruck = true; hasStruck; write++) {
      items.clear()
      jest.clearAllMocks()
      await begin()
      // Set only after the screen is open and filled in, so the count begins with the press.
      failAtWrite(write, fault)
      // The second try happens only if the first did not lead on to the next screen.
      for (let tries = 0; tries < 2 && !isOver(); tries++) {
        await press(button)
        if (fault === 'hangs') await act(() => jest.advanceTimersByTimeAsync(PATIENCE_MS))
        // A try has ended when the app has moved on or the button can be pressed again. Until then
        // the expectation throws, and waitFor keeps asking.
        await waitFor(
          () => isOver() || expect(screen.getByRole('button', { name: button })).toBeEnabled(),
        )
      }
      hasStruck = restart()
      // The number of the write stands on both sides so that a failure message tells which round
      // it was.
      expect([write, isOver()]).toEqual([write, true])
      const expected = await address()
      expect([write, await openedAddress()]).toEqual([write, expected])
      // The key may open now and still not be found when the app starts, so what the next start
      // would read is checked as well.
      const atNextStart = await readStoredWallet()
      expect(atNextStart).toMatchObject({ kind: 'local' })
      expect(atNextStart!.publicKey.toBase58()).toBe(expected)
      await screen.unmount()
    }
  })
})
