/*
 * Ids are hyphenated: southAsia is unknown and falls back to Kente, as does constructor, a name
 * plain objects inherit.
 */
import { getCulturalPattern, getPatternSVG } from '@/lib/ui/patterns'

it.each([
  ['mena', 'Arabesque'],
  ['south-asia', 'Paisley'],
  ['southAsia', 'Kente'],
  ['constructor', 'Kente'],
])('the cloth of "%s" is %s', (id, name) => {
  expect(getCulturalPattern(id).name).toBe(name)
})

// The view box of 12 drawn at 48 enlarges the pattern fourfold.
it('draws one tile as an image of its own', () => {
  expect(getPatternSVG(getCulturalPattern('east-africa'), 48)).toBe(
    '<svg xmlns="http://www.w3.org/2000/svg" width="48" height="48" viewBox="0 0 12 12">' +
      '<path d="M0 0H24V3H0Z M0 5H24V6H0Z M0 9H24V12H0Z" fill="#E74C3C" fill-opacity="0.25"/></svg>',
  )
})
