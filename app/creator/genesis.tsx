/*
 * Announces the claim of an early member's place through comingSoon; nothing is claimed.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Zararer 100',
  does: 'Claim one of a hundred places for early members, each with a gemstone of its own.',
})
