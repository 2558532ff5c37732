/*
 * Models a laughing face, a headwrap, hoops and layered clothes as distance functions, then draws
 * them as flat SVG shapes. One call to light() fills a grid with the tone, material and marks of
 * whichever solid is hit, and each trace() cuts shapes out of that grid by material name. The
 * wrap, hoops and hair turn with the head; solids marked 'body' stay still. The clothes are all
 * offsets of one bust, so a change to it moves them together. The mouth and the plumes are not
 * solids: they are written as paths, the mouth through the same head pose.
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
  curls,
  ellipsoid,
  folds,
  limb,
  repeat,
  sculptFace,
  smax,
  smin,
  torso,
  wrap,
} from './sculpt.mjs'
import { light, smooth, trace } from './trace.mjs'

const { abs, atan2, cos, hypot, max, min, sin } = Math

const bones = sculptFace({
  skullWidth: 158,
  skullTop: 246,
  cheekWidth: 122,
  cheekSize: 52,
  cheekFat: 1.15,
  jowl: 0.7,
  jawWidth: 94,
  jawDrop: -134,
  chinWidth: 14,
  chinY: -212,
  chinSize: 28,
  brow: 4,
  eyeX: 80,
  eyeWidth: 46,
  eyeUpper: 21,
  eyeLower: 9,
  eyeTilt: 0.09,
  noseBridge: 11,
  noseLength: -62,
  noseTip: 23,
  noseOut: 240,
  noseWing: 34,
  noseWingSize: 18,
  mouthY: -144,
  mouthWidth: 68,
  mouthSmile: 27,
  upperLip: 15,
  lowerLip: 20,
  fold: 0.5,
  bag: 0.9,
  earSize: 0.9,
  neck: 90,
  // Round apples of the cheeks, lifted by the smile, over a small chin.
  flesh: [
    [86, -66, 158, 48, 40, 42, 36],
    [56, -92, 180, 26, 26, 24, 26],
    [0, -74, 232, 20, 17, 20, 14],
    [76, 34, 180, 48, 15, 20, 20],
    [84, -138, 152, 42, 50, 44, 44],
    [48, -198, 150, 46, 38, 48, 40],
  ],
  marks: {
    hair,
    // Below zero only where a curl lies at least 5 units inside the hair, so strands stop short of
    // its edge. The call reaches the imported curls, not this mark.
    curls: (x, y, z) => 12 * max(curls(x, y, z), (hair(x, y, z) + 5) / 20),
  },
})
const face = {
  ...bones,
  // The neck belongs to the bust, which does not turn.
  solid(x, y, z) {
    const d = bones.solid(x, y, z)
    // Cuts away everything under y -330. Far from the face the plain distance is returned, which
    // is never larger than the cut one, so a ray cannot overstep.
    return d > 120 ? d : max(d, -330 - y)
  },
}

const look = {
  eyes: { white: '#ecd9c0', shade: '#93705f', lash: '#1a0a10', ring: '#170a0b', iris: '#5f3016' },
  brows: { line: '30,46 58,60 88,60 114,44', full: 8, colours: ['#4d4046', '#8d7d7b'] },
  ink: '#2a0b14',
  lines: [
    ['both', '38,8 60,24 90,25 122,10', 4.5, 0.8],
    ['both', '46,-20 72,-29 104,-18', 4, 0.5],
    ['both', '126,10 138,19 150,24', 4, 0.5],
    ['both', '127,0 141,2 153,0', 4, 0.5],
    ['both', '54,-64 78,-84 94,-112 94,-138', 5, 0.55],
    ['both', '84,-154 89,-168 85,-184', 4, 0.4],
    ['both', '56,-34 78,-41 104,-33', 3, 0.35],
    ['once', '-70,78 -30,85 12,79 62,84', 4, 0.4],
    // near ear
    ['once', '-190,26,-34 -186,34,-12 -180,10,4 -180,-24,4', 5, 0.9, '#6c2b24'],
  ],
}

// The headwrap: lengths of cloth that overlap on their way up to a knot, a band, two standing ends.
const KNOT = [-40, 236, 148]
/**
 * Height above a slanting brim: zero at y 104 in front (z 200, x 0) and at y 56 by z 0, so the
 * wrap sits lower toward the back.
 */
