/*
 * Runs the closing scene of the first run and stores the chosen region and language when the
 * person enters. Route parameters are first brought to valid values, from which the Elder,
 * greeting and colour follow. A single cue clock then drives everything: the parts are mounted
 * from the start, and each cue changes their opacity, scale or reach. Nothing is written until the
 * button is pressed, and the route changes only after the write has succeeded.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { router, useLocalSearchParams } from 'expo-router'
import { useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { ElderCard } from '@/lib/core/onboarding/ElderCard'
import { Greeting } from '@/lib/core/onboarding/Greeting'
import { PortraitStage } from '@/lib/core/onboarding/PortraitStage'
import { CUES, EASE_IN_OUT, EASE_OUT_CUBIC, useCueClock } from '@/lib/core/onboarding/revealScene'
import { ELDERS, getElderByRegion } from '@/lib/core/region/elders'
import { getLanguageByCode } from '@/lib/core/region/languages'
import { useRegion } from '@/lib/core/region/RegionProvider'
import { isRegionKey } from '@/lib/core/region/regions'
import { Button } from '@/lib/ui/Button'
import { alpha } from '@/lib/ui/colors'
import { Eased } from '@/lib/ui/Eased'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RegionalBackdrop } from '@/lib/ui/RegionalBackdrop'
import { BALANCED, inLanguage } from '@/lib/ui/textLooks'
import { HIT, SP, STATE } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { useReducedMotion } from '@/lib/ui/useReducedMotion'

/**
 * Used twice, for the line on the screen and for the one read aloud, so that both say the same.
 */
const CALLING = 'Calling the Elders...'

/** The end of the first run: the person's Elder comes, greets them, and opens the door. */
export default function RevealScreen() {
  const asked = useLocalSearchParams()
  // Route parameters can be missing or hold anything, so an unknown region falls back to the first
  // Elder's.
  const region = isRegionKey(asked.region) ? asked.region : ELDERS[0].region
  // A missing parameter turns into the text "undefined", which matches no language and so ends as
  // `en`.
  const language = getLanguageByCode(String(asked.language))?.code ?? 'en'
  const elder = getElderByRegion(region) ?? ELDERS[0]
  // Kept apart from `language`: someone who chose `ig` is greeted in English where the Elder has
  // no Igbo greeting, but `ig` is still what gets stored. The code also marks the language of the
  // spoken text, so it must match the words shown.
  const greetingCode = elder.greeting[language] ? language : 'en'
  const greeting = elder.greeting[greetingCode] ?? ''
  const { primary } = KESRO_COLORS.elders[region]

  const { setRegion } = useRegion()
  // `failed` swaps the wisdom for an alert and leaves the button usable for another try; `done`
  // makes it busy while the route changes.
  const [entry, setEntry] = useState<'open' | 'failed' | 'done'>('open')
  const scroller = useRef<ScrollView>(null)
  const insets = useSafeAreaInsets()
  const isCalm = useReducedMotion()
  // Changes at the opening and at the six cues, not with every portrait, so this large tree is
  // drawn seldom during the pass.
  const now = useCueClock()
  // With nine Elders these three turn true at 4620, 5520 and 6320 ms. Each stays true afterwards,
  // since the clock moves only forward.
  const hasLanded = now >= CUES.landing
  const isGreeting = now >= CUES.greeting
  const isReady = now >= CUES.ready
  // Undefined leaves the distance to the default of `Eased`; 0 keeps the parts in place for those
  // who want less motion.
  const riseFrom = isCalm ? 0 : undefined

  // In large type the greeting lies below the card, out of sight.
  useEffect(() => {
    if (isGreeting) scroller.current?.scrollToEnd({ animated: !isCalm })
  }, [isGreeting, isCalm])

  async function handleEnter() {
    try {
      // Waits for the store before leaving. If it rejects, the screen stays as it is, with the
      // same region and language ready for the next press.
      await setRegion(region, language)
    } catch (error) {
      console.warn('Region and language could not be stored:', error)
      setEntry('failed')
      return
    }
    // Set before the route changes, so that a second press in between finds a busy button and does
    // not store or navigate again.
    setEntry('done')
    router.replace('/(tabs)/home')
  }

  // Later siblings lie on top: backdrop, tint, portraits, flash, calling line, then the words. As
  // the card, greeting and button are mounted before their cue, each is hidden from screen readers
  // by `aria-hidden` until its turn. The words take no touches before `isReady`, so an invisible
  // button cannot be pressed.
  return (
    <View style={styles.screen}>
      <RegionalBackdrop />
      <LinearGradient
        colors={['rgba(0,0,0,0.92)', alpha(primary, 0.16), 'rgba(0,0,0,0.92)']}
        locations={[0, 0.48, 1]}
        style={styles.fill}
      />
      <PortraitStage now={now} elder={elder} isCalm={isCalm} />
      {!isCalm && <Flash now={now} color={primary} />}

      <View aria-hidden style={[styles.calling, { top: insets.top + SP[9] }]}>
        <Eased property="opacity" value={now >= 0 && !hasLanded ? 1 : 0} duration={220}>
          <Text style={styles.callingText}>{CALLING}</Text>
        </Eased>
      </View>
      {/* What the eye sees happen, for those who listen. */}
      <Text
        {...inLanguage(isGreeting ? greetingCode : 'en')}
        aria-live="polite"
        style={styles.spoken}
      >
        {isGreeting ? greeting : hasLanded ? `${elder.name}, ${elder.title}` : now >= 0 && CALLING}
      </Text>

      <View
        style={[
          styles.words,
          { paddingTop: insets.top, paddingBottom: insets.bottom + SP[4] },
          !isReady && styles.untouchable,
        ]}
      >
        <ScrollView ref={scroller} contentContainerStyle={styles.meeting}>
          <Eased
            property="presence"
            value={hasLanded ? 1 : 0}
            duration={500}
            delay={200}
            curve={EASE_IN_OUT}
            riseFrom={riseFrom}
          >
            <Eased
              property="scale"
              value={isCalm || now >= CUES.cardSettles ? 1 : hasLanded ? 1.06 : 0.92}
              duration={now >= CUES.cardSettles ? 300 : 350}
              delay={now >= CUES.cardSettles ? 0 : 150}
              curve={EASE_OUT_CUBIC}
            >
              <View aria-hidden={!hasLanded}>
                <ElderCard elder={elder} />
              </View>
            </Eased>
          </Eased>
          <Eased
            property="presence"
            value={isGreeting ? 1 : 0}
            duration={500}
            delay={60}
            curve={EASE_IN_OUT}
            riseFrom={isCalm ? 0 : 12}
          >
            <View aria-hidden={!isGreeting}>
              <Greeting text={greeting} languageCode={greetingCode} elder={elder} />
            </View>
          </Eased>
        </ScrollView>
        <View aria-hidden={!isReady} style={styles.door}>
          <Eased
            property="presence"
            value={isReady ? 1 : 0}
            duration={400}
            delay={100}
            curve={EASE_IN_OUT}
            riseFrom={riseFrom}
          >
            <Button
              label="Enter Kesro"
              color={primary}
              busy={entry === 'done'}
              disabled={!isReady}
              onPress={handleEnter}
              style={styles.enter}
            />
          </Eased>
          <Eased property="opacity" value={isReady ? 1 : 0} duration={260}>
            {entry === 'failed' ? (
              <Text role="alert" style={[styles.wisdom, styles.problem]}>
                Kesro could not keep your choice on this phone. Please try again.
              </Text>
            ) : (
              <Text textBreakStrategy="balanced" style={[styles.wisdom, styles.italic]}>
                {elder.wisdom[0]}
              </Text>
            )}
          </Eased>
        </View>
      </View>
    </View>
  )
}

