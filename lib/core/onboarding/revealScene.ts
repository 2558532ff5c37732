import { useEffect, useState } from 'react'

import { ELDERS } from '@/lib/core/region/elders'
import type { Curve } from '@/lib/ui/easing'

const TICK_MS = 220
const TICKS = 2 * ELDERS.length + 2
// For eyes that want less motion, three Elders pass slowly in place of twenty.
const CALM_TICKS = 7

const LANDING = (TICKS + 1) * TICK_MS

/** When things happen, in milliseconds from the opening of the screen. */
export const CUES = {
  landing: LANDING,
  flashFades: LANDING + 250,
  portraitSettles: LANDING + 400,
  cardSettles: LANDING + 500,
  greeting: LANDING + 900,
  ready: LANDING + 1_700,
} as const

const CUE_TIMES = Object.values(CUES)
const TICK_TIMES = Array.from({ length: TICKS }, (_, tick) => (tick + 1) * TICK_MS)

export const EASE_OUT_CUBIC: Curve = [1 / 3, 1, 2 / 3, 1]
export const EASE_IN_OUT: Curve = [0.42, 0, 0.58, 1]

/** The latest of the given times that has come. Negative until the first picture stands. */
function useClock(times: readonly number[]): number {
  const [now, setNow] = useState(-1)

  useEffect(() => {
    const opening = requestAnimationFrame(() => setNow(0))
    const timers = times.map((time) => setTimeout(() => setNow(time), time))
    return () => {
      cancelAnimationFrame(opening)
      timers.forEach(clearTimeout)
    }
  }, [times])

  return now
}

export const useCueClock = () => useClock(CUE_TIMES)

/** For the portraits alone: nothing else is to be drawn anew with every tick. */
export const useTickClock = () => useClock(TICK_TIMES)

/** Whose turn it is, as a place in the table of Elders. */
export function placeAt(now: number, isCalm: boolean): number {
  const ticks = Math.floor(Math.max(now, 0) / TICK_MS)
  return Math.floor(ticks / (isCalm ? CALM_TICKS : 1)) % ELDERS.length
}
