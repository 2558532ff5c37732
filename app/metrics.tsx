/*
 * Announces the public usage figures through comingSoon, and counts nothing itself.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Kesro in numbers',
  does: 'See how many people use Kesro, and what they make and predict together.',
})
