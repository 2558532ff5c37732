import { PHRASES, SPEECHES } from './speeches'

const INTRODUCTION = /^I am (.+?), .+\. Ask me anything about markets, predictions/
const LANGUAGES = ['English', ...Object.keys(SPEECHES)].join('|')
const TARGET = new RegExp(`\\b(?:in)?to (?:[a-z]+,? ){0,3}(${LANGUAGES})\\b`)

/**
 * A translation, when one is asked for: by the instructions for the whole message, or by the
 * message for what stands below its first line. What the model cannot translate stays as it is.
 */
export function translate(instructions: string, message: string): string | null {
  const isTranslator = /\btranslator\b/i.test(instructions)
  const order = message.match(/^Translate the following to (.+?)\..*\n\s*([^]+)$/)
  if (!isTranslator && !order) return null
  const text = order ? order[2]! : message
  const target = order ? order[1]! : instructions.match(TARGET)?.[1]
  return (target && render(text.trim(), target)) || text
}

function render(text: string, target: string): string | undefined {
  const speech = SPEECHES[target]
  if (speech) {
    const name = text.match(INTRODUCTION)?.[1]
    return name ? speech.intro.replace('{name}', name) : speech.phrases[PHRASES.indexOf(text)]
  }
  if (target !== 'English') return undefined
  const places = Object.values(SPEECHES).map((known) => known.phrases.indexOf(text))
  return PHRASES[Math.max(...places)]
}
