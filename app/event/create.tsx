/*
 * Announces the form for a new event through comingSoon, and sells no tickets.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'New event',
  does: 'Announce an event and sell tickets to it.',
})