const brim = (x, y, z) => y - 104 - 0.24 * (z - 200) - 0.06 * x
/** Which length of cloth, how far along it (`u`) and across it (`v`), and its overlap. */
function sash(x, y) {
  const [dx, dy] = [x - KNOT[0], KNOT[1] - y]
  const r = hypot(dx, dy)
  const a = atan2(dx, dy) + 0.1 + 0.0012 * r
  // Angle zero points roughly straight down from the knot. Length 0 spans 0.26 radians to each
  // side and the following ones 0.52 each. With a 0.6 and r 100, k is 1.65, so i is 1, u 123, v
  // about 41 and `over` about 0.35.
  const k = abs(a) / 0.52 + 0.5
  const i = Math.floor(k)
  // The shift of 23 for each length breaks the threads at a fold, as separate layers would. From
  // length 1 on, `over` falls from 1 to 0 and starts again at 1, and that jump is the visible
  // overlap.
  return {
    r,
    u: r + 23 * i,
    v: (k - i - 0.5) * 0.52 * r * Math.sign(a) + 33,
    over: i ? 1 - (k - i) : 1,
  }
}
function dome(x, y, z) {
  const { r, over } = sash(x, y)
  // The overlap raises the cloth by up to 11 and fades within 90 of the knot, where the lengths
  // run together.
  const d = ellipsoid(x, y, z, 0, 146, -22, 194, 158, 238) - 11 * over * min(1, r / 90)
  // Keeps the cloth above brim 16. The band covers brim -1 to 41 at x 0, so it hides this cut
  // edge.
  return 0.7 * smax(d, -brim(x, y, z) + 16, 8)
}
function band(x, y, z) {
  const v = brim(x, y, z)
  const shell = ellipsoid(x, y, z, 0, 110, -12, 190, 182, 236)
  // A shell 22 thick, cut to a strip that grows wider toward positive x.
  return 0.8 * smax(abs(shell + 2) - 11, abs(v - 20 - 0.03 * x) - 21 - 0.04 * x, 8)
}
const ENDS = [
  [-0.5, 168, 62],
  [0.95, 176, 56],
]
/**
 * Turns a point into the cloth end's own axes: `up` along it, `off` sideways from its bowed middle
 * line, and `edge` below zero inside its outline. For a width of 62 the half width is 18.6 at the
 * root, about 45 halfway up and zero at the tip.
 */
const leaf = (x, y, [lean, long, wide]) => {
  const [u, v] = [x - KNOT[0], y - KNOT[1]]
  const up = u * sin(lean) + v * cos(lean)
  const bow = 0.0016 * up * up * (lean < 0 ? -1 : 1)
  const off = u * cos(lean) - v * sin(lean) - bow
  const t = max(0, min(1, up / long))
  return { up, off, edge: abs(off) - wide * (0.3 + 2.1 * t) * (1 - t) ** 0.9 }
}
const ends = (x, y, z) =>
  min(
    ...ENDS.map((end) => {
      const { up, off, edge } = leaf(x, y, end)
      // The sheet drifts back by 0.1 for each unit of height and ripples across its width, so the
      // end does not look like a flat board.
      const q = z - KNOT[2] + 0.1 * up + 5 * sin(off * 0.12)
      return 0.55 * smax(smax(abs(q) - 9, edge, 8), -up, 8)
    }),
  )
const knot = (x, y, z) => {
  const [u, v] = [x - KNOT[0], y - KNOT[1] + 0.3 * (x - KNOT[0])]
  return (
    0.8 * (ellipsoid(u, v, z, 0, 0, KNOT[2] + 12, 44, 34, 36) - 3.5 * sin(v * 0.24 + 0.004 * u * u))
  )
}

