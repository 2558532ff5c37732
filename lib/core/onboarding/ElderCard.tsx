/*
 * Shows an Elder's portrait beside the name, title and region, on a dark see-through card. One
 * accent, worked out from the colour of the Elder's region, tints the border, the outer glow, the
 * ring and the name, so they match. The component is memoised on the `elder` object: passing the
 * same object skips the render, while an equal copy does not.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { memo } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Elder } from '@/lib/core/region/elders'
import { accentOnBlack, alpha } from '@/lib/ui/colors'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { OVER_GLOW } from '@/lib/ui/textLooks'
import { RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

/** A pane of glass that says who has come. */
export const ElderCard = memo(function ElderCard({ elder }: { elder: Elder }) {
  // The region must have an entry in the palette, as it is looked up without a fallback.
  const accent = accentOnBlack(KESRO_COLORS.elders[elder.region].primary, OVER_GLOW)
  return (
    <View
      style={[
        styles.card,
        { borderColor: alpha(accent, 0.7), boxShadow: `0 0 28px ${alpha(accent, 0.28)}` },
      ]}
    >
      <LinearGradient
        colors={['rgba(255,255,255,0.16)', 'rgba(255,255,255,0.03)', 'rgba(255,255,255,0.07)']}
        locations={[0, 0.45, 1]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.sheen}
      />
      <View style={[styles.ring, { borderColor: alpha(accent, 0.6) }]}>
        <ElderAvatar elder={elder} size={78} showGlow />
      </View>
      <View style={styles.words}>
        <Text role="heading" style={[styles.name, { color: accent }]}>
          {elder.name}
        </Text>
        <Text style={styles.title}>{elder.title}</Text>
        <Text style={styles.region}>{elder.regionLabel}</Text>
      </View>
    </View>
  )
})

/**
 * The sheen lies within the card's border of 1, hence its radius is 1 less than the card's. It
 * comes first in the card, so the portrait and the words are painted over it. The words start from
 * a width of 150 and grow into what the row has left; they wrap when ring, gap and those 150 do
 * not fit side by side.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    // In very large type the words go under the portrait.
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: SP[3],
    padding: SP[3],
    borderRadius: RAD.xl + 2,
    borderWidth: 1,
    backgroundColor: 'rgba(8,8,12,0.72)',
  },
  sheen: { ...StyleSheet.absoluteFill, borderRadius: RAD.xl + 1 },
  ring: { padding: 4, borderRadius: RAD.pill, borderWidth: 1 },
  words: { flexGrow: 1, flexShrink: 1, flexBasis: 150, alignItems: 'flex-start' },
  name: { fontFamily: FONT.bold, fontSize: 23, lineHeight: 29 },
  title: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 20,
  },
  region: {
    marginTop: SP[1],
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.medium,
    fontSize: 12,
    lineHeight: 16,
    letterSpacing: 1.4,
    textTransform: 'uppercase',
  },
})
