import { useIsFocused } from 'expo-router'
import { useEffect, useState } from 'react'
import { type DimensionValue, Image, StyleSheet, View } from 'react-native'

import { Eased } from '@/lib/ui/Eased'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

const FADE_IN_MS = 500
const FADE_OUT_MS = 400

/** Where the sun of the pictures stands, from their top. */
const SUN_SHARE = 0.39

interface Props {
  isThinking: boolean
  /** Whether texts are to be read before it. */
  isVeiled: boolean
  /** Where the middle of the sun is to stand, from the top of the screen. */
  sunAt: DimensionValue
}

/** The sun behind the conversation. It breathes while the Elder thinks. */
export function AIBackground({ isThinking, isVeiled, sunAt }: Props) {
  const isStill = useReducedMotion()
  const isFocused = useIsFocused()
  const isMoving = isThinking && isFocused && !isStill && !savesData()
  const [isShown, setIsShown] = useState(false)
  if (isMoving && !isShown) setIsShown(true)

  useEffect(() => {
    if (isMoving) return
    // A picture that nobody sees would go on being drawn.
    const timer = setTimeout(() => setIsShown(false), FADE_OUT_MS)
    return () => clearTimeout(timer)
  }, [isMoving])

  return (
    <View aria-hidden style={styles.ground}>
      <View style={[styles.sun, { top: sunAt }]}>
        <Image source={require('@/assets/ai.webp')} style={styles.picture} fadeDuration={0} />
        {isShown && <Breath isMoving={isMoving} />}
      </View>
      {isVeiled && <View style={styles.veil} />}
    </View>
  )
}

function Breath({ isMoving }: { isMoving: boolean }) {
  const [isLoaded, setIsLoaded] = useState(false)
  return (
    <Eased
      property="opacity"
      value={isMoving && isLoaded ? 1 : 0}
      duration={isMoving ? FADE_IN_MS : FADE_OUT_MS}
      style={styles.picture}
    >
      <Image
        source={require('@/assets/ai-page-animation.webp')}
        style={styles.picture}
        fadeDuration={0}
        onLoad={() => setIsLoaded(true)}
      />
    </Eased>
  )
}

/** Only a browser says so. On the phone the pictures came with the app. */
function savesData(): boolean {
  const { connection } = navigator as { connection?: { saveData: boolean } }
  return connection?.saveData ?? false
}

const styles = StyleSheet.create({
  ground: {
    ...StyleSheet.absoluteFill,
    overflow: 'hidden',
    // What both pictures end in.
    backgroundColor: '#07060D',
    pointerEvents: 'none',
  },
  sun: {
    position: 'absolute',
    width: '100%',
    aspectRatio: 9 / 16,
    transform: [{ translateY: `${-100 * SUN_SHARE}%` }],
  },
  picture: { position: 'absolute', width: '100%', height: '100%' },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(5, 3, 12, 0.4)' },
})
