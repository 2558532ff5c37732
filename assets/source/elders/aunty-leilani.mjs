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

const { PI, abs, cos, exp, hypot, max, min, sin } = Math

const POSE = { ...CENTRE, yaw: -0.24, pitch: 0.01, roll: 0.02 }
const SKIN = ['#1c0a0e', '#451d1a', '#7c4124', '#ad6a35', '#dc9f5d']

const bones = sculptFace({
  skullWidth: 162,
  skullTop: 246,
  cheekWidth: 122,
  cheekSize: 46,
  cheekFat: 1.1,
  jowl: 0.6,
  jawWidth: 94,
  jawDrop: -156,
  chinWidth: 16,
  chinY: -228,
  chinSize: 29,
  brow: 5,
  eyeX: 80,
  eyeWidth: 44,
  eyeUpper: 18,
  eyeLower: 8,
  eyeTilt: 0.06,
  noseBridge: 14,
  noseLength: -76,
  noseTip: 24,
  noseOut: 243,
  noseWing: 37,
  noseWingSize: 18,
  mouthY: -158,
  mouthWidth: 66,
  mouthSmile: 22,
  upperLip: 17,
  lowerLip: 21,
  fold: 1,
  bag: 1,
  neck: 90,
})

// Full lids and cheeks, and a broad, rounded tip of the nose.
function solid(sx, y, z) {
  const bone = bones.solid(sx, y, z)
  if (bone > 120) return bone
  const x = abs(sx)
  let d = smin(bone, ellipsoid(x, y, z, 78, 32, 180, 50, 15, 20), 20)
  d = smin(d, ellipsoid(x, y, z, 92, -130, 148, 42, 52, 44), 40)
  d = smin(d, ellipsoid(x, y, z, 92, -62, 154, 44, 38, 40), 34)
  d = smin(d, ellipsoid(x, y, z, 0, -88, 234, 21, 17, 20), 14)
  d = smin(d, ellipsoid(x, y, z, 0, -122, 214, 14, 16, 14), 14)
  return smin(d, ellipsoid(x, y, z, 56, -208, 158, 46, 36, 40), 40)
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

/** Brows, lids, the meeting of the lips and a few lines. */
function features(lit) {
  const c = (points, width, opacity = 0.65, fill = '#34120f') =>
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
        [30, 48],
        [56, 57],
        [88, 57],
        [116, 42],
      ],
      9,
      ['#332a33', '#6d6468'],
    ) +
    both(
      [
        [40, 8],
        [62, 20],
        [92, 20],
        [122, 3],
      ],
      4.5,
      0.8,
    ) +
    both(
      [
        [48, -20],
        [74, -28],
        [106, -20],
      ],
      4,
      0.45,
    ) +
    both(
      [
        [56, -34],
        [80, -41],
        [104, -34],
      ],
      3,
      0.3,
    ) +
    c(
      [
        [-76, 88],
        [-30, 94],
        [16, 89],
        [66, 94],
      ],
      4,
      0.35,
    ) +
    c(
      [
        [-44, 108],
        [-10, 112],
        [24, 108],
        [50, 111],
      ],
      3.5,
      0.25,
    ) +
    both(
      [
        [84, -170],
        [88, -184],
        [84, -200],
      ],
      4,
      0.35,
    ) +
    both(
      [
        [126, 2],
        [140, 8],
        [152, 10],
      ],
      4,
      0.5,
    ) +
    both(
      [
        [127, -7],
        [141, -9],
        [152, -13],
      ],
      4,
      0.5,
    ) +
    both(
      [
        [56, -76],
        [78, -100],
        [92, -128],
        [92, -154],
      ],
      5,
      0.5,
    ) +
    c(
      [
        [-69, -135],
        [-53, -146],
        [-28, -156],
        [0, -159],
        [28, -156],
        [53, -146],
        [69, -135],
      ],
      5.5,
      0.9,
    )
  )
}

