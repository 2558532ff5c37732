/*
 * Draws a card at the lower edge that offers a restart into the new version. It holds no state:
 * the parent decides when it shows and when the button is busy, and a press goes straight to
 * `onRestart`. The accent follows the region's Elder.
 */
import { StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { Button } from '@/lib/ui/Button'
import { accentOnBlack, alpha } from '@/lib/ui/colors'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { FONT } from '@/lib/ui/type'

interface UpdateOfferProps {
  visible: boolean
  /**
   * True from the press until the download and the restart have ended or failed.
   */
  isBusy: boolean
  onRestart: () => void
}

export default function UpdateOffer({ visible, isBusy, onRestart }: UpdateOfferProps) {
  const accent = accentOnBlack(useRegion().elderColors.primary)
  const { bottom } = useSafeAreaInsets()
  // Comes after the hooks, which React needs to run in the same order at each render.
  if (!visible) return null
  // The card keeps clear of the system's own bar, and at least 12 from the edge: an inset of 34
  // gives 34, one of 0 gives 12.
  return (
    <View
      aria-live="polite"
      style={[styles.card, { bottom: Math.max(bottom, 12), borderColor: alpha(accent, 0.4) }]}
    >
      <View style={styles.news}>
        <Icon name="download" color={accent} />
        <Text style={styles.text}>A fresh Kesro update is ready</Text>
      </View>
      <Button label="Restart" icon="refresh" busy={isBusy} onPress={onRestart} />
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    left: 12,
    right: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 20,
    borderWidth: 1,
    backgroundColor: KESRO_COLORS.cardDark,
  },
  // Large letters leave no room beside the button, which then takes a line of its own.
  news: { flex: 1, minWidth: 150, flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: {
    flex: 1,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.medium,
    fontSize: 15,
    lineHeight: 21,
  },
})
