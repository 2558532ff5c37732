/*
 * Announces invite code management through comingSoon; no code is made here.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Invite codes',
  does: 'Make invite codes, and see which ones are taken.',
})
