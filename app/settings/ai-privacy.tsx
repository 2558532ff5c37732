/*
 * Announces the state of the AI services through comingSoon, without asking them.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'AI and privacy',
  does: 'See which of your Elder’s services answer right now, and what they learn from you.',
})
