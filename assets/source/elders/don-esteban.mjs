/*
 * Draws an elder with a round-crowned hat, a scarf, a braid and a poncho as one SVG picture.
 * Solids and patterns are functions of a point that are negative inside. The garments share helper
 * coordinates, such as the height above the hat's brim or the place within a woven strip, so that
 * shape and pattern move together. The braid is laid on the poncho at load time; draw then lights
 * everything at once, traces each material and paints from back to front.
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
import {
  box,
  ellipsoid,
  folds,
  limb,
  repeat,
  sculptFace,
  smax,
  smin,
  touch,
  wrap,
} from './sculpt.mjs'
import { light, trace } from './trace.mjs'

const { abs, atan2, hypot, max, min, sin } = Math

const bones = sculptFace({
  skullWidth: 154,
  cheekWidth: 130,
  cheekSize: 42,
  cheekFat: 0.1,
  jawWidth: 104,
  jawDrop: -160,
  chinWidth: 30,
  chinY: -250,
  chinSize: 32,
  brow: 22,
  eyeX: 75,
  eyeWidth: 39,
  eyeUpper: 13,
  eyeLower: 8,
  eyeTilt: 0.06,
  noseBridge: 19,
  noseLength: -100,
  noseTip: 23,
  noseOut: 266,
  noseWing: 34,
  noseWingSize: 21,
  mouthY: -180,
  mouthSmile: 14,
  upperLip: 10,
  lowerLip: 14,
  fold: 1.6,
  bag: 1.8,
  neck: 96,
  flesh: [[0, -40, 251, 12, 46, 20, 24]], // the high bridge of his nose
})
const face = {
  ...bones,
  // Replaces the solid of the copied bones with one that has two soft additions. They receive -x,
  // so they lie at negative x only, the side of the ear drawn near x = -184. Points more than 120
  // from the bone skip them.
  solid(x, y, z) {
    const bone = bones.solid(x, y, z)
    if (bone > 120) return bone
    // Lean flesh from the lit ear to the jaw.
    const d = smin(bone, limb(-x, y, z, 142, -50, 0, 110, -150, 60, 30, 36), 50)
    return smin(d, ellipsoid(-x, y, z, 126, -78, 74, 28, 36, 44), 40)
  },
}

const look = {
  eyes: { white: '#e6d2b8', shade: '#93705f', lash: '#1a0a0c', ring: '#180b09', iris: '#5c3317' },
  brows: { line: '24,38 50,44 82,45 110,34', full: 11, colours: ['#7d7f85', '#b9bab9'] },
  ink: '#2a0f10',
  lines: [
    ['both', '42,8 62,19 88,19 116,4', 5, 0.8],
    ['both', '44,-20 70,-32 104,-22', 4, 0.55],
    ['both', '50,-36 74,-46 104,-38', 3.5, 0.4],
    ['both', '124,6 138,14 150,18', 4, 0.6],
    ['both', '126,-4 140,-4 151,-6', 4, 0.6],
    ['both', '123,-13 136,-21 148,-31', 3.5, 0.5],
    ['both', '50,-92 72,-116 88,-148 86,-180', 6, 0.65],
    ['both', '112,-100 118,-130 108,-166', 4.5, 0.4],
    ['both', '72,-186 78,-204 74,-222', 4.5, 0.5],
    ['once', '-90,74 -44,83 0,76 46,83 90,73', 4.5, 0.55],
    // near ear
    ['once', '-184,32,-38 -182,40,-16 -176,30,8 -172,4,16', 5, 0.8, '#7d3a20'],
    ['once', '-186,10,-26 -184,18,-10 -180,0,0 -178,-30,0 -174,-48,8', 7, 0.8, '#7d3a20'],
    ['across', '-60,-167 -48,-173 -26,-179 0,-181', 5, 0.9],
  ],
}

// A felt hat with a round crown, pushed back a little.
const LEAN = 0.08
/**
 * Height above the brim's plane, which rises 0.08 per unit forward: it is zero at y = 112 for z =
 * 0 and at y = 120 for z = 100. The hat and its band both measure from it.
 */
const up = (y, z) => y - 112 - z * LEAN
const girth = (x, z) => hypot(x, z * 0.74)
function hat(x, y, z) {
  const v = up(y, z)
  const r = girth(x, z)
  const t = max(0, min(1, v / 160))
  let crown = smax(r - 170 + 20 * t * t, v - 172 + (r * r) / 1100, 50)
  // The dent is centred at v = 200 with a half-height of 46, so it reaches down to 154, 18 below
  // the crown's top of 172. The last term cuts away what lies under the brim's plane.
  crown = smax(smax(crown, -ellipsoid(x, v, z, 0, 200, 0, 26, 46, 170), 34), -v, 6)
  const wave = 0.00022 * x * x - 0.0002 * z * z + 5 * sin(x * 0.011 + 1)
  const brim = smax(abs(v - 2 - wave) - 6.5, hypot(x, z * 0.86) - 268, 6)
  return 0.75 * smin(crown, smax(brim, 150 - r, 4), 12)
}

