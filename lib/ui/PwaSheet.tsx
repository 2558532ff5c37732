import { type ReactNode, useContext, useEffect, useState } from 'react'
import {
  Animated,
  Easing,
  Modal,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

import { PWA_MAX_WIDTH } from '@/lib/core/width'
import { HAS_NATIVE_DRIVER } from '@/lib/ui/nativeDriver'
import { SP } from '@/lib/ui/tokens'
import { useCloseGesture } from '@/lib/ui/useCloseGesture'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

interface PwaSheetProps {
  /** What the sheet is about, for people who don't see it. */
  label: string
  visible?: boolean
  /** Asked for by a tap beside the sheet and by the phone's back gesture. */
  onClose?: () => void
  children?: ReactNode
  /** The sheet's ground, corners and padding: it has none of its own. */
  sheetStyle?: StyleProp<ViewStyle>
  backdropColor?: string
  animationType?: 'slide' | 'fade' | 'none'
}

const RISE_MS = 280
const RISE_FROM = 160

export function PwaSheet({
  label,
  visible = true,
  onClose = () => {},
  children,
  sheetStyle,
  backdropColor = 'rgba(4,5,8,0.72)',
  animationType = 'slide',
}: PwaSheetProps) {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  const isRising = !useReducedMotion() && animationType === 'slide'
  const [offset] = useState(() => new Animated.Value(0))
  useCloseGesture(visible, onClose)

  useEffect(() => {
    if (!visible) return
    offset.setValue(isRising ? RISE_FROM : 0)
    const rise = Animated.timing(offset, {
      toValue: 0,
      duration: RISE_MS,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: HAS_NATIVE_DRIVER,
    })
    rise.start()
    return () => rise.stop()
  }, [visible, isRising, offset])

  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      visible={visible}
      // The whole layer would slide with its dimmed ground: that one fades, and the sheet rises.
      animationType={animationType === 'none' ? 'none' : 'fade'}
      // While it fades, a browser still tells that the key which closed it was let go.
      onRequestClose={() => visible && onClose()}
      aria-label={label}
    >
      {/* A view and no button: a keyboard's focus belongs in the sheet. */}
      <View
        style={[StyleSheet.absoluteFill, { backgroundColor: backdropColor }]}
        onStartShouldSetResponder={() => true}
        onResponderRelease={onClose}
      />
      <View style={[styles.frame, { paddingTop: top + SP[6] }]}>
        <Animated.View style={[styles.sheet, sheetStyle, { transform: [{ translateY: offset }] }]}>
          {children}
        </Animated.View>
      </View>
    </Modal>
  )
}

const styles = StyleSheet.create({
  frame: {
    flex: 1,
    alignSelf: 'center',
    justifyContent: 'flex-end',
    width: '100%',
    maxWidth: PWA_MAX_WIDTH,
    pointerEvents: 'box-none',
  },
  sheet: { flexShrink: 1 },
})
