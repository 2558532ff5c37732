/*
 * Draws a centred block: an optional picture, a title, and a text that is split at its newlines
 * into separate paragraphs. The caller's title and text styles come last in their arrays, so they
 * override the defaults set here.
 */
import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native'

import { KESRO_COLORS } from '@/lib/ui/palette'
import { BALANCED } from '@/lib/ui/textLooks'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

interface Props {
  /** A picture above the words. */
  emblem?: ReactNode
  title: string
  /**
   * Each "\n" starts another Text: "a\n\nb" becomes three, holding a, a single space and b. The
   * space gives a blank line something to lay out, so it keeps its line height. An empty string
   * still takes up one such line.
   */
  text: string
  titleStyle?: StyleProp<TextStyle>
  textStyle?: StyleProp<TextStyle>
}

/** What a page is about, in the middle of it. */
export function Heading({ emblem, title, text, titleStyle, textStyle }: Props) {
  return (
    <View style={styles.heading}>
      {emblem}
      <View style={styles.words}>
        <Text role="heading" textBreakStrategy="balanced" style={[styles.title, titleStyle]}>
          {title}
        </Text>
        <View>
          {/* Apart, because a browser evens out the lines of the first paragraph only. */}
          {text.split('\n').map((paragraph, index) => (
            <Text key={index} textBreakStrategy="balanced" style={[styles.text, textStyle]}>
              {paragraph || ' '}
            </Text>
          ))}
        </View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  heading: { alignItems: 'center', gap: SP[5], paddingHorizontal: SP[1] },
  words: { gap: SP[2] },
  title: {
    ...BALANCED,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.bold,
    fontSize: 26,
    lineHeight: 33,
    textAlign: 'center',
  },
  text: {
    ...BALANCED,
    color: 'rgba(255,255,255,0.8)',
    fontFamily: FONT.regular,
    fontSize: 16,
    lineHeight: 23,
    textAlign: 'center',
  },
})
