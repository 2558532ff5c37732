/*
 * Announces the collectible made from a voice through comingSoon; nothing is minted.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Voice collectible',
  does: 'Turn your voice into something people can collect.',
})
