/*
 * Announces the shared media library through comingSoon, as the index of its folder.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Library',
  does: 'Find radio, music, podcasts and videos in one place, and keep them for later.',
})
