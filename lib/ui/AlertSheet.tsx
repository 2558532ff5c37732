/*
 * Draws a question as a sheet that slides up from the bottom over a dimmed screen, with the
 * person's elder beside the title and the answers below. The owner passes the request and isOpen;
 * answers and dismissals go back to it through the two callbacks. Two animations run side by side,
 * one for the dimming and one for the slide, and the slide decides how long the sheet stays in the
 * tree. A timer started by each new request holds back the buttons and the tap outside until the
 * question has been up for a moment.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { useContext, useEffect, useState } from 'react'
import {
  Animated,
  Easing,
  Modal,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { PWA_MAX_WIDTH } from '@/lib/core/width'
import type { AlertButton, AlertKind } from '@/lib/ui/alert'
import { Button } from '@/lib/ui/Button'
import { alpha, chromeStops } from '@/lib/ui/colors'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RegionalCloth } from '@/lib/ui/RegionalCloth'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { useCloseGesture } from '@/lib/ui/useCloseGesture'
import { usePresence } from '@/lib/ui/usePresence'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

/**
 * Each question needs an object of its own, kept the same between renders: the sheet compares by
 * identity, and a new object starts the unread wait again.
 */
export interface AlertRequest {
  title: string
  /**
   * When empty, the scrolling text is left out and the title alone names the sheet.
   */
  message: string
  kind: AlertKind
  /**
   * Drawn in this order; the last one can become the primary button.
   */
  buttons: readonly AlertButton[]
}

/**
 * The sheet does not close itself: the owner has to turn isOpen false after either callback. The
 * request must stay in place meanwhile, as its words are still drawn while the sheet slides away.
 */
interface AlertSheetProps {
  request: AlertRequest
  isOpen: boolean
  onPress: (button: AlertButton) => void
  onDismiss: () => void
}

/**
 * These accents do not follow the region, unlike the seam, the handle and the cloth.
 */
const KINDS = {
  info: { heading: 'A WORD', icon: 'infoCircle', accent: '#7DD3FC' },
  success: { heading: 'DONE', icon: 'tickCircle', accent: '#34D399' },
  warning: { heading: 'HEED THIS', icon: 'warningTriangle', accent: KESRO_COLORS.gold },
  error: { heading: 'TAKE CARE', icon: 'crossCircle', accent: '#F87171' },
} as const

const DIMMING = { comes: { duration: 200 }, goes: { duration: 150 } }
const SLIDE = {
  comes: { duration: 280, easing: Easing.out(Easing.exp) },
  goes: { duration: 190, easing: Easing.in(Easing.quad) },
}

// The second tap of a double tap must not answer a question that came up under the thumb.
const UNREAD_MS = 250

