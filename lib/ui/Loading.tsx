/*
 * Centres a spinner, a label or both once a short delay has passed; with reduced motion, words
 * take the spinner's place.
 */
import { useEffect, useState } from 'react'
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native'

import { KESRO_COLORS } from '@/lib/ui/palette'
import { FONT } from '@/lib/ui/type'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

// What loads faster than this never flashes a spinner.
const QUIET_MS = 150

/** Fills the place of content that is on its way. */
export function Loading({ label }: { label?: string }) {
  const [isShown, setIsShown] = useState(false)
  const isStill = useReducedMotion()

  // Content that arrives within the delay unmounts this, and the cleanup then cancels the timer.
  useEffect(() => {
    const timer = setTimeout(() => setIsShown(true), QUIET_MS)
    return () => clearTimeout(timer)
  }, [])

  // Without a label, only the still version needs visible words; the spinner carries "Loading" as
  // its spoken name.
  const text = label ?? (isStill ? 'Loading' : undefined)
  // The live region stands from the start, empty, so that the words appearing in it later are a
  // change to announce.
  return (
    <View aria-live="polite" style={styles.place}>
      {isShown && !isStill && (
        <ActivityIndicator
          aria-label={label ?? 'Loading'}
          color={KESRO_COLORS.textSecondary}
          size="large"
        />
      )}
      {isShown && text && <Text style={styles.label}>{text}</Text>}
    </View>
  )
}

const styles = StyleSheet.create({
  place: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  label: {
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
})
