/*
 * Announces the user's open predictions through comingSoon, and reads no balances.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Portfolio',
  does: 'Follow every prediction you have money on, and what it pays if you are right.',
})
