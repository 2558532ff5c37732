/*
 * Asks for a language out of those of one region and passes both on to the reveal step. The region
 * comes in as a route parameter and settles the list, the colour and the Elder shown. The choice
 * lives in local state until the button is pressed, and then travels on as route parameters.
 */
import { router, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { ChoicePage } from '@/lib/core/onboarding/ChoicePage'
import { NeonCard } from '@/lib/core/onboarding/NeonCard'
import { ELDERS, getElderByRegion } from '@/lib/core/region/elders'
import { getLanguagesByRegion, type Language } from '@/lib/core/region/languages'
import { isRegionKey } from '@/lib/core/region/regions'
import { accentOnBlack, contrastOn } from '@/lib/ui/colors'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { inLanguage, OVER_GLOW } from '@/lib/ui/textLooks'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

/** What the person speaks. Stored at the end of the first run only. */
export default function LanguageScreen() {
  const asked = useLocalSearchParams().region
  // A route parameter can be missing, or be a list when it is given twice. Anything that is not a
  // region key falls back to the first Elder's region, so the lookups below have a key to work
  // with.
  const region = isRegionKey(asked) ? asked : ELDERS[0].region
  // Holds the language's code, and null until a card is pressed, which keeps the button disabled.
  // Pressing another card replaces it, so there is one choice at most.
  const [chosen, setChosen] = useState<string | null>(null)
  // May come back empty; the emblem is then left out and the subtitle turns to neutral words.
  const elder = getElderByRegion(region)
  const { primary } = KESRO_COLORS.elders[region]

  function goOn() {
    // The button is disabled without a choice anyway; this also tells the type checker that
    // `chosen` is a string.
    if (!chosen) return
    router.navigate({ pathname: '/(onboarding)/reveal', params: { region, language: chosen } })
  }

  // The cards come in one after the other, 50 ms apart: the first after 100 ms, the third after
  // 200.
  return (
    <ChoicePage
      emblem={elder && <ElderAvatar elder={elder} size={48} showGlow />}
      title="Choose Your Language"
      subtitle={elder ? `${elder.name} speaks these languages.` : 'Select your preferred language.'}
      color={primary}
      canContinue={chosen !== null}
      onContinue={goOn}
    >
      <View style={styles.list}>
        {getLanguagesByRegion(region).map((language, index) => (
          <NeonCard
            key={language.code}
            selected={chosen === language.code}
            color={primary}
            delay={100 + 50 * index}
            onPress={() => setChosen(language.code)}
          >
            <LanguageName
              language={language}
              color={chosen === language.code ? accentOnBlack(primary, OVER_GLOW) : undefined}
            />
          </NeonCard>
        ))}
      </View>
    </ChoicePage>
  )
}

/** The colour is that of the chosen one. */
function LanguageName({ language, color }: { language: Language; color?: string }) {
  // `color` doubles as the flag for being chosen: when it is undefined, the name keeps its usual
  // colour and the marker is an empty ring. When it is set, it fills the marker, and the tick
  // takes a contrasting colour to stay readable on it.
  return (
    <>
      <View style={styles.names}>
        <Text
          {...inLanguage(language.code)}
          style={[styles.nativeName, color ? { color } : undefined]}
        >
          {language.nativeName}
        </Text>
        <Text style={styles.name}>{language.name}</Text>
      </View>
      <View style={[styles.marker, color ? { borderColor: color, backgroundColor: color } : null]}>
        {color && <Icon name="tick" size={17} color={contrastOn(color)} strokeWidth={2.8} />}
      </View>
    </>
  )
}

/**
 * Half of it is the radius, which makes the marker a circle.
 */
const MARKER_SIZE = 26

const styles = StyleSheet.create({
  list: { gap: SP[2] },
  // At the side where reading begins, whichever way each name itself is written.
  names: { flex: 1, alignItems: 'flex-start' },
  nativeName: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 19,
    lineHeight: 28,
  },
  name: {
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 14,
    lineHeight: 20,
  },
  marker: {
    width: MARKER_SIZE,
    height: MARKER_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: MARKER_SIZE / 2,
    borderWidth: 2,
    borderColor: 'rgba(255,255,255,0.4)',
  },
})
