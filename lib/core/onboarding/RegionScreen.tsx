/*
 * Offers every Elder's region as a grid of cards and passes the chosen one on to the language
 * screen as a route parameter. A region detected in the background may fill an empty choice, but
 * it gives way to a tap. Title, hint, colour and the Continue button are handed to the shared
 * page, all derived from the one `choice` state.
 */
import { router } from 'expo-router'
import { useEffect, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'

import { ChoicePage } from '@/lib/core/onboarding/ChoicePage'
import { RegionCard } from '@/lib/core/onboarding/RegionCard'
import { detectRegion } from '@/lib/core/region/detectRegion'
import { ELDERS } from '@/lib/core/region/elders'
import type { RegionKey } from '@/lib/core/region/regions'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { SP } from '@/lib/ui/tokens'

const REGIONS = ELDERS.map(({ region, regionLabel }) => ({ key: region, label: regionLabel }))

// In large type two cards side by side would cut every name.
const ROOM_FOR_TWO = 270

/** Where the person belongs. Stored at the end of the first run only. */
export default function RegionScreen() {
  // Null until something is suggested or tapped. Tapping the suggested card keeps the region but
  // clears `isSuggested`, and so removes the hint.
  const [choice, setChoice] = useState<{ region: RegionKey; isSuggested: boolean } | null>(null)
  const { width, fontScale } = useWindowDimensions()
  // A width of 390 gives two columns at font scale 1, but one at 1.5, where it counts as 260.
  const cellWidth = width / fontScale < ROOM_FOR_TWO ? '100%' : '50%'

  useEffect(() => {
    let isOpen = true
    detectRegion().then((region) => {
      // The updater reads the newest state, so a tap made while detection was running is kept.
      // `isOpen` drops an answer that comes after the screen has gone.
      if (isOpen && region) setChoice((own) => own ?? { region, isSuggested: true })
    })
    return () => {
      isOpen = false
    }
  }, [])

  function goOn() {
    if (!choice) return
    router.navigate({ pathname: '/(onboarding)/language', params: { region: choice.region } })
  }

  return (
    <ChoicePage
      title="Choose Your Region"
      subtitle="Your Elder guide and language options are based on your region."
      hint={
        choice?.isSuggested ? 'Suggested from your location, tap any region to change.' : undefined
      }
      color={choice ? KESRO_COLORS.elders[choice.region].primary : undefined}
      canContinue={choice !== null}
      onContinue={goOn}
    >
      <View style={styles.grid}>
        {REGIONS.map((region, index) => (
          <View key={region.key} style={[styles.cell, { width: cellWidth }]}>
            <RegionCard
              region={region}
              index={index}
              selected={choice?.region === region.key}
              onPress={() => setChoice({ region: region.key, isSuggested: false })}
            />
          </View>
        ))}
      </View>
    </ChoicePage>
  )
}

/**
 * The negative margin takes back the cells' padding at the outer edge, so the cards line up with
 * the page while the gaps between them remain.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -SP[1] - 1 },
  cell: { padding: SP[1] + 1 },
})
