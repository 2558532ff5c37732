/*
 * Announces a podcast episode through comingSoon; the id selects no episode here.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Podcast',
  does: 'Listen to an episode, or have it read to you.',
})
