/*
 * Announces the control of wallet agents through comingSoon; it stops none itself.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Wallet agents',
  does: 'See what the Elders do with your money, and stop them all with one tap.',
})
