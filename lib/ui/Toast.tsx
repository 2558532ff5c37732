/*
 * Draws one toast that slides in from above, stays for a while and then asks to be hidden.
 * `visible` drives two things: `usePresence`, for the way in and out, and an effect that plays the
 * haptic, shrinks the bar and starts the timer. The toast doesn't hide itself: the timer, the card
 * and the close button call `onDismiss`, and the owner must then set `visible` to false.
 */
import { useContext, useEffect, useEffectEvent, useState } from 'react'
import { Animated, Easing, Pressable, StyleSheet, Text, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

import { PWA_MAX_WIDTH } from '@/lib/core/width'
import { alpha } from '@/lib/ui/colors'
import { hapticImpact, hapticOutcome } from '@/lib/ui/haptics'
import type { IconProps } from '@/lib/ui/Icon'
import { lazyOverlay } from '@/lib/ui/lazyScreen'
import { HAS_NATIVE_DRIVER } from '@/lib/ui/nativeDriver'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { useIsRightToLeft } from '@/lib/ui/useIsRightToLeft'
import { usePresence } from '@/lib/ui/usePresence'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

export type ToastType = 'success' | 'error' | 'info' | 'warning'

interface ToastProps {
  visible: boolean
  message: string
  type?: ToastType
  /**
   * In milliseconds. It sets both the timer and the bar.
   */
  duration?: number
  onDismiss: () => void
}

/**
 * Needs an entry for each `ToastType`. The haptics are wrapped in functions so that nothing is
 * felt before the effect calls one, and `as const` keeps the icon names as exact types.
 */
const KINDS = {
  success: {
    label: 'Success',
    accent: '#10B981',
    icon: 'tickCircle',
    haptic: () => hapticOutcome('success'),
  },
  error: {
    label: 'Error',
    accent: '#EF4444',
    icon: 'crossCircle',
    haptic: () => hapticOutcome('error'),
  },
  info: {
    label: 'Notice',
    accent: KESRO_COLORS.cyan,
    icon: 'infoCircle',
    haptic: () => hapticImpact('medium'),
  },
  warning: {
    label: 'Warning',
    accent: KESRO_COLORS.gold,
    icon: 'warningTriangle',
    haptic: () => hapticImpact('medium'),
  },
} as const

/**
 * Kept outside the component, so `usePresence` gets the same object at every render.
 */
const SLIDE = {
  comes: { duration: 200, easing: Easing.out(Easing.cubic) },
  goes: { duration: 150, easing: Easing.in(Easing.cubic) },
}
const SLIDE_FROM = -180

// The drawings come with the first toast: the providers stand before the first screen.
const LazyIcon = lazyOverlay<IconProps & { visible: boolean }>(() =>
  import('@/lib/ui/Icon').then((module) => ({ default: module.Icon })),
)

export function Toast({ visible, message, type = 'info', duration = 3000, onDismiss }: ToastProps) {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  const isStill = useReducedMotion()
  const isRightToLeft = useIsRightToLeft()
  const { isDrawn, presence } = usePresence(visible, SLIDE)
  const [timeLeft] = useState(() => new Animated.Value(1))
  // Lets the timer call the newest `onDismiss` without the effect depending on it. As a
  // dependency, a callback made anew at each render would start the time again.
  const dismiss = useEffectEvent(onDismiss)

  // Not for a new message: reports that follow each other share one stay on the screen.
  useEffect(() => {
    if (!visible) return
    KINDS[type].haptic()
    // After a change of type the value is already part of the way to 0, so the bar has to be
    // filled again first.
    timeLeft.setValue(1)
    const shrink = Animated.timing(timeLeft, {
      toValue: 0,
      duration,
      easing: Easing.linear,
      useNativeDriver: HAS_NATIVE_DRIVER,
    })
    shrink.start()
    // The timer alone ends the stay, so it also ends when reduced motion leaves the bar out.
    const timer = setTimeout(() => dismiss(), duration)
    // Runs before each new start and on unmount. If the type changed 2000 ms into a stay of 3000,
    // the old timer would otherwise close the new toast after 1000.
    return () => {
      shrink.stop()
      clearTimeout(timer)
    }
  }, [visible, type, duration, timeLeft])

  // Stands below the hooks, which must run in the same order at every render. It asks `isDrawn`
  // and not `visible`, so the toast can still be seen leaving.
  if (!isDrawn) return null

  const { label, accent, icon } = KINDS[type]
  // A presence of 0 gives -180, 0.5 gives -90 and 1 gives 0, the resting place.
  const slide = presence.interpolate({ inputRange: [0, 1], outputRange: [SLIDE_FROM, 0] })
  // A press anywhere on the card closes it, but the card is left out of the tab order and is no
  // accessible element itself: the inner button serves keyboards and screen readers. The bar
  // shrinks by `scaleX` because the native driver can't animate a width, and `transformOrigin`
  // holds it at the edge where reading starts.
  return (
    <Animated.View
      style={[
        styles.place,
        { paddingTop: top + SP[2], opacity: presence },
        !isStill && { transform: [{ translateY: slide }] },
      ]}
    >
      <Pressable accessible={false} tabIndex={-1} onPress={onDismiss} style={styles.card}>
        <View style={[styles.rule, { backgroundColor: accent }]} />
        <View style={[styles.tile, { backgroundColor: alpha(accent, 0.3) }]}>
          <LazyIcon visible name={icon} size={20} />
        </View>
        <View style={styles.texts}>
          <Text style={[styles.label, { color: accent }]}>{label}</Text>
          <Text numberOfLines={2} style={styles.message}>
            {message}
          </Text>
        </View>
        <Pressable role="button" aria-label="Close" onPress={onDismiss} style={styles.close}>
          <LazyIcon visible name="cross" size={18} color={KESRO_COLORS.textSecondary} />
        </Pressable>
        {!isStill && (
          <Animated.View
            style={[
              styles.bar,
              {
                backgroundColor: accent,
                transformOrigin: isRightToLeft ? 'right' : 'left',
                transform: [{ scaleX: timeLeft }],
              },
            ]}
          />
        )}
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: { width: '100%', maxWidth: PWA_MAX_WIDTH, paddingHorizontal: SP[4] },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: HIT.large,
    overflow: 'hidden',
    borderRadius: RAD.lg,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.10)',
    backgroundColor: '#10131D',
    boxShadow: '0 10px 30px rgba(0, 0, 0, 0.6)',
  },
  rule: { alignSelf: 'stretch', width: 3 },
  tile: {
    width: 36,
    height: 36,
    marginStart: SP[3],
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RAD.md,
  },
  texts: { flex: 1, paddingVertical: SP[3], paddingStart: SP[3] },
  label: {
    alignSelf: 'flex-start',
    fontFamily: FONT.semiBold,
    fontSize: 11,
    lineHeight: 15,
    letterSpacing: 0.8,
    textTransform: 'uppercase',
  },
  message: {
    alignSelf: 'flex-start',
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 20,
  },
  close: {
    width: HIT.comfortable,
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
  },
  bar: {
    position: 'absolute',
    bottom: 0,
    start: 0,
    end: 0,
    height: 2,
  },
})
