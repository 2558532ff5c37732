/*
 * Announces longer video uploads through comingSoon, and picks or sends no file.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Upload a video',
  does: 'Add a longer video, and decide who may use it.',
})
