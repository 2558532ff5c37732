/*
 * Announces a creator's page through comingSoon; the wallet in the address goes unread.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Creator',
  does: 'Get to know a creator, hear their work and become a member.',
})
