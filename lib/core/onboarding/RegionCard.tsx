/*
 * Draws one region as a radio card with its Elder, and lets the selected card swell and sink
 * slowly. The parent owns the selection; the card keeps just its touch state and the phase of its
 * breath. Both feed a single scale, where selection wins over touch. One accent colour, taken from
 * the region, then marks the border, texts, globe and badge of a selected card.
 */
import { useEffect, useState } from 'react'
import { Pressable, StyleSheet, Text, View } from 'react-native'

import { getElderByRegion } from '@/lib/core/region/elders'
import type { RegionKey } from '@/lib/core/region/regions'
import { Arriving } from '@/lib/ui/Arriving'
import { accentOnBlack, alpha, contrastOn } from '@/lib/ui/colors'
import { Eased } from '@/lib/ui/Eased'
import { type Curve, EASE_OUT_BACK } from '@/lib/ui/easing'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { OVER_GLOW } from '@/lib/ui/textLooks'
import { RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

/**
 * Serves both as the length of one scale change and as the interval between turns, so each
 * movement ends just as the next begins. A full breath in and out takes 2400 ms.
 */
const BREATH_MS = 1_200
const SPRING_MS = 260
const BREATH_CURVE: Curve = [0.45, 0, 0.55, 1]

interface Props {
  region: { key: RegionKey; label: string }
  /** The place in the list. */
  index: number
  selected: boolean
  onPress: () => void
}

export function RegionCard({ region, index, selected, onPress }: Props) {
  const [isTouched, setIsTouched] = useState(false)
  const isBreathingIn = useBreath(selected)
  // May find no Elder. The card then shows no avatar or name, and its spoken label is the region
  // alone.
  const elder = getElderByRegion(region.key)
  const accent = accentOnBlack(KESRO_COLORS.elders[region.key].primary, OVER_GLOW)
  const color = selected ? accent : KESRO_COLORS.textPrimary
  // Counts only while the card is not selected; a selected one goes on breathing under the finger.
  const restingScale = isTouched ? 0.96 : 1

  // Cards arrive one after another: index 0 waits 100 ms, index 8 waits 580 ms. Arrival and scale
  // sit in separate wrappers, so a touch during the arrival does not disturb it.
  return (
    <Arriving delay={100 + 60 * index} duration={400} curve={EASE_OUT_BACK} style={styles.fill}>
      <Eased
        property="scale"
        value={selected ? (isBreathingIn ? 1.03 : 1) : restingScale}
        duration={selected ? BREATH_MS : SPRING_MS}
        curve={selected ? BREATH_CURVE : EASE_OUT_BACK}
        style={styles.fill}
      >
        <Pressable
          role="radio"
          aria-checked={selected}
          aria-label={elder ? `${region.label}, ${elder.name}` : region.label}
          onPress={onPress}
          onPressIn={() => setIsTouched(true)}
          onPressOut={() => setIsTouched(false)}
          style={[
            styles.card,
            selected && { borderColor: accent, backgroundColor: alpha(accent, 0.14) },
          ]}
        >
          {elder && <ElderAvatar elder={elder} size={56} showGlow={selected} />}
          <View style={styles.place}>
            <View style={styles.globe}>
              <Icon name="globe" size={16} color={selected ? accent : KESRO_COLORS.textSecondary} />
            </View>
            <Text numberOfLines={2} style={[styles.label, { color }]}>
              {region.label}
            </Text>
          </View>
          <Text style={[styles.elder, { color }, !selected && styles.muted]}>{elder?.name}</Text>
          {selected && <CheckBadge color={accent} />}
        </Pressable>
      </Eased>
    </Arriving>
  )
}

/**
 * Mounted only while the card is selected, so its arrival plays anew with each selection. The
 * outer view is placed absolutely and moves nothing else in the card.
 */
function CheckBadge({ color }: { color: string }) {
  return (
    <View style={styles.badgePlace}>
      <Arriving duration={200}>
        <View style={[styles.badge, { backgroundColor: color }]}>
          <Icon name="tick" size={16} color={contrastOn(color)} strokeWidth={2.8} />
        </View>
      </Arriving>
    </View>
  )
}

/** Turns over with every breath, as long as there is a reason to breathe. */
function useBreath(isDue: boolean): boolean {
  const isStill = useReducedMotion()
  const [isIn, setIsIn] = useState(false)
  const isBreathing = isDue && !isStill

  useEffect(() => {
    if (!isBreathing) return
    // Starts the first breath in at once; with the interval alone, a fresh selection would lie
    // still for 1200 ms.
    const first = setTimeout(() => setIsIn(true), 0)
    const breath = setInterval(() => setIsIn((last) => !last), BREATH_MS)
    return () => {
      clearTimeout(first)
      clearInterval(breath)
    }
  }, [isBreathing])

  // `isIn` can be left true when the breathing stops, so it counts only while breathing goes on.
  // Under reduced motion the result is thus false and the card rests at scale 1.
  return isBreathing && isIn
}

const BADGE_SIZE = 26

/**
 * The globe's box is 20 high like a line of the label, which keeps the icon level with the first
 * line when the label wraps. The border has its full width from the start, so selecting changes
 * its colour and not the layout.
 */
const styles = StyleSheet.create({
  fill: { flexGrow: 1 },
  card: {
    flexGrow: 1,
    alignItems: 'flex-start',
    padding: SP[3],
    borderRadius: RAD.lg,
    borderWidth: 1.5,
    borderColor: 'rgba(255,255,255,0.09)',
    backgroundColor: 'rgba(26,31,46,0.72)',
  },
  place: { flexDirection: 'row', gap: 6, marginTop: SP[3] },
  globe: { height: 20, justifyContent: 'center' },
  label: { flexShrink: 1, fontFamily: FONT.semiBold, fontSize: 15, lineHeight: 20 },
  elder: { marginTop: 2, fontFamily: FONT.regular, fontSize: 14, lineHeight: 20 },
  muted: { opacity: 0.7 },
  badgePlace: { position: 'absolute', top: SP[3], end: SP[3] },
  badge: {
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BADGE_SIZE / 2,
  },
})
