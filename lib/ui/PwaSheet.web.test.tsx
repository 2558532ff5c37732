import { act, useState } from 'react'
import { AppRegistry } from 'react-native'

import { PwaSheet } from '@/lib/ui/PwaSheet'

/** What newer browsers make of the pressed Escape key and of the phone's back gesture. */
class CloseWatcher extends EventTarget {
  static latest: CloseWatcher
  constructor() {
    super()
    CloseWatcher.latest = this
  }
  destroy() {}
}

// The page hears of the key once more when it is let go, while the sheet still fades.
it('asks once to be closed', async () => {
  Object.assign(globalThis, { CloseWatcher, IS_REACT_ACT_ENVIRONMENT: true })
  const onClose = jest.fn()
  function Page() {
    const [isOpen, setIsOpen] = useState(true)
    onClose.mockImplementation(() => setIsOpen(false))
    return <PwaSheet label="Elder picks" visible={isOpen} onClose={onClose} />
  }
  AppRegistry.registerComponent('Page', () => Page)
  const rootTag = document.body.appendChild(document.createElement('main'))
  await act(async () => AppRegistry.runApplication('Page', { rootTag }))
  const layer = document.querySelector('[aria-modal]')!.parentElement!.parentElement!
  await act(async () => layer.dispatchEvent(new Event('animationend', { bubbles: true })))

  await act(async () => CloseWatcher.latest.dispatchEvent(new Event('close')))
  await act(async () => document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' })))
  expect(onClose).toHaveBeenCalledTimes(1)
})
