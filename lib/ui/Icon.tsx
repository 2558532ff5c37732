/*
 * Draws one named icon as a single stroked path in a square of the asked size. The name picks the
 * path data from a table, and the reading direction decides whether the arrow-like ones are
 * flipped. The type of the names and the list of them both come from that table, so a new entry
 * there is enough to add an icon.
 */
import Svg, { Path } from 'react-native-svg'

import { KESRO_COLORS } from '@/lib/ui/palette'
import { useIsRightToLeft } from '@/lib/ui/useIsRightToLeft'

/**
 * A ring of radius 9 around 12,12. Its closing Z puts the pen back at the top, 12,3, and the
 * relative moves appended to it count from there: the "m0 4.7" of alertCircle starts its bar at
 * 12,7.7. Moving the ring's starting point would shift the marks inside those icons.
 */
const CIRCLE = 'M12 3a9 9 0 1 0 0 18 9 9 0 0 0 0-18Z'

// Strokes on a grid of 24, at least 3 from every edge. A dot is a line of no length.
const PATHS = {
  alertCircle: `${CIRCLE}m0 4.7v5.3M12 16.2v.01`,
  arrowUp: 'M12 20V4.5M5.5 11 12 4.5l6.5 6.5',
  back: 'M20 12H4.5M11 5.5 4.5 12l6.5 6.5',
  chevron: 'm9.5 5.5 6.5 6.5-6.5 6.5',
  cloud: 'M7.2 18.6a4.2 4.2 0 0 1-.7-8.3 5.6 5.6 0 0 1 10.8-1.1 4.7 4.7 0 0 1-.6 9.4Z',
  cloudOff:
    'M9.3 6a5.6 5.6 0 0 1 8 3.2 4.7 4.7 0 0 1 2.4 7.8M16 18.6H7.2a4.2 4.2 0 0 1-.7-8.3c.1-.5.3-1 .5-1.4M4.4 4.4l15.2 15.2',
  copy: 'M10.9 8.5h6.7a2.4 2.4 0 0 1 2.4 2.4v6.7a2.4 2.4 0 0 1-2.4 2.4h-6.7a2.4 2.4 0 0 1-2.4-2.4v-6.7a2.4 2.4 0 0 1 2.4-2.4ZM15.5 5.6A2.4 2.4 0 0 0 13.1 4H6.4A2.4 2.4 0 0 0 4 6.4v6.7a2.4 2.4 0 0 0 1.6 2.3',
  cross: 'm6 6 12 12M18 6 6 18',
  crossCircle: `${CIRCLE}m-3 6 6 6m0-6-6 6`,
  document:
    'M13.4 3.5H7.9a2.4 2.4 0 0 0-2.4 2.4v12.2a2.4 2.4 0 0 0 2.4 2.4h8.2a2.4 2.4 0 0 0 2.4-2.4V8.6ZM13.4 3.5v5.1h5.1M9 13h6M9 16.6h4',
  download: 'M12 4v11.5M7 10.8l5 5 5-5M4.5 20h15',
  fingerprint:
    'M4.7 15.2c.3-1 .4-2 .4-3.2a6.9 6.9 0 0 1 13.8 0c0 1.8-.1 3.3-.4 4.8M8 18.4c.5-1.9.7-3.9.7-6.4a3.3 3.3 0 0 1 6.6 0c0 3.2-.3 5.7-1 8.2M12 12c0 3.3-.3 5.9-1 8.3',
  folder:
    'M3.4 17.5V6.9a2.2 2.2 0 0 1 2.2-2.2h3.5a2.2 2.2 0 0 1 1.7.8l1.3 1.6h6.3a2.2 2.2 0 0 1 2.2 2.2v8.2a2.2 2.2 0 0 1-2.2 2.2H5.6a2.2 2.2 0 0 1-2.2-2.2Z',
  forward: 'M4 12h15.5M13 5.5l6.5 6.5-6.5 6.5',
  globe: `${CIRCLE}M3.4 9.2h17.2M3.4 14.8h17.2M12 3c-5 5.2-5 12.8 0 18M12 3c5 5.2 5 12.8 0 18`,
  house:
    'm3.2 11 7.5-6.6a2 2 0 0 1 2.6 0l7.5 6.6M5.6 9.2v9a2 2 0 0 0 2 2h8.8a2 2 0 0 0 2-2v-9M9.7 20v-3.7a2.3 2.3 0 0 1 4.6 0V20',
  infoCircle: `${CIRCLE}m0 8.3v5M12 7.8v.01`,
  key: 'M8.2 11.4a4.3 4.3 0 1 0 0 8.6 4.3 4.3 0 0 0 0-8.6ZM11.3 12.7 20 4M16.3 7.7l3 3',
  link: 'M10 13.9a4.1 4.1 0 0 0 6.1.4l2.7-2.7a4.1 4.1 0 0 0-5.8-5.8l-1.4 1.4M14 10.1a4.1 4.1 0 0 0-6.1-.4l-2.7 2.7a4.1 4.1 0 0 0 5.8 5.8l1.4-1.4',
  openPadlock:
    'M7.4 10.6h9.2a2.2 2.2 0 0 1 2.2 2.2v5.4a2.2 2.2 0 0 1-2.2 2.2H7.4a2.2 2.2 0 0 1-2.2-2.2v-5.4a2.2 2.2 0 0 1 2.2-2.2ZM8 10.6v-3a4 4 0 0 1 7.6-1.7',
  padlock:
    'M7.4 10.6h9.2a2.2 2.2 0 0 1 2.2 2.2v5.4a2.2 2.2 0 0 1-2.2 2.2H7.4a2.2 2.2 0 0 1-2.2-2.2v-5.4a2.2 2.2 0 0 1 2.2-2.2ZM8 10.6v-3a4 4 0 0 1 8 0v3',
  pencil:
    'm4 20 1.1-4.5L16 4.6a2.1 2.1 0 0 1 3 0l.4.4a2.1 2.1 0 0 1 0 3L8.5 18.9ZM13.9 6.7l3.4 3.4',
  people:
    'M9 4.6a3.5 3.5 0 1 0 0 7 3.5 3.5 0 0 0 0-7ZM3 19.4c.4-3.1 2.8-4.8 6-4.8s5.6 1.7 6 4.8M15.6 4.9a3.5 3.5 0 0 1 0 6.4M17.5 15c1.9.7 3.2 2.2 3.5 4.4',
  person:
    'M12 3.6a4.1 4.1 0 1 0 0 8.2 4.1 4.1 0 0 0 0-8.2ZM4.4 20.3c.5-3.6 3.6-5.6 7.6-5.6s7.1 2 7.6 5.6',
  personAdd:
    'M9.7 4.4a3.8 3.8 0 1 0 0 7.6 3.8 3.8 0 0 0 0-7.6ZM3.2 19.8c.4-3.3 3.1-5.2 6.5-5.2s6.1 1.9 6.5 5.2M18.2 8.4v5.4M15.5 11.1h5.4',
  pulse: 'M3.5 12.5h3.8l2.6-7 4.2 13.5 2.6-6.5h3.8',
  refresh: 'M20 12.8a8 8 0 1 1-2.6-6.7L20 8.6M20 4v4.6h-4.6',
  shieldTick:
    'm12 3.2 7 2.7v5.5c0 4.4-2.8 7.7-7 9.4-4.2-1.7-7-5-7-9.4V5.9ZM8.8 11.9l2.3 2.3 4.2-4.6',
  shopFront:
    'M5.6 4h12.8L21 9.2a3 3 0 0 1-6 0 3 3 0 0 1-6 0 3 3 0 0 1-6 0ZM5 12.4v5.8a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2v-5.8M9.7 20v-3.6h4.6V20',
  soundBars: 'M4 10.4v3.2M8 7v10M12 3.8v16.4M16 7.6v8.8M20 10.4v3.2',
  sparkles:
    'M10 5.2c.8 4.8 2.4 6.4 7.2 7.2-4.8.8-6.4 2.4-7.2 7.2-.8-4.8-2.4-6.4-7.2-7.2 4.8-.8 6.4-2.4 7.2-7.2ZM18.8 3v4.4M16.6 5.2H21M19 17.4v3.2M17.4 19h3.2',
  speaker:
    'M4 9.8v4.4h3.4l4.8 4V5.8l-4.8 4ZM15.4 9.2a4 4 0 0 1 0 5.6M17.9 6.6a7.6 7.6 0 0 1 0 10.8',
  stop: 'M8.2 6h7.6A2.2 2.2 0 0 1 18 8.2v7.6a2.2 2.2 0 0 1-2.2 2.2H8.2A2.2 2.2 0 0 1 6 15.8V8.2A2.2 2.2 0 0 1 8.2 6Z',
  swap: 'M4 8.5h15.5M16 5l3.5 3.5L16 12M20 15.5H4.5M8 12l-3.5 3.5L8 19',
  tick: 'm4.8 12.8 4.7 4.7L19.2 7',
  tickCircle: `${CIRCLE}m-4 9.4 2.8 2.8 5.2-5.6`,
  wallet:
    'M18 8V6.6a2.1 2.1 0 0 0-2.1-2.1H5.7a2.3 2.3 0 0 0-2.3 2.3v10.7A2.5 2.5 0 0 0 5.9 20h12.5a2.2 2.2 0 0 0 2.2-2.2v-7.6A2.2 2.2 0 0 0 18.4 8H5.6M16.5 14v.01',
  warningTriangle:
    'M10.3 4.6a2 2 0 0 1 3.4 0l7.4 12.6a2 2 0 0 1-1.7 3H4.6a2 2 0 0 1-1.7-3ZM12 9.4v4.2M12 16.9v.01',
} as const

