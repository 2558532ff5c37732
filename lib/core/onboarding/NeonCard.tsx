/*
 * Draws a pressable radio card with a glowing rim for the chosen state. Whether it is selected
 * comes from the parent, and a press is only reported back, so the parent keeps a group down to
 * one choice. The rim is a gradient that fills the whole outer box; the opaque card on top hides
 * all of it but a thin edge.
 */
import { LinearGradient } from 'expo-linear-gradient'
import type { ReactNode } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'

import { Arriving } from '@/lib/ui/Arriving'
import { accentOnBlack, alpha } from '@/lib/ui/colors'
import { OVER_GLOW } from '@/lib/ui/textLooks'
import { HIT, RAD, SP } from '@/lib/ui/tokens'

interface Props {
  selected: boolean
  /** The region's own. */
  color: string
  /** Milliseconds before it comes in. */
  delay: number
  onPress: () => void
  children: ReactNode
}

/** An answer whose border lights up like a tube when it is chosen. */
export function NeonCard({ selected, color, delay, onPress, children }: Props) {
  // Lightened once here, then reused at several strengths for glow, rim, border and tint.
  const light = accentOnBlack(color, OVER_GLOW)
  return (
    <Arriving delay={delay} duration={400}>
      <Pressable
        role="radio"
        aria-checked={selected}
        onPress={onPress}
        style={({ pressed }) => [
          styles.tube,
          selected && { boxShadow: `0 0 18px ${alpha(light, 0.35)}` },
          pressed && styles.pressed,
        ]}
      >
        {selected && (
          <LinearGradient
            colors={[light, alpha(light, 0.25), light]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={styles.light}
          />
        )}
        <View style={[styles.card, selected && { borderColor: alpha(light, 0.35) }]}>
          {selected && <View style={[styles.tint, { backgroundColor: alpha(light, 0.14) }]} />}
          {children}
        </View>
      </Pressable>
    </Arriving>
  )
}

/**
 * The width of the rim. This padding is there when the card is not selected too, so choosing one
 * does not shift the layout. The inner radius is smaller by the same amount, which keeps both
 * curves parallel.
 */
const TUBE = 2

const styles = StyleSheet.create({
  tube: { padding: TUBE, borderRadius: RAD.lg },
  pressed: { opacity: 0.85, transform: [{ scale: 0.985 }] },
  light: { ...StyleSheet.absoluteFill, borderRadius: RAD.lg },
  card: {
    minHeight: HIT.large + SP[3],
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[3],
    paddingHorizontal: SP[4],
    paddingVertical: SP[2],
    overflow: 'hidden',
    borderRadius: RAD.lg - TUBE,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.09)',
    backgroundColor: '#12151F',
  },
  tint: { ...StyleSheet.absoluteFill },
})
