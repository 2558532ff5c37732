import { type Href, router, useNavigation } from 'expo-router'
import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { Button } from '@/lib/ui/Button'
import { accentOnBlack } from '@/lib/ui/colors'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RegionalBackdrop } from '@/lib/ui/RegionalBackdrop'
import { FONT } from '@/lib/ui/type'

export interface ComingScreenProps {
  name: string
  /** What it will do for the person, in one plain sentence. */
  does: string
  /** Where people go on from here instead of going back. */
  next?: { label: string; to: Href }
}

/** What a person sees where a screen is still being built. */
export function ComingScreen({ name, does, next }: ComingScreenProps) {
  const { activeElder, elderColors } = useRegion()
  const { top, bottom } = useSafeAreaInsets()
  const isTab = useNavigation().getState()?.type === 'tab'

  return (
    <View style={styles.screen}>
      <RegionalBackdrop />
      <ScrollView
        contentContainerStyle={[styles.page, { paddingTop: top + 24, paddingBottom: bottom + 24 }]}
      >
        <View style={styles.middle}>
          <ElderAvatar elder={activeElder} size={128} showGlow />
          <Text style={[styles.state, { color: accentOnBlack(elderColors.primary) }]}>
            Not open yet
          </Text>
          <Text role="heading" style={styles.name}>
            {name}
          </Text>
          <Text style={styles.does}>{does}</Text>
        </View>
        {next && <Button label={next.label} onPress={() => router.replace(next.to)} />}
        {!next && !isTab && <Button kind="secondary" label="Go back" onPress={goBack} />}
      </ScrollView>
    </View>
  )
}

// A screen that was opened by its address has nothing behind it.
function goBack() {
  if (router.canGoBack()) router.back()
  else router.replace('/(tabs)/home')
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: KESRO_COLORS.deepBlack },
  page: { flexGrow: 1, paddingHorizontal: 24 },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: 32 },
  state: { marginTop: 32, fontFamily: FONT.medium, fontSize: 15, lineHeight: 22 },
  name: {
    marginTop: 4,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.bold,
    fontSize: 30,
    lineHeight: 38,
    textAlign: 'center',
  },
  does: {
    maxWidth: 304,
    marginTop: 12,
    color: 'rgba(255, 255, 255, 0.8)',
    fontFamily: FONT.regular,
    fontSize: 17,
    lineHeight: 26,
    textAlign: 'center',
  },
})
