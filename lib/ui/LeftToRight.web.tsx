/*
 * Fixes the reading direction in a browser through the `dir` attribute, set last so that no prop
 * overrides it.
 */
import type { Ref } from 'react'
import { View, type ViewProps } from 'react-native'

type Props = ViewProps & { ref?: Ref<View> }

export function LeftToRight(props: Props) {
  return <View {...({ ...props, dir: 'ltr' } as Props)} />
}
