/*
 * Announces the settings index through comingSoon, without links to the pages beside it.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Settings',
  does: 'Your account, your safety, your voice and your region in one place.',
})
