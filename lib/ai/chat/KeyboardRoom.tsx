/*
 * Fills its parent and pads the bottom by the keyboard's height, so the children shrink and aren't
 * covered.
 */
import type { ReactNode } from 'react'
import { KeyboardAvoidingView, StyleSheet } from 'react-native'

/** Keeps what it holds above the keyboard. */
export function KeyboardRoom({ children }: { children: ReactNode }) {
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.fill}>
      {children}
    </KeyboardAvoidingView>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
