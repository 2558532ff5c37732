import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { BALANCED } from '@/lib/core/onboarding/textLooks'
import { Icon, type IconName } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  /** A picture in the place of the icon. */
  emblem?: ReactNode
  icon?: IconName
  iconColor?: string
  title: string
  titleColor?: string
  text: string
  isNarrated?: boolean
  children?: ReactNode
  footer: ReactNode
}

/** One step of the wizard. In large type all of it scrolls, the buttons included. */
export function StepPage(props: Props) {
  const { emblem, icon, iconColor = KESRO_COLORS.gold, title, titleColor, text } = props
  const { bottom } = useSafeAreaInsets()

  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: bottom + SP[4] }]}>
      <View style={styles.middle}>
        {emblem}
        {icon && (
          <View style={[styles.disc, { borderColor: iconColor }]}>
            <Icon name={icon} size={44} color={iconColor} strokeWidth={1.5} />
          </View>
        )}
        <Text
          role="heading"
          textBreakStrategy="balanced"
          style={[styles.title, titleColor && { color: titleColor }]}
        >
          {title}
        </Text>
        <View style={[styles.texts, props.isNarrated && styles.narratedTexts]}>
          {/* Apart, because a browser evens out the lines of the first paragraph only. */}
          {text.split('\n').map((paragraph) => (
            <Text
              key={paragraph}
              textBreakStrategy="balanced"
              style={[styles.text, props.isNarrated && styles.narrated]}
            >
              {paragraph || ' '}
            </Text>
          ))}
        </View>
        {props.children}
      </View>
      <View style={styles.footer}>{props.footer}</View>
    </ScrollView>
  )
}

const DISC_SIZE = 92

const styles = StyleSheet.create({
  page: { flexGrow: 1, paddingHorizontal: SP[5] },
  middle: { flexGrow: 1, justifyContent: 'center', paddingVertical: SP[5] },
  disc: {
    width: DISC_SIZE,
    height: DISC_SIZE,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: DISC_SIZE / 2,
    borderWidth: 1.5,
    backgroundColor: '#14100A',
  },
  title: {
    ...BALANCED,
    marginTop: SP[5],
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.bold,
    fontSize: 26,
    lineHeight: 33,
    textAlign: 'center',
  },
  texts: { marginTop: SP[2] },
  narratedTexts: { marginTop: SP[4] },
  text: {
    ...BALANCED,
    color: 'rgba(255,255,255,0.8)',
    fontFamily: FONT.regular,
    fontSize: 16,
    lineHeight: 23,
    textAlign: 'center',
  },
  narrated: {
    color: KESRO_COLORS.textPrimary,
    fontSize: 18,
    fontStyle: 'italic',
    lineHeight: 27,
  },
  footer: { gap: SP[2] },
})
