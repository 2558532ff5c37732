/*
 * Draws a translucent card that shrinks a little, changes its border and deepens its shadow under
 * a finger. The two exported cards work out colours and shadows, and Glass does the drawing for
 * both. One animated value, press, goes to 1 on touch and back to 0 on release; it drives the
 * scale and the crossfade of two shadow layers, while the border follows a separate flag. A card
 * without onPress still answers to touch in this way.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { type ReactNode, useState } from 'react'
import { Animated, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { alpha, lightOf } from '@/lib/ui/colors'
import { HAS_NATIVE_DRIVER } from '@/lib/ui/nativeDriver'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { useAction } from '@/lib/ui/useAction'

interface CardProps {
  children?: ReactNode
  style?: StyleProp<ViewStyle>
  padding?: number
  onPress?: () => unknown
}

interface GlassCardProps extends CardProps {
  borderColor?: string
  /** The border while a finger is on the card. */
  glowColor?: string
}

interface GlassCardAccentProps extends CardProps {
  /** Six hex digits after "#". */
  accentColor?: string
  glowColor?: string
}

/** A frosted card that answers to a finger. */
export function GlassCard({
  borderColor = 'rgba(255,255,255,0.10)',
  glowColor = 'rgba(255,255,255,0.25)',
  ...card
}: GlassCardProps) {
  return (
    <Glass
      {...card}
      border={borderColor}
      pressedBorder={glowColor}
      light="rgba(255,255,255,0.08)"
      shadow={REST_SHADOW}
      pressedShadow={PRESSED_SHADOW}
    />
  )
}

/** The same card, tinted. */
export function GlassCardAccent({
  accentColor = KESRO_COLORS.cyan,
  glowColor,
  ...card
}: GlassCardAccentProps) {
  // Border, sheen and shadows are all shares of this one colour; the border, for one, doubles from
  // 0.19 at rest to 0.38 when pressed.
  const light = lightOf(accentColor)
  return (
    <Glass
      {...card}
      border={alpha(light, 0.19)}
      pressedBorder={glowColor || alpha(light, 0.38)}
      light={alpha(light, 0.07)}
      shadow={`0 6px 8px ${alpha(light, 0.2)}`}
      pressedShadow={`0 6px 20px ${alpha(light, 0.7)}`}
      topLine={light}
    />
  )
}

interface GlassProps extends CardProps {
  border: string
  pressedBorder: string
  light: string
  shadow: string
  pressedShadow: string
  topLine?: string
}

function Glass({
  children,
  style,
  padding = 20,
  onPress,
  border,
  pressedBorder,
  light,
  shadow,
  pressedShadow,
  topLine,
}: GlassProps) {
  const { run, isRunning } = useAction()
  const [press] = useState(() => new Animated.Value(0))
  // The border switches as a whole: it lights up at once on touch and goes back only when the
  // release has fully faded out.
  const [isLit, setIsLit] = useState(false)
  // A radius in the caller's style has to reach the shadows and the clip as well, or their corners
  // would part from the card's.
  const borderRadius = StyleSheet.flatten(style)?.borderRadius ?? RADIUS
  // With press halfway at 0.5, between(1, 0.985) gives 0.9925.
  const between = (rest: number, pressed: number) =>
    press.interpolate({ inputRange: [0, 1], outputRange: [rest, pressed] })

  // A new touch during the fade-out stops that animation with finished false, so its callback
  // leaves the border lit for the new touch.
  function move(toValue: number, duration: number) {
    if (toValue) setIsLit(true)
    Animated.timing(press, { toValue, duration, useNativeDriver: HAS_NATIVE_DRIVER }).start(
      ({ finished }) => finished && !toValue && setIsLit(false),
    )
  }

  return (
    <AnimatedPressable
      // Without an action it is no button: what it holds is read out by itself.
      {...(onPress
        ? { role: 'button', 'aria-busy': isRunning }
        : { accessible: false, tabIndex: -1 })}
      onPress={() => run(onPress)}
      onPressIn={() => move(1, 150)}
      onPressOut={() => move(0, 250)}
      style={[
        styles.card,
        { borderColor: isLit ? pressedBorder : border },
        style,
        { transform: [{ scale: between(1, 0.985) }] },
      ]}
    >
      {/* Shadows are slow to redraw: two that stay as they are take turns. */}
      <Animated.View
        style={[styles.shadow, { borderRadius, boxShadow: shadow, opacity: between(1, 0) }]}
      />
      <Animated.View
        style={[styles.shadow, { borderRadius, boxShadow: pressedShadow, opacity: press }]}
      />
      <View style={[styles.clip, { borderRadius }]}>
        <LinearGradient
          colors={[light, 'rgba(255,255,255,0.02)']}
          start={TOP_LEFT}
          end={BOTTOM_RIGHT}
          style={[styles.content, { padding }]}
        >
          {children}
        </LinearGradient>
        {topLine && <View style={[styles.topLine, { backgroundColor: topLine }]} />}
      </View>
    </AnimatedPressable>
  )
}

/**
 * Made once for the module: created inside Glass, it would be a new component type in each render,
 * and the card's content would be remounted.
 */
const AnimatedPressable = Animated.createAnimatedComponent(Pressable)

const RADIUS = 20
const REST_SHADOW = '0 6px 8px rgba(0,0,0,0.2)'
const PRESSED_SHADOW = '0 6px 18px rgba(0,0,0,0.6)'
const TOP_LEFT = { x: 0, y: 0 }
const BOTTOM_RIGHT = { x: 1, y: 1 }

/**
 * The shadow layers reach 1 outwards to cover the card's border of 1. They lie beside clip and not
 * in it, as its hidden overflow would cut them off.
 */
const styles = StyleSheet.create({
  card: { borderRadius: RADIUS, borderWidth: 1, backgroundColor: 'rgba(255,255,255,0.05)' },
  shadow: { position: 'absolute', top: -1, right: -1, bottom: -1, left: -1 },
  clip: { flexGrow: 1, overflow: 'hidden' },
  content: { flexGrow: 1 },
  topLine: { position: 'absolute', top: 0, left: 0, right: 0, height: 2, opacity: 0.6 },
})