const RISE = 66
function bust(x, Y, z) {
  const y = Y - RISE
  const ax = hypot(x, 10)
  let d = limb(ax, y, z, 70, -420, -64, 330, -505, -64, 70, 104)
  d = smin(d, ellipsoid(x, y, z, 0, -870, -40, 390, 450, 200), 90)
  d = smin(d, limb(ax, y, z, 330, -505, -64, 420, -1000, -20, 104, 144), 60)
  d = smin(d, ellipsoid(x, Y, z, 0, -390, -10, 120, 80, 100), 40)
  return smin(d, limb(ax, Y, z, 50, -230, -50, 180, -340, -66, 46, 42), 50)
}

// Loose hair, parted a little to one side; it frames the face like a curtain.
const PART = -24
const curtain = (x, y) => {
  const u = abs(x - PART * max(0, min(1, (y - 60) / 100)))
  return y - 172 + 0.24 * u + 0.0034 * u * u
}
const opening = (x, y) => max(curtain(x, y), abs(x) - 139 + 0.0007 * (y + 40) ** 2)
function cap(x, y, z) {
  let d = ellipsoid(x, y, z, 0, 66, -8, 194, 206, 244)
  d = smin(d, ellipsoid(x, y, z, 0, -40, -40, 206, 130, 170), 70)
  d += 6 * exp(-(((x - PART) / 8) ** 2))
  return smax(d, -max(opening(x, y), 20 - z), 10 + 26 * max(0, min(1, (y - 40) / 60)))
}

// Below the ears it falls in waves: behind one shoulder, over the other.
const sway = (y) => 15 * sin(y * 0.017 + 0.6) + 6 * sin(y * 0.04)
const lock = (x, y) => x - sway(y) - (x > 0 ? 206 - 0.05 * (y + 200) : -196)
function falls(x, y, z) {
  const behind = ellipsoid(x, y, z, 0, -230, -120, 190, 220, 56)
  if (x < 0) return min(behind, limb(x - sway(y), y, z, -134, 40, -60, -206, -420, -110, 56, 84))
  let d = limb(x - sway(y), y, z, 150, 40, 0, 200, -300, 20, 46, 74)
  const tip = max(abs(lock(x, y)) - 84 + 0.00028 * (y + 330) ** 2, -y - 700)
  d = smin(d, smax(bust(x, y, z) - 34, max(tip, y + 250), 24), 40)
  return min(behind, d)
}

// The head turns, the hair on the shoulders does not; both are one mass.
const [cyw, syw, cp, sp, cr, sr] = [POSE.yaw, POSE.pitch, POSE.roll].flatMap((a) => [
  cos(a),
  sin(a),
])
function toHead(x, y, z) {
  const [x1, y1] = [x * cr + y * sr, y * cr - x * sr]
  const z2 = z * cp - y1 * sp
  return [x1 * cyw - z2 * syw, y1 * cp + z * sp, x1 * syw + z2 * cyw]
}
/** Runs across the strands and is constant along each, from the parting to the tips. */
function comb(x, y, z) {
  const [, v, w] = toHead(x, y, z)
  const t = max(0, min(1, (50 - y) / 190))
  const k = t * t * (3 - 2 * t)
  const onHead = w - 0.56 * v
  return onHead * (1 - k) + (x > 0 ? -1 : 1) * 1.1 * lock(x, y) * k
}
const strand = (q) => sin(q * 0.15) + 0.6 * sin(q * 0.29 + 1)
const hair = (x, y, z) =>
  0.65 * (smin(cap(...toHead(x, y, z)), falls(x, y, z), 50) - 2 * strand(comb(x, y, z)))

const gathers = folds([
  [-150, -470, -190, -1000, 40, 18],
  [120, -470, 150, -1000, 40, 18],
  [-260, -420, -380, -900, 40, 22],
  [290, -420, 400, -900, 40, 22],
])
const neckline = (x, y) => hypot(x / 1.5, y + 250) - 158
const dress = (x, y, z) => 0.85 * smax(bust(x, y, z) - 9 - gathers(x, y), -neckline(x, y), 8)