// Madras: a broad, a fine and a middling line in each square of cloth, as [place, half its width].
const CELL = 104
/**
 * In a cell of 104 teal covers 9 to 25, plum 35 to 41 and pink 66 to 78. Keep each line inside the
 * cell, because its distance is not measured across the cell's border.
 */
const LINES = { teal: [17, 8], plum: [38, 3], pink: [72, 6] }
/** The marks of a madras whose threads run along `thread`, [u, v]; it ends where `end` is above zero. */
const madras = (thread, end = () => -99) =>
  Object.fromEntries(
    Object.entries(LINES).map(([name, [at, half]]) => [
      name,
      (x, y, z) =>
        max(min(...thread(x, y, z).map((t) => abs(wrap(t, CELL) - at))) - half, end(x, y)),
    ]),
  )

// Silver curls at the temple.
function hair(sx, y, z) {
  // Mirrored, but not evenly: the hair reaches down to y 24 where sx is positive and to y -44 on
  // the other side.
  const x = abs(sx)
  return (
    max(z - 66 - 0.75 * y, 18 - z, (sx > 0 ? 24 : -44) - y, 96 - x) + 4 * sin(y * 0.2 + z * 0.16)
  )
}

/** Gold hoops, turned a little toward the viewer. */
const hoop = (side, turn) => (x, y, z) => {
  const [cx, cy, cz] = [side * 178, -122, 4]
  const u = (x - cx) * cos(turn) + (z - cz) * sin(turn)
  const q = -(x - cx) * sin(turn) + (z - cz) * cos(turn)
  // A ring of radius 45 in the turned plane, with a wire of radius 7.5 round it.
  return 0.9 * (hypot(hypot(u, y - cy) - 45, q) - 7.5)
}

const shoulders = torso({
  neck: [70, -420, 68],
  shoulder: [310, -505, 96],
  arm: [310, 400, 134],
  chest: [-860, 360, 440, 196],
  rise: 74,
})
function bust(x, y, z) {
  let d = smin(shoulders(x, y, z), limb(x, y, z, 0, -200, -30, 0, -400, -50, 84, 96), 40)
  d = smin(d, ellipsoid(x, y, z, 0, -390, 0, 124, 84, 104), 40)
  // hypot(x, 10) acts as a rounded abs(x): one limb serves both sides, and no sharp crease forms
  // at x 0.
  return smin(d, limb(hypot(x, 10), y, z, 50, -230, -50, 170, -340, -66, 44, 40), 50)
}
// A white blouse with a frill at the neck, and a printed foulard over the shoulders.
const ring = (x, y) => ({ a: atan2(x / 1.4, -y - 190), r: hypot(x / 1.4, y + 190) })
const blouse = (x, y, z) => 0.85 * smax(bust(x, y, z) - 8, 120 - ring(x, y).r, 8)
function frill(x, y, z) {
  const { a, r } = ring(x, y)
  // The whole numbers 19 and 5 let the wave join up where the angle jumps from PI to -PI; a
  // fraction would leave a step in the frill.
  const wave = 11 * sin(a * 19 + sin(a * 5))
  return (
    0.6 * smax(bust(x, y, z) - 34 - wave * max(0, min(1, (r - 104) / 30)), abs(r - 138) - 30, 8)
  )
}
const gathers = folds([
  [-200, -300, -420, -900, 40, 26],
  [-280, -360, -500, -820, 40, 22],
  [210, -300, 400, -900, 40, 26],
  [290, -360, 500, -820, 40, 22],
])
/**
 * The open front is 186 to each side at y -290, about 73 at y -475 and closed from y -660 down.
 * The max keeps a negative number from reaching the fractional power, which would give NaN.
 */
