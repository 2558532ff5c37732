/*
 * Announces the entry of an invite code through comingSoon, and unlocks nothing itself.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Invite code',
  does: 'Enter the code a friend gave you, and open the creator tools.',
})
