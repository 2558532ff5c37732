/*
 * Lays an icon and a text side by side on a glass card, in gold and the usual text colour or, for
 * a warning, all in red.
 */
import { StyleSheet, Text, View } from 'react-native'

import { alpha } from '@/lib/ui/colors'
import { Icon, type IconName } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { GLASS, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  text: string
  /** A warning is about what can't be undone. */
  kind?: 'info' | 'warning'
  /**
   * Replaces the picture only; its colour still follows `kind`.
   */
  icon?: IconName
}

/**
 * Shared by the icon, the words and, thinned out, the card's border and ground.
 */
const WARNING = '#FF6B6B'

/** Something worth knowing before the person goes on. */
export function Notice({ text, kind = 'info', icon }: Props) {
  const isWarning = kind === 'warning'
  return (
    <View style={[styles.card, isWarning && styles.warning]}>
      <Icon
        name={icon ?? (isWarning ? 'warningTriangle' : 'infoCircle')}
        size={22}
        color={isWarning ? WARNING : KESRO_COLORS.gold}
      />
      <Text style={[styles.text, isWarning && styles.warningText]}>{text}</Text>
    </View>
  )
}

/**
 * The warning styles come after the card's and override its border and ground. `flex: 1` gives the
 * text the width the icon leaves, so long words wrap inside the card.
 */
const styles = StyleSheet.create({
  card: {
    ...GLASS.card,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[3],
    paddingHorizontal: SP[4],
    paddingVertical: SP[3],
  },
  warning: { borderColor: alpha(WARNING, 0.4), backgroundColor: alpha(WARNING, 0.1) },
  text: {
    flex: 1,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.regular,
    fontSize: 14,
    lineHeight: 21,
  },
  warningText: { color: WARNING, fontFamily: FONT.medium },
})
