import { useFocusEffect } from 'expo-router'
import { useCallback, useEffect, useRef, useState } from 'react'
import { AppState } from 'react-native'

import { b58encode } from '@/lib/core/base58'
import { globalAlert } from '@/lib/ui/alert'

// The phone's passcode page answers a moment before it makes way for the app again.
const RETURN_MS = 1000
const LOOK_MS = 50

const isAway = () => AppState.currentState === 'background'

async function waitForReturn(): Promise<boolean> {
  for (let waited = 0; isAway() && waited < RETURN_MS; waited += LOOK_MS) {
    await new Promise((resolve) => setTimeout(resolve, LOOK_MS))
  }
  return !isAway()
}

export interface RevealedKey {
  /** In base58. Null while none is in sight. */
  privateKey: string | null
  /** False when the person has left meanwhile: the key then stays out of sight. */
  show: (secretKey: Uint8Array) => Promise<boolean>
  hide: () => void
}

/** A private key in sight, until the screen is left or the app goes to the background. */
export function useRevealedKey(): RevealedKey {
  const [privateKey, setPrivateKey] = useState<string | null>(null)
  const isOpen = useRef(false)
  const hide = useCallback(() => setPrivateKey(null), [])

  useFocusEffect(
    useCallback(() => {
      isOpen.current = true
      return () => {
        isOpen.current = false
        hide()
      }
    }, [hide]),
  )

  useEffect(() => {
    const listener = AppState.addEventListener('change', () => isAway() && hide())
    return () => listener.remove()
  }, [hide])

  async function show(secretKey: Uint8Array) {
    const isBack = await waitForReturn()
    if (!isOpen.current) return false
    if (!isBack) {
      globalAlert('Kept out of sight', 'You left Kesro before your key was ready. Try again.')
      return false
    }
    setPrivateKey(b58encode(secretKey))
    return true
  }

  return { privateKey, show, hide }
}
