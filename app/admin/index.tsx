/*
 * Announces the owner's tools through comingSoon and links to none of them.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Owner tools',
  does: 'The tools that keep Kesro fair, for the owner of the app.',
})
