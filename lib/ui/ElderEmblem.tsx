import { StyleSheet, View } from 'react-native'

import type { Elder } from '@/lib/core/region/elders'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { Icon, type IconName } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'

interface Props {
  elder: Elder
  /** The diameter of the portrait. */
  size: number
  icon: IconName
}

/** An Elder with a sign of what they are here for. */
export function ElderEmblem({ elder, size, icon }: Props) {
  const badge = 24 + size / 6
  // Its middle lies on the portrait's rim.
  const overhang = badge / 2 - size * RIM_INSET
  return (
    <View>
      <ElderAvatar elder={elder} size={size} showGlow />
      <View
        style={[
          styles.badge,
          { end: -overhang, bottom: -overhang, width: badge, height: badge, borderRadius: badge },
        ]}
      >
        <Icon name={icon} size={badge * 0.53} color={KESRO_COLORS.gold} />
      </View>
    </View>
  )
}

/** How far a circle's lower corner lies inside of its square, as a share of the diameter. */
const RIM_INSET = (1 - Math.SQRT1_2) / 2

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'rgba(255,215,0,0.5)',
    backgroundColor: '#14100A',
  },
})
