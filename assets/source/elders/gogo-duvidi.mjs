/*
 * Draws an elder with a flared hat, neck rings, an earring and a bordered blanket as one SVG
 * picture. Solids and patterns are functions of a point that are negative inside. The hat, its
 * marks and the hair beneath share one tilted frame, and the blanket's relief and its painted
 * border share another, set along the edge of the opening. After light and trace, the hat's
 * outline is evened out before draw stacks the shapes from back to front.
 */
import {
  clip,
  cloth,
  complexion,
  features,
  part,
  path,
  print,
  rimLight,
  svg,
  tones,
} from './kit.mjs'
import { curls, ellipsoid, folds, repeat, sculptFace, smax, smin, torso } from './sculpt.mjs'
import { light, smooth, trace } from './trace.mjs'

const { abs, atan2, cos, hypot, max, min, sin } = Math

const face = sculptFace({
  skullWidth: 160,
  skullTop: 206,
  cheekSize: 52,
  cheekFat: 1.3,
  jowl: 0.9,
  jawWidth: 88,
  jawDrop: -136,
  chinWidth: 16,
  chinY: -206,
  chinSize: 29,
  brow: 5,
  eyeX: 79,
  eyeWidth: 45,
  eyeUpper: 21,
  eyeLower: 10,
  noseBridge: 11,
  noseLength: -62,
  noseTip: 25,
  noseOut: 238,
  noseWing: 40,
  noseWingSize: 24,
  mouthY: -138,
  mouthWidth: 70,
  mouthSmile: 27,
  upperLip: 16,
  lowerLip: 21,
  fold: 0.4,
  // Soft lids, round cheeks pushed up by the smile and a second chin.
  flesh: [
    [100, -92, 100, 62, 66, 70, 44],
    [98, -66, 150, 46, 40, 42, 40],
    [74, 36, 176, 50, 16, 22, 22],
    [30, 22, 188, 20, 24, 20, 24],
    [96, -128, 148, 40, 46, 44, 40],
    [52, -180, 130, 54, 46, 66, 50],
    [76, -152, 178, 24, 26, 22, 26],
    [0, -240, 124, 84, 30, 58, 30],
  ],
})

const look = {
  eyes: { white: '#e2cdb4', shade: '#8d6a5a', lash: '#16080e', ring: '#170a0a', iris: '#5a2f18' },
  brows: { line: '32,47 56,57 84,58 108,46', full: 7, colours: ['#7d6c6a', '#aa9c98'] },
  ink: '#1f0a12',
  lines: [
    ['both', '40,10 62,23 90,23 120,6', 4.5, 0.8],
    ['both', '46,-21 72,-31 104,-21', 4, 0.5],
    ['both', '126,4 132,11 141,15', 4, 0.55],
    ['both', '127,-5 134,-6 142,-9', 4, 0.55],
    ['both', '54,-36 78,-44 104,-37', 3, 0.35],
    ['both', '124,-15 132,-21 140,-29', 3.5, 0.45],
    ['both', '84,-156 90,-172 86,-190', 4, 0.4],
    ['once', '-80,74 -40,81 0,75 44,81 80,73', 4, 0.45],
    ['both', '58,-66 80,-88 94,-116 92,-142', 5.5, 0.6],
    // far ear
    ['once', '184,-4,-30 180,2,-6 178,-14,2 182,-40,-6', 5, 1, '#5c291f'],
    ['across', '-72,-110 -54,-125 -28,-137 0,-139', 5.5, 0.9],
  ],
}

// The isicholo: a flared crown that leans back from the brow. `rise` runs up its side.
const LEAN = 0.2
/**
 * Turning y and z by LEAN about the point y = 97, z = 190 gives the height along the hat's own
 * axis. Its base plane therefore drops toward the back: at z = -100 it lies near y = 38.
 */
const rise = (y, z) => (y - 97) * cos(LEAN) - (z - 190) * sin(LEAN)
const ahead = (y, z) => (y - 97) * sin(LEAN) + (z - 190) * cos(LEAN) + 190
const TALL = 154
function hat(x, y, z) {
  const v = rise(y, z)
  // The clamp at 0 is needed below the base, where v is negative: a negative number ** 1.25 is NaN
  // and would spoil the distance. The radius grows from 172 at the foot to 290 at TALL.
  const t = max(0, min(1, v / TALL))
  const r = hypot(x, ahead(y, z) * (0.75 + 0.2 * t))
  const side = r - 172 - 118 * t ** 1.25
  return 0.72 * smax(smax(side, v - TALL + (r * r) / 4000, 16), -v, 8)
}
const around = (x, y, z) => atan2(x, ahead(y, z))

