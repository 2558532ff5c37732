/*
 * Announces recovery through five trusted people through comingSoon, and stores no names.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Social recovery',
  does: 'Name five people you trust, who can bring your wallet back together.',
})
