import { LinearGradient } from 'expo-linear-gradient'
import { type ComponentType, memo, type PropsWithChildren, useId } from 'react'
import { StyleSheet, View } from 'react-native'
import Svg, { Defs, G, Path, Pattern, RadialGradient, Rect, Stop } from 'react-native-svg'

import { toRegionId } from '@/lib/core/region/regions'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { getCulturalPattern } from '@/lib/ui/patterns'

// The library's types for the browser leave the children out.
const Definitions = Defs as ComponentType<PropsWithChildren>

interface Props {
  regionKey: string
  /** Six hex digits after "#": an opacity is appended to it. */
  primaryColor: string
}

/** A region's cloth, faint enough to lie behind any screen. Fills its parent and takes no touch. */
export const RegionalCloth = memo(function RegionalCloth({ regionKey, primaryColor }: Props) {
  const regionId = toRegionId(regionKey)
  // A browser looks a definition up in the whole page and finds nothing in a hidden screen, so each
  // cloth needs names of its own.
  const suffix = `${regionId}-${useId()}`
  const largeTile = `cloth-c-${suffix}`
  const fineTile = `cloth-f-${suffix}`
  const glow = `cloth-v-${suffix}`
  const { patternElements } = getCulturalPattern(regionId)
  const motif = patternElements.map((element) => (
    <Path key={element} d={element} fill="none" stroke={primaryColor} />
  ))

  return (
    <View style={styles.cloth} aria-hidden>
      <LinearGradient
        colors={[`${primaryColor}1F`, KESRO_COLORS.cosmicPurple, KESRO_COLORS.deepBlack]}
        locations={[0, 0.42, 1]}
        style={StyleSheet.absoluteFill}
      />
      <View style={StyleSheet.absoluteFill}>
        <Svg width="100%" height="100%">
          <Definitions>
            <Pattern id={largeTile} patternUnits="userSpaceOnUse" width={56} height={56}>
              <G scale={2.3} strokeWidth={1.4}>
                {motif}
              </G>
            </Pattern>
            <Pattern id={fineTile} patternUnits="userSpaceOnUse" width={24} height={24}>
              <G strokeWidth={0.6}>{motif}</G>
            </Pattern>
            <RadialGradient id={glow} cx="50%" cy="0%" r="120%">
              <Stop offset={0} stopColor={primaryColor} stopOpacity={0.1} />
              <Stop offset={0.45} stopColor={KESRO_COLORS.deepBlack} stopOpacity={0} />
              <Stop offset={1} stopColor={KESRO_COLORS.deepBlack} stopOpacity={0.4} />
            </RadialGradient>
          </Definitions>
          <Rect width="100%" height="100%" fill={`url(#${largeTile})`} opacity={0.04} />
          <Rect width="100%" height="100%" fill={`url(#${fineTile})`} opacity={0.06} />
          <Rect width="100%" height="100%" fill={`url(#${glow})`} />
        </Svg>
      </View>
      <LinearGradient
        colors={['rgba(255,255,255,0.035)', 'transparent', 'transparent']}
        locations={[0, 0.4, 1]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0.85 }}
        style={StyleSheet.absoluteFill}
      />
    </View>
  )
})

const styles = StyleSheet.create({
  cloth: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
})
