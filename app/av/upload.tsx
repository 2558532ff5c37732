/*
 * Announces track uploads through comingSoon; it picks no file and registers nothing.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Upload a track',
  does: 'Add a recording, share its earnings with those who made it and register it as yours.',
})
