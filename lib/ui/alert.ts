import { systemDialog } from '@/lib/ui/systemDialog'

export type AlertKind = 'info' | 'success' | 'warning' | 'error'

export interface AlertButton {
  text: string
  style?: 'cancel' | 'destructive'
  onPress?: () => void
}

/** `onDismiss` runs when no button was pressed: the sheet was closed, or another alert took its place. */
export type ShowAlert = (
  title: string,
  message?: string,
  buttons?: readonly AlertButton[],
  kind?: AlertKind,
  onDismiss?: () => void,
) => void

export const OK: readonly AlertButton[] = [{ text: 'OK' }]

let mounted: ShowAlert | null = null

/** For the provider that draws the sheet. */
export function _registerGlobalAlert(showAlert: ShowAlert | null): void {
  mounted = showAlert
}

/** Asks or tells the person something. May be called from anywhere, at any time. */
export const globalAlert: ShowAlert = (title, message = '', buttons = OK, kind, onDismiss) => {
  if (mounted) mounted(title, message, buttons, kind, onDismiss)
  else systemDialog(title, message, buttons, onDismiss)
}
