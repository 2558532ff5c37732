/*
 * Announces live audio through comingSoon; no stream is opened from this route.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Go live',
  does: 'Speak and play to your listeners as it happens.',
})
