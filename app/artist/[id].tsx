/*
 * Announces an artist's page through comingSoon, with the same words for every id.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Artist',
  does: 'Hear an artist’s songs, follow them and send them a tip.',
})
