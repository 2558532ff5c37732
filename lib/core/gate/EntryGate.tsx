/*
 * Decides where a person goes when the app opens, and plays an intro to those without a wallet.
 * Once the wallet has loaded, the visitor counts as returning or new; a returning one leaves as
 * soon as the region is known too, a new one also waits for the intro to end. Leaving fades the
 * screen and then replaces the route. Intro runs on a single set of timers, whose phases tell the
 * logo, the hero picture and the tagline when to show.
 */
import { router } from 'expo-router'
import { useCallback, useEffect, useState } from 'react'
import { Dimensions, Image, StyleSheet, Text, View, type ViewStyle } from 'react-native'

import { backgroundImage } from '@/lib/ui/backgroundImage'
import { Eased } from '@/lib/ui/Eased'
import { EASE_IN, EASE_OUT_BACK } from '@/lib/ui/easing'
import { useRegion } from '@/lib/core/region/RegionProvider'
import { PWA_MAX_WIDTH } from '@/lib/core/width'
import { lazyOverlay } from '@/lib/ui/lazyScreen'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { FONT } from '@/lib/ui/type'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'
import { useWallet } from '@/lib/wallet/WalletProvider'

/**
 * These times all count from the moment Intro mounts, not from one another.
 */
const LOGO_SETTLED_AT_MS = 1000
const HERO_AT_MS = 2000
const TAGLINE_AT_MS = 7000
const OVER_AT_MS = 9500
const STILL_FADE_MS = 200

const window = Dimensions.get('window')
/**
 * Measured once, when the module loads, so the sizes don't follow a window that is resized later.
 */
const WIDTH = Math.min(window.width, PWA_MAX_WIDTH)
const LOGO_SIZE = WIDTH * 0.65

// Where particles cannot be loaded or drawn, the picture stands without them.
const FlowFieldBg = lazyOverlay(() => import('@/lib/core/gate/FlowFieldBg'))

/** The first screen: lets people who are known pass, and greets everybody else. */
export function EntryGate() {
  const region = useRegion()
  const wallet = useWallet()
  const [visitor, setVisitor] = useState<'unknown' | 'returning' | 'new'>('unknown')
  const [isIntroOver, setIsIntroOver] = useState(false)
  // Must stay the same function between renders: Intro's timers depend on it, and a new one would
  // start the intro over.
  const endIntro = useCallback(() => setIsIntroOver(true), [])

  // Set during render, so React renders again at once with the answer. It is settled only once: a
  // newcomer who connects a wallet during the intro stays 'new' and sees it to the end.
  if (visitor === 'unknown' && !wallet.loading) {
    setVisitor(wallet.connected ? 'returning' : 'new')
  }

  const isReturning = visitor === 'returning'
  // Region and wallet must both have loaded, because the route depends on them. If either starts
  // loading again, the screen fades back in and the departure is cancelled.
  const isLeaving = (isReturning || isIntroOver) && !region.loading && !wallet.loading
  const fadeMs = isReturning ? 220 : 800
  const isConnected = wallet.connected
  const { isRegionSet } = region

  useEffect(() => {
    if (!isLeaving) return
    // The extra 50 ms let the fade finish before the screen is replaced. A missing wallet comes
    // before a missing region.
    const leaving = setTimeout(() => {
      if (!isConnected) router.replace('/(onboarding)/wallet')
      else router.replace(isRegionSet ? '/(tabs)/home' : '/(onboarding)/region')
    }, fadeMs + 50)
    // Also runs when the wallet or region changes during the fade, so an outdated route is never
    // taken and the wait starts anew.
    return () => clearTimeout(leaving)
  }, [isLeaving, fadeMs, isConnected, isRegionSet])

  return (
    <Eased
      property="opacity"
      value={isLeaving ? 0 : 1}
      duration={fadeMs}
      curve={EASE_IN}
      style={styles.screen}
    >
      {visitor === 'new' && <Intro onOver={endIntro} />}
    </Eased>
  )
}

