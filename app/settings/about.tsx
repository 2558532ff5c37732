/*
 * Announces the facts about the app through comingSoon, and reads no version.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'About Kesro',
  does: 'What Kesro is, what it can do and which version you have.',
})
