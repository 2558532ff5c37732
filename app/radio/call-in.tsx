/*
 * Announces voice messages to a station through comingSoon, and records nothing itself.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Call in',
  does: 'Leave the station a message in your own voice.',
})
