/*
 * Animates a value between 0 and 1 and keeps the caller drawing until the way out has finished.
 * Showing sets isDrawn at once, during render; hiding clears it when the animation ends.
 */
import { useEffect, useState } from 'react'
import { Animated, type EasingFunction } from 'react-native'

import { HAS_NATIVE_DRIVER } from '@/lib/ui/nativeDriver'

interface Move {
  duration: number
  easing?: EasingFunction
}

/** For what comes and goes: its presence, from 0 to 1. It is drawn until it has gone. */
export function usePresence(isVisible: boolean, { comes, goes }: { comes: Move; goes: Move }) {
  const [isDrawn, setIsDrawn] = useState(isVisible)
  const [presence] = useState(() => new Animated.Value(0))
  // The effect depends on this object, so comes and goes should be constants: a fresh object on
  // each render would restart the animation.
  const move = isVisible ? comes : goes

  if (isVisible && !isDrawn) setIsDrawn(true)

  useEffect(() => {
    const toValue = isVisible ? 1 : 0
    const way = Animated.timing(presence, { ...move, toValue, useNativeDriver: HAS_NATIVE_DRIVER })
    // A stopped animation reports finished as false, so one that is shown again halfway out stays
    // drawn.
    way.start(({ finished }) => finished && !isVisible && setIsDrawn(false))
    return () => way.stop()
  }, [isVisible, move, presence])

  return { isDrawn, presence }
}
