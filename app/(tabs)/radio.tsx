/*
 * Serves the radio route as a comingSoon screen that is titled Media.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Media',
  does: 'Hear live radio, music and podcasts from your region while you do other things.',
})
