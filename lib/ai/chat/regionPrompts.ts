/*
 * Holds the questions a conversation can be started with, six for each region, and looks them up
 * by region key. The `Record` type demands an entry for every region, so a new key does not
 * compile until its questions are written. The tests also hold the entries to the order of
 * `REGION_KEYS` and each question to between 24 and 48 characters. The questions are English in
 * every region, and the text shown on a chip is the very text that is asked.
 */
import { isRegionKey, type RegionKey } from '@/lib/core/region/regions'

/** Questions to begin with: the currency first, a saying of the elders fifth. */
export const REGION_PROMPTS: Readonly<Record<RegionKey, readonly string[]>> = {
  westAfrica: [
    'Why is the Naira under pressure?',
    'How do I save in dollars from Lagos?',
    'Preview the weekend AFCON fixtures',
    'Is Bitcoin a hedge against the Cedi?',
    'Share wisdom for a young hustler',
    'What is moving West African markets?',
  ],
  eastAfrica: [
    'Why does the Kenyan Shilling move?',
    'How do I save with M-Pesa and stablecoins?',
    'Preview the weekend football for me',
    'Is crypto legal in Kenya right now?',
    'Teach me a Swahili proverb for today',
    'What is driving the Nairobi markets?',
  ],
  southernAfrica: [
    'What is moving the Rand this week?',
    'How do I start investing on the JSE?',
    'Preview the next rugby or cricket test',
    'Can crypto soften the swings of the Rand?',
    'Share an Ubuntu teaching with me',
    'What is trending in Johannesburg today?',
  ],
  latinAmerica: [
    'What is moving the Argentine Peso?',
    'Can crypto help me beat inflation?',
    'Preview the next big football clásico',
    'Are stablecoins good for saving in pesos?',
    'Share some wisdom for tough times',
    'What is moving Latin American markets?',
  ],
  southAsia: [
    'How is the Rupee doing against the dollar?',
    'Is crypto allowed in India right now?',
    'Preview the next big cricket match',
    'How do I start a SIP as a beginner?',
    'Share a teaching from the elders',
    'What is trending across South Asia?',
  ],
  southeastAsia: [
    'What is moving the Philippine Peso?',
    'What is the cheapest way to send money home?',
    'Preview the football weekend for me',
    'Is crypto regulated in Indonesia?',
    'Share some wisdom for my family',
    'What is moving Southeast Asian markets?',
  ],
  mena: [
    'Why is the Egyptian Pound under pressure?',
    'Explain halal investing in simple words',
    'Preview the weekend football derby',
    'How does the oil price affect the Gulf?',
    'Tell me a proverb about patience',
    'What is trending across the region?',
  ],
  caribbean: [
    'How is the Jamaican Dollar doing?',
    'Can I send money to the islands with crypto?',
    'Preview the next cricket or athletics meet',
    'How does tourism drive our economy?',
    'Share some island wisdom with me',
    'What is trending in the Caribbean?',
  ],
  pacific: [
    'What is moving the Fijian Dollar?',
    'Can crypto carry money home to the Pacific?',
    'Preview the next rugby test for me',
    'How does the climate affect our economy?',
    'Share a teaching from the ancestors',
    'What is trending across the Pacific?',
  ],
}

/**
 * Falls back to West Africa for a missing, empty or unknown key: "pacific" finds its own list,
 * while "west-africa" is no key and gets `westAfrica`. The result is the table's own array and not
 * a copy, hence `readonly`.
 */
export function promptsForRegion(regionKey?: string): readonly string[] {
  return REGION_PROMPTS[regionKey && isRegionKey(regionKey) ? regionKey : 'westAfrica']
}
