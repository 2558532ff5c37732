/*
 * Draws a gradient button with a glow behind it. A press goes through useAction, whose isRunning
 * blocks further presses and shows a spinner beside the content. The color sets the glow and,
 * through contrastOn, the choice between dark and light text, which in turn decides whether the
 * face is darkened. A disabled button gets a fixed face and a fainter glow.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { type ReactNode, useState } from 'react'
import {
  ActivityIndicator,
  Animated,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native'

import { alpha, contrastOn, darken, lightOf } from '@/lib/ui/colors'
import { HAS_NATIVE_DRIVER } from '@/lib/ui/nativeDriver'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { HIT, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { useAction } from '@/lib/ui/useAction'

interface GlowButtonProps {
  /** While a returned promise runs, the button shows progress and takes no second press. */
  onPress?: () => unknown
  /** A text, or content with a look of its own. */
  children: ReactNode
  /** Six hex digits after "#". */
  color?: string
  /**
   * Goes on the outer Pressable after the pressed look, so an opacity given here wins over that
   * one.
   */
  style?: StyleProp<ViewStyle>
  /**
   * Takes effect only when children is a string; other content is drawn as it is.
   */
  textStyle?: StyleProp<TextStyle>
  disabled?: boolean
  size?: 'small' | 'medium' | 'large'
}

const SIZES = {
  small: { paddingHorizontal: 16, paddingVertical: 10, borderRadius: 12, fontSize: 13 },
  medium: { paddingHorizontal: 24, paddingVertical: 14, borderRadius: 16, fontSize: 15 },
  large: { paddingHorizontal: 32, paddingVertical: 18, borderRadius: 20, fontSize: 17 },
} as const

const INK = '#0F172A'
const DISABLED_FACE = ['#475569', '#334155'] as const
const PRESSED_SCALE = 0.96
const PRESS_MS = 100

export function GlowButton({
  onPress,
  children,
  color = KESRO_COLORS.gold,
  style,
  textStyle,
  disabled = false,
  size = 'medium',
}: GlowButtonProps) {
  const { run, isRunning } = useAction()
  const [scale] = useState(() => new Animated.Value(1))
  // The font size goes to the text and the spinner, the rest to the face. Medium gives 15, hence a
  // line height of 1.4 * 15 = 21.
  const { fontSize, ...shape } = SIZES[size]
  // True means light text. A disabled button has it whatever its color, since its face doesn't
  // depend on the color.
  const isDark = disabled || contrastOn(color) !== KESRO_COLORS.deepBlack
  const ink = isDark ? KESRO_COLORS.textPrimary : INK
  // White is readable on every region's colour only when it is a little darker.
  const ground = isDark ? darken(color, 0.25) : color
  // A button that is running keeps its coloured face; the fixed pair is for disabled alone.
  const face = disabled ? DISABLED_FACE : ([ground, alpha(ground, 0.8)] as const)

  // Returns a handler, so calling it during render starts nothing. The animation sets out from the
  // current scale: a short tap released at 0.98 goes from there back to 1.
  const scaleTo = (toValue: number) => () =>
    Animated.timing(scale, {
      toValue,
      duration: PRESS_MS,
      useNativeDriver: HAS_NATIVE_DRIVER,
    }).start()

  return (
    <Pressable
      role="button"
      aria-busy={isRunning}
      disabled={disabled || isRunning}
      onPress={() => run(onPress)}
      onPressIn={scaleTo(PRESSED_SCALE)}
      onPressOut={scaleTo(1)}
      style={({ pressed }) => [pressed && styles.pressed, style]}
    >
      <Animated.View style={{ transform: [{ scale }] }}>
        <View
          style={[
            styles.glow,
            {
              borderRadius: shape.borderRadius,
              boxShadow: `0 0 16px 2px ${lightOf(color)}`,
            },
            disabled && styles.dimGlow,
          ]}
        />
        <LinearGradient
          colors={face}
          start={TOP_LEFT}
          end={BOTTOM_RIGHT}
          style={[styles.face, shape]}
        >
          {isRunning && <ActivityIndicator color={ink} size={fontSize} />}
          {typeof children === 'string' ? (
            <Text
              style={[styles.text, { color: ink, fontSize, lineHeight: 1.4 * fontSize }, textStyle]}
            >
              {children}
            </Text>
          ) : (
            children
          )}
        </LinearGradient>
      </Animated.View>
    </Pressable>
  )
}

const TOP_LEFT = { x: 0, y: 0 }
const BOTTOM_RIGHT = { x: 1, y: 1 }

const styles = StyleSheet.create({
  pressed: { opacity: 0.9 },
  glow: { ...StyleSheet.absoluteFill, opacity: 0.4 },
  dimGlow: { opacity: 0.2 },
  face: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SP[2],
    minWidth: HIT.min,
    minHeight: HIT.min,
  },
  // A browser would keep a long word whole, and let it run out of the button.
  text: { flexShrink: 1, minWidth: 0, fontFamily: FONT.bold, textAlign: 'center' },
})
