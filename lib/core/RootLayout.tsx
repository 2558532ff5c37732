/*
 * Starts the app's shared services and wraps its shell in the providers the screens rely on. Fonts
 * are registered as the module loads, before anything renders, and the other start-up work runs in
 * an effect after the first render.
 */
import { useEffect } from 'react'

import { AppShell } from '@/lib/core/AppShell'
import { PhoneFrame } from '@/lib/core/PhoneFrame'
import { RegionProvider } from '@/lib/core/RegionProvider'
import { RegionSync } from '@/lib/core/RegionSync'
import { preload, registerFonts } from '@/lib/core/startUp'
import { WritingDirection } from '@/lib/core/WritingDirection'
import { MarketsProvider } from '@/lib/program/MarketsProvider'
import { installAudioUnlock } from '@/lib/radio/audioUnlock'
import { prewarmUnifiedPlayer, setupBackgroundRecovery } from '@/lib/radio/unifiedPlayer'
import { KesroAlertProvider } from '@/lib/ui/KesroAlertProvider'
import { ToastProvider } from '@/lib/ui/ToastProvider'
import { WalletProvider } from '@/lib/wallet/WalletProvider'

const PREWARM_DELAY_MS = 500

// Texts show at once in the phone's own face, and change when theirs has arrived.
registerFonts()

export function RootLayout() {
  // Runs once per mount. Only the delayed prewarm is undone on unmount; the other three calls hand
  // back nothing that is used here.
  useEffect(() => {
    preload()
    setupBackgroundRecovery()
    installAudioUnlock()
    const prewarm = setTimeout(prewarmUnifiedPlayer, PREWARM_DELAY_MS)
    return () => clearTimeout(prewarm)
  }, [])

  // A provider can use the contexts of those around it but not of those inside it, so their order
  // matters when one is added or moved.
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
