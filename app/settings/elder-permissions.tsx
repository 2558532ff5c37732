/*
 * Announces spending limits for each Elder through comingSoon; no limit changes here.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Elder permissions',
  does: 'Decide what each Elder may pay for you, and how much.',
})
