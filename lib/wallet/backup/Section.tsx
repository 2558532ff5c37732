/*
 * Draws a titled card with an optional note above its children, the common frame for the parts of
 * the backup screen.
 */
import type { ReactNode } from 'react'
import { type LayoutChangeEvent, StyleSheet, Text, View } from 'react-native'

import { KESRO_COLORS } from '@/lib/ui/palette'
import { GLASS, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  title: string
  note?: string
  /**
   * Gives the card's place within its parent, which the backup screen uses to scroll to the
   * private key.
   */
  onLayout?: (event: LayoutChangeEvent) => void
  children: ReactNode
}

export function Section({ title, note, onLayout, children }: Props) {
  return (
    <View onLayout={onLayout} style={styles.section}>
      <Text role="heading" aria-level={2} style={styles.title}>
        {title}
      </Text>
      {note && <Text style={styles.note}>{note}</Text>}
      {children}
    </View>
  )
}

/**
 * The note's negative top margin takes back part of the gap between the card's rows, so it sits
 * closer to the title than the content does.
 */
const styles = StyleSheet.create({
  section: {
    ...GLASS.card,
    gap: SP[4],
    padding: SP[4],
    borderRadius: RAD.lg,
    borderColor: 'rgba(255,255,255,0.1)',
  },
  title: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 18,
    lineHeight: 24,
  },
  note: {
    marginTop: -SP[2],
    color: 'rgba(255,255,255,0.8)',
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 21,
  },
})
