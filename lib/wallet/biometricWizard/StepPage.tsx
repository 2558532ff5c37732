/*
 * Lays out a wizard step: a heading and its content centred in the free height, the footer's
 * buttons under them. It returns a fragment, so the parent must be a column with height to spare,
 * or the middle has nothing to grow into.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native'

import { Heading } from '@/lib/ui/Heading'
import { Icon, type IconName } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { SP } from '@/lib/ui/tokens'

interface Props {
  /** A picture in the place of the icon. */
  emblem?: ReactNode
  icon?: IconName
  iconColor?: string
  title: string
  text: string
  titleStyle?: StyleProp<TextStyle>
  textStyle?: StyleProp<TextStyle>
  children?: ReactNode
  footer: ReactNode
}

/** One step of the wizard: it comes and goes whole, its buttons included. */
export function StepPage(props: Props) {
  // What is not picked out here goes on to Heading: title, text and their styles. A new prop that
  // Heading does not know must be picked out too.
  const { emblem, icon, iconColor, children, footer, ...words } = props
  return (
    <>
      <View style={styles.middle}>
        <Heading emblem={emblem ?? (icon && <Disc icon={icon} color={iconColor} />)} {...words} />
        {children}
      </View>
      <View style={styles.footer}>{footer}</View>
    </>
  )
}

/**
 * A step that leaves iconColor out passes undefined, which lets the default gold apply.
 */
function Disc({ icon, color = KESRO_COLORS.gold }: { icon: IconName; color?: string }) {
  return (
    <View style={[styles.disc, { borderColor: color }]}>
      <Icon name={icon} size={44} color={color} strokeWidth={1.5} />
    </View>
  )
}

const DISC_SIZE = 92

const styles = StyleSheet.create({
  middle: { flexGrow: 1, justifyContent: 'center', gap: SP[5], paddingVertical: SP[5] },
  disc: {
    width: DISC_SIZE,
    height: DISC_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: DISC_SIZE / 2,
    borderWidth: 1.5,
    backgroundColor: '#14100A',
  },
  footer: { gap: SP[2] },
})
