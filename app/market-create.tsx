/*
 * Announces the making of a market from a question through comingSoon alone.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Ask the Elder',
  does: 'Ask a question about the future in your own words, and your Elder turns it into a market.',
})
