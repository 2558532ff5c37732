import type { TextProps, TextStyle } from 'react-native'

/** Tells a browser whose letters and whose voice a text needs. Phones find out by themselves. */
export function inLanguage(code: string): TextProps {
  return { lang: code } as TextProps
}

/** Lines of even length, and no last word by itself. Phones take `textBreakStrategy` for it. */
export const BALANCED = { textWrap: 'balance' } as TextStyle

/** The contrast with black that coloured texts need here: their ground is tinted, or glows. */
export const OVER_GLOW = 7
