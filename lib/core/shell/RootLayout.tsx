/*
 * Builds the outermost tree of the app and starts its background work. Fonts are registered once,
 * as the module loads; preloading, playback recovery and the audio unlock follow after the first
 * mount, and the player's warm-up comes half a second later. `RegionSync` has to stay inside both
 * the region and the wallet provider, since it reads from both.
 */
import { useEffect } from 'react'

import { AppShell } from '@/lib/core/shell/AppShell'
import { PhoneFrame } from '@/lib/core/shell/PhoneFrame'
import { RegionProvider } from '@/lib/core/region/RegionProvider'
import { RegionSync } from '@/lib/core/shell/RegionSync'
import { preload, registerFonts } from '@/lib/core/shell/startUp'
import { WritingDirection } from '@/lib/core/region/WritingDirection'
// Asks at once which services answer today: the first feature that wants one needn't wait.
import '@/lib/core/serviceStatus'
import { MarketsProvider } from '@/lib/program/MarketsProvider'
import { installAudioUnlock } from '@/lib/radio/audioUnlock'
import { prewarmUnifiedPlayer, setupBackgroundRecovery } from '@/lib/radio/unifiedPlayer'
import { KesroAlertProvider } from '@/lib/ui/KesroAlertProvider'
import { ToastProvider } from '@/lib/ui/ToastProvider'
import { WalletProvider } from '@/lib/wallet/WalletProvider'

/**
 * Leaves the first moments after the mount to the first screen.
 */
const PREWARM_DELAY_MS = 500

// Texts show at once in the phone's own face, and change when theirs has arrived.
registerFonts()

export function RootLayout() {
  useEffect(() => {
    preload()
    setupBackgroundRecovery()
    installAudioUnlock()
    const prewarm = setTimeout(prewarmUnifiedPlayer, PREWARM_DELAY_MS)
    // Only the warm-up can still be pending when the layout goes, so only its timer is cleared.
    return () => clearTimeout(prewarm)
  }, [])

  return (
    <RegionProvider>
      <WritingDirection>
        <WalletProvider>
          <MarketsProvider>
            <ToastProvider>
              <KesroAlertProvider>
                <PhoneFrame>
                  <AppShell />
                  <RegionSync />
                </PhoneFrame>
              </KesroAlertProvider>
            </ToastProvider>
          </MarketsProvider>
        </WalletProvider>
      </WritingDirection>
    </RegionProvider>
  )
}
