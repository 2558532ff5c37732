import { useSyncExternalStore } from 'react'
import { AccessibilityInfo } from 'react-native'

// One listener for the whole run: the answer comes late, and a sheet must know it when it opens.
let isReduced = false
let isListening = false
const watchers = new Set<() => void>()

function settle(next: boolean) {
  isReduced = next
  watchers.forEach((tell) => tell())
}

function watch(tell: () => void) {
  if (!isListening) {
    isListening = true
    AccessibilityInfo.isReduceMotionEnabled().then(settle, () => undefined)
    AccessibilityInfo.addEventListener('reduceMotionChanged', settle)
  }
  watchers.add(tell)
  return () => void watchers.delete(tell)
}

/** Whether the person asked their system for less motion. Follows the setting while it changes. */
export function useReducedMotion(): boolean {
  return useSyncExternalStore(watch, () => isReduced)
}
