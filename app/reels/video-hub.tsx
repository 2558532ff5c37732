/*
 * Announces the overview of long and live videos through comingSoon, without listings.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Video',
  does: 'Browse long videos, and the live ones running now.',
})
