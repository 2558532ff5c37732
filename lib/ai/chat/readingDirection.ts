const RIGHT_TO_LEFT = /[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC]/g
const LEFT_TO_RIGHT = /[A-Za-z\u00C0-\u024F]/g
const MARKS = { rtl: '\u200F', ltr: '\u200E' } as const

const count = (text: string, letters: RegExp) => text.match(letters)?.length ?? 0

/**
 * A text as its reader takes it, whatever side the screen is read from. Left to itself a paragraph
 * follows its first letter, and many an Arabic answer begins with "Bitcoin": a mark goes before it.
 */
export function toReadingDirection(text: string) {
  const foreign = count(text, RIGHT_TO_LEFT)
  const direction = foreign > count(text, LEFT_TO_RIGHT) ? 'rtl' : 'ltr'
  return { direction, text: foreign ? text.replace(/^/gm, MARKS[direction]) : text } as const
}
