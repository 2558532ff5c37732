/*
 * Announces the record of money steps through comingSoon, and loads no entries.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Audit log',
  does: 'See every step the Elders took with your money.',
})
