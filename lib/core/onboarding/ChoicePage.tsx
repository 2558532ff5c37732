import { LinearGradient } from 'expo-linear-gradient'
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Arriving } from '@/lib/core/onboarding/Arriving'
import { BALANCED } from '@/lib/core/onboarding/textLooks'
import { Button } from '@/lib/ui/Button'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RegionalBackdrop } from '@/lib/ui/RegionalBackdrop'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  top?: ReactNode
  title: string
  subtitle: string
  hint?: string
  /** Of the region that is chosen. Nobody goes on without one. */
  color?: string
  canContinue: boolean
  onContinue: () => void
  children: ReactNode
}

/** One question of the first run, with its answers as cards. */
export function ChoicePage(props: Props) {
  const { top, title, subtitle, hint, color, canContinue, onContinue, children } = props
  const insets = useSafeAreaInsets()

  return (
    <View style={styles.screen}>
      <RegionalBackdrop />
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={[styles.page, { paddingTop: insets.top + SP[6] }]}
      >
        <Arriving delay={50} duration={500} style={styles.header}>
          {top}
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
          <Text style={styles.subtitle}>{subtitle}</Text>
          <Text aria-live="polite" style={[styles.hint, !hint && styles.noHint]}>
            {hint}
          </Text>
        </Arriving>
        <View role="radiogroup" aria-label={title}>
          {children}
        </View>
      </ScrollView>
      <View style={[styles.footer, { paddingBottom: insets.bottom + SP[4] }]}>
        <LinearGradient colors={['transparent', KESRO_COLORS.deepBlack]} style={styles.fade} />
        <Button
          label="Continue"
          icon="forward"
          color={canContinue ? color : KESRO_COLORS.cardDark}
          disabled={!canContinue}
          onPress={onContinue}
        />
      </View>
    </View>
  )
}

const FADE_HEIGHT = 28

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: KESRO_COLORS.deepBlack },
  scroll: { flex: 1 },
  page: { paddingHorizontal: SP[4], paddingBottom: SP[8] },
  header: { alignItems: 'center', paddingHorizontal: SP[2], paddingBottom: SP[5] },
  title: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.bold,
    fontSize: 26,
    lineHeight: 33,
    textAlign: 'center',
  },
  subtitle: {
    ...BALANCED,
    marginTop: SP[2],
    color: 'rgba(255,255,255,0.8)',
    fontFamily: FONT.regular,
    fontSize: 16,
    lineHeight: 23,
    textAlign: 'center',
  },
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
  footer: {
    paddingHorizontal: SP[4],
    paddingTop: SP[1],
    backgroundColor: KESRO_COLORS.deepBlack,
  },
  fade: {
    position: 'absolute',
    top: -FADE_HEIGHT,
    left: 0,
    right: 0,
    height: FADE_HEIGHT,
    pointerEvents: 'none',
  },
})
