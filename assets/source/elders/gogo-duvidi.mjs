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

const bones = sculptFace({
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
})

// Soft lids, round cheeks pushed up by the smile and a second chin over the bones.
function solid(sx, y, z) {
  const bone = bones.solid(sx, y, z)
  if (bone > 120) return bone
  const x = abs(sx)
  let d = smin(bone, ellipsoid(x, y, z, 100, -92, 100, 62, 66, 70), 44)
  d = smin(d, ellipsoid(x, y, z, 98, -66, 150, 46, 40, 42), 40)
  d = smin(d, ellipsoid(x, y, z, 74, 36, 176, 50, 16, 22), 22)
  d = smin(d, ellipsoid(x, y, z, 30, 22, 188, 20, 24, 20), 24)
  d = smin(d, ellipsoid(x, y, z, 96, -128, 148, 40, 46, 44), 40)
  d = smin(d, ellipsoid(x, y, z, 52, -180, 130, 54, 46, 66), 50)
  d = smin(d, ellipsoid(x, y, z, 76, -152, 178, 24, 26, 22), 26)
  return smin(d, ellipsoid(x, y, z, 0, -240, 124, 84, 30, 58), 30)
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

// The isicholo: a flared crown that leans back from the brow. `rise` runs up its side.
const LEAN = 0.2
const rise = (y, z) => (y - 97) * cos(LEAN) - (z - 190) * sin(LEAN)
const ahead = (y, z) => (y - 97) * sin(LEAN) + (z - 190) * cos(LEAN) + 190
const TALL = 154
function hat(x, y, z) {
  const v = rise(y, z)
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
  return 0.8 * smax(ellipsoid(x, y, z, 136, 62, -4, 54, 66, 84) + bumps, rise(y, z) + 3, 12)
}

// Brass rings, one above the other.
const RINGS = [-284, -304, -325, -347, -370].map((top, i) => [top, 116 + i * 9, 12 + i * 0.6])
const rings = (x, y, z) =>
  0.85 *
  RINGS.reduce(
    (d, [top, r, size]) => min(d, hypot(hypot(x, z + 20) - r, y - top + 0.34 * (z + 20)) - size),
    1e9,
  )

// Distance outward from the opening of the blanket, and the way up along it.
const edge = (x, y) => (abs(x) - 0.5 * (y + 700)) * 0.894
const along = (x, y) => abs(x) * 0.447 + y * 0.894
const BORDER = 104

const gathers = folds([
  [-270, -350, -460, -800, 42, 26],
  [-210, -360, -330, -860, 38, 20],
  [210, -360, 330, -860, 38, 22],
  [270, -350, 460, -800, 42, 28],
])
function blanket(x, y, z) {
  const ax = hypot(x, 10)
  let d = limb(ax, y, z, 80, -400, -70, 320, -510, -70, 78, 112)
  d = smin(d, ellipsoid(x, y, z, 0, -880, -40, 410, 460, 220), 90)
  d = smin(d, limb(ax, y, z, 330, -510, -70, 430, -1000, -20, 112, 160), 60)
  d = smin(d, ellipsoid(x, y, z, 0, -420, -20, 136, 62, 136), 30)
  const e = edge(x, y)
  return d - 1.5 * gathers(x, y) - 10 * max(0, min(1, e / 8)) - 5 * max(0, min(1, (BORDER - e) / 8))
}

// Painted-wall geometry for the border: triangles within triangles, squares on their corners.
const CELL = 92
function wall(x, y) {
  const n = Math.floor(along(x, y) / CELL)
  const q = wrap(along(x, y), CELL) - CELL / 2
  const p = edge(x, y) - BORDER / 2
  const frame = max(abs(p) - 44, abs(q) - 42)
  const triangle = (s) => max(abs(p) * 0.8 + q * 0.6 - s * 0.62, -q - s)
  const diamond = (s) => (abs(p) + abs(q)) * 0.75 - s
  return { odd: n % 2 !== 0, frame, triangle, diamond }
}

function details(c) {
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
    both(
      [
        [40, 10],
        [62, 23],
        [90, 23],
        [120, 6],
      ],
      4.5,
      0.8,
    ) +
    both(
      [
        [46, -21],
        [72, -31],
        [104, -21],
      ],
      4,
      0.5,
    ) +
    both(
      [
        [126, 4],
        [132, 11],
        [141, 15],
      ],
      4,
      0.55,
    ) +
    both(
      [
        [127, -5],
        [134, -6],
        [142, -9],
      ],
      4,
      0.55,
    ) +
    both(
      [
        [54, -36],
        [78, -44],
        [104, -37],
      ],
      3,
      0.35,
    ) +
    both(
      [
        [124, -15],
        [132, -21],
        [140, -29],
      ],
      3.5,
      0.45,
    ) +
    both(
      [
        [84, -156],
        [90, -172],
        [86, -190],
      ],
      4,
      0.4,
    ) +
    c(
      [
        [-80, 74],
        [-40, 81],
        [0, 75],
        [44, 81],
        [80, 73],
      ],
      4,
      0.45,
    ) +
    both(
      [
        [58, -66],
        [80, -88],
        [94, -116],
        [92, -142],
      ],
      5.5,
      0.6,
    ) +
    // far ear
    c(
      [
        [184, -4, -30],
        [180, 2, -6],
        [178, -14, 2],
        [182, -40, -6],
      ],
      5,
      1,
      '#5c291f',
    ) +
    c(
      [
        [-72, -110],
        [-54, -125],
        [-28, -137],
        [0, -139],
        [28, -137],
        [54, -125],
        [72, -110],
      ],
      5.5,
      0.9,
    )
  )
}

