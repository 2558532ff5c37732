/*
 * Announces the stream of short videos through comingSoon, and loads no video.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Reels',
  does: 'Watch short videos, one after the other.',
})
