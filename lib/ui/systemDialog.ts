import { Alert } from 'react-native'

import type { AlertButton } from '@/lib/ui/alert'

/** The platform's own dialog, for what can't wait until the app can draw one. */
export function systemDialog(
  title: string,
  message: string,
  buttons: readonly AlertButton[],
  onDismiss?: () => void,
): void {
  Alert.alert(title, message, [...buttons], { cancelable: true, onDismiss })
}
