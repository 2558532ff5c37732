import { type ReactNode, useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

/**
 * Keeps what it holds above the keyboard. A browser lays its keyboard over the page and may push the
 * page up, so this follows the part that is seen.
 */
export function KeyboardRoom({ children }: { children: ReactNode }) {
  const place = useRef<View>(null)
  const [paddingTop, setPaddingTop] = useState(0)
  const [paddingBottom, setPaddingBottom] = useState(0)

  useEffect(() => {
    const seen = window.visualViewport
    if (!seen) return
    function fit() {
      // Who zooms in wants larger letters, not a smaller page.
      if (seen!.scale > 1.01) return
      const { top, bottom } = (place.current as unknown as Element).getBoundingClientRect()
      setPaddingTop(Math.max(0, seen!.offsetTop - top))
      setPaddingBottom(Math.max(0, bottom - seen!.offsetTop - seen!.height))
    }
    seen.addEventListener('resize', fit)
    seen.addEventListener('scroll', fit)
    return () => {
      seen.removeEventListener('resize', fit)
      seen.removeEventListener('scroll', fit)
    }
  }, [])

  return (
    <View ref={place} style={[styles.fill, { paddingTop, paddingBottom }]}>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
