/*
 * Animates opacity, scale, or opacity together with a rise, on React Native's native driver. The
 * animated value starts at the first value given, so mounting shows no movement; a later change
 * starts a timing from wherever the value then stands.
 */
import { useEffect, useState } from 'react'
import { Animated, Easing } from 'react-native'

import { EASE_OUT, type EasedProps, RISE_FROM } from '@/lib/ui/easing'

/** Moves to a new opacity or size off the script's thread, so that start-up work can't make it stutter. */
export function Eased(props: EasedProps) {
  const { property, value, duration, delay = 0, curve = EASE_OUT, style, children } = props
  const { riseFrom = RISE_FROM } = props
  const [current] = useState(() => new Animated.Value(value))

  // The curve is compared by identity: an array built anew in each render would restart the move
  // each time.
  useEffect(() => {
    const easing = Easing.bezier(...curve)
    const move = { toValue: value, duration, delay, easing, useNativeDriver: true }
    Animated.timing(current, move).start()
  }, [current, value, duration, delay, curve])

  const translateY = current.interpolate({ inputRange: [0, 1], outputRange: [riseFrom, 0] })
  const moving = {
    opacity: { opacity: current },
    scale: { transform: [{ scale: current }] },
    presence: { opacity: current, transform: [{ translateY }] },
  }
  return <Animated.View style={[style, moving[property]]}>{children}</Animated.View>
}
