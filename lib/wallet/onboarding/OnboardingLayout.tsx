import { Stack } from 'expo-router'

import { STACK_OPTIONS } from '@/lib/core/shell/stackScreens'
import { KESRO_COLORS } from '@/lib/ui/palette'

const OPTIONS = { ...STACK_OPTIONS, contentStyle: { backgroundColor: KESRO_COLORS.deepBlack } }

/** The first run: a wallet, its phrase on paper, and then the region with its Elder. */
export function OnboardingLayout() {
  return (
    <Stack screenOptions={OPTIONS}>
      <Stack.Screen name="wallet" />
      <Stack.Screen name="backup-phrase" />
      <Stack.Screen name="recover" />
      <Stack.Screen name="region" />
      <Stack.Screen name="language" />
      <Stack.Screen name="reveal" />
      <Stack.Screen name="guardians" />
      <Stack.Screen name="passkey-wallet" />
      <Stack.Screen name="gemma-download" />
    </Stack>
  )
}
