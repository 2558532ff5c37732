import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet } from 'react-native'

export const EDGE_HEIGHT = 16

/** Of what doesn't scroll, where the background would show. */
export const GROUND = 'rgba(7, 6, 13, 0.9)'
const CLEAR = 'rgba(7, 6, 13, 0)'

/** Lies over the edge of what scrolls beside it, so that texts fade instead of being cut. */
export function Edge({ side }: { side: 'top' | 'bottom' }) {
  const isTop = side === 'top'
  return (
    <LinearGradient
      colors={isTop ? [GROUND, CLEAR] : [CLEAR, GROUND]}
      style={[styles.edge, isTop ? styles.top : styles.bottom]}
    />
  )
}

const styles = StyleSheet.create({
  edge: { height: EDGE_HEIGHT, zIndex: 1, pointerEvents: 'none' },
  top: { marginBottom: -EDGE_HEIGHT },
  bottom: { marginTop: -EDGE_HEIGHT },
})
