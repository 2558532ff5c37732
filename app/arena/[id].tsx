/*
 * Announces a single challenge through comingSoon; the id in the address goes unread.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Challenge',
  does: 'See who leads this challenge, vote for your favourite and enter with your own work.',
})
