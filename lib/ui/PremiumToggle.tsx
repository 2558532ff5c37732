/*
 * Draws a switch that keeps no on/off state: a press reports the opposite of `value`, and the
 * effect moves the picture once the parent passes the new one. `progress` runs from 0 to 1 and
 * drives the thumb's place and the colours of thumb and track, while `glow` drives the halo's
 * opacity. The region picks the pattern for the track, and its main colour tints the rest.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { useEffect, useState } from 'react'
import { Animated, Pressable, StyleSheet, View } from 'react-native'

import { isRegionKey, type RegionId, type RegionKey, toRegionId } from '@/lib/core/region/regions'
import { alpha } from '@/lib/ui/colors'
import { CulturalPatternTrack } from '@/lib/ui/CulturalPatternTrack'
import { HAS_NATIVE_DRIVER } from '@/lib/ui/nativeDriver'
import { getCulturalPattern } from '@/lib/ui/patterns'
import { HIT } from '@/lib/ui/tokens'
import { TouchMargin } from '@/lib/ui/TouchMargin'
import { useIsRightToLeft } from '@/lib/ui/useIsRightToLeft'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

interface PremiumToggleProps {
  /** What is switched on or off, for people who don't see it. */
  label: string
  value: boolean
  onChange: (value: boolean) => void
  /** Whose cloth the track shows. */
  regionKey?: RegionId | RegionKey
  disabled?: boolean
  size?: 'small' | 'medium' | 'large'
}

/**
 * Each thumb is the height less the padding on both sides, as in 30 - 2 * 2 = 26. A new size has
 * to keep to this, or the thumb sits off centre.
 */
const SIZES = {
  small: { width: 44, height: 24, thumb: 20 },
  medium: { width: 56, height: 30, thumb: 26 },
  large: { width: 68, height: 36, thumb: 32 },
} as const

const PADDING = 2
const GLOW_REACH = 5
const GLOW_OPACITY = 0.35
const GLOW_MS = 250
/**
 * The clamping stops the thumb at its end; a free spring would carry it past the track's edge for
 * a moment.
 */
const SPRING = { damping: 20, stiffness: 180, mass: 0.6, overshootClamping: true }

/** The app's on/off switch. It moves when `value` does. */
export function PremiumToggle({
  label,
  value,
  onChange,
  regionKey = 'west-africa',
  disabled = false,
  size = 'medium',
}: PremiumToggleProps) {
  // Regions come in two spellings and the patterns are looked up by id, so a key such as
  // `southAsia` is turned into `south-asia` first. An id passes as it is.
  const pattern = getCulturalPattern(isRegionKey(regionKey) ? toRegionId(regionKey) : regionKey)
  const color = pattern.primaryColor
  const { width, height, thumb } = SIZES[size]
  const isRightToLeft = useIsRightToLeft()
  const isStill = useReducedMotion()
  // The initialiser runs once, so the same animated value lives through all renders. It starts
  // where `value` stands, which keeps a toggle that is on from sliding there when it first
  // appears.
  const [progress] = useState(() => new Animated.Value(value ? 1 : 0))
  const [glow] = useState(() => new Animated.Value(value ? GLOW_OPACITY : 0))

  useEffect(() => {
    const toValue = value ? 1 : 0
    const useNativeDriver = HAS_NATIVE_DRIVER
    // With reduced motion both numbers jump to their ends. If the setting changes during a move,
    // the earlier effect's cleanup has stopped that move by now.
    if (isStill) {
      progress.setValue(toValue)
      glow.setValue(toValue * GLOW_OPACITY)
      return
    }
    const move = Animated.parallel([
      Animated.spring(progress, { ...SPRING, toValue, useNativeDriver }),
      Animated.timing(glow, {
        toValue: toValue * GLOW_OPACITY,
        duration: GLOW_MS,
        useNativeDriver,
      }),
    ])
    move.start()
    // Stopping leaves the numbers where they are, so a value that flips back midway turns the
    // thumb round from that spot.
    return () => move.stop()
  }, [value, isStill, progress, glow])

  // Blends two colours by `progress`, so the track and the thumb change in step with the movement.
  const between = (off: string, on: string) =>
    progress.interpolate({ inputRange: [0, 1], outputRange: [off, on] })
  // What the thumb can cover between the two paddings: 56 - 26 - 4 = 26 for medium.
  const travel = width - thumb - 2 * PADDING
  // The thumb is placed by `start`, so it rests on the right when reading runs from there.
  // `translateX` does not mirror by itself, hence the negative way: -26 for medium.
  const translateX = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [0, isRightToLeft ? -travel : travel],
  })

  // Halo and thumb lie beside the track and not in it, because the track clips its content and
  // would cut off their shadow and spread. `aria-checked` follows `value` at once, not the
  // animation. The touch margin adds above and below half of what the height lacks to `HIT.min`.
  return (
    <Pressable
      role="switch"
      aria-label={label}
      aria-checked={value}
      disabled={disabled}
      onPress={() => onChange(!value)}
      style={{ width, height }}
    >
      <Animated.View style={[styles.glow, { backgroundColor: color, opacity: glow }]} />
      <Animated.View
        style={[
          styles.track,
          {
            borderRadius: height / 2,
            backgroundColor: between('rgba(60, 60, 80, 0.6)', alpha(color, 64 / 255)),
          },
        ]}
      >
        <CulturalPatternTrack pattern={pattern} width={width} height={height} active={value} />
        <LinearGradient colors={SHADE} style={StyleSheet.absoluteFill} />
        <LinearGradient
          colors={SIDE_SHADE}
          locations={SIDE_SHADE_ENDS}
          start={LEFT}
          end={RIGHT}
          style={StyleSheet.absoluteFill}
        />
        <View style={[styles.rim, { borderRadius: height / 2 }]} />
      </Animated.View>
      <Animated.View
        style={[
          styles.thumb,
          {
            width: thumb,
            height: thumb,
            borderRadius: thumb / 2,
            backgroundColor: between('#6B7280', color),
            boxShadow: value ? `0 5px 8px ${alpha(color, 0.7)}` : '0 5px 5px rgba(0,0,0,0.5)',
            transform: [{ translateX }],
          },
        ]}
      >
        <Gloss diameter={thumb} />
      </Animated.View>
      <TouchMargin y={(HIT.min - height) / 2} />
    </Pressable>
  )
}

