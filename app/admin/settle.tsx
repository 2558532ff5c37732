/*
 * Announces the settling of disputed markets through comingSoon; nothing is decided here.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Settle markets',
  does: 'Decide the markets whose outcome people dispute.',
})
