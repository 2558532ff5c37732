import { AppState } from 'react-native'

import { setSharedAudioMode } from '@/lib/radio/audioMode'

let prewarming: Promise<void> | null = null

/** Sets the shared audio mode once, so that the first tap on a station plays at once. */
export function prewarmUnifiedPlayer(): Promise<void> {
  prewarming ??= setSharedAudioMode().catch(() => {})
  return prewarming
}

/** Another app may have taken the loudspeaker meanwhile: on return the mode is set again. */
export function setupBackgroundRecovery(): void {
  let wasAway = false
  AppState.addEventListener('change', (state) => {
    if (state === 'active' && wasAway) setSharedAudioMode().catch(() => {})
    wasAway = state !== 'active'
  })
}
