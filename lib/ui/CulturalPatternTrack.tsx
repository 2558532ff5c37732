/*
 * Paints a strip with round ends in a repeating SVG pattern: the region's cloth while active, a
 * faint plain weave otherwise. Each weave is a list of shapes for one square tile, made from the
 * pattern's three colours and some fixed ones. The track picks the list and the tile's size
 * together, lays the shapes into a Pattern under a name of its own, and fills a rounded rectangle
 * by that name.
 */
import { type ComponentType, type PropsWithChildren, useId } from 'react'
import Svg, { Defs, Path, Pattern, Rect } from 'react-native-svg'

import type { RegionId } from '@/lib/core/region/regions'
import type { CulturalPattern } from '@/lib/ui/patterns'

// The library's types for the browser leave the children out.
const Definitions = Defs as ComponentType<PropsWithChildren>

/**
 * The keys are the props of Path, since each shape is spread onto one as it is.
 */
interface Shape {
  d: string
  fill: string
  opacity?: number
  stroke?: string
  strokeWidth?: number
  strokeLinecap?: 'round'
}

/**
 * In the units of the strip, not a share of it: a strip 100 wide and 8 high shows five tiles side
 * by side, and of each only the top 8 units.
 */
const TILE = 20
const GROUND = 'M0 0H20V20H0Z'
const YELLOW = '#FCD116'
const GOLD = '#FFD700'

const fill = (color: string, d: string, opacity = 1): Shape => ({ d, fill: color, opacity })
/**
 * Without 'none' an SVG path is filled in black, and an open curve would become a blot.
 */
const line = (stroke: string, strokeWidth: number, d: string): Shape => ({
  d,
  fill: 'none',
  stroke,
  strokeWidth,
})
/**
 * Round caps add half the stroke's width at either end: a stroke of .5 at width 1.5 becomes a bead
 * 2 long, and one of .01 at width 2 is as good as a round dot.
 */
const beads = (stroke: string, strokeWidth: number, d: string): Shape => ({
  ...line(stroke, strokeWidth, d),
  strokeLinecap: 'round',
})

/**
 * A weave may ignore the colours it is given, as west-africa does, which is painted in fixed ones.
 */
type Weave = (primary: string, secondary: string, accent: string) => Shape[]

