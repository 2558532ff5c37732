/*
 * Announces a single market through comingSoon; the id in its address goes unread.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Market',
  does: 'Read what a question is about, choose yes or no, and see what you could win.',
})
