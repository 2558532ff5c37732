/*
 * Announces the table of best forecasters through comingSoon, without ranking anybody here.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Forecasters',
  does: 'See who calls the future best, in your region and around the world.',
})
