/*
 * Keeps the single toast in state and gives everything below a function to show one. `showToast`
 * fills the state, `Toast` draws it and calls `dismiss` when its time is up.
 */
import { createContext, type ReactNode, useCallback, useContext, useMemo, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Toast, type ToastType } from '@/lib/ui/Toast'

interface ToastContext {
  /** At most one toast shows. A new one takes its place at once. */
  showToast: (message: string, type?: ToastType, duration?: number) => void
}

/**
 * Without a provider above, messages go to the console.
 */
const Context = createContext<ToastContext>({
  showToast: (message, type = 'info') => console.log(`[Toast] ${type}: ${message}`),
})

export function ToastProvider({ children }: { children: ReactNode }) {
  const [toast, setToast] = useState({
    visible: false,
    message: '',
    type: 'info' as ToastType,
    duration: 3000,
    showing: 0,
  })

  const showToast = useCallback<ToastContext['showToast']>(
    (message, type = 'info', duration = 3000) =>
      setToast(({ visible, showing }) => ({
        visible: true,
        message,
        type,
        duration,
        // One that was on its way out starts afresh, with a timer of its own.
        showing: visible ? showing : showing + 1,
      })),
    [],
  )
  // Message and type stay, so the toast keeps its look while it leaves.
  const dismiss = useCallback(() => setToast((shown) => ({ ...shown, visible: false })), [])
  // Keeps its identity, so a new toast doesn't render every user of the context again.
  const value = useMemo(() => ({ showToast }), [showToast])
  // `showing` becomes the key: a higher number mounts a new `Toast`, while an unchanged one lets
  // the running timer go on.
  const { showing, ...shown } = toast

  return (
    <Context.Provider value={value}>
      {children}
      <View aria-live="polite" style={styles.layer}>
        <Toast key={showing} {...shown} onDismiss={dismiss} />
      </View>
    </Context.Provider>
  )
}

export function useToast(): ToastContext {
  return useContext(Context)
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1000,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
})
