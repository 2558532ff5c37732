/*
 * Announces the list of markets through comingSoon; the markets tab re-exports this screen.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Markets',
  does: 'Put a little money on what you think will happen, and get paid when you are right.',
})