/** Evens out the small steps that the grid leaves in the hat's long, nearly level edge. */
function even(outline) {
  return outline.replace(/M[^Z]*Z/g, (ring) => {
    const p = [...ring.matchAll(/Q(\S+) (\S+)/g)].map((m) => [+m[1], +m[2]])
    const at = (i) => p[(i + p.length) % p.length]
    const heading = ([ax, ay], [bx, by]) => atan2(by - ay, bx - ax)
    return smooth(
      p.map((here, i) => {
        const turn = heading(here, at(i + 10)) - heading(at(i - 10), here)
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
  const solids = [
    { material: 'skin', distance: face.solid },
    { material: 'eye', distance: face.eye },
    { material: 'hat', distance: hat },
    { material: 'hair', distance: hair },
    { material: 'rings', distance: rings, space: 'body' },
    { material: 'blanket', distance: blanket, space: 'body' },
  ]
  const pose = { ...CENTRE, yaw: -0.2, pitch: 0.02, roll: 0.06 }
  const onCloth = (at) => ({ on: 'blanket', space: 'body', at })
  const onBorder = (at) =>
    onCloth((x, y) => {
      const w = wall(x, y)
      return max(at(w), w.frame)
    })
  const lit = light(solids, pose, [0, 380, 1080, 1560], 2, {
    lips: { on: 'skin', at: face.lips },
    curls: { on: 'hair', at: (x, y, z) => 12 * curls(x, y, z) },
    ribs: {
      on: 'hat',
      at: (x, y, z) =>
        max(
          abs(wrap(around(x, y, z) * 230, 17) - 8.5) - 2.2,
          62 - rise(y, z),
          rise(y, z) - 128,
          (abs(around(x, y, z) - 0.2) - 1.05) * 90,
        ),
    },
    band: { on: 'hat', at: (x, y, z) => abs(rise(y, z) - 29) - 25 },
    teeth: {
      on: 'hat',
      at: (x, y, z) => {
        const u = abs(wrap(around(x, y, z) * 190, 44) - 22)
        return max(abs(rise(y, z) - 29) - 19, u * 0.85 + (rise(y, z) - 48) * 0.5)
      },
    },
    border: onCloth((x, y) => abs(edge(x, y) - BORDER / 2) - BORDER / 2),
    paper: onBorder((w) => w.frame),
    ink: onBorder((w) => (w.odd ? w.triangle(38) : w.diamond(36))),
    green: onBorder((w) => (w.odd ? w.triangle(30) : 9)),
    blue: onBorder((w) => (w.odd ? 9 : w.diamond(29))),
    red: onBorder((w) => (w.odd ? w.triangle(13) : w.diamond(13))),
    inside: onCloth((x, y) => edge(x, y)),
    stripes: onCloth(
      (x, y) => abs(wrap(edge(x, y) + 0.25 * gathers(x, y) - BORDER, 120) - 60) - 26,
    ),
    warm: onCloth((x, y) => abs(wrap(edge(x, y) + 0.25 * gathers(x, y) - BORDER, 240) - 60) - 6),
    cool: onCloth((x, y) => abs(wrap(edge(x, y) + 0.25 * gathers(x, y) - BORDER, 240) - 180) - 6),
  })
  const skin = trace(lit, 'skin')
  const crown = trace(lit, 'hat')
  const locks = trace(lit, 'hair')
  const brass = trace(lit, 'rings', 0.8)
  const cloth = trace(lit, 'blanket', 3)
  crown.outline = even(crown.outline)
  const silhouette = even(trace(lit, ['skin', 'eye', 'hat', 'hair']).outline)
  const c = (points, width, opacity = 0.7, fill = '#1f0a12') =>
    crease(lit, face, points, width, fill, opacity)
  const grey = ['#4b414f', '#7c737c', '#aaa2a3', '#dcd5cc']

  return svg(
    `<rect width="1080" height="1920" fill="#002b0a"/>
     <path d="M540 60L1130 650 540 1240-50 650Z" fill="#008000"/>
     <path d="M540 126L1064 650 540 1174 16 650Z" fill="#0c0b10"/>
     <path d="M540 148L1042 650 540 1152 38 650Z" fill="#18aa4c"/>` +
      clip(
        cloth.outline,
        `<rect width="1080" height="1920" fill="#10802f"/>` +
          path(cloth.mark('stripes', 0, 0), '#101512') +
          path(cloth.mark('warm', 0, 0), '#e74c3c') +
          path(cloth.mark('cool', 0, 0), '#3498db') +
          path(cloth.mark('border', 0, 0), '#0c0b10') +
          path(cloth.mark('paper', 0, 0), '#f5efe4') +
          path(cloth.mark('ink', 0, 0), '#0c0b10') +
          path(cloth.mark('green', 0, 0), '#2ecc71') +
          path(cloth.mark('blue', 0, 0), '#3498db') +
          path(cloth.mark('red', 0, 0), '#e74c3c') +
          path(cloth.mark('inside'), '#16110f') +
          drape(cloth, { light: null, steps: [0.2, 0.44, 0.6] }),
      ) +
      `<ellipse cx="540" cy="1090" rx="130" ry="60" fill="#16110f"/>` +
      path(silhouette, '#2c1118') +
      tones(
        skin,
        ['#170810', '#34141a', '#5c291f', '#87482a', '#c47d45'],
        [0.15, 0.34, 0.58, 0.84],
        path(skin.mark('lips'), '#7d1f34', 'opacity=".42"'),
      ) +
      tones(locks, grey, [0.12, 0.32, 0.6], path(locks.mark('curls'), '#3a3040', 'opacity=".38"')) +
      eyes(lit, face, trace(lit, 'eye'), {
        white: '#e2cdb4',
        shade: '#8d6a5a',
        lash: '#16080e',
        ring: '#170a0a',
        iris: '#5a2f18',
        spark: '#fff3d8',
      }) +
      brows(
        lit,
        face,
        [
          [32, 47],
          [56, 57],
          [84, 58],
          [108, 46],
        ],
        7,
        ['#7d6c6a', '#aa9c98'],
      ) +
      details(c) +
      tones(
        crown,
        ['#230a0c', '#56190f', '#8f2f18', '#bf4c26'],
        [0.16, 0.36, 0.62],
        path(crown.mark('ribs', 0, 0), '#3a0f0c', 'opacity=".5"') +
          clip(
            crown.mark('band') || 'M0 0',
            `<rect width="1080" height="1920" fill="#f5efe4"/>` +
              path(crown.mark('teeth', 0, 0), '#0c0b10') +
              drape(crown),
          ),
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
