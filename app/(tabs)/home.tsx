/*
 * Serves the home tab as a comingSoon screen that promises a daily start.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Home',
  does: 'Start the day with a word from your Elder, a small challenge and what is new around you.',
})
