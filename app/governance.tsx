/*
 * Announces votes and proposals through comingSoon; no ballot is cast from here.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Governance',
  does: 'Vote on what Kesro does next, and put forward ideas of your own.',
})
