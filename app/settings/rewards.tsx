/*
 * Announces points and standing through comingSoon, without fetching or adding up any.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Rewards',
  does: 'See your points, your standing and what they bring you.',
})
