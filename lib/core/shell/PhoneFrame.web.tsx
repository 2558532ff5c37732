import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { PWA_MAX_WIDTH } from '@/lib/core/width'
import { KESRO_COLORS } from '@/lib/ui/palette'

/** In a wide window the app keeps the width of a phone, in the middle of a dark ground. */
export function PhoneFrame({ children }: { children: ReactNode }) {
  return (
    <View style={styles.ground}>
      <View style={styles.frame}>{children}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  ground: { flex: 1, alignItems: 'center', backgroundColor: KESRO_COLORS.deepBlack },
  frame: {
    flex: 1,
    width: '100%',
    maxWidth: PWA_MAX_WIDTH,
    overflow: 'hidden',
    boxShadow: '0 0 0 1px rgba(255, 255, 255, 0.08)',
  },
})