/**
 * The light on the thumb, clipped to its circle. The spot is sized in shares of the diameter, so
 * it looks alike at every size: on a thumb of 26 it is 7.28 by 4.68, set 3.12 from the top and
 * 4.68 from the left.
 */
function Gloss({ diameter }: { diameter: number }) {
  const spot = {
    top: 0.12 * diameter,
    left: 0.18 * diameter,
    width: 0.28 * diameter,
    height: 0.18 * diameter,
  }
  return (
    <View style={[styles.gloss, { borderRadius: diameter / 2 }]}>
      <LinearGradient
        colors={LIGHT}
        start={{ x: 0.1, y: 0.05 }}
        end={{ x: 0.7, y: 0.85 }}
        style={StyleSheet.absoluteFill}
      />
      <LinearGradient colors={LOWER_SHADE} locations={LOWER_HALF} style={StyleSheet.absoluteFill} />
      <View style={[styles.spot, spot]} />
    </View>
  )
}

/**
 * The same y at both ends makes the side shade run straight across.
 */
const LEFT = { x: 0, y: 0.5 }
const RIGHT = { x: 1, y: 0.5 }
const SHADE = [
  'rgba(0,0,0,0.55)',
  'rgba(0,0,0,0.05)',
  'rgba(0,0,0,0.08)',
  'rgba(0,0,0,0.4)',
] as const
const SIDE_SHADE = ['rgba(0,0,0,0.35)', 'transparent'] as const
/**
 * The shade is gone at 40 percent of the width, 22.4 on the medium track.
 */
const SIDE_SHADE_ENDS = [0, 0.4] as const
const LIGHT = ['rgba(255,255,255,0.9)', 'rgba(255,255,255,0.35)', 'rgba(255,255,255,0)'] as const
const LOWER_SHADE = ['transparent', 'rgba(0,0,0,0.45)'] as const
/**
 * Keeps the upper half of the thumb clear; the darkening begins at the middle.
 */
const LOWER_HALF = [0.5, 1] as const

/**
 * The halo reaches 5 past the switch on each side, and its radius of 999 exceeds half of any
 * height here, which rounds the ends fully. `top` and `start` hold the thumb at the padding that
 * the travel is reckoned from, so they must change together.
 */
const styles = StyleSheet.create({
  glow: {
    position: 'absolute',
    top: -GLOW_REACH,
    right: -GLOW_REACH,
    bottom: -GLOW_REACH,
    left: -GLOW_REACH,
    borderRadius: 999,
  },
  track: {
    ...StyleSheet.absoluteFill,
    overflow: 'hidden',
    boxShadow: '0 2px 3px rgba(0,0,0,0.5)',
  },
  rim: { ...StyleSheet.absoluteFill, borderWidth: 2, borderColor: 'rgba(0,0,0,0.55)' },
  thumb: { position: 'absolute', top: PADDING, start: PADDING },
  gloss: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  spot: { position: 'absolute', borderRadius: 999, backgroundColor: 'rgba(255,255,255,0.85)' },
})
