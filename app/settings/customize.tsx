/*
 * Announces the choice of name and colours through comingSoon, and saves nothing.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Make it yours',
  does: 'Choose your name, your colours and what others see first on your profile.',
})
