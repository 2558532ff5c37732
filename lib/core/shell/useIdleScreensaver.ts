import { useEffect, useState } from 'react'
import { AppState } from 'react-native'

const IDLE_MS = 45_000
const TOUCH_GAP_MS = 1_000

/**
 * Counts how long nobody has touched the screen. It lives outside the components, so that a touch
 * redraws nothing: `show` is called only when the screensaver comes or goes.
 */
export function createIdleWatch(show: (isVisible: boolean) => void) {
  let isEligible = false
  let isInForeground = true
  let isVisible = false
  let lastTouchMs = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  function setVisible(next: boolean) {
    if (next === isVisible) return
    isVisible = next
    show(next)
  }

  function arm() {
    clearTimeout(timer)
    if (isEligible && isInForeground) timer = setTimeout(() => setVisible(true), IDLE_MS)
    else setVisible(false)
  }

  return {
    setEligible(next: boolean) {
      isEligible = next
      setVisible(false)
      arm()
    },
    touch() {
      if (!isEligible) return
      const now = Date.now()
      if (!isVisible && now - lastTouchMs < TOUCH_GAP_MS) return
      lastTouchMs = now
      setVisible(false)
      arm()
    },
    setForeground(next: boolean) {
      isInForeground = next
      arm()
    },
    stop() {
      clearTimeout(timer)
    },
  }
}

/** Visible after 45 s without a touch, while `isEligible`. */
export function useIdleScreensaver(isEligible: boolean) {
  const [isVisible, setIsVisible] = useState(false)
  const [watch] = useState(() => createIdleWatch(setIsVisible))

  useEffect(() => watch.setEligible(isEligible), [watch, isEligible])

  useEffect(() => {
    const listener = AppState.addEventListener('change', (state) =>
      watch.setForeground(state === 'active'),
    )
    return () => {
      listener.remove()
      watch.stop()
    }
  }, [watch])

  return { isVisible, touch: watch.touch }
}
