/*
 * Announces the ranking of a creator's supporters through comingSoon, without loading one.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Supporters',
  does: 'See who has helped this creator most.',
})
