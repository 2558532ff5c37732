/*
 * Announces training on the phone through comingSoon, and runs no training itself.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Train your Elder',
  does: 'Help your Elder speak your language better, without your words leaving this phone.',
})