export function AlertSheet({ request, isOpen, onPress, onDismiss }: AlertSheetProps) {
  const { config, activeElder, elderColors } = useRegion()
  const insets = useContext(SafeAreaInsetsContext)
  const window = useWindowDimensions()
  // The window's height stands in until the sheet has been measured, so that it starts wholly
  // below the edge.
  const [height, setHeight] = useState(window.height)
  const [readable, setReadable] = useState<AlertRequest | null>(null)
  const { presence: dimming } = usePresence(isOpen, DIMMING)
  // Whether to draw hangs on the slide because it is the longer one: it goes in 190 ms against the
  // dimming's 150, so the dimming is not cut off.
  const { isDrawn, presence } = usePresence(isOpen, SLIDE)
  const isStill = useReducedMotion()
  // A new request counts as unread in the very render that brings it, with no state to reset
  // first.
  const isReadable = readable === request

  useEffect(() => {
    const timer = setTimeout(() => setReadable(request), UNREAD_MS)
    return () => clearTimeout(timer)
  }, [request])

  // For a tap outside the sheet, which waits as the buttons do. The system's back request and the
  // close gesture call onDismiss without this wait.
  function dismiss() {
    if (isReadable) onDismiss()
  }
  // Stands above the early return because React needs the same hooks in every render, also while
  // nothing is drawn.
  useCloseGesture(isOpen, onDismiss)

  // Gone from the tree while closed: in a browser the sheet opened last lies on top.
  if (!isDrawn) return null

  const { title, message, kind, buttons } = request
  const { heading, icon, accent } = KINDS[kind]
  const { primary } = elderColors
  // At presence 0 the sheet is moved down by its own height, at 1 not at all: a sheet 300 high at
  // presence 0.5 sits 150 too low.
  const slide = presence.interpolate({ inputRange: [0, 1], outputRange: [height, 0] })

  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onDismiss}
      aria-label={message ? `${title}. ${message}` : title}
    >
      <Animated.View style={[styles.backdrop, { opacity: dimming }]} />
      {/* A view and no button: a keyboard's focus belongs on the answers. */}
      <View
        style={StyleSheet.absoluteFill}
        onStartShouldSetResponder={() => true}
        onResponderRelease={dismiss}
      />
      <Animated.View
        onLayout={(event) => setHeight(event.nativeEvent.layout.height)}
        style={[
          styles.sheet,
          { maxHeight: window.height - (insets?.top ?? 0) - SP[6] },
          isStill ? { opacity: presence } : { transform: [{ translateY: slide }] },
        ]}
      >
        <RegionalCloth regionKey={config?.region ?? activeElder.region} primaryColor={primary} />
        <View style={styles.tint} />
        <LinearGradient {...chromeStops(primary)} start={LEFT} end={RIGHT} style={styles.seam} />
        <View style={[styles.handle, { backgroundColor: alpha(primary, 0.5) }]} />

        <View style={styles.header}>
          <ElderAvatar elder={activeElder} size={46} showGlow />
          <View style={styles.titles}>
            <View style={styles.heading}>
              <Icon name={icon} size={16} color={accent} strokeWidth={2.2} />
              <Text style={[styles.headingText, { color: accent }]}>{heading}</Text>
            </View>
            <Text role="heading" numberOfLines={3} style={styles.title}>
              {title}
            </Text>
          </View>
        </View>

        {message !== '' && (
          <ScrollView style={styles.scroll} contentContainerStyle={styles.messagePlace}>
            <Text style={styles.message}>{message}</Text>
          </ScrollView>
        )}

        <View
          aria-disabled={!isReadable}
          style={[styles.buttons, { paddingBottom: SP[4] + (insets?.bottom ?? 0) }]}
        >
          {buttons.map((button, index) => (
            <Button
              key={index}
              label={button.text}
              kind={lookOf(button, index === buttons.length - 1)}
              onPress={() => isReadable && onPress(button)}
              style={styles.button}
            />
          ))}
        </View>
      </Animated.View>
    </Modal>
  )
}

/**
 * Destructive wins wherever the button stands. Of the others only the last can be primary, and not
 * if it cancels: Cancel then OK gives quiet and primary, while OK then Cancel gives two quiet
 * buttons and no primary.
 */
function lookOf({ style }: AlertButton, isLast: boolean) {
  if (style === 'destructive') return 'destructive'
  return style !== 'cancel' && isLast ? 'primary' : 'quiet'
}

/**
 * Fractions of the seam's box: with y the same at both ends, the colours run from left to right.
 */
const LEFT = { x: 0, y: 0 }
const RIGHT = { x: 1, y: 0 }

/**
 * The sheet is fixed to the bottom edge and clips the cloth to its round corners. The scroll area
 * does not grow, so a short message keeps the sheet low, and a long one scrolls within the sheet's
 * maximum height.
 */
const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.72)' },
  sheet: {
    position: 'absolute',
    bottom: 0,
    alignSelf: 'center',
    width: '100%',
    maxWidth: PWA_MAX_WIDTH,
    overflow: 'hidden',
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: KESRO_COLORS.deepBlack,
  },
  tint: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.3)' },
  seam: { height: 2 },
  handle: { alignSelf: 'center', width: 40, height: 4, marginTop: SP[2], borderRadius: 2 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[4],
    paddingHorizontal: SP[5],
    paddingTop: SP[5],
  },
  titles: { flex: 1, gap: 2 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  headingText: { fontFamily: FONT.semiBold, fontSize: 12, lineHeight: 16, letterSpacing: 1.2 },
  title: {
    alignSelf: 'flex-start',
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 19,
    lineHeight: 25,
  },
  scroll: { flexGrow: 0, marginTop: SP[4] },
  messagePlace: { paddingHorizontal: SP[5] },
  message: {
    alignSelf: 'flex-start',
    color: 'rgba(255,255,255,0.82)',
    fontFamily: FONT.regular,
    fontSize: 16,
    lineHeight: 23,
  },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: SP[2],
    paddingHorizontal: SP[5],
    paddingTop: SP[5],
  },
  button: { flexGrow: 1, paddingHorizontal: SP[3] },
})
