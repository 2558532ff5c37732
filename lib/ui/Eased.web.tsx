/*
 * Makes the same moves in a browser with CSS transitions: a render sets the goal as plain style,
 * and the browser eases towards it when it changes.
 */
import { View, type ViewStyle } from 'react-native'

import { EASE_OUT, type EasedProps, RISE_FROM } from '@/lib/ui/easing'

export function Eased(props: EasedProps) {
  const { property, value, duration, delay = 0, curve = EASE_OUT, style, children } = props
  const { riseFrom = RISE_FROM } = props
  const transition = {
    transitionProperty: 'opacity, transform',
    transitionDuration: `${duration}ms`,
    transitionDelay: `${delay}ms`,
    transitionTimingFunction: `cubic-bezier(${curve.join()})`,
  } as ViewStyle
  // With a value of 0.25 and riseFrom 8, presence sits (1 - 0.25) * 8 = 6 below its final place.
  const goal = {
    opacity: { opacity: value },
    scale: { transform: [{ scale: value }] },
    presence: { opacity: value, transform: [{ translateY: (1 - value) * riseFrom }] },
  }
  return <View style={[style, transition, goal[property]]}>{children}</View>
}
