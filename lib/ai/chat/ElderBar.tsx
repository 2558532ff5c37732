/*
 * Draws one row from its two props and keeps no state: the Elder's portrait, name and title on one
 * side, and on the other a badge for the source of the answer. The region's color, adapted by
 * accentOnBlack, is used for the name.
 */
import { StyleSheet, Text, View } from 'react-native'

import type { AnswerSource } from '@/lib/ai/elderRouter'
import { Arriving } from '@/lib/ui/Arriving'
import type { Elder } from '@/lib/core/region/elders'
import { accentOnBlack } from '@/lib/ui/colors'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

/**
 * Given to Arriving as the duration of the bar's entrance, in milliseconds.
 */
const ARRIVAL_MS = 250

/**
 * The Record type demands a label for each source, so adding one to AnswerSource without a name
 * here fails to compile.
 */
const SOURCE_NAMES: Record<AnswerSource, string> = { aya: 'Aya AI', local: 'Elder Wisdom' }

interface Props {
  elder: Elder
  source: AnswerSource
}

/** Whom one speaks with, and who gave the last answer. */
export function ElderBar({ elder, source }: Props) {
  return (
    <Arriving duration={ARRIVAL_MS} style={styles.bar}>
      <View style={styles.elder}>
        <ElderAvatar elder={elder} size={40} showGlow />
        <View style={styles.names}>
          <Text
            role="heading"
            numberOfLines={1}
            style={[
              styles.name,
              { color: accentOnBlack(KESRO_COLORS.elders[elder.region].primary) },
            ]}
          >
            {elder.name}
          </Text>
          <Text numberOfLines={1} style={styles.title}>
            {elder.title}
          </Text>
        </View>
      </View>
      <View style={styles.badge}>
        <Icon name="sparkles" size={14} color="#A78BFA" />
        <Text style={styles.source}>{SOURCE_NAMES[source]}</Text>
      </View>
    </Arriving>
  )
}

/**
 * The Elder's side takes the width that the badge leaves. A long name or title is therefore cut to
 * its one line and doesn't push the badge out. The bar has a least height, not a fixed one, so it
 * can grow with larger system letters.
 */
const styles = StyleSheet.create({
  bar: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[3],
    paddingHorizontal: SP[4],
  },
  elder: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: SP[3] },
  // Texts keep their own direction; their place follows the layout's.
  names: { flex: 1, alignItems: 'flex-start' },
  name: { fontFamily: FONT.semiBold, fontSize: 16, lineHeight: 21 },
  title: {
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 12,
    lineHeight: 17,
  },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: RAD.pill,
    backgroundColor: 'rgba(139, 92, 246, 0.14)',
  },
  source: { color: '#C4B5FD', fontFamily: FONT.medium, fontSize: 12, lineHeight: 17 },
})