const edge = (x, y) => (abs(x) - 186 * max(0, (y + 660) / 370) ** 1.35) * 0.86
const foulard = (x, y, z) =>
  0.8 * smax(bust(x, y, z) - 24 - 1.3 * gathers(x, y), 30 - edge(x, y), 8)
/** Its ruffled border. */
const ruffle = (x, y, z) => {
  const e = edge(x, y)
  const wave = sin(0.13 * y + 0.8 * sin(0.05 * y))
  // Ripples are strongest at the free edge and die out at e 44. The strip runs from about e -2 to
  // 38, so it covers the foulard's border at e 30.
  return 0.55 * smax(bust(x, y, z) - 26 - 8 * wave * (1 - e / 44), abs(e - 18 + 3 * wave) - 20, 8)
}

/** Three bowed feathers, then a jewel with a star in it, scattered over the cloth. */
function figures(x, y) {
  const [u0, v0] = [abs(x) + 0.3 * gathers(x, y) + 0.2 * y, y - 0.2 * abs(x)]
  const col = Math.floor(u0 / 104)
  const v1 = v0 + (col % 2 ? 52 : 0)
  // Compared with zero rather than 1 because a remainder is -1 for negative cells, and y is
  // negative over the shoulders.
  const odd = (Math.floor(v1 / 104) + col) % 2 !== 0
  const [u, v] = [repeat(u0, 104), repeat(v1, 104)]
  const bowed = (at) => abs(u - at + 0.013 * v * v - 8) - 6.5 * (1 - (v / 39) ** 2) ** 0.6
  // Cells alternate between feathers and a jewel; 9 simply means outside. The test on v comes
  // before bowed, whose fractional power would give NaN beyond 39.
  return {
    feathers: odd && abs(v) < 38 ? min(bowed(0), bowed(-19), bowed(19)) : 9,
    jewels: odd ? 9 : abs(u) + abs(v) - 32,
    stars: odd ? 9 : abs(u) + abs(v) + 2 * min(abs(u), abs(v)) - 19,
  }
}

/** The lips part a little over her teeth. */
function laugh(lit) {
  const ts = [-1, -0.85, -0.7, -0.5, -0.25, 0, 0.25, 0.5, 0.7, 0.85, 1]
  // `drop` fades to nothing at t -1 and 1, so the upper and lower edges meet in the corners. At
  // the middle the dark opening runs from y -140 to -158 and the teeth from -144 to -153.
  const arc = (t, wide, drop) =>
    lit.toView(
      face.front(t * wide, face.mouthY + 1 + 27 * ((t * wide) / 68) ** 2 - drop * (1 - t * t)),
    )
  const shape = (wide, top, drop, fill) =>
    path(
      smooth([
        ...ts.map((t) => arc(t, wide, top)),
        ...[...ts].reverse().map((t) => arc(t, wide, drop)),
      ]),
      fill,
    )
  return shape(67, -3, 15, '#2a0a12') + shape(53, 1, 10, '#ead6bf')
}

/** The plumes of a carnival headdress, as a sun behind her. */
function plumes() {
  let d = ''
  let jewels = ''
  for (let i = -5; i <= 5; i++) {
    const a = i * 0.35
    // Draws each plume as if upright, then turns it by `a` round 540, 780. The tip of the middle
    // one, r 680, lands at 540, 100.
    const at = (r, off) =>
      [540 + r * sin(a) + off * cos(a), 780 - r * cos(a) + off * sin(a)].map(Math.round).join(' ')
    d += `M${at(0, -40)}C${at(260, -50)} ${at(340, -84)} ${at(480, -84)}S${at(620, -50)} ${at(680, 0)}C${at(620, 50)} ${at(600, 84)} ${at(480, 84)}S${at(260, 50)} ${at(0, 40)}Z`
    jewels += `M${at(500, 0)}L${at(545, -26)} ${at(590, 0)} ${at(545, 26)}Z`
  }
  return (
    path(d, '#ff1f8f') +
    `<circle cx="540" cy="780" r="430" fill="#ff1f8f"/>` +
    path(jewels, '#f5b71c')
  )
}

