/*
 * Checks that a button guards its own action: one run at a time, busy while the promise is open,
 * and ready for another press after it has ended or failed.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { RegionProvider } from '@/lib/core/region/RegionProvider'
import { Button } from '@/lib/ui/Button'
import { systemDialog } from '@/lib/ui/systemDialog'

jest.mock('@/lib/ui/systemDialog')

const open = (onPress: () => unknown) =>
  render(<Button label="Send" onPress={onPress} />, { wrapper: RegionProvider })

const button = () => screen.getByRole('button', { name: 'Send' })

it('runs once for two taps, and again when it has ended', async () => {
  let finish = () => {}
  const send = jest.fn(() => new Promise<void>((resolve) => (finish = resolve)))
  await open(send)

  // One handler, taken before any new render, serves both taps. The disabled state can't stop the
  // second, so the guard has to hold by itself.
  const press = button().props.onClick
  await act(async () => {
    press()
    press()
  })
  expect(send).toHaveBeenCalledTimes(1)
  expect(button()).toBeBusy()

  await act(async () => finish())
  expect(button()).not.toBeBusy()
  await fireEvent.press(button())
  expect(send).toHaveBeenCalledTimes(2)
})

it('tells of an action that broke, and can be pressed again', async () => {
  // The failure is meant to be logged; this keeps it out of the test's output.
  const logged = jest.spyOn(console, 'error').mockImplementation(() => {})
  await open(() => Promise.reject(new Error('socket closed')))

  await fireEvent.press(button())
  expect(systemDialog).toHaveBeenCalledTimes(1)
  expect(logged).toHaveBeenCalledTimes(1)
  expect(button()).toBeEnabled()
})
