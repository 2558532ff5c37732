/*
 * Announces a creator's earnings and supporters through comingSoon, without any figures.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Creator dashboard',
  does: 'See what your work earns, who supports you and what to do next.',
})
