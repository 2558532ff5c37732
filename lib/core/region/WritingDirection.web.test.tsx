/*
 * Runs the browser's WritingDirection inside the real RegionProvider, with secureStore mocked as
 * empty, and switches languages through setRegion. Each switch must reach both the document's
 * `dir` and the hook that components read, without mounting the screen anew.
 */
import { act, useState } from 'react'
import { AppRegistry } from 'react-native'

import { RegionProvider, useRegion } from '@/lib/core/region/RegionProvider'
import { WritingDirection } from '@/lib/core/region/WritingDirection'
import { useIsRightToLeft } from '@/lib/ui/useIsRightToLeft'

jest.mock('@/lib/core/secureStore', () => ({
  getItemAsync: async () => null,
  setItemAsync: async () => {},
}))
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('turns with the language, and keeps what is on the screen', async () => {
  // Screen replaces this at each render, which lets the test call setRegion from outside the tree.
  let speak = async (_language: string) => {}
  let births = 0

  function Screen() {
    const { setRegion } = useRegion()
    // The initialiser runs once per mount, so this counts mounts and not renders; a second one
    // would mean that turning had thrown the screen's state away.
    useState(() => (births += 1))
    speak = (language) => setRegion('mena', language)
    return <p>{useIsRightToLeft() ? 'from the right' : 'from the left'}</p>
  }

  function App() {
    return (
      <RegionProvider>
        <WritingDirection>
          <Screen />
        </WritingDirection>
      </RegionProvider>
    )
  }

  AppRegistry.registerComponent('App', () => App)
  const rootTag = document.body.appendChild(document.createElement('main'))
  await act(async () => AppRegistry.runApplication('App', { rootTag }))

  for (const [language, dir, side] of [
    ['ar', 'rtl', 'from the right'],
    ['tr', 'ltr', 'from the left'],
    ['he', 'rtl', 'from the right'],
  ] as const) {
    await act(() => speak(language))
    expect(document.documentElement.dir).toBe(dir)
    expect(rootTag.textContent).toBe(side)
  }
  expect(births).toBe(1)
})
