import { LinearGradient } from 'expo-linear-gradient'
import { type ReactNode, type Ref, useState } from 'react'
import {
  KeyboardAvoidingView,
  ScrollView,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { KESRO_COLORS } from '@/lib/ui/palette'
import { RegionalBackdrop } from '@/lib/ui/RegionalBackdrop'
import { SP } from '@/lib/ui/tokens'

interface PageProps {
  /** Stays above what scrolls. */
  header?: ReactNode
  /** What the person can do here. Stays in reach of the thumb while the rest scrolls. */
  footer?: ReactNode
  children?: ReactNode
  /** Of what scrolls. */
  style?: StyleProp<ViewStyle>
  ref?: Ref<ScrollView>
}

/** A full screen on the cloth of the person's region, clear of the phone's edges and keyboard. */
export function Page({ header, footer, children, style, ref }: PageProps) {
  const { top, bottom } = useSafeAreaInsets()
  const window = useWindowDimensions()
  const [footerHeight, setFooterHeight] = useState(0)
  // In very large type the buttons alone fill the screen. Then they scroll with the rest.
  const isFooterFixed = footerHeight < window.height / 2

  const foot = footer && (
    <View
      onLayout={(event) => setFooterHeight(event.nativeEvent.layout.height)}
      style={[styles.footer, { paddingBottom: bottom + SP[4] }, isFooterFixed && styles.fixed]}
    >
      {isFooterFixed && (
        <LinearGradient colors={['transparent', KESRO_COLORS.deepBlack]} style={styles.fade} />
      )}
      {footer}
    </View>
  )

  return (
    <View style={styles.screen}>
      <RegionalBackdrop />
      <KeyboardAvoidingView behavior="padding" style={styles.fill}>
        {header && <View style={{ paddingTop: top }}>{header}</View>}
        <ScrollView
          ref={ref}
          keyboardShouldPersistTaps="handled"
          style={styles.fill}
          contentContainerStyle={[
            styles.content,
            { paddingTop: SP[4] + (header ? 0 : top) },
            !foot && { paddingBottom: bottom + SP[6] },
            style,
          ]}
        >
          {children}
          {!isFooterFixed && foot}
        </ScrollView>
        {isFooterFixed && foot}
      </KeyboardAvoidingView>
    </View>
  )
}

const GUTTER = SP[4]
const FADE_HEIGHT = 28

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: KESRO_COLORS.deepBlack },
  fill: { flex: 1 },
  content: { flexGrow: 1, paddingHorizontal: GUTTER, paddingBottom: SP[6] },
  footer: { gap: SP[2], paddingTop: SP[1] },
  fixed: { paddingHorizontal: GUTTER, backgroundColor: KESRO_COLORS.deepBlack },
  fade: {
    position: 'absolute',
    top: -FADE_HEIGHT,
    left: 0,
    right: 0,
    height: FADE_HEIGHT,
    pointerEvents: 'none',
  },
})
