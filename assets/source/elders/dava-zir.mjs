/*
 * Draws an elder with a short beard, a slumped cap and a patterned stole as one SVG picture.
 * Shapes and patterns alike are functions of a point, negative inside and positive outside, so min
 * joins, max intersects and a minus sign inverts. The face and the entries of `worn` go through
 * light together, trace then gives the outlines and tones of a material, and draw stacks these
 * from back to front.
 */
import { cloth, complexion, features, part, path, print, rimLight, svg, tones } from './kit.mjs'
import {
  box,
  curls,
  ellipsoid,
  folds,
  repeat,
  sculptFace,
  smax,
  smin,
  torso,
  wrap,
} from './sculpt.mjs'
import { light, trace } from './trace.mjs'

const { abs, atan2, hypot, max, min, sin } = Math

// Short grey beard: along the jaw, round the mouth.
function beard(sx, y, z) {
  // The shape is mirrored through abs, but the wobble also takes the signed sx, so the two sides
  // differ slightly.
  const x = abs(sx)
  const wobble = 2.4 * sin(x * 0.13 + y * 0.09) + 1.2 * sin(x * 0.41 - y * 0.23 + sx * 0.05)
  const cheek = y + 176 - max(0, x - 52) * 0.95 - max(0, x - 120) * 0.9
  const lip = hypot(x / 2.1, y + 172) - 29
  const arch = y + 126 + 0.0042 * x * x
  // A strip between two curves that close in on each other: 27 units high at x = 0, from -153 to
  // -126, and about 4 at x = 84, where it ends.
  const moustache = max(arch, -(y + 153 + 0.001 * x * x), x - 84)
  const soul = max(-lip, cheek)
  const neck = -(y + 268 - max(0, x - 40) * 0.5)
  const temple = max(abs(z - 44) - 17 + 0.08 * (y + 40), -60 - y, 100 - x)
  const crown = max(z - 58, 58 - y, 90 - x)
  return min(max(min(soul, moustache), neck, 16 - z), temple, crown) + wobble
}

const face = sculptFace({
  noseWing: 43,
  noseWingSize: 25,
  noseTip: 30,
  noseLength: -84,
  noseBridge: 19,
  mouthSmile: 15,
  mouthWidth: 67,
  upperLip: 16,
  lowerLip: 21,
  neck: 122,
  beard,
  beardDepth: 11,
  marks: {
    beard,
    // The second term keeps the curls at least 7 units inside the beard's edge: where beard gives
    // -5 it is 0.1, so no curl is drawn.
    curls: (x, y, z) => 12 * max(curls(x, y, z), (beard(x, y, z) + 7) / 20),
    brim: (x, y, z) => -9 - capEdge(x, y, z),
  },
})

const look = {
  eyes: { white: '#e2cdb0', shade: '#8d6a58', lash: '#1a0a10', ring: '#1c0c0c', iris: '#6b3a1c' },
  brows: { line: '22,38 48,45 80,47 108,38', full: 15, colours: ['#857a7a', '#b9aea6'] },
  ink: '#2b1119',
  lines: [
    // fold of the upper lid
    ['both', '42,10 62,22 88,22 116,6', 4, 0.8],
    // bags and crow's feet
    ['both', '46,-22 70,-31 100,-24', 3.5, 0.5],
    ['both', '126,4 138,10 148,12', 3.5, 0.55],
    ['both', '126,-6 140,-7 150,-10', 3.5, 0.55],
    // forehead
    ['once', '-92,82 -48,90 0,84 50,91 88,82', 4.5, 0.5],
    ['once', '-70,104 -30,110 10,104 56,110', 3.5, 0.4],
    // mouth: the shadow between the lips, ending in the smile
    ['across', '-62,-156 -50,-161 -26,-166 0,-167', 5, 0.9],
    // far ear
    ['once', '184,34,-34 178,44,-8 172,22,16 172,-8,14', 5, 1, '#7a3d26'],
    ['once', '188,18,-26 184,24,-8 182,2,-4 184,-32,-8 182,-52,-2', 5, 1, '#7a3d26'],
  ],
}

// The fila: close round the brow, its crown slumped toward the far side.
const capEdge = (x, y, z) => y - 112 - 0.1 * z + 0.04 * x
function cap(x, y, z) {
  let d = ellipsoid(x, y, z, 4, 120, -2, 182, 190, 238)
  d = smin(d, ellipsoid(x, y, z, 62, 262, -10, 128, 74, 170), 60)
  d = smax(d, -capEdge(x, y, z), 10)
  const fold = sin((y - x * 0.75) * 0.055 + 0.8)
  // The ripple fades in between y = 190 and 250: at 220 it has half its height of 5, and the brow
  // stays smooth.
  return d + 5 * fold * max(0, min(1, (y - 190) / 60))
}
const embroidery = (x, y, z) => repeat(atan2(x - 20, z) * 150 + (y - 190) * 0.22, 40)

const RISE = 108
const shoulders = torso({
  neck: [70, -440, 78],
  shoulder: [400, -540, 120],
  arm: [400, 480, 170],
  chest: [-900, 430, 460, 210],
  back: -70,
  rise: RISE,
})
const gathers = folds([
  [-330, -400, -420, -900, 46, 26],
  [-420, -420, -500, -820, 40, 24],
  [-110, -480, -60, -1000, 40, 20],
  [-40, -520, 10, -1000, 34, 16],
  [95, -470, 70, -1000, 44, 22],
  [330, -390, 400, -900, 40, 26],
  [400, -420, 500, -860, 44, 26],
  [-300, -430, -170, -900, 34, 14],
  [300, -440, 190, -900, 34, 14],
])
function robe(x, Y, z) {
  const y = Y - RISE
  // The cloth stands 8 units higher under the stole, with a ramp along the edge: stole = -4 lifts
  // it by 4. Gathers and the neck opening use the lowered y, but the stole takes Y as it comes.
  const d = shoulders(x, Y, z) - 1.5 * gathers(x, y) - 8 * max(0, min(1, -stole(x, Y) / 8))
  return smax(d, -ellipsoid(x, y, z, 0, -400, 50, 132, 92, 170), 10)
}

