import { type ReactNode, useLayoutEffect } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'

import { useRegion } from '@/lib/core/region/RegionProvider'

/** Turns every screen to the side from which the person reads. */
export function WritingDirection({ children }: { children: ReactNode }) {
  const dir = useRegion().activeLanguage.rtl ? 'rtl' : 'ltr'

  // Sheets and dialogs hang on the page itself. Its `lang` stays: it names the language that the
  // texts are written in, and with it the voice that reads them out.
  useLayoutEffect(() => {
    document.documentElement.dir = dir
  }, [dir])

  return (
    <View {...({ dir } as ViewProps)} style={styles.fill}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
