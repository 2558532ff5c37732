import { useEffect, useEffectEvent } from 'react'

declare class CloseWatcher extends EventTarget {
  destroy(): void
}

/** In an installed web app the phone's back gesture closes the sheet, not the page under it. */
export function useCloseGesture(isOpen: boolean, close: () => void): void {
  const onClose = useEffectEvent(close)

  useEffect(() => {
    if (!isOpen || typeof CloseWatcher === 'undefined') return
    const watcher = new CloseWatcher()
    watcher.addEventListener('close', () => onClose())
    return () => watcher.destroy()
  }, [isOpen])
}