// Hair drawn back over the ears and gathered at the nape.
const hairline = (sx, y, z) => {
  const over = max(z - 34 - 0.45 * (y - 20), 6 - y, 90 - abs(sx))
  const behind = max(z + 46, -190 - y)
  return min(over, behind) + 1.5 * sin(y * 0.3 + z * 0.2)
}
function hair(x, y, z) {
  const shell = ellipsoid(x, y, z, 0, 60, -6, 168, 196, 226)
  const tail = limb(x, y, z, -112, -50, -76, -146, -310, -6, 60, 26)
  return smin(smax(shell, hairline(x, y, z) - 2, 12), smax(tail, z + 30 + 0.16 * (y + 50), 14), 24)
}

// His braid comes forward over the shoulder.
const BRAID = Array.from({ length: 18 }, (_, i) => {
  const side = i % 2 ? 1 : -1
  return { x: -142 - 42 * sin(i * 0.17) + 9 * side, y: -296 - i * 25, side }
})

function poncho(x, y, z) {
  // Mirrors the shoulders like abs, but is never below 14, which rounds the crease that abs would
  // leave at x = 0.
  const ax = hypot(x, 14)
  let d = limb(ax, y, z, 60, -380, -60, 340, -540, -60, 74, 92)
  d = smin(d, ellipsoid(x, y, z, 0, -900, -30, 430, 500, 230), 110)
  d = smin(d, limb(ax, y, z, 350, -540, -50, 520, -1000, 0, 92, 150), 90)
  d = smin(d, ellipsoid(x, y, z, 0, -400, -14, 128, 62, 128), 30)
  return d - 1.5 * gathers(x, y)
}
const gathers = folds([
  [-210, -330, -430, -760, 44, 26],
  [-130, -330, -250, -800, 40, 22],
  [-30, -360, -70, -800, 38, 18],
  [70, -350, 110, -800, 38, 20],
  [140, -330, 270, -800, 40, 24],
  [220, -330, 440, -760, 44, 28],
])
// Runs while the module loads and calls poncho, so `gathers` must already be set, and braid needs
// the z stored here. Each centre lies 12 beyond the depth that touch finds, so a lock with a
// half-depth of 22 sinks about 10 into the cloth.
for (const lock of BRAID) lock.z = max(24, touch(poncho, lock.x, lock.y)) + 12
function braid(x, y, z) {
  // The locks span roughly x = -215 to -118, well within these bounds. Outside them a positive
  // value of at least 20 spares the loop over the locks.
  if (x > -90 || x < -270) return max(x + 110, -250 - x, 20)
  return (
    0.8 *
    BRAID.reduce((d, lock) => {
      const px = x - lock.x
      // Shears each lock according to its side, so neighbours slope opposite ways, as in plaited
      // hair.
      const py = y - lock.y - lock.side * px * 0.7
      return smin(d, ellipsoid(px, py, z, 0, 0, lock.z, 22, 23, 22), 3)
    }, 1e9)
  )
}

// An alpaca scarf, twice round the neck.
function scarf(x, y, z) {
  const a = atan2(x, z + 20)
  const out = hypot(x, z + 20)
  // Tilts both loops so that they hang lower in front: 100 units further forward is 36 units
  // lower.
  const drop = y + 0.36 * (z + 20)
  const inner = hypot(out - 112, drop + 286 - 8 * sin(a + 0.6)) - 25
  const outer = hypot(out - 130, drop + 322 + 10 * sin(a * 1.5 + 0.4)) - 31
  return 0.8 * (smin(inner, outer, 18) + 2.5 * sin(a * 9 + drop * 0.16))
}

// Woven strips run from the shoulders down. UNIT is one thread of the motif.
const UNIT = 8
/**
 * The strips fan out downward: the period is 200 at y = -400 and 240 at y = -900. Adding the
 * gathers bends the pattern along with the folds.
 */
const strip = (x, y) => repeat((x + 0.45 * gathers(x, y)) / (1 - 0.0004 * (y + 400)), 200)
const cell = (x, y) => [strip(x, y) / UNIT, wrap(-y, 12 * UNIT) / UNIT]
/**
 * Three steps, the widest at v = 11, which is the lowest because v grows downward. Half-heights of
 * 1.01 instead of 1 make the steps overlap by a hair, so no seam opens between them.
 */
const pyramid = (u, v) =>
  min(box(u, v, 0, 11, 6, 1), box(u, v, 0, 9, 4, 1.01), box(u, v, 0, 7, 2, 1.01))

