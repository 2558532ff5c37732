/*
 * Lays out one step of the first run: a backdrop, a scrolling column with the Elder's portrait,
 * the heading and the caller's content, and a footer for the buttons. The footer is measured after
 * layout, and its height against the window's decides whether it is pinned below the scroll view
 * or becomes the last thing inside it. The safe-area insets pad the top of the column and the
 * bottom of the footer.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { type ReactNode, useState } from 'react'
import {
  KeyboardAvoidingView,
  ScrollView,
  StyleSheet,
  Text,
  type TextStyle,
  useWindowDimensions,
  View,
} from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Arriving } from '@/lib/core/onboarding/Arriving'
import type { Elder } from '@/lib/core/region/elders'
import { useRegion } from '@/lib/core/region/RegionProvider'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { Icon, type IconName } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RegionalBackdrop } from '@/lib/ui/RegionalBackdrop'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface PageProps {
  top?: ReactNode
  /** Stands in for the Elder of the person's own region. */
  elder?: Elder
  icon: IconName
  title: string
  subtitle: string
  children?: ReactNode
  /** Leaves the room to what stands below. */
  isDense?: boolean
  /** Stays in reach of the thumb while the rest scrolls. */
  footer: ReactNode
}

/** One step of the first run: the Elder at your side, what it is about, and what to do. */
export function OnboardingPage(props: PageProps) {
  const { top, icon, title, subtitle, children, isDense = false, footer } = props
  const { activeElder } = useRegion()
  // Taken apart separately because the default needs activeElder, which the region hook has to
  // supply first. It applies only when the caller leaves elder undefined.
  const { elder = activeElder } = props
  const insets = useSafeAreaInsets()
  const window = useWindowDimensions()
  // Zero until the first layout, so a page starts with the fixed footer and moves it only when the
  // measured height says so. In a window 800 high the limit is 400: a footer of 380 stays fixed,
  // one of 400 scrolls.
  const [footerHeight, setFooterHeight] = useState(0)
  // In very large type the buttons alone fill the screen. Then they scroll with the rest.
  const isFooterFixed = footerHeight < window.height / 2

  // Built once and placed in one of the two spots below. The fade is positioned absolutely and the
  // ground is only a colour, so neither changes the measured height; otherwise the footer could
  // jump back and forth between its two places.
  const foot = (
    <View
      onLayout={(event) => setFooterHeight(event.nativeEvent.layout.height)}
      style={[
        styles.footer,
        isFooterFixed && styles.ground,
        { paddingBottom: insets.bottom + SP[4] },
      ]}
    >
      {isFooterFixed && (
        <LinearGradient colors={['transparent', KESRO_COLORS.deepBlack]} style={styles.fade} />
      )}
      {footer}
    </View>
  )

  // The keyboard view wraps both the scroll view and the fixed footer, so the buttons rise with
  // the keyboard. With taps set to "handled", a button in the scrolling part reacts to the first
  // tap instead of only closing the keyboard.
  return (
    <View style={styles.screen}>
      <RegionalBackdrop />
      <KeyboardAvoidingView behavior="padding" style={styles.fill}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.page, { paddingTop: insets.top + SP[4] }]}
        >
          {top}
          <Arriving delay={100} duration={500} style={styles.body}>
            <View style={styles.portrait}>
              <ElderAvatar elder={elder} size={isDense ? 64 : 96} showGlow />
              <View style={[styles.badge, isDense && styles.smallBadge]}>
                <Icon name={icon} size={isDense ? 18 : 22} color={KESRO_COLORS.gold} />
              </View>
            </View>
            <Text
              role="heading"
              textBreakStrategy="balanced"
              style={[styles.title, isDense && styles.smallTitle]}
            >
              {title}
            </Text>
            <Text style={styles.subtitle}>{subtitle}</Text>
            {children}
          </Arriving>
          {!isFooterFixed && foot}
        </ScrollView>
        {isFooterFixed && foot}
      </KeyboardAvoidingView>
    </View>
  )
}

/**
 * Half of this is the corner radius, which makes the badge a circle. The small badge inherits that
 * radius of 21, more than half of its own 34, and so stays round.
 */
const BADGE_SIZE = 42
const SMALL_BADGE_SIZE = 34
/**
 * Used as the height and, negated, as the top offset, so that the gradient ends exactly where the
 * footer's solid ground begins.
 */
const FADE_HEIGHT = 28

// What `textBreakStrategy` does on the phone. The browser has it as a style.
const BALANCED = { textWrap: 'balance' } as TextStyle

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: KESRO_COLORS.deepBlack },
  fill: { flex: 1 },
  page: { flexGrow: 1, paddingBottom: SP[6] },
  body: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: SP[5] },
  portrait: { alignSelf: 'center', marginTop: SP[3] },
  badge: {
    position: 'absolute',
    end: -10,
    bottom: -6,
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BADGE_SIZE / 2,
    borderWidth: 1,
    borderColor: 'rgba(255,215,0,0.5)',
    backgroundColor: '#14100A',
  },
  smallBadge: { width: SMALL_BADGE_SIZE, height: SMALL_BADGE_SIZE },
  title: {
    ...BALANCED,
    marginTop: SP[5],
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.bold,
    fontSize: 26,
    lineHeight: 33,
    textAlign: 'center',
  },
  smallTitle: { marginTop: SP[4], fontSize: 23, lineHeight: 30 },
  subtitle: {
    marginTop: SP[2],
    color: 'rgba(255,255,255,0.8)',
    fontFamily: FONT.regular,
    fontSize: 16,
    lineHeight: 23,
    textAlign: 'center',
  },
  footer: {
    gap: SP[2],
    paddingHorizontal: SP[5],
    paddingTop: SP[1],
  },
  ground: { backgroundColor: KESRO_COLORS.deepBlack },
  fade: {
    position: 'absolute',
    top: -FADE_HEIGHT,
    left: 0,
    right: 0,
    height: FADE_HEIGHT,
    pointerEvents: 'none',
  },
})
