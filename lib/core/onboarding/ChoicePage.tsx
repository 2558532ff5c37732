/*
 * Lays out one question as a page: a heading with an optional hint, the answers as a radio group,
 * and a button in the footer. It keeps no state of its own. The caller holds the choice, passes
 * the cards as children and decides through `canContinue` when the button works.
 */
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Arriving } from '@/lib/ui/Arriving'
import { Button } from '@/lib/ui/Button'
import { Heading } from '@/lib/ui/Heading'
import { Page } from '@/lib/ui/Page'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { BALANCED } from '@/lib/ui/textLooks'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  emblem?: ReactNode
  /**
   * Also names the radio group for screen readers.
   */
  title: string
  subtitle: string
  /**
   * Without one the text element stays, at no height, so a hint that comes later changes a live
   * region that is already there and gets read out.
   */
  hint?: string
  /** Of the region that is chosen. Nobody goes on without one. */
  color?: string
  /**
   * While false, the button is disabled and takes a dark colour in place of `color`.
   */
  canContinue: boolean
  onContinue: () => void
  children: ReactNode
}

/** One question of the first run, with its answers as cards. */
export function ChoicePage(props: Props) {
  const { emblem, title, subtitle, hint, color, canContinue, onContinue, children } = props

  return (
    <Page
      footer={
        <Button
          label="Continue"
          icon="forward"
          color={canContinue ? color : KESRO_COLORS.cardDark}
          disabled={!canContinue}
          onPress={onContinue}
        />
      }
    >
      <Arriving delay={50} duration={500} style={styles.header}>
        <Heading emblem={emblem} title={title} text={subtitle} />
        <Text aria-live="polite" style={[styles.hint, !hint && styles.noHint]}>
          {hint}
        </Text>
      </Arriving>
      <View role="radiogroup" aria-label={title}>
        {children}
      </View>
    </Page>
  )
}

const styles = StyleSheet.create({
  header: { paddingTop: SP[2], paddingBottom: SP[5] },
  hint: {
    ...BALANCED,
    marginTop: SP[3],
    color: KESRO_COLORS.gold,
    fontFamily: FONT.medium,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  noHint: { height: 0, marginTop: 0 },
})
