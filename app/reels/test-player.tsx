/*
 * Announces a playback check for this phone through comingSoon; it plays nothing.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Player test',
  does: 'Check that videos play well on this phone.',
})
