/*
 * Announces the sale of one's work through comingSoon, and calculates no fees.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Marketplace',
  does: 'Put your work up for sale, and see what you keep before you do.',
})