/**
 * Rises for 250 ms, just the time from the landing to `flashFades`, and then sinks over 700 ms. It
 * is left out altogether under reduced motion.
 */
function Flash({ now, color }: { now: number; color: string }) {
  const isUp = now >= CUES.landing && now < CUES.flashFades
  return (
    <Eased
      property="opacity"
      value={isUp ? 0.4 : 0}
      duration={isUp ? 250 : 700}
      curve={EASE_IN_OUT}
      style={[styles.fill, { backgroundColor: color }]}
    />
  )
}

/**
 * `spoken` is one transparent point rather than hidden, because a hidden text would not be
 * announced. In `meeting`, `flexGrow` with `flex-end` sets short content at the bottom, just above
 * the button, and still lets tall content scroll.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: KESRO_COLORS.deepBlack },
  fill: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  calling: {
    position: 'absolute',
    start: SP[4],
    end: SP[4],
    pointerEvents: 'none',
  },
  callingText: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 14,
    lineHeight: 20,
    letterSpacing: 3.5,
    textAlign: 'center',
    textShadowColor: '#000',
    textShadowRadius: 10,
    textTransform: 'uppercase',
  },
  spoken: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', color: 'transparent' },
  words: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end' },
  untouchable: { pointerEvents: 'none' },
  meeting: {
    flexGrow: 1,
    justifyContent: 'flex-end',
    paddingTop: SP[6],
    paddingHorizontal: SP[4],
    paddingBottom: SP[5],
  },
  door: { paddingHorizontal: SP[4] },
  enter: { minHeight: HIT.large },
  wisdom: {
    ...BALANCED,
    marginTop: SP[3],
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  italic: { fontStyle: 'italic' },
  problem: { color: STATE.error.text },
})
