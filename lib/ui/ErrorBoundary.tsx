/*
 * Replaces a subtree that throws while rendering with a panel that shows the error and a Retry
 * button. React first calls getDerivedStateFromError, whose state makes render choose the panel,
 * and then componentDidCatch, which writes the log. Retry sets the state back, and the children
 * are mounted afresh without the state they had before. Errors thrown in event handlers don't come
 * this way, as React doesn't pass them to boundaries.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react'
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native'

import { darken } from '@/lib/ui/colors'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  /** Names the content in the log and on the panel. */
  label?: string
  children: ReactNode
}

interface State {
  /**
   * Kept apart from the error because anything can be thrown, null and undefined too: the value
   * alone couldn't tell that something failed.
   */
  hasError: boolean
  error: unknown
}

/**
 * Serves both as the first state and as the one that Retry restores.
 */
const WHOLE: State = { hasError: false, error: null }

/** Keeps what fails to draw from taking the rest of the app down. */
export class ErrorBoundary extends Component<Props, State> {
  state = WHOLE

  /**
   * Runs while React is rendering, so it has to stay free of side effects; the logging waits for
   * componentDidCatch.
   */
  static getDerivedStateFromError(error: unknown): State {
    return { hasError: true, error }
  }

  componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    console.error(`[ErrorBoundary:${this.props.label ?? 'unknown'}]`, error, componentStack)
  }

  render() {
    const { label = 'Component', children } = this.props
    const { hasError, error } = this.state
    if (!hasError) return children

    // For a thrown value that is no Error both texts stay empty, and the value itself is found in
    // the log.
    const { message, stack } = error instanceof Error ? error : {}
    return (
      <View style={styles.place}>
        <View style={styles.panel}>
          <Text role="alert" style={styles.title}>{`⚠️ ${label} crashed`}</Text>
          <ScrollView style={styles.details}>
            <Text selectable style={styles.message}>
              {message}
            </Text>
            <Text selectable style={styles.stack}>
              {stack}
            </Text>
          </ScrollView>
          <Pressable
            role="button"
            onPress={() => this.setState(WHOLE)}
            style={({ pressed }) => [styles.retry, pressed && styles.pressed]}
          >
            <Text style={styles.retryLabel}>Retry</Text>
          </Pressable>
        </View>
      </View>
    )
  }
}

const styles = StyleSheet.create({
  // In the middle of a whole screen, away from the clock and the camera of the phone.
  place: { flexGrow: 1, justifyContent: 'center', padding: SP[4] },
  panel: {
    padding: SP[4],
    gap: SP[3],
    borderRadius: RAD.md,
    borderWidth: 1,
    borderColor: KESRO_COLORS.doubt,
    backgroundColor: darken(KESRO_COLORS.doubt, 0.88),
  },
  title: { color: KESRO_COLORS.doubt, fontFamily: FONT.semiBold, fontSize: 16, lineHeight: 22 },
  details: { maxHeight: 200, flexGrow: 0 },
  message: { color: '#FCA5A5', fontFamily: FONT.regular, fontSize: 14, lineHeight: 20 },
  stack: {
    marginTop: SP[2],
    color: 'rgba(255,255,255,0.6)',
    fontFamily: 'monospace',
    fontSize: 11,
    lineHeight: 16,
  },
  retry: {
    minHeight: HIT.min,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RAD.sm,
    // Darker than the frame: white must be readable on it.
    backgroundColor: darken(KESRO_COLORS.doubt, 0.2),
  },
  pressed: { opacity: 0.7 },
  retryLabel: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 15,
    lineHeight: 22,
  },
})
