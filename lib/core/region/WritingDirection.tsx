import { type ReactNode, useEffect } from 'react'
import { I18nManager, StyleSheet, View } from 'react-native'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { RightToLeft } from '@/lib/ui/RightToLeft'

/** Turns every screen to the side from which the person reads. */
export function WritingDirection({ children }: { children: ReactNode }) {
  const { loading, activeLanguage } = useRegion()
  const isRightToLeft = loading ? I18nManager.isRTL : activeLanguage.rtl

  useEffect(() => {
    if (loading) return
    // The phone takes these up at its next start, for its own parts. Until then the style does.
    I18nManager.allowRTL(isRightToLeft)
    I18nManager.forceRTL(isRightToLeft)
    // As in the browser, what a style calls left is left: only `start` and `end` change sides.
    I18nManager.swapLeftAndRightInRTL(false)
  }, [loading, isRightToLeft])

  const direction = isRightToLeft ? 'rtl' : 'ltr'
  return (
    <RightToLeft value={isRightToLeft}>
      <View style={[styles.fill, { direction }]}>{children}</View>
    </RightToLeft>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
