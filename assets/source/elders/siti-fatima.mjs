import {
  CENTRE,
  brows,
  clip,
  crease,
  drape,
  eyes,
  path,
  rimLight,
  svg,
  tones,
  wrap,
} from './kit.mjs'
import { ellipsoid, folds, light, limb, sculptFace, smax, smin } from './sculpt.mjs'
import { trace } from './trace.mjs'

const { PI, abs, atan2, cos, exp, hypot, max, min, sin } = Math

const bones = sculptFace({
  skullWidth: 150,
  skullTop: 252,
  cheekWidth: 112,
  cheekSize: 42,
  cheekFat: 0.8,
  jowl: 0.3,
  jawWidth: 84,
  jawDrop: -150,
  chinWidth: 18,
  chinY: -236,
  chinSize: 29,
  brow: 12,
  eyeX: 75,
  eyeWidth: 44,
  eyeUpper: 18,
  eyeLower: 9,
  eyeTilt: 0.07,
  noseBridge: 15,
  noseLength: -92,
  noseTip: 20,
  noseOut: 266,
  noseWing: 30,
  noseWingSize: 18,
  mouthY: -168,
  mouthWidth: 58,
  mouthSmile: 13,
  upperLip: 13,
  lowerLip: 18,
  fold: 0.8,
  bag: 0.9,
  earSize: 0.6,
  neck: 84,
})

