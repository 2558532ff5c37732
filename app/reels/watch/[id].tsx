/*
 * Announces the video page with its chat through comingSoon; the id goes unread.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Watch',
  does: 'Watch a video, chat with the others and thank its maker.',
})
