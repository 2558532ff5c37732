/*
 * Announces a creator's proven history through comingSoon, and checks no proof itself.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Track record',
  does: 'Show what you have made and won, with proof that anyone can check.',
})
