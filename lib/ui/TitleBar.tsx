/*
 * Draws a row with a back button and the page's title as its first-level heading. A press hands
 * `home` to `goBack`, which does the moving; nothing is kept here.
 */
import type { Href } from 'expo-router'
import { Pressable, StyleSheet, Text, View } from 'react-native'

import { goBack } from '@/lib/ui/goBack'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { HIT, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  title: string
  /** Where the way back leads from a screen that was opened by its address. */
  home: Href
}

/** The `header` of a page that people come to from another one. */
export function TitleBar({ title, home }: Props) {
  // The button holds an icon and no text, so its `aria-label` is what a screen reader says.
  return (
    <View style={styles.bar}>
      <Pressable
        role="button"
        aria-label="Back"
        onPress={() => goBack(home)}
        style={({ pressed }) => [styles.back, pressed && styles.pressed]}
      >
        <Icon name="back" />
      </Pressable>
      <Text role="heading" aria-level={1} style={styles.title}>
        {title}
      </Text>
    </View>
  )
}

/**
 * The button has a fixed square size, so its touch area doesn't depend on the icon. `flexShrink`
 * makes a long title wrap instead of running out of the row.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[1],
    paddingHorizontal: SP[2],
    paddingVertical: SP[1],
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'rgba(255,255,255,0.15)',
  },
  back: {
    width: HIT.comfortable,
    height: HIT.comfortable,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
  title: {
    flexShrink: 1,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.bold,
    fontSize: 22,
    lineHeight: 28,
  },
})
