// The Elder who is always in: answers without a network, a model or anything stored.
import { ELDER_GREETINGS } from '@/lib/ai/offline/elderGreetings'
import { REGIONAL_PROVERBS } from '@/lib/ai/offline/regionalProverbs'
import { TOPIC_COMMENTARY, type Topic } from '@/lib/ai/offline/topicCommentary'
import { ELDERS } from '@/lib/core/region/elders'
import type { RegionKey } from '@/lib/core/region/regions'

export interface OfflineElderReply {
  /** English, whatever the language. */
  message: string
  /**
   * Repeats what the caller passed, or 'en' if nothing was passed. It is not detected from the
   * message.
   */
  language: string
  suggestions: readonly string[]
}

/**
 * Built once when the module loads, so later changes to ELDERS do not show here.
 */
export const ELDER_REGION: Readonly<Record<string, RegionKey>> = Object.fromEntries(
  ELDERS.map(({ id, region }) => [id, region]),
)

// The first one that matches wins, also inside a longer word.
const KEYWORDS: readonly (readonly [Topic, readonly string[]])[] = [
  ['naira', ['naira', 'currency', 'dollar', 'cbn', 'exchange rate']],
  ['market', ['market', 'trade', 'invest', 'buy', 'sell']],
  ['prediction', ['predict', 'bet', 'odds', 'will it', 'chance']],
  ['crypto', ['crypto', 'bitcoin', 'solana', 'defi', 'token', 'blockchain']],
  ['football', ['football', 'soccer', 'afcon', 'match', 'goal', 'premier league']],
  ['wisdom', ['wisdom', 'advice', 'guide', 'help me', 'life']],
]

const SUGGESTIONS: Readonly<Record<Topic, readonly string[]>> = {
  naira: ['Predict Naira rate', 'Market analysis', 'Currency trends'],
  market: ['Create prediction', 'View trending', 'Market wisdom'],
  prediction: ['Make a bet', 'View markets', "Today's odds"],
  crypto: ['SOL price', 'Crypto wisdom', 'DeFi trends'],
  football: ['Match predictions', 'AFCON updates', 'Player stats'],
  wisdom: ['Daily blessing', 'Elder guidance', 'Proverb of the day'],
  default: ['Ask about markets', 'Get wisdom', 'Make prediction'],
}

/**
 * Math.random stays below 1, so the index stays below the length: 0.999 with three entries gives
 * 2. An empty list gives undefined despite the return type.
 */
export function pickRandom<T>(list: readonly T[]): T {
  return list[Math.floor(Math.random() * list.length)]!
}

/**
 * Ignores case but not word boundaries: "better" contains "bet" and lands on prediction. The order
 * of KEYWORDS settles a message that fits several topics.
 */
export function detectTopic(message: string): Topic {
  const text = message.toLowerCase()
  const found = KEYWORDS.find(([, keywords]) => keywords.some((keyword) => text.includes(keyword)))
  return found?.[0] ?? 'default'
}

export function getSuggestions(topic: string): readonly string[] {
  // The cast only quiets the compiler; a topic without an entry gets the default suggestions.
  return SUGGESTIONS[topic as Topic] ?? SUGGESTIONS.default
}

export function composeElderResponse(elderId: string, topic: string): string {
  // The two fallbacks are separate: an Elder with a region but no greetings would speak as
  // 'dava-zir' with a proverb from their own region.
  const { greeting, closing } = pickRandom(ELDER_GREETINGS[elderId] ?? ELDER_GREETINGS['dava-zir']!)
  const proverb = pickRandom(REGIONAL_PROVERBS[ELDER_REGION[elderId] ?? 'westAfrica'])
  const commentary = pickRandom(TOPIC_COMMENTARY[topic as Topic] ?? TOPIC_COMMENTARY.default)
  return [greeting, proverb, commentary, closing].join('\n\n')
}

/**
 * Nothing is awaited here, but being async turns an exception into a rejected promise.
 */
export async function chatWithElder(
  elderId: string,
  message: string,
  language = 'en',
): Promise<OfflineElderReply> {
  // Logs the length instead of the text, so that what the user wrote stays out of the log. A test
  // checks this.
  console.log('[Elder] chatWithElder called - elderId:', elderId, 'length:', message.length)
  const topic = detectTopic(message)
  console.log('[Elder] Detected topic:', topic)
  const reply = composeElderResponse(elderId, topic)
  console.log('[Elder] Response length:', reply.length)
  return { message: reply, language, suggestions: getSuggestions(topic) }
}
