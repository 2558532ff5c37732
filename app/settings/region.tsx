/*
 * Announces the change of region and language through comingSoon, and changes neither.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Region and Elder',
  does: 'Change your region, your language and the Elder who speaks to you.',
})
