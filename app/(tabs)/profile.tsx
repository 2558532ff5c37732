/*
 * Serves the profile tab as a comingSoon screen, without reading any account.
 */
import { comingSoon } from '@/lib/ui/comingSoon'

export default comingSoon({
  name: 'Profile',
  does: 'Your name, your music and videos, your points and the people who follow you.',
})
