/*
 * Makes a child throw inside the boundary, then checks the panel, the untouched sibling and the
 * log, and that Retry brings the child back. The cases are an Error with a label and a plain
 * string without one.
 */
import { fireEvent, render, screen } from '@testing-library/react-native'
import { Text } from 'react-native'

import { ErrorBoundary } from '@/lib/ui/ErrorBoundary'

let thrown: unknown

function Balance() {
  if (thrown) throw thrown
  return <Text>2.4 SOL</Text>
}

it.each([
  ['an error', new Error('no wallet'), 'RewardsScreen'],
  ['a bare text', 'no wallet', undefined],
])('holds %s and draws afresh on retry', async (_case, failure, label) => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {})
  thrown = failure
  await render(
    <>
      <ErrorBoundary label={label}>
        <Balance />
      </ErrorBoundary>
      <Text>Tabs</Text>
    </>,
  )
  expect(screen.getByText(`⚠️ ${label ?? 'Component'} crashed`)).toBeTruthy()
  expect(screen.getByText('Tabs')).toBeTruthy()
  expect(log).toHaveBeenCalledWith(
    `[ErrorBoundary:${label ?? 'unknown'}]`,
    failure,
    expect.stringContaining('Balance'),
  )

  // The cause has to go before the press, or Balance would throw again as soon as it is drawn.
  thrown = null
  await fireEvent.press(screen.getByRole('button', { name: 'Retry' }))
  expect(screen.getByText('2.4 SOL')).toBeTruthy()
})
