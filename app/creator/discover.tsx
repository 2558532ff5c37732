/*
 * Announces the search for creators by region through comingSoon, without a query.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Discover creators',
  does: 'Find the people who make music and videos in your region.',
})
