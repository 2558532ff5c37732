import { useRef, useState } from 'react'

import { runAction } from '@/lib/ui/runAction'

function nextPaint(): Promise<void> {
  return new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve, 0)))
}

/**
 * Runs one action at a time, whichever button starts it. The action begins when the screen shows
 * that it is busy: deriving a key can hold a slow phone up.
 */
export function useOneAtATime(): [isBusy: boolean, run: (action: () => Promise<void>) => void] {
  const isTaken = useRef(false)
  const [isBusy, setIsBusy] = useState(false)

  function run(action: () => Promise<void>) {
    // The state comes too late for a second tap in the same frame.
    if (isTaken.current) return
    isTaken.current = true
    setIsBusy(true)
    runAction(async () => {
      try {
        await nextPaint()
        await action()
      } finally {
        isTaken.current = false
        setIsBusy(false)
      }
    })
  }

  return [isBusy, run]
}
