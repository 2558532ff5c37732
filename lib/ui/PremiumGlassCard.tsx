/*
 * Builds a card from layers: a glow at the back, a clipped dark body with the children on a faint
 * gradient, then a rim and two lines of light on top. One colour worked out from `glowColor` tints
 * the glow, the rim and the lines. The glow is a sibling of the body, whose clipping would cut its
 * shadow off.
 */
import { LinearGradient } from 'expo-linear-gradient'
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { lightOf } from '@/lib/ui/colors'
import { KESRO_COLORS } from '@/lib/ui/palette'

interface PremiumGlassCardProps {
  children?: ReactNode
  /** Any colour; "transparent" for a card without a glow. */
  glowColor?: string
  /** For the card's place: its margins, its width. */
  style?: StyleProp<ViewStyle>
  /**
   * Applied to the inner gradient, so it insets the children. The sheen is positioned absolutely
   * and still reaches the edges.
   */
  padding?: number
  /** Changes nothing. */
  animate?: boolean
}

/** A dark card with a lit rim. */
export function PremiumGlassCard({
  children,
  glowColor = KESRO_COLORS.gold,
  style,
  padding = 20,
}: PremiumGlassCardProps) {
  const light = lightOf(glowColor)
  return (
    <View style={style}>
      <View style={[styles.glow, { boxShadow: `0 0 18px 2px ${light}` }]} />
      <View style={styles.card}>
        <LinearGradient
          colors={['rgba(255,255,255,0.11)', 'rgba(255,255,255,0.05)', 'rgba(255,255,255,0.08)']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={{ flexGrow: 1, padding }}
        >
          <LinearGradient colors={SHEEN} style={styles.sheen} />
          {children}
        </LinearGradient>
        <View style={[styles.rim, { borderColor: light }]} />
        <View style={[styles.topLine, { backgroundColor: light }]} />
        <View style={[styles.bottomBand, { backgroundColor: light }]} />
      </View>
    </View>
  )
}

const RADIUS = 18
/**
 * White at both ends, with only the opacity falling, so the sheen fades out without a tint.
 */
const SHEEN = ['rgba(255,255,255,0.06)', 'rgba(255,255,255,0)'] as const

/**
 * The rim and the lines are drawn after the children, and the rim covers them whole, so it must
 * let touches through. `flexGrow` makes the body fill a card that its place has stretched. Glow,
 * body and rim need the same radius, or their corners come apart.
 */
const styles = StyleSheet.create({
  glow: {
    ...StyleSheet.absoluteFill,
    borderRadius: RADIUS,
    opacity: 0.3,
    pointerEvents: 'none',
  },
  card: {
    flexGrow: 1,
    overflow: 'hidden',
    borderRadius: RADIUS,
    backgroundColor: 'rgba(14, 14, 22, 0.92)',
    boxShadow: '0 6px 14px rgba(0,0,0,0.35)',
  },
  sheen: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 40,
  },
  rim: {
    ...StyleSheet.absoluteFill,
    borderRadius: RADIUS,
    borderWidth: 1,
    opacity: 0.16,
    pointerEvents: 'none',
  },
  topLine: {
    position: 'absolute',
    top: 0,
    left: 20,
    right: 20,
    height: 1.5,
    borderRadius: 1,
    opacity: 0.7,
    pointerEvents: 'none',
  },
  bottomBand: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    height: 3,
    opacity: 0.09,
    pointerEvents: 'none',
  },
})
