import { DarkTheme, Stack, ThemeProvider } from 'expo-router'
import { StatusBar } from 'expo-status-bar'
import { memo, useMemo } from 'react'
import { StyleSheet, View } from 'react-native'

import { ELDERS } from '@/lib/core/region/elders'
import { useRegion } from '@/lib/core/region/RegionProvider'
import { settings } from '@/lib/core/settings'
import { SCREENS, STACK_OPTIONS } from '@/lib/core/shell/stackScreens'
import { UpdateBanner } from '@/lib/core/shell/UpdateBanner'
import { useIdleScreensaver } from '@/lib/core/shell/useIdleScreensaver'
import { lazyOverlay } from '@/lib/ui/lazyScreen'
import { usePlayerStore } from '@/stores/player'

const IdleElderScreensaver = lazyOverlay(() => import('@/lib/core/shell/IdleElderScreensaver'))
const KesroPlayer = lazyOverlay(() => import('@/lib/media/KesroPlayer'))

/** The frame that every screen lives in, and what lies over all of them. */
export function AppShell() {
  const { activeElder, isRegionSet } = useRegion()
  const isPlaying = usePlayerStore((player) => player.isPlaying)
  const title = usePlayerStore((player) => player.title)
  const artist = usePlayerStore((player) => player.artist)
  const { isVisible, touch } = useIdleScreensaver(isPlaying && isRegionSet)

  const portraits = useMemo(
    () => [activeElder, ...ELDERS.filter((elder) => elder.id !== activeElder.id)],
    [activeElder],
  )

  function seeTouch() {
    touch()
    return false
  }

  return (
    <View onStartShouldSetResponderCapture={seeTouch} style={styles.fill}>
      <StatusBar style="light" />
      <Screens />
      <UpdateBanner />
      {settings.isMediaPlayerEnabled && <KesroPlayer visible />}
      <IdleElderScreensaver
        visible={isVisible}
        elders={portraits}
        title={title}
        artist={artist}
        onDismiss={touch}
      />
    </View>
  )
}

// Without inputs of its own: a new song title must not redraw the stack and all that it holds.
const Screens = memo(function Screens() {
  return (
    <ThemeProvider value={DarkTheme}>
      <Stack screenOptions={STACK_OPTIONS}>
        {SCREENS.map(([name, options]) => (
          <Stack.Screen key={name} name={name} options={options} />
        ))}
      </Stack>
    </ThemeProvider>
  )
})

const styles = StyleSheet.create({ fill: { flex: 1 } })
