/*
 * Offers the starting questions of a region as a row of chips that scrolls sideways. A tap hands
 * the chip's exact words to `onAsk`; sending them is up to the caller. The question is also the
 * key of its chip, so no region may list the same one twice.
 */
import { Pressable, ScrollView, StyleSheet, Text } from 'react-native'

import { promptsForRegion } from '@/lib/ai/chat/regionPrompts'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

/**
 * `region` may be any string: one that is not a known region gets the West African questions.
 */
interface Props {
  region: string
  onAsk: (question: string) => void
}

/** Questions to begin with. */
export function PromptChips({ region, onAsk }: Props) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.row}
      contentContainerStyle={styles.chips}
    >
      {/* The way to "Train Your Elder" comes first, once there is such a place. */}
      {promptsForRegion(region).map((question) => (
        <Pressable
          key={question}
          role="button"
          aria-label={question}
          onPress={() => onAsk(question)}
          style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
        >
          <Text style={styles.label}>{question}</Text>
        </Pressable>
      ))}
    </ScrollView>
  )
}

/**
 * `row` neither grows nor shrinks, because a ScrollView would otherwise take up the free height of
 * a column.
 */
const styles = StyleSheet.create({
  row: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: SP[2], paddingHorizontal: SP[4], paddingVertical: SP[1] },
  chip: {
    minHeight: HIT.min,
    justifyContent: 'center',
    paddingHorizontal: SP[4],
    borderRadius: RAD.pill,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    backgroundColor: 'rgba(20, 17, 28, 0.9)',
  },
  pressed: { opacity: 0.6 },
  label: {
    color: 'rgba(255, 255, 255, 0.86)',
    fontFamily: FONT.regular,
    fontSize: 14,
    lineHeight: 20,
  },
})
