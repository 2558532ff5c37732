/*
 * Checks that both spellings of a region lead to the right cloth, and that the toggle follows its
 * value instead of keeping a state of its own.
 */
import { fireEvent, render, screen } from '@testing-library/react-native'

import { PremiumToggle } from '@/lib/ui/PremiumToggle'

// The region context speaks of `southAsia`, the cloths of `south-asia`: neither may end as Kente.
it.each([
  ['southAsia', 'kp-south-asia'],
  ['south-asia', 'kp-south-asia'],
  ['mena', 'kp-mena'],
] as const)('wears the cloth of %s', async (regionKey, cloth) => {
  const page = await render(
    <PremiumToggle value label="Private bet" regionKey={regionKey} onChange={() => {}} />,
  )
  // Looks for the start of the pattern's name in the rendered tree; what follows the dash is left
  // open.
  expect(JSON.stringify(page.toJSON())).toContain(`"name":"${cloth}-`)
})

it('asks for the opposite and moves only with its value', async () => {
  const onChange = jest.fn()
  const toggle = (value: boolean, disabled = false) => (
    <PremiumToggle label="Private bet" value={value} disabled={disabled} onChange={onChange} />
  )
  await render(toggle(false))
  const control = screen.getByRole('switch', { name: 'Private bet' })
  await fireEvent.press(control)
  await fireEvent.press(control)
  expect(control).not.toBeChecked()

  await screen.rerender(toggle(true))
  expect(control).toBeChecked()
  await fireEvent.press(control)
  await screen.rerender(toggle(true, true))
  await fireEvent.press(control)
  // Four presses, three calls. Both presses at false ask for true, the one at true asks for false,
  // and the disabled one stays silent.
  expect(onChange.mock.calls).toEqual([[true], [true], [false]])
})
