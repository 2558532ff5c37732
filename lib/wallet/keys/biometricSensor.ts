import {
  authenticateAsync,
  hasHardwareAsync,
  isEnrolledAsync,
  supportedAuthenticationTypesAsync,
} from 'expo-local-authentication'

export const hasHardware = hasHardwareAsync
export const isEnrolled = isEnrolledAsync
/** The platform's own numbers for fingerprint, face and iris. */
export const supportedTypes: () => Promise<number[]> = supportedAuthenticationTypesAsync

/** Whether the person passed: a cancel, a dismissal and a failed match all count as no. */
export async function confirmIdentity(reason: string): Promise<boolean> {
  const { success } = await authenticateAsync({
    promptMessage: reason,
    cancelLabel: 'Cancel',
    fallbackLabel: 'Use passcode',
    disableDeviceFallback: false,
  })
  return success
}
