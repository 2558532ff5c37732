/*
 * Pins the colour helpers to exact results, so a changed rounding, threshold or step size shows up
 * here. The table covers single conversions and their odd inputs, and the later cases cover
 * gradients and the lightening of region colours on black.
 */
import {
  accentOnBlack,
  alpha,
  chromeStops,
  contrastOn,
  contrastOnSurface,
  darken,
  lighten,
  liquidGradient,
} from '@/lib/ui/colors'
import { KESRO_COLORS, METAL_GOLD } from '@/lib/ui/palette'

// The actual values are worked out while the table is built, so a helper that throws fails the
// whole file and not one row.
it.each([
  ['a half rounds up on the way to white', lighten('#000000', 0.5), '#808080'],
  ['and on the way to black', darken('#FFFFFF', 0.5), '#808080'],
  ['three digits are doubled', lighten('#abc', 0), '#aabbcc'],
  ['the number sign may be missing', lighten('FFD700', 0.1), '#ffdb1a'],
  ['an opacity pair is left out', darken('#1122331F', 0), '#112233'],
  ['too few digits read as gold', lighten('#FFFA', 0), '#ffd700'],
  ['more than all the way is white', lighten('#123456', 3), '#ffffff'],
  ['an opacity makes a translucent colour', alpha('#FFD700', 0.5), 'rgba(255, 215, 0, 0.5)'],
  ['a luma of exactly 0.6 takes white', contrastOn('#999999'), '#FFFFFF'],
  ['the next grey takes black', contrastOn('#9a9a9a'), '#000000'],
  ['a darkened gold surface takes white', contrastOnSurface('#FFD700'), '#FFFFFF'],
])('%s', (_case, actual, expected) => {
  expect(actual).toBe(expected)
})

it('builds gradients around one colour', () => {
  expect(chromeStops('#FFD700').colors).toEqual([
    '#fff09e',
    '#ffde2e',
    '#dbb900',
    '#7a6700',
    '#f5ce00',
    '#ffe766',
  ])
  // The middle stop is the input itself, still in capitals, while computed stops come out in lower
  // case.
  expect(liquidGradient(METAL_GOLD)).toEqual(['#e0c997', '#C9A24B', '#755e2c'])
})

// Gold passes unchanged; crimson needs two steps of 0.05, which turn its red from 220 to 226.
it.each([
  ['gold, readable as it is', 'westAfrica', '#FFD700'],
  ['crimson, just too dark', 'eastAfrica', '#e22047'],
  ['navy', 'pacific', '#4675cd'],
] as const)('on black shows %s', (_case, region, accent) => {
  expect(accentOnBlack(KESRO_COLORS.elders[region].primary)).toBe(accent)
})