// Kente stole over both shoulders, woven in strips.
const UNIT = 7.4
/**
 * Zero along the middle of each half of the stole. That middle moves outward going down: 250 from
 * x = -4 at y = -560, 270 at y = -760.
 */
const across = (x, y) => abs(x + 4) - 250 + (y + 560) * 0.1
const stole = (x, y) => abs(across(x, y)) - 12 * UNIT
// Cells of open plaid alternate with cells of solid bars, as on the loom.
const weave = (x, y) => {
  const u = across(x, y) / UNIT + 12
  const v = (-y + (abs(x) - 250) * 0.32) / UNIT
  const [cu, cv] = [wrap(u, 12), wrap(v, 12)]
  const inside = min(cu, 12 - cu, cv, 12 - cv)
  // The sign flips with the parity of the cell and the value is zero on shared borders. Testing
  // for a non-zero remainder also works for negative sums, where % gives -1.
  return { u: cu, v: cv, bars: (Math.floor(u / 12) + Math.floor(v / 12)) % 2 ? -inside : inside }
}

const worn = [
  {
    material: 'cap',
    distance: cap,
    marks: {
      band(x, y, z) {
        const u = repeat(atan2(x, z) * 200, 46)
        const v = capEdge(x, y, z) - 44
        const lozenge = abs(abs(u) + abs(v) - 14) - 4
        const seed = abs(u) + abs(v) - 4
        const gap = 23 - abs(u) + abs(v) - 7
        return min(lozenge, seed, gap, abs(v + 24) - 3, abs(v - 24) - 3, abs(v - 33) - 1.6)
      },
      strip: (x, y, z) => max(abs(embroidery(x, y, z)) - 7, 86 - capEdge(x, y, z)),
      thread: (x, y, z) =>
        max(abs(embroidery(x, y, z)) * 1.3 + abs(repeat(y, 26)) - 6.5, 92 - capEdge(x, y, z)),
    },
  },
  {
    material: 'robe',
    distance: robe,
    space: 'body',
    marks: {
      stole,
      bars: (x, y) => max(weave(x, y).bars * UNIT, stole(x, y)),
      // Threads lie at 2, 6 and 10 in a cell: broad ones in one direction on the bars, thin ones
      // both ways elsewhere. UNIT turns threads into lengths that max can compare with the stole.
      weft(x, y) {
        const { u, v, bars } = weave(x, y)
        const plaid =
          min(abs(v - 2), abs(v - 6), abs(v - 10), abs(u - 2), abs(u - 6), abs(u - 10)) - 0.36
        const solid = min(abs(v - 2), abs(v - 6), abs(v - 10)) - 0.95
        return max(min(max(bars, solid), max(-bars, plaid)) * UNIT, stole(x, y))
      },
      blocks(x, y) {
        const { u, v, bars } = weave(x, y)
        const pair = min(box(u, v, 2, 2, 2, 2), box(u, v, 10, 6, 2, 2))
        return max(-bars * UNIT, pair * UNIT, stole(x, y))
      },
      collar: (x, y) => abs(hypot(x / 1.2, y + 280) - 128) - 17,
    },
  },
]

export function draw() {
  const lit = light(face, { yaw: -0.36, pitch: 0.02, roll: 0.03 }, 300, worn)
  const skin = trace(lit, 'skin')
  const hat = trace(lit, 'cap')
  const gown = trace(lit, 'robe', 3)
  const hair = ['#2a2230', '#5d5560', '#938b8c', '#cbc3b8']

  // Later shapes cover earlier ones, so the cap must follow the skin: it hides the upper part of
  // the dark `brim` mark and leaves a strip about 9 units wide below its edge.
  return svg(
    '#2b1457',
    `<circle cx="540" cy="650" r="452" fill="#f3b50c"/>` +
      cloth(
        gown,
        '#42208c',
        path(gown.tone(0.8, 900), '#5a31b8') +
          path(gown.mark('stole'), '#156b35') +
          print(gown, { bars: '#7d1d1a', blocks: '#ff4d0d', weft: '#f9c80e' }) +
          path(gown.mark('collar'), '#f3b50c'),
        { light: null, steps: [0.2, 0.42, 0.58] },
      ) +
      complexion(
        skin,
        ['#170810', '#36151a', '#61301f', '#8e4f28', '#c58746'],
        '#7b2230',
        0.38,
        tones(
          part(skin, 'beard'),
          hair,
          [0.12, 0.32, 0.6],
          path(skin.mark('curls'), hair[1], 'opacity=".4"'),
          60,
        ) + path(skin.mark('brim'), '#170810'),
      ) +
      features(lit, face, look) +
      tones(
        hat,
        ['#160833', '#2c1263', '#47209a', '#6a3bd0'],
        [0.14, 0.36, 0.72],
        path(hat.mark('strip'), '#1c0a44', 'opacity=".45"') +
          path(hat.mark('thread'), '#f3b50c') +
          path(hat.mark('band'), '#f3b50c'),
      ) +
      rimLight(trace(lit, ['skin', 'eye', 'cap']).outline, '#a98bff', 1085),
  )
}
