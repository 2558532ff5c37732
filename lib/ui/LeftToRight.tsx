import type { Ref } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'

type Props = ViewProps & { ref?: Ref<View> }

/** What reads from the left in every language: keys, addresses, words that count in order. */
export function LeftToRight({ style, ...rest }: Props) {
  return <View {...rest} style={[styles.leftToRight, style]} />
}

const styles = StyleSheet.create({ leftToRight: { direction: 'ltr' } })