/** Bark cloth: painted squares of rays, bars and waves. */
const CELL = 92
function tapa(x, y) {
  const u0 = x + 0.4 * gathers(x, y) + CELL / 2
  const v0 = y + 0.26 * hypot(x, 130)
  const [i, j] = [Math.floor(u0 / CELL), Math.floor(v0 / CELL)]
  const u = wrap(u0, CELL) - CELL / 2
  const v = wrap(v0, CELL) - CELL / 2
  const [p, q] = [abs(u), abs(v)]
  const frame = CELL / 2 - max(p, q) - 3
  const inside = max(p, q) - 37
  const wedge = min(abs(p - q) * 0.7, p, q)
  const rays = p > q === u * v > 0 ? -wedge : wedge
  const bars = max(p - 27, q - 19, abs(wrap(v + 7, 14) - 7) - 4.5)
  const swell = abs(wrap(v + 8 * sin(u * 0.136) + 12, 24) - 12) - 5
  return {
    kind: wrap(i + 2 * j, 3),
    frame,
    rays: max(rays, inside),
    square: abs(max(p, q) - 34) - 3,
    bars,
    swell: max(swell, inside),
  }
}

const WAVE =
  'M-40 1190C80 1080 150 930 205 740C290 440 400 190 640 160C840 138 980 260 1004 420C1016 510 986 584 930 632C940 530 900 450 836 456C776 464 768 590 800 720C840 870 960 970 1120 1010V1920H-40Z'

/** A frangipani blossom, drawn by hand. */
function blossom(x, y, r, turn, tilt) {
  let d = ''
  for (let i = 0; i < 5; i++) {
    const petal = (k, fill) =>
      `<path d="M0 0C${-0.5 * r * k} ${-0.3 * r} ${-0.52 * r * k} ${-0.95 * r} ${0.04 * r} ${-r}C${0.5 * r * k} ${-0.95 * r} ${0.42 * r * k} ${-0.35 * r} 0 0Z" fill="${fill}"/>`
    d += `<g transform="rotate(${i * 72})">${petal(1, '#cdbfcb')}<g transform="rotate(-7) scale(.95)">${petal(0.9, '#fffaf0')}</g><path d="M0 0C${-0.2 * r} ${-0.2 * r} ${-0.14 * r} ${-0.42 * r} 0 ${-0.55 * r}C${0.14 * r} ${-0.42 * r} ${0.16 * r} ${-0.2 * r} 0 0Z" fill="#ffc42e"/></g>`
  }
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${tilt} 1)">${d}<circle r="${r * 0.09}" fill="#e07a12"/></g>`
}

/** Cowries on a cord. */
function shells() {
  let d = ''
  for (let i = -8; i <= 9; i++) {
    const a = i * 0.142
    const [x, y] = [532 + 142 * sin(a), 968 + 142 * cos(a)]
    const r = 21 - 0.05 * i * i
    const dark = i > 3
    d += `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${((-a * 180) / PI).toFixed(1)})"><ellipse cy="3" rx="${r * 0.66}" ry="${r}" fill="#5a3426"/><ellipse rx="${r * 0.62}" ry="${r * 0.96}" fill="${dark ? '#a98d86' : '#d9c3ad'}"/><ellipse cx="${-r * 0.1}" cy="${-r * 0.1}" rx="${r * 0.48}" ry="${r * 0.8}" fill="${dark ? '#cdb8ac' : '#fff6e4'}"/><path d="M0 ${-r * 0.66}Q${r * 0.24} 0 0 ${r * 0.66}Q${r * 0.02} 0 0 ${-r * 0.66}" fill="#6b3f2c"/></g>`
  }
  return d
}

