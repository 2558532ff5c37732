/*
 * Announces the daily budget for the bot through comingSoon; no spending is authorised.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Authorise your budget',
  does: 'Decide how much the Kesro bot may spend for you each day, and take it back whenever you like.',
})