// White hair swells out beneath it at the temples.
function hair(sx, y, z) {
  const x = abs(sx)
  if (x < 90) return 150 - x
  const bumps = 3 * sin(z * 0.17 + 1.2 * sin(y * 0.1)) * sin(y * 0.19)
  // The last term keeps the hair 3 units below the base plane of the hat, whatever the lean.
  return 0.8 * smax(ellipsoid(x, y, z, 136, 62, -4, 54, 66, 84) + bumps, rise(y, z) + 3, 12)
}

// Brass rings, one above the other.
const RINGS = [-284, -304, -325, -347, -370].map((top, i) => [top, 116 + i * 9, 12 + i * 0.6])
/**
 * The rings circle an axis at z = -20 and hang lower in front. Their heights are 20 to 23 apart
 * while the tubes are 24 to 29 thick, so neighbours overlap and leave no gap.
 */
const rings = (x, y, z) =>
  0.85 *
  RINGS.reduce(
    (d, [top, r, size]) => min(d, hypot(hypot(x, z + 20) - r, y - top + 0.34 * (z + 20)) - size),
    1e9,
  )

// Distance outward from the opening of the blanket, and the way up along it.
const edge = (x, y) => (abs(x) - 0.5 * (y + 700)) * 0.894
/**
 * Together with `edge` this forms two perpendicular directions of unit length, as 0.894² + 0.447²
 * is about 1, so the border pattern is not skewed. The opening closes at y = -700 and is 100 wide
 * on each side at y = -500.
 */
const along = (x, y) => abs(x) * 0.447 + y * 0.894
const BORDER = 104

const gathers = folds([
  [-270, -350, -460, -800, 42, 26],
  [-210, -360, -330, -860, 38, 20],
  [210, -360, 330, -860, 38, 22],
  [270, -350, 460, -800, 42, 28],
])
const shoulders = torso({
  neck: [80, -400, 78],
  shoulder: [320, -510, 112],
  arm: [330, 430, 160],
  chest: [-880, 410, 460, 220],
  back: -70,
})
function blanket(x, y, z) {
  const d = smin(shoulders(x, y, z), ellipsoid(x, y, z, 0, -420, -20, 136, 62, 136), 30)
  const e = edge(x, y)
  // The cloth rises 10 outside the opening and the border adds 5, each over a ramp of 8: e = 50
  // gives 15, e = 100 gives 12.5, and anything past 104 gives 10.
  return d - 1.5 * gathers(x, y) - 10 * max(0, min(1, e / 8)) - 5 * max(0, min(1, (BORDER - e) / 8))
}

// Painted-wall geometry for the border: triangles within triangles, squares on their corners.
const CELL = 92
function wall(x, y) {
  const n = Math.floor(along(x, y) / CELL)
  const q = repeat(along(x, y), CELL)
  const p = edge(x, y) - BORDER / 2
  const frame = max(abs(p) - 44, abs(q) - 42)
  const triangle = (s) => max(abs(p) * 0.8 + q * 0.6 - s * 0.62, -q - s)
  const diamond = (s) => (abs(p) + abs(q)) * 0.75 - s
  // Compared with 0 rather than 1 because `along` is negative over most of the blanket, and % then
  // yields -1 for odd cells.
  return { odd: n % 2 !== 0, frame, triangle, diamond }
}

/**
 * Turns a choice of shape per cell into a mark. A constant 9 is positive everywhere, so it leaves
 * its cell empty. The frame trims shapes that outgrow it, such as triangle(38), whose foot reaches
 * about 58 to each side against 44.
 */
const onBorder = (at) => (x, y) => {
  const w = wall(x, y)
  return max(at(w), w.frame)
}
const stripe = (x, y) => edge(x, y) + 0.25 * gathers(x, y) - BORDER

const worn = [
  {
    material: 'hat',
    distance: hat,
    marks: {
      ribs: (x, y, z) =>
        max(
          abs(repeat(around(x, y, z) * 230, 17)) - 2.2,
          62 - rise(y, z),
          rise(y, z) - 128,
          (abs(around(x, y, z) - 0.2) - 1.05) * 90,
        ),
      band: (x, y, z) => abs(rise(y, z) - 29) - 25,
      teeth(x, y, z) {
        const u = abs(repeat(around(x, y, z) * 190, 44))
        // Each tooth comes to a point at rise 48. At its foot, rise 10, it is 22.4 wide on each
        // side, just over half the period of 44, so neighbours touch.
        return max(abs(rise(y, z) - 29) - 19, u * 0.85 + (rise(y, z) - 48) * 0.5)
      },
    },
  },
  { material: 'hair', distance: hair, marks: { curls: (x, y, z) => 12 * curls(x, y, z) } },
  { material: 'rings', distance: rings, space: 'body' },
  {
    material: 'blanket',
    distance: blanket,
    space: 'body',
    marks: {
      border: (x, y) => abs(edge(x, y) - BORDER / 2) - BORDER / 2,
      paper: onBorder((w) => w.frame),
      ink: onBorder((w) => (w.odd ? w.triangle(38) : w.diamond(36))),
      green: onBorder((w) => (w.odd ? w.triangle(30) : 9)),
      blue: onBorder((w) => (w.odd ? 9 : w.diamond(29))),
      red: onBorder((w) => (w.odd ? w.triangle(13) : w.diamond(13))),
      inside: edge,
      stripes: (x, y) => abs(repeat(stripe(x, y), 120)) - 26,
      warm: (x, y) => abs(repeat(stripe(x, y) + 60, 240)) - 6,
      cool: (x, y) => abs(repeat(stripe(x, y) - 60, 240)) - 6,
    },
  },
]

