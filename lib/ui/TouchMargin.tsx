import { View } from 'react-native'

/**
 * The last child of a small control: lets a finger miss it by so many points. `hitSlop` would do,
 * were it not ignored in the browser.
 */
export function TouchMargin({ x = 0, y = 0 }: { x?: number; y?: number }) {
  const place = { position: 'absolute', left: -x, right: -x, top: -y, bottom: -y } as const
  return <View collapsable={false} style={place} />
}
