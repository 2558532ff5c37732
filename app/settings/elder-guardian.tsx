/*
 * Announces the choice of a recovery key through comingSoon, and sets none.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Elder guardian',
  does: 'Choose a key that can bring your wallet back, and stop it if you did not ask for it.',
})
