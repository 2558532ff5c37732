/*
 * Runs the alert provider with the real sheet, under fake timers and with mocked haptics and
 * system dialog. The helpers mount the provider, ask through `globalAlert` and let time pass; the
 * tests then look at the words shown, the callbacks heard and the fallback taken.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { Text } from 'react-native'

import { RegionProvider } from '@/lib/core/region/RegionProvider'
import { globalAlert } from '@/lib/ui/alert'
import '@/lib/ui/AlertSheet'
import { hapticImpact } from '@/lib/ui/haptics'
import { KesroAlertProvider } from '@/lib/ui/KesroAlertProvider'
import { systemDialog } from '@/lib/ui/systemDialog'

/**
 * Jest lifts the mocks above the imports and lets their factories refer to outside variables only
 * when the name starts with "mock".
 */
const mockNetwork = { isDown: false }

jest.mock('@/lib/ui/haptics')
jest.mock('@/lib/ui/systemDialog')
jest.mock('@/lib/ui/AlertSheet', () => {
  const { AlertSheet } = jest.requireActual('@/lib/ui/AlertSheet')
  return {
    // A getter, so the flag is read at each access and not once when the module is made. While it
    // is set, the provider's destructuring throws and its loading of the sheet rejects.
    get AlertSheet() {
      if (mockNetwork.isDown) throw new Error('offline')
      return AlertSheet
    },
  }
})

/**
 * The async `act` also lets promises settle, which the sheet's dynamic import depends on.
 */
const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms))

/**
 * The wait brings the sheet to where it accepts taps, and stays well under the provider's 2000 ms
 * of patience.
 */
async function ask(...question: Parameters<typeof globalAlert>) {
  await act(async () => globalAlert(...question))
  await pass(500)
}

async function open() {
  await render(
    <RegionProvider>
      <KesroAlertProvider>
        <Text>Home</Text>
      </KesroAlertProvider>
    </RegionProvider>,
  )
}

// The mocks are shared by all tests here, so calls left over from one would satisfy the next.
beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  mockNetwork.isDown = false
})

// "Connection Failed" matches both the words of an error and those of a warning, and the error has
// to win. An explicit 'info' is treated like no kind at all.
it.each([
  ['Upload Failed', undefined, 'TAKE CARE', 'heavy'],
  ['Upload Failed', 'info', 'TAKE CARE', 'heavy'],
  ['Connection Failed', undefined, 'TAKE CARE', 'heavy'],
  ['Milestone Created!', undefined, 'DONE', 'light'],
  ['Welcome 🎉', undefined, 'DONE', 'light'],
  ['Saved', 'success', 'DONE', 'light'],
  ['Not connected', undefined, 'HEED THIS', 'medium'],
  ['Could not create', undefined, 'A WORD', 'medium'],
] as const)('tells the kind of "%s" (%s)', async (title, kind, heading, haptic) => {
  await open()
  await ask(title, undefined, undefined, kind)
  expect(screen.getByText(heading)).toBeTruthy()
  expect(hapticImpact).toHaveBeenCalledWith(haptic)
})

it('gives each question one answer', async () => {
  const heard: string[] = []
  const question = (name: string) =>
    ask(
      name,
      '',
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Send', onPress: () => heard.push(`${name}: sent`) },
      ],
      'info',
      () => heard.push(`${name}: dismissed`),
    )

  // Asking the second question dismisses the first. The button is then pressed twice through the
  // same handle, and only the first press may count.
  await open()
  await question('First')
  await question('Second')
  const send = screen.getByRole('button', { name: 'Send' })
  await fireEvent.press(send)
  await fireEvent.press(send)
  await pass(500)
  expect(screen.queryByText('Second')).toBeNull()
  expect(heard).toEqual(['First: dismissed', 'Second: sent'])
})

it('does not take the second tap of a double tap for an answer', async () => {
  const send = jest.fn()
  await open()
  // Leaves a loaded sheet standing, so the next question's button is there at once. That question
  // is asked without the wait, which puts the tap too early to count.
  await ask('Earlier')
  await act(async () => globalAlert('Send 2 SOL?', '', [{ text: 'Send', onPress: send }]))
  await fireEvent.press(screen.getByRole('button', { name: 'Send' }))
  expect(send).not.toHaveBeenCalled()
})

it('asks through the system while no provider stands', async () => {
  const buttons = [{ text: 'Retry', onPress: jest.fn() }]
  await ask('No connection', 'Try again.', buttons)
  expect(systemDialog).toHaveBeenCalledWith('No connection', 'Try again.', buttons, undefined)
})

// The dialog has to come from the failed load itself: only 500 ms pass, too few for the provider's
// timeout.
it('asks through the system when the sheet can not be loaded', async () => {
  mockNetwork.isDown = true
  await open()
  await ask('No connection')
  expect(systemDialog).toHaveBeenCalled()
})
