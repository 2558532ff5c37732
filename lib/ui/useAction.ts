import { useRef, useState } from 'react'

import { runAction } from '@/lib/ui/runAction'

/** Runs what a person sets off: while one action runs, further presses do nothing. */
export function useAction() {
  const isTaken = useRef(false)
  const [isRunning, setIsRunning] = useState(false)

  function run(action: (() => unknown) | undefined) {
    // The state comes too late for a second tap in the same frame.
    if (!action || isTaken.current) return
    const ending = runAction(action)
    if (!ending) return
    isTaken.current = true
    setIsRunning(true)
    ending.then(() => {
      isTaken.current = false
      setIsRunning(false)
    })
  }

  return { run, isRunning }
}
