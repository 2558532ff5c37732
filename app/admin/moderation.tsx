/*
 * Announces the log of moderated messages through comingSoon and fetches no entries.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Moderation log',
  does: 'Read what the Elders kept out of the live rooms, and why.',
})
