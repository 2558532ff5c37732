/*
 * Announces live recording through comingSoon and does not touch the microphone itself.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Record live',
  does: 'Record yourself and prove that the recording is really yours.',
})
