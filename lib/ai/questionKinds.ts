// What kind of answer a message wants, judged by words in it. They also count inside longer words:
// a question taken too seriously gets a longer answer, and that is the better mistake.
import { getSuggestions } from '@/lib/ai/offline/offlineElder'
import type { Topic } from '@/lib/ai/offline/topicCommentary'

const phrases = (...lines: string[]) => lines.join('|').split('|')

const WISDOM = phrases(
  "wisdom|proverb|blessing|pray for|today's wisdom|daily wisdom|give me wisdom|elder wisdom",
  'inspire me|motivate me|encourage me|tell me a story|what do the elders say|ancestors|spiritual',
  'feeling sad|feeling down|cheer me up',
)

const DECISIONS = phrases(
  'should i|should we|is it worth|worth it|is it better|better to|which is better|which should',
  'help me decide|what would you do|what should i do|pros and cons|make sense to',
  'does it make sense|a good idea|right time to|is now a good|how do i choose|how should i',
  'is it smart to|or should i',
)

const TECHNICAL_TERMS = phrases(
  'calculate|analyze|analyse|explain|compare|evaluate|estimate|assess|forecast|predict|break down',
  'step by step|deep dive|solve|staking|naira|dollar|usd|usdt|btc|eth|solana|defi|yield|apy|roi',
  'profit|loss|trading|trade|invest|portfolio|hedge|market cap|tokenomics|liquidity|swap|airdrop',
  'price prediction|price target|trading signal|entry point|exit strategy|stop loss|take profit',
  'chart pattern|support resistance|rsi|macd|bollinger|yield farm|impermanent loss|liquidity pool',
  'memecoin|meme coin|pump and dump|equation|formula|integral|derivative|algorithm|code|program',
  'debug|api|smart contract|blockchain|backtest|risk reward|sharpe ratio|machine learning|neural',
  'regression|trend|volume|whale|signal|correlation|sol/|btc/|eth/',
)

/** One of them may be idle talk. Two are a question to think about. */
const HINTS = phrases(
  'strategy|probability|statistics|optimize|vector|matrix|how does|why does|what is the|what is a',
  'engineering|computation|architecture|best|worst|top|should i|difference between|versus| vs ',
)

function countIn(message: string, list: readonly string[]): number {
  const text = message.toLowerCase()
  return list.filter((phrase) => text.includes(phrase)).length
}

export function isWisdomQuery(message: string): boolean {
  return countIn(message, WISDOM) > 0
}

export function needsReasoning(message: string): boolean {
  return countIn(message, [...DECISIONS, ...TECHNICAL_TERMS]) > 0 || countIn(message, HINTS) > 1
}

// The first one whose words are in the message.
const TOPICS: readonly (readonly [Topic, readonly string[]])[] = [
  ['naira', ['naira', 'currency']],
  ['crypto', ['crypto', 'bitcoin', 'solana']],
  ['football', ['football', 'match']],
  ['market', ['market', 'predict']],
]

export function getSuggestionsForTopic(message: string): readonly string[] {
  const found = TOPICS.find(([, words]) => countIn(message, words) > 0)
  return getSuggestions(found?.[0] ?? 'default')
}
