/*
 * Guards the agreement between the hand-kept tables of elders, languages and regions: their order,
 * the codes they share, the length of the sayings and the languages that a region offers.
 */
import { ELDERS, getElderByRegion } from '@/lib/core/region/elders'
import { getLanguageByCode, getLanguagesByRegion, LANGUAGES } from '@/lib/core/region/languages'
import { REGION_KEYS } from '@/lib/core/region/regions'

it('has one Elder for each region, in the order of the regions', () => {
  expect(ELDERS.map((elder) => elder.region)).toEqual(REGION_KEYS)
  expect(getElderByRegion('west-africa')).toBeUndefined()
})

it.each(ELDERS.map((elder) => [elder.name, elder] as const))(
  '%s speaks languages that the app knows, in sayings that fit a card',
  (_name, elder) => {
    const codes = [...elder.languages, ...Object.keys(elder.greeting)]
    expect(codes.filter((code) => !getLanguageByCode(code))).toEqual([])
    // One capital, 23 to 71 characters and a full stop make 25 to 73 characters in all.
    for (const saying of elder.wisdom) expect(saying).toMatch(/^[A-Z].{23,71}\.$/)
  },
)

// The lists go by each language's own region, so `es` is absent from the Caribbean although its
// elder speaks it. `south-asia` is no region key, which leaves only the global English.
it.each([
  ['caribbean', ['en', 'ht', 'fr', 'jm', 'nl']],
  ['latinAmerica', ['en', 'es', 'pt', 'qu', 'gn', 'ay']],
  ['global', ['en']],
  ['south-asia', ['en']],
])('the languages of %s open with English', (region, codes) => {
  expect(getLanguagesByRegion(region).map((language) => language.code)).toEqual(codes)
})

it('gives each of the 52 languages a code of its own', () => {
  expect(new Set(LANGUAGES.map((language) => language.code)).size).toBe(52)
  expect(LANGUAGES.filter(({ rtl }) => rtl).map(({ code }) => code)).toEqual([
    'ur',
    'ar',
    'fa',
    'he',
  ])
})
