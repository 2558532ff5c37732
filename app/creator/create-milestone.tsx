/*
 * Announces the form for a new goal through comingSoon, and stores nothing.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'New milestone',
  does: 'Set a goal, and let the people who support you carry you there.',
})
