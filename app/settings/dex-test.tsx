/*
 * Announces a trial swap between coins through comingSoon; no coin moves here.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Swap test',
  does: 'Try a swap from one coin to another before people rely on it.',
})