const worn = [
  {
    material: 'wrap',
    distance: dome,
    marks: madras(
      (x, y) => [sash(x, y).u, sash(x, y).v],
      (x, y) => 34 - sash(x, y).r,
    ),
  },
  {
    material: 'band',
    distance: band,
    marks: madras((x, y, z) => [atan2(x, z) * 200, brim(x, y, z)]),
  },
  {
    material: 'ends',
    distance: ends,
    marks: madras((x, y) => {
      // A mark is not told which end was hit, so the side of the knot decides whose axes the
      // threads follow.
      const { up, off } = leaf(x, y, ENDS[x < KNOT[0] ? 0 : 1])
      return [up, off]
    }),
  },
  {
    material: 'knot',
    distance: knot,
    marks: madras((x, y) => [x - KNOT[0] + 64, y - KNOT[1] + 0.3 * (x - KNOT[0]) + 24]),
  },
  { material: 'gold', distance: hoop(-1, 0.5) },
  { material: 'gold', distance: hoop(1, -0.5) },
  { material: 'bust', distance: bust, space: 'body' },
  { material: 'frill', distance: frill, space: 'body' },
  { material: 'blouse', distance: blouse, space: 'body' },
  {
    material: 'foulard',
    distance: foulard,
    space: 'body',
    marks: {
      feathers: (x, y) => figures(x, y).feathers,
      jewels: (x, y) => figures(x, y).jewels,
      stars: (x, y) => figures(x, y).stars,
    },
  },
  { material: 'ruffle', distance: ruffle, space: 'body' },
]

export function draw() {
  const lit = light(face, { yaw: 0.12, pitch: -0.01, roll: -0.06 }, 340, worn)
  // Skin and bust are cut as one shape, so the shading runs on across the neck, which the face
  // gives up at y -330.
  const skin = trace(lit, ['skin', 'bust'], 1.5)
  const temple = trace(lit, 'skin')
  const scarf = trace(lit, 'foulard', 3)
  const silhouette = trace(lit, ['skin', 'eye', 'wrap', 'band', 'ends', 'knot']).outline
  const headwrap = (name) => {
    const length = trace(lit, name)
    return cloth(
      length,
      '#f5b71c',
      print(length, { plum: '#5b1a63', teal: '#0a8f9c', pink: '#e3156f' }),
    )
  }
  const white = (name) =>
    tones(trace(lit, name), ['#5d4a5c', '#9a8795', '#cfc2c4', '#f8f0e4'], [0.16, 0.34, 0.56])

  return svg(
    '#a87708',
    plumes() +
      path(silhouette, '#40161c') +
      complexion(skin, ['#1a0810', '#3c151c', '#6c2b24', '#9c4c2d', '#d48a52'], '#b3154f', 0.55) +
      tones(
        part(temple, 'hair'),
        ['#3d333f', '#7c727a', '#b9b0ae'],
        [0.2, 0.5],
        path(temple.mark('curls'), '#3d333f', 'opacity=".4"'),
        60,
      ) +
      features(lit, face, look) +
      laugh(lit) +
      white('blouse') +
      cloth(
        scarf,
        '#00909f',
        print(scarf, { feathers: '#ff5aa9', jewels: '#f5b71c', stars: '#b5126a' }),
      ) +
      tones(trace(lit, 'ruffle'), ['#4f0a3a', '#8d0f55', '#c9136b', '#f0358d'], [0.16, 0.36, 0.6]) +
      white('frill') +
      ['wrap', 'band', 'ends', 'knot'].map(headwrap).join('') +
      clip('M560 300H1080V1920H560Z', rimLight(silhouette, '#ffb3dc', 960)) +
      tones(
        trace(lit, 'gold', 1),
        ['#7a3f08', '#b87512', '#e2a01e', '#ffd65c', '#fff3bd'],
        [0.14, 0.34, 0.58, 0.84],
      ),
  )
}
