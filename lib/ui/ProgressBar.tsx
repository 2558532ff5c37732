/*
 * Turns a share into a filled bar and into the value that assistive technology reads.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { KESRO_COLORS } from '@/lib/ui/palette'
import { RAD } from '@/lib/ui/tokens'

interface Props {
  /** What is getting on, for people who don't see it. */
  label: string
  /** How much is done, from 0 to 1. */
  share: number
  style?: StyleProp<ViewStyle>
}

export function ProgressBar({ label, share, style }: Props) {
  // One rounded number serves both the width and the value read aloud, so the two agree: 0.456
  // gives 46.
  const percent = Math.round(share * 100)
  return (
    <View
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      style={[styles.track, style]}
    >
      <View style={[styles.filled, { width: `${percent}%` }]} />
    </View>
  )
}

/**
 * The hidden overflow clips the filled part to the track's round ends.
 */
const styles = StyleSheet.create({
  track: {
    height: 10,
    overflow: 'hidden',
    borderRadius: RAD.pill,
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  filled: { height: '100%', borderRadius: RAD.pill, backgroundColor: KESRO_COLORS.gold },
})