function Intro({ onOver }: { onOver: () => void }) {
  const [phase, setPhase] = useState<'logo' | 'hero' | 'tagline'>('logo')
  // Turns true a second before the hero is due, which gives its picture time to load.
  const [isHeroStaged, setIsHeroStaged] = useState(false)

  useEffect(() => {
    const timers = [
      setTimeout(() => setIsHeroStaged(true), LOGO_SETTLED_AT_MS),
      setTimeout(() => setPhase('hero'), HERO_AT_MS),
      setTimeout(() => setPhase('tagline'), TAGLINE_AT_MS),
      setTimeout(onOver, OVER_AT_MS),
    ]
    // Without this an intro that has left the screen would still report its end.
    return () => timers.forEach(clearTimeout)
  }, [onOver])

  return (
    <View
      accessible
      role="img"
      aria-label="Kesro. The Voice of the Global South"
      style={styles.intro}
    >
      <Logo isDue={phase === 'logo'} />
      {/* Made ready unseen while the logo stands still, so that nothing stutters when it appears. */}
      {isHeroStaged && <Hero isDue={phase !== 'logo'} />}
      {isHeroStaged && <Tagline isDue={phase === 'tagline'} />}
    </View>
  )
}

/**
 * Stays hidden until its picture has loaded, so a slow load shortens its time on screen: it leaves
 * at 2,000 ms in any case. With reduced motion it keeps its full size and only fades.
 */
function Logo({ isDue }: { isDue: boolean }) {
  const [isLoaded, setIsLoaded] = useState(false)
  const isStill = useReducedMotion()
  const isShown = isDue && isLoaded
  const fadeMs = isDue ? 700 : 400

  return (
    <Eased property="opacity" value={isShown ? 1 : 0} duration={isStill ? STILL_FADE_MS : fadeMs}>
      <Eased
        property="scale"
        value={isLoaded || isStill ? 1 : 0.7}
        duration={isStill ? 0 : 900}
        curve={EASE_OUT_BACK}
      >
        <Image
          fadeDuration={0}
          source={require('@/assets/kesro-logo.png')}
          style={styles.logo}
          onLoadEnd={() => setIsLoaded(true)}
        />
      </Eased>
    </Eased>
  )
}

/**
 * Waits for its turn and for its picture, whichever comes later. The delay of 300 ms lets most of
 * the logo's 400 ms fade pass first. The layers lie in the order they are written: picture, shade,
 * particles, vignette; reduced motion leaves out the particles.
 */
function Hero({ isDue }: { isDue: boolean }) {
  const [isLoaded, setIsLoaded] = useState(false)
  const isStill = useReducedMotion()

  return (
    <Eased
      property="opacity"
      value={isDue && isLoaded ? 1 : 0}
      duration={isStill ? STILL_FADE_MS : 600}
      delay={300}
      style={StyleSheet.absoluteFill}
    >
      <Image
        fadeDuration={0}
        resizeMode="cover"
        source={require('@/assets/kesro-home.webp')}
        style={styles.picture}
        onLoadEnd={() => setIsLoaded(true)}
      />
      <View style={[StyleSheet.absoluteFill, styles.shade]} />
      {!isStill && <FlowFieldBg visible />}
      <View style={[StyleSheet.absoluteFill, styles.vignette]} />
    </Eased>
  )
}

function Tagline({ isDue }: { isDue: boolean }) {
  const isStill = useReducedMotion()

  return (
    <Eased
      property="opacity"
      value={isDue ? 1 : 0}
      duration={isStill ? STILL_FADE_MS : 700}
      style={styles.taglinePlace}
    >
      <Text adjustsFontSizeToFit numberOfLines={1} style={styles.tagline}>
        {'The Voice of the Global South '}
      </Text>
    </Eased>
  )
}

/**
 * A gradient laid over the picture, which lets touches through to what lies beneath.
 */
const shade = (gradient: string): ViewStyle => ({
  pointerEvents: 'none',
  ...backgroundImage(gradient),
})

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: KESRO_COLORS.deepBlack },
  intro: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  logo: { width: LOGO_SIZE, height: LOGO_SIZE },
  picture: { width: '100%', height: '100%' },
  shade: shade(
    'linear-gradient(to bottom, rgba(0, 0, 0, 0.85) 0%, rgba(0, 0, 0, 0) 15%, rgba(0, 0, 0, 0) 82%, rgba(0, 0, 0, 0.9) 100%)',
  ),
  vignette: shade(
    'radial-gradient(ellipse at center, rgba(0, 0, 0, 0) 55%, rgba(0, 0, 0, 0.6) 100%)',
  ),
  taglinePlace: {
    position: 'absolute',
    top: window.height * 0.7,
    left: 24,
    right: 24,
    pointerEvents: 'none',
  },
  tagline: {
    color: KESRO_COLORS.gold,
    fontFamily: FONT.semiBold,
    fontSize: WIDTH * 0.055,
    textAlign: 'center',
    userSelect: 'none',
  },
})
