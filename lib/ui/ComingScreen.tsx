/*
 * Fills the place of an unfinished screen with the person's elder, the screen's name and a
 * sentence on what it will do. The footer offers one way on at most: the given next step, else a
 * way back, else nothing in a tab.
 */
import { type Href, router, useNavigation } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { Button } from '@/lib/ui/Button'
import { accentOnBlack } from '@/lib/ui/colors'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { goBack } from '@/lib/ui/goBack'
import { Heading } from '@/lib/ui/Heading'
import { Page } from '@/lib/ui/Page'
import { SP } from '@/lib/ui/tokens'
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
  // Asks the navigator that holds this screen. With no state to read, the screen counts as no tab
  // and keeps its way back.
  const isTab = useNavigation().getState()?.type === 'tab'
  // A next step wins, also in a tab. It replaces this screen, so that going back later does not
  // lead here again.
  const wayOn = next ? (
    <Button label={next.label} onPress={() => router.replace(next.to)} />
  ) : (
    !isTab && <Button kind="secondary" label="Go back" onPress={() => goBack('/(tabs)/home')} />
  )

  return (
    <Page footer={wayOn}>
      <View style={styles.middle}>
        <ElderAvatar elder={activeElder} size={128} showGlow />
        <Text style={[styles.state, { color: accentOnBlack(elderColors.primary) }]}>
          Not open yet
        </Text>
        <Heading title={name} text={does} />
      </View>
    </Page>
  )
}

const styles = StyleSheet.create({
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  state: {
    marginTop: SP[8],
    marginBottom: SP[1],
    fontFamily: FONT.medium,
    fontSize: 15,
    lineHeight: 22,
  },
})