/**
 * These point along the line of reading, so they turn round where it runs from the right. The rest
 * look the same in every language. The type is widened to string because `includes` on a tuple of
 * literals would not accept the other icon names.
 */
const FOLLOWS_READING: readonly string[] = ['back', 'chevron', 'forward']
// Beside a long text a browser would squeeze it.
const KEEPS_SIZE = [{ flexShrink: 0 }]
/**
 * Maps x to 24 - x and leaves y alone, so the picture flips within its own grid. The chevron's tip
 * moves from 16 to 8 and its ends from 9.5 to 14.5. Without the shift of 24 it would land left of
 * the view box.
 */
const MIRROR = 'matrix(-1, 0, 0, 1, 24, 0)'

export type IconName = keyof typeof PATHS
/**
 * `Object.keys` is typed as plain strings. The cast holds because the table is a literal with no
 * keys beyond its type.
 */
export const ICON_NAMES = Object.keys(PATHS) as IconName[]

/**
 * `size` is the side of the square, while `strokeWidth` is measured on the grid of 24 and grows
 * with it: 1.8 at size 48 is drawn 3.6 wide.
 */
export type IconProps = { name: IconName; size?: number; color?: string; strokeWidth?: number }

/** Silent to screen readers: the control around it carries the name. */
export function Icon({
  name,
  size = 24,
  color = KESRO_COLORS.textPrimary,
  strokeWidth = 1.8,
}: IconProps) {
  // The hook stands first so that it runs on every render. Behind the name check it would be
  // skipped for some icons, and a changed name would then break React's order of hooks.
  const isMirrored = useIsRightToLeft() && FOLLOWS_READING.includes(name)
  // Nothing is filled, so the paths show as outlines. The round caps are what make the strokes of
  // almost no length visible as dots.
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 24 24" style={KEEPS_SIZE}>
      <Path
        d={PATHS[name]}
        transform={isMirrored ? MIRROR : undefined}
        fill="none"
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  )
}
