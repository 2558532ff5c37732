/*
 * Checks the offline Elder from its texts up to the finished reply. The tables are first measured
 * for size, form and duplicates, then topic detection is tried on sample questions. After that,
 * replies are composed with a fixed Math.random and taken apart again to see which table each
 * paragraph came from. The last test goes through chatWithElder and also reads the silenced
 * console.log, which is why that spy is set up before each test.
 */
import { ELDER_GREETINGS } from '@/lib/ai/offline/elderGreetings'
import {
  chatWithElder,
  composeElderResponse,
  detectTopic,
  ELDER_REGION,
} from '@/lib/ai/offline/offlineElder'
import { REGIONAL_PROVERBS } from '@/lib/ai/offline/regionalProverbs'
import { TOPIC_COMMENTARY } from '@/lib/ai/offline/topicCommentary'
import { ELDERS } from '@/lib/core/region/elders'

beforeEach(() => jest.spyOn(console, 'log').mockImplementation())
// Also gives Math.random back, which one of the tests below pins to fixed values.
afterEach(() => jest.restoreAllMocks())

const pairs = Object.values(ELDER_GREETINGS)
const greetings = pairs.map((list) => list.map(({ greeting }) => greeting))
const closings = pairs.map((list) => list.map(({ closing }) => closing))

// The counts rely on the order of the keys in each table. Lengths are in UTF-16 units and include
// a proverb's quotation marks. A proverb must open with a quoted saying followed by a comma, or by
// a full stop inside the quotes.
it.each([
  ['greetings', greetings, [3, 3, 3, 2, 2, 2, 2, 2, 2], 60, 120, /[.?!]$/],
  ['closings', closings, [3, 3, 3, 2, 2, 2, 2, 2, 2], 65, 145, /[.?!]$/],
  ['proverbs', Object.values(REGIONAL_PROVERBS), Array(9).fill(5), 110, 210, /^"[^"]+(", |\." )/],
  ['commentary', Object.values(TOPIC_COMMENTARY), Array(7).fill(3), 270, 360, /^[^"]+\.$/],
])(
  'has all its %s, each of a length to read at a glance',
  (_name, table, counts, min, max, form) => {
    expect(table.map((list) => list.length)).toEqual(counts)
    const texts = table.flat()
    // Comparing the offenders with an empty list makes a failure print the texts themselves.
    expect(texts.filter((text) => text.length < min || text.length > max)).toEqual([])
    expect(texts.filter((text) => !form.test(text))).toEqual([])
    expect(new Set(texts).size).toBe(texts.length)
  },
)

// Several rows pin the order of the keywords: "prediction market" is about the market because that
// row is tried before prediction, and "better" counts as a prediction because it contains "bet".
it.each([
  ['What is the dollar rate?', 'naira'],
  ['Is this a good prediction market?', 'market'],
  ['Should I sell my tokens?', 'market'],
  ['Tell me about Bitcoin price prediction', 'prediction'],
  ['I feel better today', 'prediction'],
  ['Explain DeFi', 'crypto'],
  ['Will Ghana score a goal?', 'football'],
  ['HELP ME', 'wisdom'],
  ['', 'default'],
])('takes %p for a question about %s', (message, topic) => {
  expect(detectTopic(message)).toBe(topic)
})

// The last row asks for an unknown id and expects both fallbacks, the speaker and the region.
it.each([
  ...ELDERS.map(({ id, region }) => [id, id, region] as const),
  ['nobody', 'dava-zir', 'westAfrica'] as const,
])('answers as %s with the words of %s and %s', (asked, speaker, region) => {
  // With three entries these values pick index 0, 1 and 2; with five they pick 0, 2 and 4.
  for (const chance of [0, 0.5, 0.999]) {
    jest.spyOn(Math, 'random').mockReturnValue(chance)
    const [greeting, proverb, commentary, closing, ...rest] = composeElderResponse(
      asked,
      'crypto',
    ).split('\n\n')
    expect(ELDER_GREETINGS[speaker]).toContainEqual({ greeting, closing })
    expect(REGIONAL_PROVERBS[region]).toContain(proverb)
    expect(TOPIC_COMMENTARY.crypto).toContain(commentary)
    expect(rest).toEqual([])
  }
  // For the unknown id this shows that the two fallbacks belong together: 'dava-zir' does live in
  // westAfrica.
  expect(ELDER_REGION[speaker]).toBe(region)
})

it('names the language it was asked in, and keeps the message out of the log', async () => {
  const reply = await chatWithElder('siti-fatima', 'my secret market', 'ar')
  expect(reply).toMatchObject({
    language: 'ar',
    suggestions: ['Create prediction', 'View trending', 'Market wisdom'],
  })
  expect((await chatWithElder('siti-fatima', 'hello')).language).toBe('en')
  // The calls of both chats are searched, arguments included.
  expect(JSON.stringify(jest.mocked(console.log).mock.calls)).not.toContain('secret')
})
