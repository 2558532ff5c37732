import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

/** The two handles of a cubic Bézier, as CSS and React Native both take them. */
export type Curve = readonly [x1: number, y1: number, x2: number, y2: number]

// With x at thirds a Bézier is a plain cubic in time, so these are the curves themselves.
export const EASE_IN: Curve = [1 / 3, 0, 2 / 3, 1 / 3]
export const EASE_OUT: Curve = [1 / 3, 2 / 3, 2 / 3, 1]
/** Runs past the end and settles back. */
export const EASE_OUT_BACK: Curve = [1 / 3, 1.4, 2 / 3, 1]

export const RISE_FROM = 20

export interface EasedProps {
  /** What has no presence is invisible, and stands `riseFrom` below its place. */
  property: 'opacity' | 'scale' | 'presence'
  /** Where the property goes. It starts where it first was. */
  value: number
  duration: number
  delay?: number
  curve?: Curve
  riseFrom?: number
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}
