/*
 * Announces planned live video through comingSoon, and hands out no stream details.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Go live on video',
  does: 'Plan a live video and send it from your own equipment.',
})
