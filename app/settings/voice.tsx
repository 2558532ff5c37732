/*
 * Announces the choice of speech recognition through comingSoon, and keeps no preference.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Voice',
  does: 'Choose how Kesro listens to you, with or without a network.',
})
