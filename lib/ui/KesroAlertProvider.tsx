/*
 * Puts one question at a time before the person, in a sheet that is loaded on demand. Asking
 * stores the request, opens the sheet and races its loading against a timeout; if that fails, the
 * system dialog asks instead. The `waiting` ref settles who may answer: whoever takes the request
 * out of it first.
 */
import {
  type ComponentProps,
  type ComponentType,
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react'

import {
  _registerGlobalAlert,
  type AlertButton,
  type AlertKind,
  globalAlert,
  OK,
  type ShowAlert,
} from '@/lib/ui/alert'
import type { AlertRequest, AlertSheet } from '@/lib/ui/AlertSheet'
import { hapticImpact } from '@/lib/ui/haptics'
import { runAction } from '@/lib/ui/runAction'
import { systemDialog } from '@/lib/ui/systemDialog'

interface AlertContext {
  alert: ShowAlert
}

interface Asked extends AlertRequest {
  onDismiss?: () => void
}

const HAPTICS = { info: 'medium', success: 'light', warning: 'medium', error: 'heavy' } as const

// The sheet's drawings stay out of the first load, and are fetched once the first screen stands.
const PRELOAD_AFTER_MS = 2000
const PATIENCE_MS = 2000

/**
 * Only 'info', which is also the default, is refined by the title. The order matters: "Connection
 * Failed" is an error before "connect" can make it a warning. "Could not create" stays 'info', as
 * only "created" counts as success.
 */
function settleKind(title: string, given: AlertKind): AlertKind {
  if (given !== 'info') return given
  const words = title.toLowerCase()
  if (/error|fail/.test(words)) return 'error'
  if (/success|created|🎉/u.test(words)) return 'success'
  if (/warning|connect|required/.test(words)) return 'warning'
  return 'info'
}

const Context = createContext<AlertContext>({
  alert: (title, message, buttons, _kind, onDismiss) =>
    globalAlert(title, message, buttons, undefined, onDismiss),
})

export function KesroAlertProvider({ children }: { children: ReactNode }) {
  const [Sheet, setSheet] = useState<ComponentType<ComponentProps<typeof AlertSheet>> | null>(null)
  const [request, setRequest] = useState<Asked | null>(null)
  const [isOpen, setIsOpen] = useState(false)
  // What still waits for an answer. Each request gets one, however fast the taps.
  const waiting = useRef<Asked | null>(null)

  const loadSheet = useCallback(async () => {
    const { AlertSheet: Loaded } = await import('@/lib/ui/AlertSheet')
    // Wrapped in a function, because a state setter would call a bare component as an updater.
    setSheet(() => Loaded)
  }, [])

  // Hands out the request once; a second call gets null. The `request` state stays, so the sheet
  // keeps its words while it closes.
  const take = useCallback(() => {
    const asked = waiting.current
    waiting.current = null
    setIsOpen(false)
    return asked
  }, [])

  const alert = useCallback<ShowAlert>(
    (title, message = '', buttons = OK, kind = 'info', onDismiss) => {
      const replaced = waiting.current
      const asked = { title, message, buttons, kind: settleKind(title, kind), onDismiss }
      // The ref changes at once and the state only with the next render, so a tap on the old
      // question's button no longer matches. It is set before the replaced question's `onDismiss`
      // runs, so a question asked from there replaces this one in turn.
      waiting.current = asked
      setRequest(asked)
      setIsOpen(true)
      hapticImpact(HAPTICS[asked.kind])
      replaced?.onDismiss?.()

      const impatience = new Promise((_, reject) => setTimeout(reject, PATIENCE_MS))
      Promise.race([loadSheet(), impatience]).catch(() => {
        // By now the question may have been answered or replaced, and asking again would give it a
        // second answer.
        if (waiting.current !== asked) return
        take()
        systemDialog(title, message, buttons, onDismiss)
      })
    },
    [loadSheet, take],
  )

  // Both callbacks are stable, so this runs on mounting and cleans up on unmounting. A failed
  // preload is ignored, as each alert tries again. Unregistering comes before the last dismissal,
  // so a question asked from `onDismiss` does not return to this provider.
  useEffect(() => {
    _registerGlobalAlert(alert)
    const preload = setTimeout(() => loadSheet().catch(() => {}), PRELOAD_AFTER_MS)
    return () => {
      clearTimeout(preload)
      _registerGlobalAlert(null)
      take()?.onDismiss?.()
    }
  }, [alert, loadSheet, take])

  // Stops the second of two fast taps. The request is taken before the action runs; otherwise a
  // question asked by that action would be cleared right after.
  function answer(button: AlertButton) {
    if (waiting.current !== request) return
    take()
    if (button.onPress) runAction(button.onPress)
  }

  const value = useMemo(() => ({ alert }), [alert])
  return (
    <Context.Provider value={value}>
      {children}
      {Sheet && request && (
        <Sheet
          request={request}
          isOpen={isOpen}
          onPress={answer}
          onDismiss={() => take()?.onDismiss?.()}
        />
      )}
    </Context.Provider>
  )
}

export function useKesroAlert(): AlertContext {
  return useContext(Context)
}
