/*
 * Feeds both lazy wrappers a loader that fails once and then succeeds, to see how each recovers: a
 * screen by its button, an overlay by being shown again.
 */
import { fireEvent, render, screen } from '@testing-library/react-native'
import { Text } from 'react-native'

import { lazyOverlay, lazyScreen } from '@/lib/ui/lazyScreen'

const Hello = () => <Text>Hello</Text>

// Both wrappers warn when loading fails, and here that is expected.
beforeEach(() => jest.spyOn(console, 'warn').mockImplementation(() => {}))

test('a screen that could not be loaded can be tried again, and is then kept', async () => {
  const load = jest.fn().mockRejectedValueOnce(new Error('Loading module failed'))
  load.mockResolvedValue({ default: Hello })
  const Screen = lazyScreen(load)
  await render(<Screen />)
  screen.getByText(/could not be loaded/)

  await fireEvent.press(screen.getByRole('button', { name: 'Try again' }))
  screen.getByText('Hello')
  await render(<Screen />)
  screen.getByText('Hello')
  // One failed call and one retry. The second render makes no third, because the component is kept
  // outside the state of a single mount.
  expect(load).toHaveBeenCalledTimes(2)
})

test('an overlay is loaded when it is to be seen; the screens go on without a missing one', async () => {
  const load = jest.fn().mockRejectedValueOnce(new Error('Loading module failed'))
  load.mockResolvedValue({ default: Hello })
  const Overlay = lazyOverlay(load)
  await render(<Overlay visible={false} />)
  expect(load).not.toHaveBeenCalled()

  await screen.rerender(<Overlay visible />)
  expect(screen.queryByText('Hello')).toBeNull()
  await screen.rerender(<Overlay visible={false} />)
  // A failure alone starts no new attempt; the change of visible does.
  await screen.rerender(<Overlay visible />)
  screen.getByText('Hello')
})
