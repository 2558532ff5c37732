import { useIsFocused } from 'expo-router'
import { useCallback, useSyncExternalStore } from 'react'
import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native'

import { useReducedMotion } from '@/lib/ui/useReducedMotion'

interface Props {
  text: string
  /** When the text was written. A row that comes back on screen goes on from there. */
  since: number
  style?: StyleProp<TextStyle>
  /** By then all of it shows, however long it is. */
  capMs?: number
}

const TICK_MS = 24

/** How many letters show now. */
function useReveal({ text, since, capMs = 900 }: Props): number {
  const isMoving = !useReducedMotion()
  const isFocused = useIsFocused()
  const { length } = text
  const ticks = Math.max(1, Math.round(capMs / TICK_MS))
  const step = Math.max(1, Math.ceil(length / ticks))
  const endsAt = since + Math.ceil(length / step) * TICK_MS
  const isTyped = isMoving && isFocused && length > 2

  const watch = useCallback(
    (tell: () => void) => {
      if (!isTyped || Date.now() >= endsAt) return () => {}
      const timer = setInterval(() => {
        if (Date.now() >= endsAt) clearInterval(timer)
        tell()
      }, TICK_MS)
      return () => clearInterval(timer)
    },
    [isTyped, endsAt],
  )
  return useSyncExternalStore(watch, () => {
    if (!isTyped || Date.now() >= endsAt) return length
    return Math.max(0, step * Math.floor((Date.now() - since) / TICK_MS))
  })
}

/** Reveals a text as if it were typed. All of it has its place from the start, so nothing moves. */
export function TypewriterText(props: Props) {
  const { text, style } = props
  const revealed = useReveal(props)
  if (revealed >= text.length) return <Text style={style}>{text}</Text>

  // Half of a pair would show as a broken letter.
  const end = /[\uDC00-\uDFFF]/.test(text.charAt(revealed)) ? revealed + 1 : revealed
  return (
    <Text style={style}>
      {text.slice(0, end)}
      <Text style={styles.waiting}>{text.slice(end)}</Text>
    </Text>
  )
}

const styles = StyleSheet.create({ waiting: { color: 'transparent' } })