// Fuller beside the mouth, so that the smile stays even in the shadow.
function solid(sx, y, z) {
  const bone = bones.solid(sx, y, z)
  if (bone > 120) return bone
  const x = abs(sx)
  let d = smin(bone, ellipsoid(x, y, z, 82, -158, 168, 26, 34, 24), 26)
  d = smin(d, ellipsoid(x, y, z, 50, -206, 168, 40, 36, 36), 34)
  return smin(d, ellipsoid(x, y, z, 68, -152, 186, 12, 14, 14), 12)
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

// The opening round the face, and the band that shows above the brow.
const oval = (x, y, cy, a, b) => ellipsoid(x, y, 0, 0, cy, 0, a, b, 1e6)
const rim = (x, y) => oval(x, y, -58, 140, 212)
const under = (x, y, z) => 0.8 * max(solid(x, y, z) - 7, -oval(x, y, -84, 156, 212), 60 - y)

function hood(x, y, z) {
  let d = ellipsoid(x, y, z, 0, 70, -16, 208, 213, 258)
  d = smin(d, limb(x, y, z, 0, -30, -40, 0, -330, -60, 198, 240), 60)
  const r = rim(x, y)
  const side = max(0, min(1, (20 - y) / 160))
  d -= 4 * side * sin(atan2(x, z + 60) * 11 + 0.004 * y)
  d -= 8 * exp(-(((r - 74 - 0.2 * x) / 14) ** 2)) + 5 * exp(-(((r - 108 + 0.34 * x) / 16) ** 2))
  return 0.7 * smax(d, -max(r, 24 - z), 10)
}

const RISE = 70
function shoulders(x, Y, z) {
  const y = Y - RISE
  const ax = hypot(x, 10)
  let d = limb(ax, y, z, 70, -410, -64, 330, -510, -64, 74, 100)
  d = smin(d, ellipsoid(x, y, z, 0, -870, -40, 380, 450, 196), 90)
  return smin(d, limb(ax, y, z, 330, -510, -64, 420, -1000, -20, 100, 140), 60)
}
const gathers = folds([
  [-240, -360, -470, -900, 44, 28],
  [240, -360, 450, -900, 44, 28],
])
const robe = (x, y, z) => 0.85 * (shoulders(x, y, z) - gathers(x, y))

// The end of the scarf passes under the chin and is pinned on one shoulder, where its pleats meet.
const PIN = [236, -330]
const pleats = (x, y) => {
  const [u, v] = [PIN[0] - x, PIN[1] - y]
  const l = hypot(u, v)
  return 5 * max(0, min(1, (l - 50) / 200)) * sin(atan2(v, u) * 15 + 0.0035 * l + 1)
}
const slope = (x, y) => [(x + 60) * 0.94 + (y + 200) * 0.34, (y + 200) * 0.94 - (x + 60) * 0.34]
const hem = (x, y) => {
  const [u, v] = slope(x, y)
  return hypot(u / 1.25, v) - 330
}
function mantle(x, y, z) {
  let d = limb(x, y, z, 0, -190, -40, 0, -420, -50, 150, 212)
  d = smin(d, shoulders(x, y, z) - 22, 90)
  return 0.65 * smax(d - pleats(x, y), hem(x, y), 12)
}

/** Two squares laid over each other. */
const star8 = (u, v, r) => min(max(abs(u), abs(v)), (abs(u) + abs(v)) * 0.7071) - r

const STAR = (cx, cy, r) => {
  let d = ''
  for (let i = 0; i < 16; i++) {
    const a = (i * PI) / 8
    const k = i % 2 ? r * 0.7654 : r
    d += `${i ? 'L' : 'M'}${cx + k * sin(a)} ${cy - k * cos(a)}`
  }
  return d + 'Z'
}

export function draw() {
  const solids = [
    { material: 'skin', distance: face.solid },
    { material: 'eye', distance: face.eye },
    { material: 'under', distance: under },
    { material: 'scarf', distance: hood },
    { material: 'scarf', distance: mantle, space: 'body' },
    { material: 'robe', distance: robe, space: 'body' },
  ]
  const pose = { ...CENTRE, yaw: -0.18, pitch: 0.02, roll: 0.01 }
  const lit = light(solids, pose, [0, 400, 1080, 1560], 2, {
    lips: { on: 'skin', at: face.lips },
    hem: { on: 'scarf', at: (x, y) => min(abs(rim(x, y) - 6) - 4, abs(rim(x, y) - 42) - 3) },
    stars: {
      on: 'scarf',
      at: (x, y) => {
        const a = atan2(x / 138, (y + 58) / 214)
        const u = wrap((a * 26) / PI, 2) - 1
        const v = rim(x, y) - 24
        return max(star8(u * 20, v, 9.5), 3.4 - hypot(u * 20, v))
      },
    },
    edge: {
      on: 'scarf',
      space: 'body',
      at: (x, y) => max(y + 250, min(abs(hem(x, y) + 10) - 4, abs(hem(x, y) + 64) - 3)),
    },
    knots: {
      on: 'scarf',
      space: 'body',
      at: (x, y) => {
        const [p, q] = slope(x, y)
        const u = wrap(atan2(p / 1.25, -q) * 340, 52) - 26
        const v = hem(x, y) + 37
        return max(star8(u, v, 14), 5 - hypot(u, v), y + 250)
      },
    },
    lattice: {
      on: 'robe',
      space: 'body',
      at: (x, y) => {
        const [u, v] = [wrap(x, 88) - 44, wrap(y + x * 0.06, 88) - 44]
        return min(abs(star8(u, v, 31)) - 2.6, star8(u, v, 9))
      },
    },
  })
  const skin = trace(lit, 'skin')
  const band = trace(lit, 'under')
  const veil = trace(lit, 'scarf', 2)
  const cloth = trace(lit, 'robe', 3)
  const silhouette = trace(lit, ['skin', 'eye', 'under', 'scarf']).outline
  const c = (points, width, opacity = 0.65, fill = '#32150f') =>
    crease(lit, face, points, width, fill, opacity)

  return svg(
    `<rect width="1080" height="1920" fill="#00401f"/>
     <path d="${STAR(540, 684, 545)}" fill="#ffd700"/>` +
      clip(
        cloth.outline,
        `<rect width="1080" height="1920" fill="#06231a"/>` +
          path(cloth.mark('lattice', 0, 0), '#e8b71a') +
          drape(cloth),
      ) +
      path(silhouette, '#003a1c') +
      tones(
        skin,
        ['#1e0d0e', '#50291f', '#96603c', '#c08855', '#e6ba86'],
        [0.15, 0.34, 0.58, 0.84],
        path(skin.mark('lips'), '#9a2f3a', 'opacity=".45"'),
      ) +
      eyes(lit, face, trace(lit, 'eye'), {
        white: '#ecdcc4',
        shade: '#9c7a64',
        lash: '#12070c',
        ring: '#150909',
        iris: '#5c3315',
        spark: '#fff3d8',
      }) +
      brows(
        lit,
        face,
        [
          [22, 40],
          [50, 51],
          [84, 52],
          [108, 41],
        ],
        11,
        ['#54464a', '#8f8082'],
      ) +
      details(c) +
      clip(band.outline, `<rect width="1080" height="1920" fill="#f5ecd8"/>` + drape(band)) +
      clip(
        veil.outline,
        `<rect width="1080" height="1920" fill="#007a3d"/>` +
          sweep() +
          path(veil.mark('hem', 0, 0), '#ffd700') +
          path(veil.mark('stars', 0, 0), '#ffd700') +
          path(veil.mark('edge', 0, 0), '#ffd700') +
          path(veil.mark('knots', 0, 0), '#ffd700') +
          drape(veil),
      ) +
      rimLight(silhouette, '#fff3b0', 1030) +
      brooch(),
  )
}

/** The folds that swing from the pin to the other shoulder. */
function sweep() {
  const flat = { toView: (point) => point }
  const stroke = (points, width, fill, opacity) =>
    crease(
      flat,
      null,
      points.map(([x, y]) => [x, y, 0]),
      width,
      fill,
      opacity,
    )
  const dark = '#052c1a'
  return [
    [
      [764, 1062],
      [700, 1096],
      [610, 1122],
      [520, 1118],
      [430, 1080],
      [372, 1012],
    ],
    [
      [764, 1078],
      [690, 1128],
      [590, 1152],
      [480, 1140],
      [380, 1092],
      [300, 1046],
    ],
    [
      [766, 1096],
      [690, 1158],
      [580, 1186],
      [450, 1172],
      [330, 1122],
      [226, 1062],
    ],
  ]
    .map(
      (line, i) =>
        stroke(line, 20 - 2 * i, dark, 0.6) +
        stroke(
          line.slice(1).map(([x, y]) => [x - 4, y - 15]),
          9,
          '#4fbf80',
          0.5,
        ),
    )
    .join('')
}

function brooch() {
  const [x, y] = [CENTRE.cx + PIN[0], CENTRE.cy - PIN[1]]
  return (
    path(STAR(x, y, 27), '#7a5200') +
    path(STAR(x - 1, y - 2, 24), '#ffd700') +
    `<circle cx="${x - 1}" cy="${y - 2}" r="9" fill="#0b6e5a"/><circle cx="${x - 4}" cy="${y - 5}" r="3" fill="#bff3e2"/>`
  )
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
        [38, 10],
        [62, 25],
        [90, 25],
        [120, 8],
      ],
      4.5,
      0.8,
    ) +
    both(
      [
        [44, -22],
        [70, -31],
        [102, -23],
      ],
      3.5,
      0.45,
    ) +
    both(
      [
        [126, 4],
        [138, 9],
        [148, 10],
      ],
      3.5,
      0.4,
    ) +
    both(
      [
        [52, -35],
        [76, -42],
        [100, -36],
      ],
      3,
      0.3,
    ) +
    both(
      [
        [126, -6],
        [138, -8],
        [147, -13],
      ],
      3.5,
      0.4,
    ) +
    both(
      [
        [68, -180],
        [74, -196],
        [70, -212],
      ],
      4,
      0.35,
    ) +
    both(
      [
        [52, -96],
        [70, -118],
        [82, -142],
        [84, -164],
      ],
      4.5,
      0.45,
    ) +
    c(
      [
        [-56, -154],
        [-44, -162],
        [-22, -168],
        [0, -169],
        [22, -168],
        [44, -162],
        [56, -154],
      ],
      5,
      0.85,
    )
  )
}
