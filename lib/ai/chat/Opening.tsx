/*
 * Shows the Elder's portrait, name, title and first words, with a button that reads those words
 * aloud. The portrait is placed by its middle, so it can be lined up with the background. Greeting
 * and introduction are drawn apart but spoken together, and each part is left out while it is
 * empty.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { ReadAloudButton } from '@/lib/ai/chat/ReadAloudButton'
import { toReadingDirection } from '@/lib/ai/chat/readingDirection'
import type { Welcome } from '@/lib/ai/chat/useElderChat'
import type { Elder } from '@/lib/core/region/elders'
import { accentOnBlack } from '@/lib/ui/colors'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

/**
 * The top padding takes off half of this: with `faceAt` at 300 the portrait begins at 300 - 98 =
 * 202. `faceAt` has to be at least 98, or the padding falls below zero.
 */
export const PORTRAIT_SIZE = 196

interface Props {
  elder: Elder
  welcome: Welcome
  language: string
  /** Where the middle of the portrait stands, from the top: before the sun of the background. */
  faceAt: number
}

/** The Elder, before anything has been asked. */
export function Opening({ elder, welcome, language, faceAt }: Props) {
  const accent = accentOnBlack(KESRO_COLORS.elders[elder.region].primary)
  // The direction itself is not needed, as these lines are centred. The marks in the text still
  // are: they keep the word order right when a line begins with a foreign word.
  const greeting = toReadingDirection(welcome.greeting).text
  const introduction = toReadingDirection(welcome.introduction).text

  // With "handled", a tap on the read-aloud button counts even while the keyboard is open, instead
  // of only closing it.
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[styles.page, { paddingTop: faceAt - PORTRAIT_SIZE / 2 }]}
    >
      <ElderAvatar elder={elder} size={PORTRAIT_SIZE} showGlow />
      <Text role="heading" style={[styles.name, { color: accent }]}>
        {elder.name}
      </Text>
      <Text style={styles.title}>{elder.title}</Text>
      {greeting ? <Text style={styles.greeting}>{greeting}</Text> : null}
      {introduction ? <Text style={styles.introduction}>{introduction}</Text> : null}
      {welcome.text ? (
        <View style={styles.button}>
          <ReadAloudButton
            id={welcome.id}
            text={welcome.text}
            language={language}
            accent={accent}
          />
        </View>
      ) : null}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  page: { alignItems: 'center', paddingHorizontal: SP[6], paddingBottom: SP[3] },
  name: {
    marginTop: SP[5],
    fontFamily: FONT.bold,
    fontSize: 26,
    lineHeight: 34,
    textAlign: 'center',
  },
  title: {
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  greeting: {
    marginTop: SP[5],
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.medium,
    fontSize: 20,
    lineHeight: 29,
    textAlign: 'center',
  },
  introduction: {
    maxWidth: 360,
    marginTop: SP[2],
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 23,
    textAlign: 'center',
  },
  button: { marginTop: SP[1] },
})
