/*
 * Looks for an update when the app starts and whenever it comes back to the front, at most once in
 * three minutes. A new one is offered through `available` and downloaded in the background
 * meanwhile; `apply` makes sure of the download and restarts. Errors are logged and never reach
 * the caller.
 */
import { useEffect, useState } from 'react'
import { AppState } from 'react-native'

import { loadUpdates } from '@/lib/core/shell/appUpdateService'

const CHECK_GAP_MS = 180_000

/**
 * Manifests come in several shapes, so the id is read only from an object that has it as a string.
 * A number such as 7 gives undefined.
 */
export function getManifestUpdateId(manifest: unknown): string | undefined {
  if (typeof manifest !== 'object' || manifest === null || !('id' in manifest)) return undefined
  return typeof manifest.id === 'string' ? manifest.id : undefined
}

function textOf(error: unknown): unknown {
  return error instanceof Error ? error.message : error
}

/** Whether newer scripts wait for this app, and the way to change over to them. */
export function useAppUpdate() {
  const [available, setAvailable] = useState(false)
  const [downloading, setDownloading] = useState(false)

  useEffect(() => {
    // Zero lets the first check through, whatever the clock says.
    let lastCheckMs = 0

    async function check() {
      try {
        const updates = await loadUpdates()
        if (!updates) return
        const found = await updates.checkForUpdateAsync()
        const isNew =
          found.isAvailable &&
          !found.isRollBackToEmbedded &&
          getManifestUpdateId(found.manifest) !== updates.updateId
        // Also takes back an earlier offer when the update is no longer there.
        setAvailable(isNew)
        if (!isNew) return
        // Not awaited, and a failure is only logged, because `apply` fetches again.
        updates
          .fetchUpdateAsync()
          .catch((error) => console.log('[AppUpdate] background fetch failed:', textOf(error)))
      } catch (error) {
        console.warn('[AppUpdate] check failed:', textOf(error))
      }
    }

    function checkAtMostEveryThreeMinutes() {
      const now = Date.now()
      if (now - lastCheckMs < CHECK_GAP_MS) return
      // Noted before the check, so a failed one also has to wait out the gap.
      lastCheckMs = now
      void check()
    }

    checkAtMostEveryThreeMinutes()
    const listener = AppState.addEventListener('change', (state) => {
      if (state === 'active') checkAtMostEveryThreeMinutes()
    })
    return () => listener.remove()
  }, [])

  async function apply() {
    setDownloading(true)
    try {
      const updates = await loadUpdates()
      if (!updates) return
      await updates.fetchUpdateAsync()
      setAvailable(false)
      await updates.reloadAsync()
    } catch (error) {
      console.error('[AppUpdate] download failed:', textOf(error))
    } finally {
      // Runs after the early return and after an error too, so the button can be pressed again.
      setDownloading(false)
    }
  }

  return { available, downloading, apply }
}
