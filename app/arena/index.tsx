/*
 * Announces the list of challenges through comingSoon, with a name and one sentence.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Arena',
  does: 'Take part in challenges with your music and videos, and climb the season table.',
})