// Each cloth as it is laid, the lowest shape first, on a tile of 20 × 20.
const WEAVES: Record<RegionId, Weave> = {
  'west-africa': () => [
    fill('#006B3F', 'M0 0H5V20H0Z'),
    fill(YELLOW, 'M5 0H10V20H5Z'),
    fill('#CE1126', 'M10 0H15V20H10Z'),
    fill('#000000', 'M15 0H20V20H15Z'),
    fill(YELLOW, 'M0 0H20V3H0Z M0 17H20V20H0Z', 0.9),
    fill('#000000', 'M0 5H20V7H0Z', 0.7),
    fill('#CE1126', 'M0 9H20V12H0Z', 0.8),
    fill('#006B3F', 'M0 14H20V16H0Z', 0.7),
    fill(YELLOW, 'M10 3L15 10L10 17L5 10Z'),
    fill('#000000', 'M10 6L13 10L10 14L7 10Z'),
    fill(YELLOW, 'M9 9H11V11H9Z M0 0H4L0 4Z M20 0V4L16 0Z'),
  ],
  'east-africa': (primary, secondary, accent) => [
    fill(primary, 'M0 0H20V4H0Z M0 16H20V20H0Z'),
    fill('#FFFFFF', 'M0 4H20V5H0Z M0 15H20V16H0Z', 0.5),
    fill(secondary, 'M0 5H20V9H0Z'),
    fill('#000000', 'M0 9H20V11H0Z', 0.5),
    fill(accent, 'M0 11H20V15H0Z'),
    beads(
      YELLOW,
      1.5,
      'M2.75 9.75v.5M5.75 9.75v.5M8.75 9.75v.5M11.75 9.75v.5M14.75 9.75v.5M17.75 9.75v.5',
    ),
  ],
  'southern-africa': (primary, secondary, accent) => [
    fill(primary, GROUND),
    fill(secondary, 'M2 2H18V18H2Z'),
    fill(primary, 'M4 4H16V16H4Z'),
    fill(accent, 'M6 6H14V14H6Z'),
    fill('#FFFFFF', 'M8 8H12V12H8Z'),
    fill('#000000', 'M9 9H11V11H9Z'),
  ],
  'south-asia': (primary, secondary, accent) => [
    fill(primary, GROUND),
    fill(secondary, 'M10 0L20 10L10 20L0 10Z'),
    fill(primary, 'M10 4L16 10L10 16L4 10Z'),
    fill(accent, 'M10 7L13 10L10 13L7 10Z'),
    fill(GOLD, 'M9 9H11V11H9Z'),
  ],
  'southeast-asia': (primary, secondary, accent) => [
    fill(primary, GROUND, 0.9),
    line(secondary, 2.5, 'M0 5Q5 10 10 5Q15 0 20 5M0 15Q5 20 10 15Q15 10 20 15'),
    line(accent, 1.5, 'M0 0Q5 5 10 0Q15-5 20 0M0 10Q5 15 10 10Q15 5 20 10'),
    beads(YELLOW, 2, 'M4 5v.01M14 15v.01'),
  ],
  // The larger star's four points touch the middles of the tile's edges, so the stars of
  // neighbouring tiles meet tip to tip.
  mena: (primary, secondary, accent) => [
    fill(primary, GROUND),
    fill(secondary, 'M10 0L12 8L20 10L12 12L10 20L8 12L0 10L8 8Z'),
    fill(accent, 'M10 5L11 9L15 10L11 11L10 15L9 11L5 10L9 9Z'),
    fill(GOLD, 'M9 9H11V11H9Z'),
  ],
  'latin-america': (primary, secondary, accent) => [
    fill(primary, GROUND),
    fill(secondary, 'M0 0H8V8H4V4H0Z M12 20H20V12H16V16H12Z'),
    fill(accent, 'M8 8H12V12H8Z'),
    fill(GOLD, 'M9 9H11V11H9Z'),
  ],
  // Each zigzag ends at the height where it began, 5 and 5 or 10 and 10, so it runs on unbroken
  // into the next tile.
  caribbean: (primary, secondary, accent) => [
    fill(primary, GROUND),
    line(secondary, 3, 'M0 5L10 0L20 5'),
    line(accent, 3, 'M0 10L10 5L20 10'),
    line(secondary, 3, 'M0 15L10 10L20 15'),
    line(GOLD, 2, 'M0 20L10 15L20 20'),
  ],
  // Four squares of 10 × 10 cover the tile, so it needs no ground. The accent cross lies over
  // their seams, and each square has one dark stroke pointing to the centre.
  pacific: (primary, secondary, accent) => [
    fill(primary, 'M0 0H10V10H0Z M10 10H20V20H10Z'),
    fill(secondary, 'M10 0H20V10H10Z M0 10H10V20H0Z'),
    line(accent, 2.5, 'M0 10H20M10 0V20'),
    line('#000000', 1.5, 'M2 2L8 8M18 2L12 8M2 18L8 12M18 18L12 12'),
  ],
}

const PLAIN_TILE = 6
/**
 * The diagonals go from corner to corner and the cross from edge to edge, so both join up across
 * tiles of 6.
 */
const PLAIN_WEAVE = [
  line('rgba(255,255,255,0.09)', 0.8, 'M0 0L6 6M6 0L0 6'),
  line('rgba(255,255,255,0.05)', 0.5, 'M3 0V6M0 3H6'),
]

interface Props {
  pattern: CulturalPattern
  width: number
  /**
   * Half of it is the corner radius: 8 gives 4, a full half circle at each end.
   */
  height: number
  active: boolean
}

/** A strip of a region's cloth in its own colours; a plain weave while it is not active. */
export function CulturalPatternTrack({ pattern, width, height, active }: Props) {
  const { id, primaryColor, secondaryColor, accentColor } = pattern
  // A browser looks the name up in the whole page, and finds nothing in a hidden screen.
  const name = `${active ? `kp-${id}` : 'off-weave'}-${useId()}`
  const side = active ? TILE : PLAIN_TILE
  // Has to change together with the side above: the cloths are drawn for a tile of 20 and would be
  // cut off in one of 6.
  const weave = active ? WEAVES[id](primaryColor, secondaryColor, accentColor) : PLAIN_WEAVE

  return (
    <Svg aria-hidden width={width} height={height}>
      <Definitions>
        <Pattern id={name} patternUnits="userSpaceOnUse" width={side} height={side}>
          {weave.map((shape, index) => (
            <Path key={index} {...shape} />
          ))}
        </Pattern>
      </Definitions>
      <Rect width={width} height={height} rx={height / 2} fill={`url(#${name})`} />
    </Svg>
  )
}
