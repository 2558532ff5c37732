import { ELDERS } from '@/lib/core/region/elders'

const REGULAR = require('@expo-google-fonts/geist/400Regular/Geist_400Regular.ttf')
const MEDIUM = require('@expo-google-fonts/geist/500Medium/Geist_500Medium.ttf')
const SEMI_BOLD = require('@expo-google-fonts/geist/600SemiBold/Geist_600SemiBold.ttf')
const BOLD = require('@expo-google-fonts/geist/700Bold/Geist_700Bold.ttf')

export const FONT_FILES = {
  'Geist-Regular': REGULAR,
  'Geist-Medium': MEDIUM,
  'Geist-SemiBold': SEMI_BOLD,
  'Geist-Bold': BOLD,
  // The type scale names two families that don't ship. Geist stands in for them.
  Inter: REGULAR,
  Sora: SEMI_BOLD,
  'Sora-Bold': BOLD,
}

/** What the Elders and the tabs show first. The large one comes last. */
export const FIRST_PICTURES = [
  ...ELDERS.map((elder) => elder.avatar),
  require('@/assets/radio.webp'),
  require('@/assets/markets.webp'),
  require('@/assets/ai.webp'),
  require('@/assets/profile.webp'),
  require('@/assets/ai-page-animation.webp'),
]
