/*
 * Sets a short text beside a small icon, centred on one line; the caller's colour goes to the icon
 * alone, while the text keeps its own pale white and shrinks to wrap inside the row.
 */
import { StyleSheet, Text, View } from 'react-native'

import { Icon, type IconName } from '@/lib/ui/Icon'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  icon: IconName
  text: string
  /** The icon's. */
  color: string
}

export function IconRow({ icon, text, color }: Props) {
  return (
    <View style={styles.row}>
      <Icon name={icon} size={22} color={color} />
      <Text style={styles.text}>{text}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: SP[3] },
  text: {
    flexShrink: 1,
    color: 'rgba(255,255,255,0.86)',
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 21,
  },
})
