import { useState } from 'react'
import { type LayoutChangeEvent, StyleSheet, Text, View } from 'react-native'

import { LeftToRight } from '@/lib/ui/LeftToRight'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { keepFromTranslators } from '@/lib/wallet/keepFromTranslators'

const WORD_LINE = 24
const LARGE_TYPE = 1.3

/** The words in the order in which they count, also where people read from right to left. */
export function PhraseWords({ words }: { words: readonly string[] }) {
  const [isOneColumn, setIsOneColumn] = useState(false)

  // Measured, because a browser does not tell how large the person has set the type.
  function measure({ nativeEvent }: LayoutChangeEvent) {
    setIsOneColumn(nativeEvent.layout.height > LARGE_TYPE * WORD_LINE)
  }

  return (
    <LeftToRight ref={keepFromTranslators} role="list" style={styles.grid}>
      {words.map((word, index) => (
        // Never the word as the key: React writes keys that occur twice to the console.
        <View
          key={index}
          accessible
          role="listitem"
          style={[styles.card, isOneColumn && styles.wide]}
        >
          <Text style={styles.position}>{index + 1}</Text>
          <Text onLayout={index === 0 ? measure : undefined} style={styles.word}>
            {word}
          </Text>
        </View>
      ))}
    </LeftToRight>
  )
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: SP[2] },
  card: {
    flexGrow: 1,
    flexBasis: '45%',
    flexDirection: 'row',
    alignItems: 'baseline',
    gap: SP[3],
    paddingHorizontal: SP[3],
    paddingVertical: SP[2],
    borderRadius: RAD.md,
    borderWidth: 1,
    borderColor: 'rgba(255,215,0,0.28)',
    backgroundColor: 'rgba(0,0,0,0.55)',
  },
  wide: { flexBasis: '100%' },
  position: {
    minWidth: 18,
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.medium,
    fontSize: 13,
    lineHeight: WORD_LINE,
    fontVariant: ['tabular-nums'],
    textAlign: 'right',
  },
  word: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 18,
    lineHeight: WORD_LINE,
  },
})
