/*
 * Shows a centred message where content is missing, and below it a button only if the caller
 * passes something to run on a press. It keeps no state: the caller decides when it appears and
 * when it gives way to the content.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native'

import { KESRO_COLORS } from '@/lib/ui/palette'
import { FONT } from '@/lib/ui/type'

type ProblemProps = {
  /** What happened, and what to do next. */
  text: string
  /**
   * Without it no button is drawn, and `actionLabel` has no effect.
   */
  onRetry?: () => void
  actionLabel?: string
}

/** Stands in the place of content that could not be had. */
export function Problem({ text, onRetry, actionLabel = 'Try again' }: ProblemProps) {
  return (
    <View style={styles.place}>
      <Text role="alert" style={styles.text}>
        {text}
      </Text>
      {onRetry && (
        <Pressable
          role="button"
          onPress={onRetry}
          style={({ pressed }) => [styles.action, pressed && styles.pressed]}
        >
          <Text style={styles.actionLabel}>{actionLabel}</Text>
        </Pressable>
      )}
    </View>
  )
}

/**
 * `flexGrow` lets the place take the spare height of a column, which is what centres the text
 * vertically. The `maxWidth` of 320 keeps lines short on wide screens.
 */
const styles = StyleSheet.create({
  place: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 24 },
  text: {
    maxWidth: 320,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.regular,
    fontSize: 16,
    lineHeight: 24,
    textAlign: 'center',
  },
  action: {
    minHeight: 48,
    minWidth: 140,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 24,
    paddingVertical: 12,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: KESRO_COLORS.gold,
  },
  pressed: { opacity: 0.6 },
  actionLabel: {
    color: KESRO_COLORS.gold,
    fontFamily: FONT.semiBold,
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
  },
})
