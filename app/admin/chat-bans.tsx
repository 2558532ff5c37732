/*
 * Announces the chat moderation tools through comingSoon; nobody can be paused here.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Chat moderation',
  does: 'Keep live rooms friendly: pause someone for a while, or for good.',
})
