/*
 * Draws the full-screen portraits behind the reveal: the Elders in turn, then the person's own,
 * under a dark fade and a glow in the colour of the Elder shown. The outer component follows the
 * cue time it is given and sets brightness and scale, while the inner one runs a faster clock to
 * find the place in the table. Once `hasLanded` is true, the place comes from the person's Elder
 * and the ticks no longer matter.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { memo } from 'react'
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native'

import {
  CUES,
  EASE_IN_OUT,
  EASE_OUT_CUBIC,
  placeAt,
  useTickClock,
} from '@/lib/core/onboarding/revealScene'
import { type Elder, ELDERS } from '@/lib/core/region/elders'
import { backgroundImage } from '@/lib/ui/backgroundImage'
import { alpha } from '@/lib/ui/colors'
import { Eased } from '@/lib/ui/Eased'
import { KESRO_COLORS } from '@/lib/ui/palette'

const CROSSFADE_MS = 600

// On a short screen the words would cover the face. The posters end in black, so they can go up.
const ROOMY_HEIGHT = 760
const MOST_LIFT = 76

// In large type the words need the whole screen, and the portrait steps back behind them.
const CROWDED_HEIGHT = 560

interface Props {
  now: number
  elder: Elder
  isCalm: boolean
}

/** The Elders pass, until the person's own stays. */
export function PortraitStage({ now, elder, isCalm }: Props) {
  const hasLanded = now >= CUES.landing
  // With nine Elders the landing falls at 4620 ms, so the swell to 1.12 holds until 5020 ms and
  // then sinks to 1.01.
  const isSwelling = hasLanded && now < CUES.portraitSettles
  const landedScale = isSwelling ? 1.12 : 1.01
  const passingScale = now < 0 ? 1.06 : 1.02
  const { height, fontScale } = useWindowDimensions()
  // Dividing by the font scale measures the screen in lines of text: 800 high at scale 1.5 counts
  // as 533, which is crowded, while at scale 1 it stays 800.
  const isCoveredByWords = now >= CUES.greeting && height / fontScale < CROWDED_HEIGHT

  return (
    <Eased
      property="opacity"
      value={now < 0 || isCoveredByWords ? 0.18 : 1}
      duration={300}
      curve={EASE_IN_OUT}
      style={styles.stage}
    >
      <Eased
        property="scale"
        value={isCalm ? 1 : hasLanded ? landedScale : passingScale}
        duration={hasLanded && !isSwelling ? 350 : 400}
        curve={EASE_OUT_CUBIC}
        style={styles.fill}
      >
        <Portraits hasLanded={hasLanded} elder={elder} isCalm={isCalm} />
      </Eased>
    </Eased>
  )
}

interface PortraitsProps {
  hasLanded: boolean
  elder: Elder
  isCalm: boolean
}

/** All of them lie here from the start, so that none has to be waited for when its turn comes. */
const Portraits = memo(function Portraits({ hasLanded, elder: own, isCalm }: PortraitsProps) {
  // Ticks redraw this subtree alone. The parent draws at the cues, and `memo` skips those draws
  // unless the landing, the Elder or the calm setting changes.
  const now = useTickClock()
  // `indexOf` compares by identity, so `own` must be the very object held in `ELDERS`. A copy
  // would give -1, and the region lookup below would throw.
  const place = hasLanded ? ELDERS.indexOf(own) : placeAt(now, isCalm)
  const { height } = useWindowDimensions()
  // A height of 640 lifts by 72, and 600 would give 96 but is held at 76. Heights from 760 up give
  // 0.
  const lift = Math.min(Math.max((ROOMY_HEIGHT - height) * 0.6, 0), MOST_LIFT)
  const { primary } = KESRO_COLORS.elders[ELDERS[place]!.region]

  return (
    <>
      <View style={[styles.fill, { top: -lift, bottom: lift }]}>
        {ELDERS.map((elder, index) => (
          <Portrait key={elder.id} elder={elder} isShown={index === place} isCalm={isCalm} />
        ))}
      </View>
      <LinearGradient
        colors={['rgba(0,0,0,0.78)', 'rgba(0,0,0,0)', 'rgba(0,0,0,0)', 'rgba(0,0,0,0.72)', '#000']}
        locations={[0, 0.17, 0.5, 0.68, 0.8]}
        style={styles.fill}
      />
      <View style={[styles.fill, glow(primary)]} />
    </>
  )
})

interface PortraitProps {
  elder: Elder
  isShown: boolean
  isCalm: boolean
}

/**
 * With `memo`, a tick redraws the Elder who leaves and the one who comes; the others keep their
 * props.
 */
const Portrait = memo(function Portrait({ elder, isShown, isCalm }: PortraitProps) {
  const { avatar } = elder
  const picture = (
    <Image
      fadeDuration={0}
      resizeMethod="resize"
      resizeMode="cover"
      source={typeof avatar === 'string' ? { uri: avatar } : avatar}
      style={styles.picture}
    />
  )
  const opacity = isShown ? 1 : 0
  // A tick of 220 ms is shorter than the crossfade, so the quick pass switches at once. In calm
  // mode an Elder stands for seven ticks, 1540 ms, which leaves room to fade.
  if (!isCalm) {
    return (
      <View testID="portrait" style={[styles.fill, { opacity }]}>
        {picture}
      </View>
    )
  }
  return (
    <Eased property="opacity" value={opacity} duration={CROSSFADE_MS} style={styles.fill}>
      {picture}
    </Eased>
  )
})

/** Light that seems to come from behind the words. */
function glow(color: string) {
  return backgroundImage(
    `radial-gradient(ellipse 100% 30% at 50% 76%, ${alpha(color, 0.3)}, ${alpha(color, 0)})`,
  )
}

const styles = StyleSheet.create({
  stage: {
    ...StyleSheet.absoluteFill,
    overflow: 'hidden',
    pointerEvents: 'none',
    backgroundColor: KESRO_COLORS.deepBlack,
  },
  fill: { ...StyleSheet.absoluteFill },
  picture: { width: '100%', height: '100%' },
})
