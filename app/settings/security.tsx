/*
 * Announces the fingerprint lock through comingSoon; it switches no lock on or off.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Security',
  does: 'Lock Kesro with your fingerprint, and decide when it asks.',
})
