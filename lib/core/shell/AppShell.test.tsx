import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { Stack } from 'expo-router'
import { Profiler } from 'react'

import { AppShell } from '@/lib/core/shell/AppShell'
import { ELDERS } from '@/lib/core/region/elders'
import { usePlayerStore } from '@/stores/player'

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
)
jest.mock('expo-router', () => ({
  DarkTheme: {},
  Stack: Object.assign(
    jest.fn(() => null),
    { Screen: () => null },
  ),
  ThemeProvider: ({ children }: { children: React.ReactNode }) => children,
}))
const mockRegion = { activeElder: {}, isRegionSet: true }
jest.mock('@/lib/core/region/RegionProvider', () => ({ useRegion: () => mockRegion }))

const SAVER = /tap anywhere to return/i
const pass = (seconds: number) => act(async () => jest.advanceTimersByTime(seconds * 1000))

test('touches and the playing position redraw nothing; a quiet radio brings the Elders', async () => {
  jest.useFakeTimers()
  mockRegion.activeElder = ELDERS[2]!
  usePlayerStore.setState({ isPlaying: true, title: 'Morning Drive' })
  const redraw = jest.fn()
  await render(
    <Profiler id="shell" onRender={redraw}>
      <AppShell />
    </Profiler>,
  )
  redraw.mockClear()

  for (let second = 0; second < 10; second += 2) {
    await fireEvent(screen.root!, 'startShouldSetResponderCapture')
    await act(async () => usePlayerStore.setState({ positionMs: second * 1000 } as object))
    await pass(2)
  }
  expect(redraw).not.toHaveBeenCalled()

  await pass(45)
  screen.getByText('Gogo Duvidi')
  screen.getByText('Morning Drive')
  await pass(7)
  screen.getByText('Dava Zir')

  await act(async () => usePlayerStore.setState({ isPlaying: false }))
  await pass(1)
  expect(screen.queryByText(SAVER)).toBeNull()
  expect(Stack).toHaveBeenCalledTimes(1)
})
