/*
 * Announces the comparison with other selling places through comingSoon, without its numbers.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Why sell on Kesro',
  does: 'Compare what you keep here with what other places leave you.',
})
