/*
 * Fills the screen with one Elder's picture at a time while `visible` is set, with the name and
 * the current track over its lower part. The outer component holds the fade and mounts the inner
 * one only while there is something to draw, so the timer and the back-button listener live no
 * longer than the picture does. A tap and the hardware back button both end in `onDismiss`.
 * Nothing here hides the picture by itself: the parent has to answer by turning `visible` off, and
 * then the fade-out runs.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { useEffect, useMemo, useState } from 'react'
import { Animated, BackHandler, Image, Pressable, StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { Elder } from '@/lib/core/region/elders'
import { accentOnBlack } from '@/lib/ui/colors'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { FONT } from '@/lib/ui/type'
import { usePresence } from '@/lib/ui/usePresence'

const TURN_MS = 7_000
// Drawn until the fade-out is over, so that the touch that ends it reaches nothing underneath.
const FADE = { comes: { duration: 500 }, goes: { duration: 300 } }

interface IdleElderScreensaverProps {
  /**
   * Going false starts the fade-out; the picture is still drawn until that ends.
   */
  visible: boolean
  elders: readonly Elder[]
  /**
   * Null leaves its line out. With `artist` null as well, the whole card goes.
   */
  title: string | null
  artist: string | null
  onDismiss: () => void
}

export default function IdleElderScreensaver({
  visible,
  elders,
  ...playing
}: IdleElderScreensaverProps) {
  // Keeps the same array until `elders` changes. The interval below depends on it, and a new array
  // at each redraw, as when the song changes, would start the seven seconds over.
  const portraits = useMemo(() => elders.filter((elder) => elder.avatar), [elders])
  const { isDrawn, presence } = usePresence(visible, FADE)

  // An empty list has to stop here: in `Portraits`, `turn % 0` is NaN and would find no Elder.
  if (!isDrawn || portraits.length === 0) return null
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { opacity: presence }]}>
      <Portraits elders={portraits} {...playing} />
    </Animated.View>
  )
}

function Portraits({
  elders,
  title,
  artist,
  onDismiss,
}: Omit<IdleElderScreensaverProps, 'visible'>) {
  // Only ever grows; the remainder picks the picture. With three portraits, turns 0, 1, 2, 3 show
  // numbers 0, 1, 2, 0, and a list that gets shorter can't leave the index out of range.
  const [turn, setTurn] = useState(0)
  const { bottom } = useSafeAreaInsets()
  const elder = elders[turn % elders.length]!
  const accent = accentOnBlack(KESRO_COLORS.elders[elder.region].primary)

  useEffect(() => {
    // A single picture has nothing to change to, so no timer redraws it.
    if (elders.length < 2) return
    const timer = setInterval(() => setTurn((last) => last + 1), TURN_MS)
    return () => clearInterval(timer)
  }, [elders])

  // Or the way back would lead on from a screen that nobody sees.
  useEffect(() => {
    const listener = BackHandler.addEventListener('hardwareBackPress', () => {
      onDismiss()
      // True tells React Native that the press is dealt with, so neither earlier listeners nor the
      // default way back get it.
      return true
    })
    return () => listener.remove()
  }, [onDismiss])

  return (
    <Pressable role="button" onPress={onDismiss} style={styles.screen}>
      <Image
        fadeDuration={0}
        resizeMode="cover"
        source={typeof elder.avatar === 'string' ? { uri: elder.avatar } : elder.avatar}
        style={styles.portrait}
      />
      <View style={[styles.words, { paddingBottom: bottom + 24 }]}>
        <LinearGradient
          colors={[
            'transparent',
            'rgba(0, 0, 0, 0.12)',
            'rgba(0, 0, 0, 0.72)',
            'rgba(0, 0, 0, 0.94)',
          ]}
          locations={[0, 0.14, 0.36, 0.6]}
          style={styles.shade}
        />
        <Text style={styles.overline}>Kesro Screensaver</Text>
        <Text style={styles.name}>{elder.name}</Text>
        <Text style={styles.epithet}>{elder.title}</Text>
        {(title || artist) && (
          <View style={styles.card}>
            <Text style={[styles.overline, { color: accent }]}>Now Playing</Text>
            {title && (
              <Text numberOfLines={2} style={styles.title}>
                {title}
              </Text>
            )}
            {artist && (
              <Text numberOfLines={1} style={styles.artist}>
                {artist}
              </Text>
            )}
          </View>
        )}
        <Text style={styles.hint}>Tap anywhere to return</Text>
      </View>
    </Pressable>
  )
}

/**
 * `portrait` is taken out of the layout, so `flex-end` moves only the words to the lower edge.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: KESRO_COLORS.deepBlack },
  portrait: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  words: { paddingHorizontal: 24 },
  // Grows with the words, and leaves the face above them in its own light.
  shade: { position: 'absolute', top: -150, right: 0, bottom: 0, left: 0 },
  overline: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 12,
    lineHeight: 18,
    letterSpacing: 1.2,
    textTransform: 'uppercase',
  },
  name: {
    marginTop: 4,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.bold,
    fontSize: 36,
    lineHeight: 44,
  },
  epithet: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.regular,
    fontSize: 17,
    lineHeight: 24,
  },
  card: {
    marginTop: 20,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  title: {
    marginTop: 4,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 18,
    lineHeight: 25,
  },
  artist: {
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 22,
  },
  hint: {
    marginTop: 20,
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
})
