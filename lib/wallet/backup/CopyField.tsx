import { setStringAsync } from 'expo-clipboard'
import { Pressable, StyleSheet, Text } from 'react-native'

import { globalAlert } from '@/lib/ui/alert'
import { Icon } from '@/lib/ui/Icon'
import { LeftToRight } from '@/lib/ui/LeftToRight'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { runAction } from '@/lib/ui/runAction'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { keepFromTranslators } from '@/lib/wallet/keepFromTranslators'

interface Props {
  /** What it holds, as the person is told once it is copied. */
  label: string
  text: string | null
  /** Shortened to this many. All of it shows without. */
  lines?: number
}

async function copy(label: string, text: string) {
  const isCopied = await setStringAsync(text).catch(() => false)
  if (isCopied) {
    globalAlert(
      'Copied',
      `${label} copied to clipboard. Clear it after pasting.`,
      undefined,
      'success',
    )
  } else {
    globalAlert(
      'Not copied',
      'This device keeps the clipboard closed. Try again.',
      undefined,
      'error',
    )
  }
}

/** A key or a backup. A tap copies the whole text. */
export function CopyField({ label, text, lines }: Props) {
  return (
    <LeftToRight>
      <Pressable
        ref={keepFromTranslators}
        role="button"
        aria-label={text ? `Copy ${label.toLowerCase()}` : `No ${label.toLowerCase()}`}
        disabled={!text}
        onPress={() => runAction(() => copy(label, text!))}
        style={({ pressed }) => [styles.field, pressed && styles.pressed]}
      >
        <Text numberOfLines={lines} style={styles.text}>
          {text ?? '—'}
        </Text>
        {text && <Icon name="copy" size={20} color={KESRO_COLORS.textSecondary} />}
      </Pressable>
    </LeftToRight>
  )
}

const styles = StyleSheet.create({
  field: {
    minHeight: HIT.comfortable,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[3],
    paddingHorizontal: SP[3],
    paddingVertical: SP[3],
    borderRadius: RAD.md,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.18)',
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  pressed: { opacity: 0.6 },
  text: {
    flex: 1,
    // Or a browser makes room for the whole key in one line.
    minWidth: 0,
    color: KESRO_COLORS.textPrimary,
    fontFamily: 'monospace',
    fontSize: 14,
    lineHeight: 21,
  },
})
