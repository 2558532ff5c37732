/*
 * Checks what the phone can run, then keeps the status of one download for the screen and offers
 * the ways out. The download itself belongs to the model manager and outlives the screen; this
 * hook only follows it, and joins one that is already running. A new attempt, a cancel or leaving
 * the screen ends the following, after which late reports change nothing.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'
import { router } from 'expo-router'
import { useEffect, useEffectEvent, useRef, useState } from 'react'

import {
  detectRecommendedVariant,
  downloadModel,
  isModelDownloading,
  stopModelDownload,
} from '@/lib/ai/model/modelManager'
import { DOWNLOADED_ITEM, type ModelVariant, notDownloaded } from '@/lib/ai/model/modelStatus'

const SKIP_ITEM = '@kesro/gemma-skip'

const goHome = () => router.replace('/(tabs)/home')

async function hasDecided(): Promise<boolean> {
  const marks = [await AsyncStorage.getItem(DOWNLOADED_ITEM), await AsyncStorage.getItem(SKIP_ITEM)]
  return marks.some(Boolean)
}

/** The offer of a model for this phone, from the question whether it can run one to the way out. */
export function useModelDownload() {
  const [isChecking, setIsChecking] = useState(true)
  const [status, setStatus] = useState(() => notDownloaded('none'))
  // Only the latest download that this screen follows may change it.
  const followed = useRef<object | null>(null)

  async function follow(variant: ModelVariant) {
    // Serves as a ticket: no two objects are equal, so reports to an earlier call are ignored once
    // a later one has begun.
    const own = {}
    followed.current = own
    const show = (change: Partial<typeof status>) => {
      if (followed.current === own) setStatus((earlier) => ({ ...earlier, ...change }))
    }
    show({ downloading: true, error: null })
    try {
      const modelPath = await downloadModel(variant, (progress) => show({ progress }))
      show({ downloading: false, downloaded: true, modelPath })
    } catch (error) {
      show({ downloading: false, error: (error as Error).message || 'Download failed' })
    }
  }

  const join = useEffectEvent(follow)
  useEffect(() => {
    let isOpen = true
    async function check() {
      try {
        const variant = await detectRecommendedVariant()
        if (!isOpen) return
        setStatus(notDownloaded(variant))
        const isDecided = await hasDecided()
        if (!isOpen) return
        // Returns with the check still open, so that no offer flashes up before home appears.
        if (isDecided) return goHome()
        // Not awaited: the check has to end for the progress to be shown.
        if (isModelDownloading()) join(variant)
      } catch (error) {
        console.warn('[GemmaDownload] Check failed:', error)
      }
      setIsChecking(false)
    }
    check()
    return () => {
      isOpen = false
      followed.current = null
    }
  }, [])

  return {
    isChecking,
    status,
    download: () => void (status.variant !== 'none' && follow(status.variant)),
    cancel() {
      // The stop makes the download fail. Once let go of, it can't show that as an error.
      followed.current = null
      stopModelDownload()
      setStatus((earlier) => ({ ...earlier, downloading: false }))
    },
    async skip() {
      await AsyncStorage.setItem(SKIP_ITEM, 'true')
      goHome()
    },
    goHome,
  }
}
