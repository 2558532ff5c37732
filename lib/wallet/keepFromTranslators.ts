import type { View } from 'react-native'

/**
 * The `ref` of what shows words or keys. A browser that translates the page would send them away,
 * and show others in their place.
 */
export function keepFromTranslators(view: View | null) {
  const element = view as unknown as Partial<Element> | null
  element?.setAttribute?.('translate', 'no')
}
