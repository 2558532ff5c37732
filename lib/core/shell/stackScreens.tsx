import { Stack } from 'expo-router'
import type { ComponentProps } from 'react'

type Options = ComponentProps<typeof Stack.Screen>['options']

// A screen under another one goes on living: what it shows is right when the person comes back.
export const STACK_OPTIONS = {
  headerShown: false,
  contentStyle: { backgroundColor: '#0A0A0F' },
  animation: 'slide_from_right',
  freezeOnBlur: false,
} as const

const SHEET: Options = { animation: 'slide_from_bottom', presentation: 'modal' }

/** Screens whose way in differs from the stack's own, or that stand in a fixed order. */
export const SCREENS: readonly (readonly [name: string, options?: Options])[] = [
  ['index', { animation: 'fade' }],
  ['(onboarding)', { gestureEnabled: false }],
  ['(tabs)', { gestureEnabled: false }],
  ['market/[id]'],
  ['radio/call-in', SHEET],
  ['podcast/[id]'],
  ['reels/feed'],
  ['reels/create', SHEET],
  ['creator/dashboard'],
  ['creator/supporters'],
  ['creator/create-milestone', SHEET],
  ['settings/region'],
  ['settings/voice'],
  ['settings/wallet-agents'],
  ['settings/elder-permissions'],
  ['settings/audit-log'],
  ['settings/federated-learning'],
  ['settings/security'],
  ['settings/social-recovery'],
  ['settings/wallet-backup'],
  ['settings/compliance'],
  ['settings/elder-guardian'],
  ['settings/ai-privacy'],
  ['settings/about'],
  ['nft/mint-voice', SHEET],
  ['reels/video-hub'],
  ['reels/upload', SHEET],
  ['reels/go-live', SHEET],
  ['av', { gestureEnabled: true }],
]

/** A folder's own stack, with nothing but the screens. */
export function PlainStack() {
  return <Stack screenOptions={STACK_OPTIONS} />
}
