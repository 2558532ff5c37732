import {
  CENTRE,
  brows,
  clip,
  crease,
  curls,
  drape,
  eyes,
  path,
  rimLight,
  svg,
  tones,
  wrap,
} from './kit.mjs'
import { ellipsoid, folds, light, limb, sculptFace, smax, smin } from './sculpt.mjs'
import { smooth, trace } from './trace.mjs'

const { abs, atan2, cos, hypot, max, min, sin } = Math

const POSE = { ...CENTRE, yaw: 0.12, pitch: -0.01, roll: -0.06 }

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
})

// Round apples of the cheeks, lifted by the smile, over a small chin.
function solid(sx, y, z) {
  const bone = bones.solid(sx, y, z)
  if (bone > 120) return bone
  const x = abs(sx)
  let d = smin(bone, ellipsoid(x, y, z, 86, -66, 158, 48, 40, 42), 36)
  d = smin(d, ellipsoid(x, y, z, 56, -92, 180, 26, 26, 24), 26)
  d = smin(d, ellipsoid(x, y, z, 0, -74, 232, 20, 17, 20), 14)
  d = smin(d, ellipsoid(x, y, z, 76, 34, 180, 48, 15, 20), 20)
  d = smin(d, ellipsoid(x, y, z, 84, -138, 152, 42, 50, 44), 44)
  d = smin(d, ellipsoid(x, y, z, 48, -198, 150, 46, 38, 48), 40)
  return max(d, -330 - y)
}
const face = {
  ...bones,
  solid,
  front(x, y) {
    let z = 330
    for (let n = 0; n < 70 && z > -100; n++) {
      const d = solid(x, y, z)
      if (d < 0.4) break
      z -= d * 0.8
    }
    return [x, y, z]
  },
}

const SKIN = ['#1a0810', '#3c151c', '#6c2b24', '#9c4c2d', '#d48a52']

// The headwrap: lengths of cloth that overlap on their way up to a knot, a band, two standing ends.
const KNOT = [-40, 236, 148]
const brim = (x, y, z) => y - 104 - 0.24 * (z - 200) - 0.06 * x
/** Which length of cloth, how far along it (`u`) and across it (`v`), and its overlap. */
function sash(x, y) {
  const [dx, dy] = [x - KNOT[0], KNOT[1] - y]
  const r = hypot(dx, dy)
  const a = atan2(dx, dy) + 0.1 + 0.0012 * r
  const k = abs(a) / 0.52 + 0.5
  const i = Math.floor(k)
  return {
    r,
    u: r + 23 * i,
    v: (k - i - 0.5) * 0.52 * r * Math.sign(a) + 33,
    over: i ? 1 - (k - i) : 1,
  }
}
function dome(x, y, z) {
  const { r, over } = sash(x, y)
  const d = ellipsoid(x, y, z, 0, 146, -22, 194, 158, 238) - 11 * over * min(1, r / 90)
  return 0.7 * smax(d, -brim(x, y, z) + 16, 8)
}
function band(x, y, z) {
  const v = brim(x, y, z)
  const shell = ellipsoid(x, y, z, 0, 110, -12, 190, 182, 236)
  return 0.8 * smax(abs(shell + 2) - 11, abs(v - 20 - 0.03 * x) - 21 - 0.04 * x, 8)
}
const ENDS = [
  [-0.5, 168, 62],
  [0.95, 176, 56],
]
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
const LINES = { teal: [17, 8], plum: [38, 3], pink: [72, 6] }
function madras(name, u, v) {
  const [at, half] = LINES[name]
  return min(abs(wrap(u, CELL) - at), abs(wrap(v, CELL) - at)) - half
}

// Silver curls at the temple.
function hair(sx, y, z) {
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
  return 0.9 * (hypot(hypot(u, y - cy) - 45, q) - 7.5)
}