const ANDES =
  'M-20 1920V600H80V490H180V380H280V270H380V160H700V270H800V380H900V490H1000V600H1100V1920Z'

const worn = [
  {
    material: 'hat',
    distance: hat,
    marks: {
      band: (x, y, z) => max(abs(up(y, z) - 36) - 22, girth(x, z) - 190),
      step(x, y, z) {
        const u = repeat(atan2(x, z) * 170, 48)
        const v = up(y, z) - 36
        const steps = min(box(u, v, 0, -12, 18, 4), box(u, v, 0, -5, 12, 4), box(u, v, 0, 2, 6, 4))
        return max(steps, girth(x, z) - 190)
      },
    },
  },
  {
    material: 'hair',
    distance: hair,
    marks: {
      strands: (x, y, z) =>
        max(
          abs(repeat(z * 0.9 + x * 0.35 + 5 * sin(y * 0.02), 13)) - 1.4,
          0.3 * z - 0.95 * x - 153,
        ),
    },
  },
  { material: 'braid', distance: braid, space: 'body' },
  {
    material: 'scarf',
    distance: scarf,
    space: 'body',
    marks: {
      weave(x, y, z) {
        const v = abs(repeat(y + 0.36 * (z + 20) + 0.25 * x + 8 * sin(x * 0.02), 46))
        return min(v - 3, abs(v - 9) - 1.6)
      },
    },
  },
  {
    material: 'poncho',
    distance: poncho,
    space: 'body',
    marks: {
      strip: (x, y) => abs(strip(x, y)) - 6.5 * UNIT,
      line: (x, y) => abs(abs(strip(x, y)) - 7.6 * UNIT) - 4,
      line2: (x, y) => abs(abs(strip(x, y)) - 9.4 * UNIT) - 4,
      pyramid: (x, y) => pyramid(...cell(x, y)) * UNIT,
      inner(x, y) {
        const [u, v] = cell(x, y)
        return min(box(u, v, 0, 11, 3, 1), box(u, v, 0, 9.5, 1, 0.6)) * UNIT
      },
      // Spans v from 1.2 to 5.6, just clear of the pyramid, whose tip starts near 6. The factor
      // 0.7 brings the sum of two offsets close to a true distance.
      heart(x, y) {
        const [u, v] = cell(x, y)
        return (abs(u) + abs(v - 3.4) - 2.2) * UNIT * 0.7
      },
    },
  },
]

export function draw() {
  const lit = light(face, { yaw: 0.3, pitch: 0.02, roll: -0.02 }, 380, worn)
  const skin = trace(lit, 'skin')
  const felt = trace(lit, 'hat')
  const locks = trace(lit, 'hair')
  const plait = trace(lit, 'braid', 0.7)
  const wool = trace(lit, 'scarf')
  const strips = trace(lit, 'poncho', 3)
  // Holds the head, hair and hat without the body. It is filled dark beneath them and also gives
  // the rim light its edge; scarf and braid are painted later and cover that light.
  const silhouette = trace(lit, ['skin', 'eye', 'hat', 'hair']).outline
  const iron = ['#23242e', '#50545f', '#8b8f97', '#cfd0cd']

  return svg(
    '#5a2a0c',
    path(ANDES, '#08b4b8') +
      cloth(
        strips,
        '#8b4513',
        print(strips, {
          line: '#f39c12',
          line2: '#e74c3c',
          strip: '#0b6f75',
          pyramid: '#f3dfc0',
          inner: '#c0392b',
          heart: '#f39c12',
        }),
        { light: null, steps: [0.2, 0.44, 0.6] },
      ) +
      path(silhouette, '#2c120f') +
      tones(
        locks,
        iron,
        [0.12, 0.32, 0.6],
        path(locks.mark('strands', 0, 0), iron[1], 'opacity=".55"'),
      ) +
      complexion(
        { ...skin, tone: (level) => skin.tone(level, 800) },
        ['#1d0b0c', '#471c15', '#7d3a20', '#ad6437', '#d6965c'],
        '#8a2f2c',
        0.4,
      ) +
      features(lit, face, look) +
      tones(
        felt,
        ['#170a06', '#361a0d', '#5b2f15', '#85491f'],
        [0.16, 0.36, 0.66],
        cloth(part(felt, 'band'), '#f3dfc0', print(felt, { step: '#b5301f' }), { light: null }),
      ) +
      clip('M690 440V490L699 522V570H560V1920H1080V440Z', rimLight(silhouette, '#a8f0ee', 1050)) +
      tones(
        wool,
        ['#4a2d22', '#93704f', '#cfae82', '#f0dcb8'],
        [0.16, 0.36, 0.66],
        path(wool.mark('weave', 0, 0), '#8b4513', 'opacity=".75"'),
      ) +
      tones(plait, iron, [0.2, 0.42, 0.72]),
  )
}
