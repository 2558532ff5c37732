/*
 * Announces the ownership check for recordings through comingSoon; it verifies nothing yet.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Verify',
  does: 'Check for yourself that a recording belongs to the person who says so.',
})
