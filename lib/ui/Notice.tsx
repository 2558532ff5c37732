import { StyleSheet, Text, View } from 'react-native'

import { Icon, type IconName } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { GLASS, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  text: string
  icon?: IconName
}

/** Something worth knowing before the person goes on. */
export function Notice({ text, icon = 'infoCircle' }: Props) {
  return (
    <View style={styles.card}>
      <Icon name={icon} size={22} color={KESRO_COLORS.gold} />
      <Text style={styles.text}>{text}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    ...GLASS.card,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[3],
    paddingHorizontal: SP[4],
    paddingVertical: SP[3],
  },
  text: {
    flex: 1,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.regular,
    fontSize: 14,
    lineHeight: 21,
  },
})