export function draw() {
  const solids = [
    { material: 'skin', distance: face.solid },
    { material: 'eye', distance: face.eye },
    { material: 'hair', distance: hair, space: 'body' },
    { material: 'bust', distance: bust, space: 'body' },
    { material: 'dress', distance: dress, space: 'body' },
  ]
  const cloth = (at) => ({ on: 'dress', space: 'body', at: (x, y) => at(tapa(x, y)) })
  const lit = light(solids, POSE, [0, 400, 1080, 1560], 2, {
    lips: { on: 'skin', at: face.lips },
    strands: { on: 'hair', space: 'body', at: (...p) => 10 * (strand(comb(...p)) + 0.6) },
    silver: {
      on: 'hair',
      space: 'body',
      at: (...p) => {
        const near = toHead(...p)[0] > PART
        const q = comb(...p)
        return min(abs(q - (near ? 66 : 22)) - (near ? 15 : 5), abs(q + (near ? 12 : 50)) - 5)
      },
    },
    frame: cloth((t) => t.frame),
    rays: cloth((t) => (t.kind === 1 ? t.rays : 9)),
    square: cloth((t) => (t.kind ? 9 : t.square)),
    swell: cloth((t) => (t.kind === 2 ? t.swell : 9)),
    bars: cloth((t) => (t.kind ? 9 : t.bars)),
    trim: { on: 'dress', space: 'body', at: (x, y) => neckline(x, y) - 20 },
  })
  const skin = trace(lit, ['skin', 'bust'], 1.5)
  const locks = trace(lit, 'hair')
  const tapaCloth = trace(lit, 'dress', 3)
  const silhouette = trace(lit, ['skin', 'eye', 'hair']).outline
  const dark = ['#14111c', '#292533', '#464050', '#736c7a']
  const silver = ['#4c4654', '#7d7680', '#b5aeb2', '#e8e2de']
  const streaks = clip(
    locks.mark('silver') || 'M0 0',
    `<rect width="1080" height="1920" fill="${silver[0]}"/>` +
      [0.12, 0.32, 0.62].map((l, i) => path(locks.tone(l), silver[i + 1])).join(''),
  )
  const [fx, fy] = lit.toView([176, 66, 40])

  return svg(
    `<rect width="1080" height="1920" fill="#002366"/>` +
      path(WAVE, '#00ced1') +
      path(silhouette, dark[0]) +
      tones(
        skin,
        SKIN,
        [0.15, 0.34, 0.58, 0.84],
        path(skin.mark('lips'), '#9c3036', 'opacity=".45"'),
      ) +
      eyes(lit, face, trace(lit, 'eye'), {
        white: '#ead7bd',
        shade: '#9a7560',
        lash: '#1a0a10',
        ring: '#170a0b',
        iris: '#5a2c12',
        spark: '#fff3d8',
      }) +
      features(lit) +
      clip(
        tapaCloth.outline,
        `<rect width="1080" height="1920" fill="#efd6a6"/>` +
          path(tapaCloth.mark('rays', 0, 0), '#7a3a12') +
          path(tapaCloth.mark('square', 0, 0), '#2c2a3c') +
          path(tapaCloth.mark('bars', 0, 0), '#c8432f') +
          path(tapaCloth.mark('swell', 0, 0), '#2c2a3c') +
          path(tapaCloth.mark('frame', 0, 0), '#2c2a3c') +
          path(tapaCloth.mark('trim', 0, 0), '#2c2a3c') +
          drape(tapaCloth),
      ) +
      shells() +
      tones(
        locks,
        dark,
        [0.12, 0.32, 0.62],
        streaks + path(locks.mark('strands', 0, 0.6, 420), dark[0], 'opacity=".45"'),
      ) +
      clip('M560 300H1080V1920H700V900H560Z', rimLight(silhouette, '#8ffafa', 1036)) +
      blossom(fx + 22, fy + 58, 44, 40, 0.8) +
      blossom(fx, fy, 62, -10, 0.9),
  )
}
