import { LinearGradient } from 'expo-linear-gradient'
import { createContext, type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { alpha, chromeStops, contrastOn, darken } from '@/lib/ui/colors'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RAD } from '@/lib/ui/tokens'

interface LiquidSurfaceProps {
  /** Six hex digits after "#". */
  accent: string
  radius?: number
  style?: StyleProp<ViewStyle>
  /** Texts on it are read in `contrastOn(accent)`. */
  children?: ReactNode
}

/** Whether what lies on the surface has to be light to be seen. */
export const DarkSurface = createContext(false)

/** A plate of polished metal, tinted by the accent. */
export function LiquidSurface({ accent, radius = RAD.md, style, children }: LiquidSurfaceProps) {
  const isDark = contrastOn(accent) !== KESRO_COLORS.deepBlack
  // The metal's bands are too light and too dark for one text colour. The rim keeps them whole;
  // under the content they are evened out.
  const ground = alpha(isDark ? darken(accent, 0.35) : accent, 0.8)

  return (
    <View style={[styles.surface, { borderRadius: radius }, style]}>
      <LinearGradient {...chromeStops(accent)} style={styles.layer} />
      <LinearGradient
        colors={['transparent', 'rgba(255,255,255,0.6)', 'transparent']}
        locations={[0.1, 0.22, 0.4]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.layer}
      />
      <LinearGradient
        colors={['rgba(255,255,255,0.7)', 'transparent']}
        locations={[0, 0.08]}
        style={styles.layer}
      />
      <LinearGradient
        colors={['transparent', alpha('#000000', 0.28)]}
        locations={[0.78, 1]}
        style={styles.layer}
      />
      {children && (
        <View style={[styles.plate, { backgroundColor: ground, borderRadius: radius - RIM }]} />
      )}
      <DarkSurface value={isDark}>{children}</DarkSurface>
    </View>
  )
}

const RIM = 2

const styles = StyleSheet.create({
  surface: { overflow: 'hidden' },
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  plate: {
    position: 'absolute',
    top: RIM,
    right: RIM,
    bottom: RIM,
    left: RIM,
    pointerEvents: 'none',
  },
})
