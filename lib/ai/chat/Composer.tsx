/*
 * Takes the person's text and hands it to onSend, from the send button or from the keyboard. The
 * field is uncontrolled: the text lives in a ref, and state holds only whether there is any, so
 * the component renders again when that flips and not at each letter. Text and flag must change
 * together, which is why both go through write.
 */
import { useRef, useState } from 'react'
import { Pressable, StyleSheet, type TextInput, View } from 'react-native'

import { GrowingInput } from '@/lib/ai/chat/GrowingInput'
import { accentOnBlack, alpha, contrastOn } from '@/lib/ui/colors'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { HIT, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  /**
   * Fills the button as it is. For the border, the outline and the selection, accentOnBlack
   * derives a second color from it.
   */
  color: string
  isThinking: boolean
  /** Says whether the message went out. If not, it stays in the field. */
  onSend: (text: string) => boolean
}

/** The field keeps what is being written: one letter more redraws nothing. */
export function Composer({ color, isThinking, onSend }: Props) {
  const field = useRef<TextInput>(null)
  const text = useRef('')
  const [hasText, setHasText] = useState(false)
  const [isFocused, setIsFocused] = useState(false)
  const accent = accentOnBlack(color)
  // Only the button depends on this. One can go on writing while the Elder thinks.
  const canSend = hasText && !isThinking

  function write(next: string) {
    text.current = next
    // Spaces and line breaks alone don't count as text, yet the ref keeps what was written
    // untrimmed.
    setHasText(next.trim() !== '')
  }

  function send() {
    // The keyboard's way here doesn't pass the button's disabled state, so the answer of onSend
    // decides. On false nothing is cleared, and the person can try again.
    if (!onSend(text.current)) return
    field.current?.clear()
    // Clearing the field empties only what is seen. This resets the ref and the flag too, without
    // counting on a change event.
    write('')
  }

  return (
    <View style={styles.row}>
      {/* The camera stands before the field, the Deep Answer and the microphone after it. */}
      <GrowingInput
        aria-label="Ask the Elder"
        placeholder="Ask the Elder..."
        placeholderTextColor="rgba(255, 255, 255, 0.55)"
        selectionColor={accent}
        ref={field}
        onChangeText={write}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        enterKeyHint="send"
        onSubmit={send}
        style={[
          styles.field,
          { borderColor: alpha(accent, isFocused ? 1 : 0.35), outlineColor: accent },
          isFocused && styles.focused,
        ]}
      />
      <Pressable
        role="button"
        aria-label="Send message"
        disabled={!canSend}
        onPress={send}
        style={({ pressed }) => [
          styles.send,
          canSend && { backgroundColor: color, borderColor: alpha(accent, 0.6) },
          pressed && styles.pressed,
        ]}
      >
        <Icon
          name="arrowUp"
          size={22}
          strokeWidth={2.2}
          color={canSend ? contrastOn(color) : KESRO_COLORS.textMuted}
        />
      </Pressable>
    </View>
  )
}

/**
 * A height of 120 holds four lines: 96 for the text, 22 of padding and 2 of border. The focus ring
 * is an outline because that takes no room in the layout, and the idle button has a transparent
 * border so that its size stays the same when it lights up.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: SP[2],
    paddingHorizontal: SP[4],
    paddingTop: SP[1],
    paddingBottom: SP[3],
  },
  field: {
    flex: 1,
    minWidth: 0,
    minHeight: HIT.comfortable,
    maxHeight: 120,
    paddingHorizontal: SP[4],
    paddingVertical: 11,
    borderRadius: 24,
    borderWidth: 1,
    backgroundColor: '#100E18',
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.regular,
    fontSize: 16,
    lineHeight: 24,
    textAlignVertical: 'center',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  focused: { outlineWidth: 1 },
  send: {
    width: HIT.comfortable,
    height: HIT.comfortable,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: '#1B1924',
  },
  pressed: { opacity: 0.7 },
})
