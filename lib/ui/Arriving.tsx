import { type ReactNode, useEffect, useState } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

import { Eased } from '@/lib/ui/Eased'
import type { Curve } from '@/lib/ui/easing'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

interface Props {
  delay?: number
  duration: number
  curve?: Curve
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Fades in and comes up to its place as soon as it is there. */
export function Arriving({ style, children, ...pace }: Props) {
  const [hasBegun, setHasBegun] = useState(false)
  const isStill = useReducedMotion()

  useEffect(() => {
    // A browser moves only what it has drawn in its old place.
    const begin = requestAnimationFrame(() => setHasBegun(true))
    return () => cancelAnimationFrame(begin)
  }, [])

  return (
    <Eased
      property="presence"
      value={hasBegun ? 1 : 0}
      riseFrom={isStill ? 0 : undefined}
      style={style}
      {...pace}
    >
      {children}
    </Eased>
  )
}
