/*
 * Wraps a TextInput with a visible label above and a note below, and ties the three together for
 * screen readers. Props that the signature doesn't name pass through to the input. The field's own
 * change, focus and blur handlers are set after those and call the caller's handlers, so both take
 * effect. The text isn't kept in state here; only the focus is.
 */
import { type Ref, useId, useState } from 'react'
import { StyleSheet, Text, TextInput, type TextInputProps, View } from 'react-native'

import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { toPlainDecimal } from '@/lib/ui/parseDecimal'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface FieldProps extends TextInputProps {
  /**
   * Given to the input as its aria-label. The visible text is hidden from screen readers, or they
   * would read it twice.
   */
  label: string
  hint?: string
  /** What is wrong and how to mend it, in words. */
  error?: string
  /** For numbers with decimals. Its text always has a point, also where the keypad has a comma. */
  amount?: boolean
  ref?: Ref<TextInput>
}

/**
 * A field in error keeps this border colour while focused too, because that style comes after the
 * focused one.
 */
const ERROR = '#FF6B6B'

/**
 * Spread before the caller's props, so a caller can still override one of these, such as
 * inputMode.
 */
const AMOUNT_INPUT = { inputMode: 'decimal', dir: 'ltr', autoComplete: 'off' } as const

export function Field({
  label,
  hint,
  error,
  amount = false,
  onChangeText,
  onFocus,
  onBlur,
  style,
  ...input
}: FieldProps) {
  const [isFocused, setIsFocused] = useState(false)
  // Links the input to the box of the note. That box stays mounted while it is empty, since a live
  // region is announced when its content changes.
  const noteId = useId()
  // An error takes the hint's place, and an empty error falls back to the hint.
  const note = error || hint

  return (
    <View style={styles.field}>
      <Text aria-hidden style={styles.label}>
        {label}
      </Text>
      <TextInput
        aria-label={label}
        accessibilityHint={note}
        {...{ 'aria-invalid': Boolean(error), 'aria-describedby': note ? noteId : undefined }}
        placeholderTextColor="rgba(255,255,255,0.5)"
        selectionColor={KESRO_COLORS.gold}
        {...(amount && AMOUNT_INPUT)}
        {...input}
        onChangeText={(text) => onChangeText?.(amount ? toPlainDecimal(text) : text)}
        onFocus={(event) => {
          setIsFocused(true)
          onFocus?.(event)
        }}
        onBlur={(event) => {
          setIsFocused(false)
          onBlur?.(event)
        }}
        style={[
          styles.input,
          amount && styles.amount,
          input.multiline && styles.multiline,
          isFocused && styles.focused,
          error ? styles.wrong : null,
          style,
        ]}
      />
      <View id={noteId} aria-live="polite">
        {note && (
          <View style={styles.noteRow}>
            {error ? <Icon name="alertCircle" size={18} color={ERROR} /> : null}
            <Text style={[styles.note, error ? styles.error : null]}>{note}</Text>
          </View>
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  field: { gap: SP[2] },
  label: {
    // Texts keep their own direction; their place follows the layout's.
    alignSelf: 'flex-start',
    maxWidth: '100%',
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.medium,
    fontSize: 14,
    lineHeight: 20,
  },
  input: {
    minHeight: HIT.comfortable,
    paddingHorizontal: SP[4],
    paddingVertical: SP[3],
    borderRadius: RAD.md,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.18)',
    backgroundColor: 'rgba(255,255,255,0.05)',
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.regular,
    // A mobile browser zooms the page in on anything smaller.
    fontSize: 16,
  },
  amount: { fontVariant: ['tabular-nums'] },
  multiline: { minHeight: 96, textAlignVertical: 'top' },
  focused: { borderColor: 'rgba(255,255,255,0.6)' },
  wrong: { borderColor: ERROR },
  noteRow: { flexDirection: 'row', gap: SP[2] },
  note: {
    flexShrink: 1,
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 13,
    lineHeight: 19,
  },
  error: { color: ERROR },
})
