/*
 * Announces the making of a short video through comingSoon, without a camera.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'New reel',
  does: 'Share a short video with your region.',
})
