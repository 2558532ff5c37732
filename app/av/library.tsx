/*
 * Announces the user's own uploads through comingSoon, apart from the general library.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'My uploads',
  does: 'Everything you have registered as your own, ready to play.',
})