/** Evens out the small steps that the grid leaves in the hat's long, nearly level edge. */
function even(outline) {
  return outline.replace(/M[^Z]*Z/g, (ring) => {
    const p = [...ring.matchAll(/Q(\S+) (\S+)/g)].map((m) => [+m[1], +m[2]])
    // Wraps round the closed ring, but by one turn only for negative i, so a ring needs at least
    // 10 points.
    const at = (i) => p[(i + p.length) % p.length]
    const heading = ([ax, ay], [bx, by]) => atan2(by - ay, bx - ax)
    return smooth(
      p.map((here, i) => {
        const turn = heading(here, at(i + 10)) - heading(at(i - 10), here)
        // Points lower on the canvas than y = 590 and real corners stay put. Taking the sine of
        // half the turn makes a jump of a full circle in the heading count as none; 0.14 means a
        // turn of about 16 degrees.
        if (here[1] > 590 || abs(sin(turn / 2)) > 0.14) return here
        const near = Array.from({ length: 21 }, (_, n) => at(i + n - 10))
        return [0, 1].map((k) => near.reduce((sum, q) => sum + q[k], 0) / 21)
      }),
    )
  })
}

function earring(lit) {
  const [x, y] = lit.toView([178, -66, 4])
  const disc = (r, colour) =>
    `<ellipse cx="${x}" cy="${y + 6}" rx="${r * 0.86}" ry="${r}" fill="${colour}"/>`
  return (
    disc(27, '#12060c') +
    disc(24, '#f5efe4') +
    disc(18, '#e74c3c') +
    disc(11, '#12060c') +
    disc(6, '#2ecc71')
  )
}

export function draw() {
  const lit = light(face, { yaw: -0.2, pitch: 0.02, roll: 0.06 }, 380, worn)
  const skin = trace(lit, 'skin')
  const crown = trace(lit, 'hat')
  const locks = trace(lit, 'hair')
  const brass = trace(lit, 'rings', 0.8)
  const wool = trace(lit, 'blanket', 3)
  // Has to precede tones and part, which read the outline from `crown`. The silhouette is evened
  // in the same way, so that the rim light follows the hat's edge.
  crown.outline = even(crown.outline)
  const silhouette = even(trace(lit, ['skin', 'eye', 'hat', 'hair']).outline)
  const grey = ['#4b414f', '#7c737c', '#aaa2a3', '#dcd5cc']

  return svg(
    '#002b0a',
    path('M540 60L1130 650 540 1240-50 650Z', '#008000') +
      path('M540 126L1064 650 540 1174 16 650Z', '#0c0b10') +
      path('M540 148L1042 650 540 1152 38 650Z', '#18aa4c') +
      cloth(
        wool,
        '#10802f',
        print(wool, {
          stripes: '#101512',
          warm: '#e74c3c',
          cool: '#3498db',
          border: '#0c0b10',
          paper: '#f5efe4',
          ink: '#0c0b10',
          green: '#2ecc71',
          blue: '#3498db',
          red: '#e74c3c',
        }) + path(wool.mark('inside'), '#16110f'),
        { light: null, steps: [0.2, 0.44, 0.6] },
      ) +
      `<ellipse cx="540" cy="1090" rx="130" ry="60" fill="#16110f"/>` +
      path(silhouette, '#2c1118') +
      complexion(skin, ['#170810', '#34141a', '#5c291f', '#87482a', '#c47d45'], '#7d1f34', 0.42) +
      tones(locks, grey, [0.12, 0.32, 0.6], path(locks.mark('curls'), '#3a3040', 'opacity=".38"')) +
      features(lit, face, look) +
      tones(
        crown,
        ['#230a0c', '#56190f', '#8f2f18', '#bf4c26'],
        [0.16, 0.36, 0.62],
        path(crown.mark('ribs', 0, 0), '#3a0f0c', 'opacity=".5"') +
          cloth(part(crown, 'band'), '#f5efe4', print(crown, { teeth: '#0c0b10' })),
      ) +
      clip('M765 500V531L797 557V560H600V1920H1080V500Z', rimLight(silhouette, '#8df0b0', 1050)) +
      earring(lit) +
      tones(
        brass,
        ['#2b1206', '#7a4310', '#c98518', '#f3b92f', '#ffe58f'],
        [0.16, 0.36, 0.6, 0.86],
      ),
  )
}
