/*
 * Announces the legal notes by country through comingSoon, without containing any itself.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Rules and law',
  does: 'What Kesro is in the eyes of the law, country by country.',
})
