/*
 * Draws a floating button that rests mostly beyond the screen's edge and slides in on a tap. One
 * animated value, presence, runs from 0 (parked) to 1 (out) and drives both the opacity and the
 * offset. A listener copies it into a ref, and press reads that ref to choose between bringing the
 * button out and running the action. A timer parks it after a stay without taps.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { Animated, Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { HAS_NATIVE_DRIVER } from '@/lib/ui/nativeDriver'
import { runAction } from '@/lib/ui/runAction'
import { TouchMargin } from '@/lib/ui/TouchMargin'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

interface DockFabProps {
  /** What the button does, for people who don't see it. */
  label: string
  side?: 'left' | 'right'
  /** Its distance from the bottom of the screen. */
  bottom?: number
  onPress: () => unknown
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

const EDGE = 14
const PEEK = 17
/**
 * Used until onLayout reports the real width, so that the first frame is already shifted.
 */
const FIRST_WIDTH = 120
const TOUCH_MARGIN = 10
const STAY_MS = 4000
const SPRING = { damping: 18, stiffness: 210, mass: 0.6 }

/** Parked at the screen's edge: one tap brings it out, the next one acts. It parks again by itself. */
export function DockFab({ label, side = 'right', bottom, onPress, style, children }: DockFabProps) {
  const isStill = useReducedMotion()
  const [width, setWidth] = useState(FIRST_WIDTH)
  const [presence] = useState(() => new Animated.Value(0))
  const shown = useRef(0)
  // Set by the tap that acts and cleared by the tap that brings the button out, so one showing
  // runs the action at most once.
  const hasActed = useRef(false)
  const hiding = useRef<ReturnType<typeof setTimeout>>(undefined)

  useEffect(() => {
    const listener = presence.addListener(({ value }) => (shown.current = value))
    return () => {
      presence.removeListener(listener)
      clearTimeout(hiding.current)
    }
  }, [presence])

  function park(duration: number) {
    if (isStill) presence.setValue(0)
    else Animated.timing(presence, { toValue: 0, duration, useNativeDriver }).start()
  }

  function press() {
    // An earlier countdown left running would park the button in the middle of a new stay.
    clearTimeout(hiding.current)
    if (shown.current >= 0.5) {
      // The second half of a double tap.
      if (hasActed.current) return
      hasActed.current = true
      park(220)
      runAction(onPress)
      return
    }
    hasActed.current = false
    if (isStill) presence.setValue(1)
    else Animated.spring(presence, { ...SPRING, toValue: 1, useNativeDriver }).start()
    hiding.current = setTimeout(() => park(260), STAY_MS)
  }

  // With the first width of 120 this is 14 + 120 - 17 = 117 towards the edge, which leaves 17 in
  // sight. On the left the shift is -117.
  const outward = (side === 'left' ? -1 : 1) * (EDGE + width - PEEK)
  return (
    <Animated.View
      style={[
        styles.place,
        side === 'left' ? { left: EDGE } : { right: EDGE },
        {
          bottom,
          opacity: presence.interpolate({ inputRange: [0, 1], outputRange: [0.5, 1] }),
          transform: [
            { translateX: presence.interpolate({ inputRange: [0, 1], outputRange: [outward, 0] }) },
          ],
        },
      ]}
    >
      <Pressable
        role="button"
        aria-label={label}
        onPress={press}
        onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
        style={style}
      >
        {children}
        <TouchMargin x={TOUCH_MARGIN} y={TOUCH_MARGIN} />
      </Pressable>
    </Animated.View>
  )
}

const useNativeDriver = HAS_NATIVE_DRIVER

const styles = StyleSheet.create({ place: { position: 'absolute', pointerEvents: 'box-none' } })
