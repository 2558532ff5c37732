import type { ComingScreenProps } from '@/lib/ui/ComingScreen'
import { lazyScreen } from '@/lib/ui/lazyScreen'

/** Stands in a route whose screen is still to be built. */
export function comingSoon(words: ComingScreenProps) {
  return lazyScreen(async () => {
    const { ComingScreen } = await import('@/lib/ui/ComingScreen')
    return { default: () => <ComingScreen {...words} /> }
  })
}
