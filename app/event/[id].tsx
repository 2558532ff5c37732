/*
 * Announces an event and its ticket through comingSoon; the id goes unread.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Event',
  does: 'See what is on, get your ticket and show it at the door.',
})
