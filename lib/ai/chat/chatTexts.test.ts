/*
 * Checks the starting questions and the direction marks, both without rendering anything.
 */
import { toReadingDirection } from '@/lib/ai/chat/readingDirection'
import { promptsForRegion, REGION_PROMPTS } from '@/lib/ai/chat/regionPrompts'
import { REGION_KEYS } from '@/lib/core/region/regions'

it('has six questions of a chip’s length for every region', () => {
  // Compares the order of the keys too.
  expect(Object.keys(REGION_PROMPTS)).toEqual(REGION_KEYS)
  for (const questions of Object.values(REGION_PROMPTS)) {
    expect(questions).toHaveLength(6)
    for (const question of questions) {
      expect(question.length).toBeGreaterThanOrEqual(24)
      expect(question.length).toBeLessThanOrEqual(48)
    }
  }
  expect(promptsForRegion('pacific')).toBe(REGION_PROMPTS.pacific)
  expect(promptsForRegion('west-africa')).toBe(REGION_PROMPTS.westAfrica)
  expect(promptsForRegion()).toBe(REGION_PROMPTS.westAfrica)
})

// The script with more letters wins: 11 Arabic against the 7 of "Bitcoin" gives rtl. Each line
// gets its own mark, and a text without right-to-left letters stays as it is.
it.each([
  ['Bitcoin هي عملة رقمية', 'rtl', '\u200FBitcoin هي عملة رقمية'],
  ['שלום\nSOL?', 'rtl', '\u200Fשלום\n\u200FSOL?'],
  ['مرحبا means hello in Arabic', 'ltr', '\u200Eمرحبا means hello in Arabic'],
  ['नमस्ते, 2 SOL', 'ltr', 'नमस्ते, 2 SOL'],
])('reads %j from its own side', (text, direction, marked) => {
  expect(toReadingDirection(text)).toEqual({ direction, text: marked })
})