const RISE = 74
function bust(x, Y, z) {
  const y = Y - RISE
  const ax = hypot(x, 10)
  let d = limb(ax, y, z, 70, -420, -64, 310, -505, -64, 68, 96)
  d = smin(d, ellipsoid(x, y, z, 0, -860, -40, 360, 440, 196), 90)
  d = smin(d, limb(ax, y, z, 310, -505, -64, 400, -1000, -20, 96, 134), 60)
  d = smin(d, limb(x, Y, z, 0, -200, -30, 0, -400, -50, 84, 96), 40)
  d = smin(d, ellipsoid(x, Y, z, 0, -390, 0, 124, 84, 104), 40)
  return smin(d, limb(ax, Y, z, 50, -230, -50, 170, -340, -66, 44, 40), 50)
}
// A white blouse with a frill at the neck, and a printed foulard over the shoulders.
const ring = (x, y) => ({ a: atan2(x / 1.4, -y - 190), r: hypot(x / 1.4, y + 190) })
const blouse = (x, y, z) => 0.85 * smax(bust(x, y, z) - 8, 120 - ring(x, y).r, 8)
function frill(x, y, z) {
  const { a, r } = ring(x, y)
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
const edge = (x, y) => (abs(x) - 186 * max(0, (y + 660) / 370) ** 1.35) * 0.86
const foulard = (x, y, z) =>
  0.8 * smax(bust(x, y, z) - 24 - 1.3 * gathers(x, y), 30 - edge(x, y), 8)
/** Its ruffled border. */
const ruffle = (x, y, z) => {
  const e = edge(x, y)
  const wave = sin(0.13 * y + 0.8 * sin(0.05 * y))
  return 0.55 * smax(bust(x, y, z) - 26 - 8 * wave * (1 - e / 44), abs(e - 18 + 3 * wave) - 20, 8)
}

/** Three bowed feathers, then a jewel with a star in it, scattered over the cloth. */
function print(x, y) {
  const [u0, v0] = [abs(x) + 0.3 * gathers(x, y) + 0.2 * y, y - 0.2 * abs(x)]
  const col = Math.floor(u0 / 104)
  const v1 = v0 + (col % 2 ? 52 : 0)
  const odd = (Math.floor(v1 / 104) + col) % 2 !== 0
  const u = wrap(u0, 104) - 52
  const v = wrap(v1, 104) - 52
  const bowed = (at) => abs(u - at + 0.013 * v * v - 8) - 6.5 * (1 - (v / 39) ** 2) ** 0.6
  return {
    feather: odd && abs(v) < 38 ? min(bowed(0), bowed(-19), bowed(19)) : 9,
    jewel: odd ? 9 : abs(u) + abs(v) - 32,
    star: odd ? 9 : abs(u) + abs(v) + 2 * min(abs(u), abs(v)) - 19,
  }
}

/** The lips part a little over her teeth. */
function laugh(lit) {
  const ts = [-1, -0.85, -0.7, -0.5, -0.25, 0, 0.25, 0.5, 0.7, 0.85, 1]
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

/** Brows, lids, lips' meeting and the lines of seventy years of laughing. */
function features(lit) {
  const c = (points, width, opacity = 0.7, fill = '#2a0b14') =>
    crease(lit, face, points, width, fill, opacity)
  const both = (points, ...more) =>
    [-1, 1]
      .map((s) =>
        c(
          points.map(([x, y]) => [x * s, y]),
          ...more,
        ),
      )
      .join('')
  return (
    brows(
      lit,
      face,
      [
        [30, 46],
        [58, 60],
        [88, 60],
        [114, 44],
      ],
      8,
      ['#4d4046', '#8d7d7b'],
    ) +
    both(
      [
        [38, 8],
        [60, 24],
        [90, 25],
        [122, 10],
      ],
      4.5,
      0.8,
    ) +
    both(
      [
        [46, -20],
        [72, -29],
        [104, -18],
      ],
      4,
      0.5,
    ) +
    both(
      [
        [126, 10],
        [138, 19],
        [150, 24],
      ],
      4,
      0.5,
    ) +
    both(
      [
        [127, 0],
        [141, 2],
        [153, 0],
      ],
      4,
      0.5,
    ) +
    both(
      [
        [54, -64],
        [78, -84],
        [94, -112],
        [94, -138],
      ],
      5,
      0.55,
    ) +
    both(
      [
        [84, -154],
        [89, -168],
        [85, -184],
      ],
      4,
      0.4,
    ) +
    both(
      [
        [56, -34],
        [78, -41],
        [104, -33],
      ],
      3,
      0.35,
    ) +
    c(
      [
        [-70, 78],
        [-30, 85],
        [12, 79],
        [62, 84],
      ],
      4,
      0.4,
    ) +
    c(
      [
        [-190, 26, -34],
        [-186, 34, -12],
        [-180, 10, 4],
        [-180, -24, 4],
      ],
      5,
      0.9,
      SKIN[2],
    ) +
    laugh(lit)
  )
}

/** The plumes of a carnival headdress, as a sun behind her. */
function plumes() {
  let d = ''
  let jewels = ''
  for (let i = -5; i <= 5; i++) {
    const a = i * 0.35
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

export function draw() {
  const solids = [
    { material: 'skin', distance: face.solid },
    { material: 'eye', distance: face.eye },
    { material: 'wrap', distance: dome },
    { material: 'band', distance: band },
    { material: 'ends', distance: ends },
    { material: 'knot', distance: knot },
    { material: 'gold', distance: hoop(-1, 0.5) },
    { material: 'gold', distance: hoop(1, -0.5) },
    { material: 'bust', distance: bust, space: 'body' },
    { material: 'frill', distance: frill, space: 'body' },
    { material: 'blouse', distance: blouse, space: 'body' },
    { material: 'foulard', distance: foulard, space: 'body' },
    { material: 'ruffle', distance: ruffle, space: 'body' },
  ]
  const marks = {
    lips: { on: 'skin', at: face.lips },
    hair: { on: 'skin', at: hair },
    curls: { on: 'skin', at: (x, y, z) => 12 * max(curls(x, y, z), (hair(x, y, z) + 5) / 20) },
    feathers: { on: 'foulard', space: 'body', at: (x, y) => print(x, y).feather },
    jewels: { on: 'foulard', space: 'body', at: (x, y) => print(x, y).jewel },
    stars: { on: 'foulard', space: 'body', at: (x, y) => print(x, y).star },
  }
  for (const name in LINES) {
    marks[`wrap-${name}`] = {
      on: 'wrap',
      at: (x, y) => {
        const { u, v, r } = sash(x, y)
        return max(madras(name, u, v), 34 - r)
      },
    }
    marks[`band-${name}`] = {
      on: 'band',
      at: (x, y, z) => madras(name, atan2(x, z) * 200, brim(x, y, z)),
    }
    marks[`knot-${name}`] = {
      on: 'knot',
      at: (x, y) => madras(name, x - KNOT[0] + 64, y - KNOT[1] + 0.3 * (x - KNOT[0]) + 24),
    }
    marks[`ends-${name}`] = {
      on: 'ends',
      at: (x, y) => {
        const { up, off } = leaf(x, y, ENDS[x < KNOT[0] ? 0 : 1])
        return madras(name, up, off)
      },
    }
  }
  const lit = light(solids, POSE, [0, 340, 1080, 1560], 2, marks)
  const skin = trace(lit, ['skin', 'bust'], 1.5)
  const temple = trace(lit, 'skin')
  const gold = trace(lit, 'gold', 1)
  const cloth = trace(lit, 'foulard', 3)
  const edging = trace(lit, 'ruffle')
  const silhouette = trace(lit, ['skin', 'eye', 'wrap', 'band', 'ends', 'knot']).outline
  const madrasCloth = (name) => {
    const t = trace(lit, name)
    return clip(
      t.outline,
      `<rect width="1080" height="1920" fill="#f5b71c"/>` +
        path(t.mark(`${name}-plum`, 0, 0), '#5b1a63') +
        path(t.mark(`${name}-teal`, 0, 0), '#0a8f9c') +
        path(t.mark(`${name}-pink`, 0, 0), '#e3156f') +
        drape(t),
    )
  }
  const white = (name) =>
    tones(trace(lit, name), ['#5d4a5c', '#9a8795', '#cfc2c4', '#f8f0e4'], [0.16, 0.34, 0.56])

  return svg(
    `<rect width="1080" height="1920" fill="#a87708"/>` +
      plumes() +
      path(silhouette, '#40161c') +
      tones(
        skin,
        SKIN,
        [0.15, 0.34, 0.58, 0.84],
        path(skin.mark('lips'), '#b3154f', 'opacity=".55"'),
      ) +
      clip(
        temple.mark('hair') || 'M0 0',
        `<rect width="1080" height="1920" fill="#3d333f"/>` +
          path(temple.tone(0.2), '#7c727a') +
          path(temple.tone(0.5), '#b9b0ae') +
          path(temple.mark('curls'), '#3d333f', 'opacity=".4"'),
      ) +
      eyes(lit, face, trace(lit, 'eye'), {
        white: '#ecd9c0',
        shade: '#93705f',
        lash: '#1a0a10',
        ring: '#170a0b',
        iris: '#5f3016',
        spark: '#fff3d8',
      }) +
      features(lit) +
      white('blouse') +
      clip(
        cloth.outline,
        `<rect width="1080" height="1920" fill="#00909f"/>` +
          path(cloth.mark('feathers', 0, 0), '#ff5aa9') +
          path(cloth.mark('jewels', 0, 0), '#f5b71c') +
          path(cloth.mark('stars', 0, 0), '#b5126a') +
          drape(cloth),
      ) +
      tones(edging, ['#4f0a3a', '#8d0f55', '#c9136b', '#f0358d'], [0.16, 0.36, 0.6]) +
      white('frill') +
      madrasCloth('wrap') +
      madrasCloth('band') +
      madrasCloth('ends') +
      madrasCloth('knot') +
      clip('M560 300H1080V1920H560Z', rimLight(silhouette, '#ffb3dc', 960)) +
      tones(
        gold,
        ['#7a3f08', '#b87512', '#e2a01e', '#ffd65c', '#fff3bd'],
        [0.14, 0.34, 0.58, 0.84],
      ),
  )
}
