import { memo } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Elder } from '@/lib/core/region/elders'
import { accentOnBlack } from '@/lib/ui/colors'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { BALANCED, inLanguage, OVER_GLOW } from '@/lib/ui/textLooks'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

// Arabic, Devanagari, Bengali and Ethiopic know no italics: a browser would only push them over.
const LATIN = /^[\u0000-\u024f\u0300-\u036f\u1e00-\u1eff\u2000-\u206f]*$/

interface Props {
  text: string
  languageCode: string
  elder: Elder
}

export const Greeting = memo(function Greeting({ text, languageCode, elder }: Props) {
  const color = accentOnBlack(KESRO_COLORS.elders[elder.region].primary, OVER_GLOW)
  return (
    <View style={styles.greeting}>
      <Text
        {...inLanguage(languageCode)}
        textBreakStrategy="balanced"
        style={[styles.words, { color }, LATIN.test(text) && styles.italic]}
      >
        {`"${text}"`}
      </Text>
      <Text style={styles.name}>{`— ${elder.name}`}</Text>
    </View>
  )
})

const styles = StyleSheet.create({
  greeting: { alignItems: 'center', marginTop: SP[5] },
  // The phone's own book face: it has true italics and every accent, and costs nobody a download.
  words: { ...BALANCED, fontFamily: 'serif', fontSize: 25, lineHeight: 36, textAlign: 'center' },
  italic: { fontStyle: 'italic' },
  name: {
    marginTop: SP[1],
    color: 'rgba(255,255,255,0.86)',
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 22,
  },
})
