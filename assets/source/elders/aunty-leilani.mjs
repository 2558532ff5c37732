/*
 * Draws a woman's portrait as one SVG. Face, hair, bust and dress are functions of a point in
 * space, negative inside the shape and positive outside; light poses and shades them together, and
 * trace turns each material into flat outlines. Patterns follow the same sign rule and are read
 * from the traced surfaces. The model's y runs upwards while the picture's runs downwards, so
 * hand-drawn pieces such as the shells use different coordinates. In draw, the order of the
 * strings decides what covers what.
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
import { ellipsoid, folds, limb, repeat, sculptFace, smax, smin, torso, wrap } from './sculpt.mjs'
import { light, trace, turn } from './trace.mjs'

const { PI, abs, cos, exp, hypot, max, min, sin } = Math

/**
 * Both light and toHead take this pose, so the hair on the skull turns exactly as far as the face.
 */
const POSE = { yaw: -0.24, pitch: 0.01, roll: 0.02 }
/**
 * The measures share one model space: the skull ends at y 246, the chin lies at -228 and the nose
 * reaches z 243. Hair, lines and the blossoms are placed by hand in that space, so a change here
 * can leave them out of place.
 */
const face = sculptFace({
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
  // Full lids and cheeks, and a broad, rounded tip of the nose.
  flesh: [
    [78, 32, 180, 50, 15, 20, 20],
    [92, -130, 148, 42, 52, 44, 40],
    [92, -62, 154, 44, 38, 40, 34],
    [0, -88, 234, 21, 17, 20, 14],
    [0, -122, 214, 14, 16, 14, 14],
    [56, -208, 158, 46, 36, 40, 40],
  ],
})

/**
 * Points are x,y in the face's own space. The line of the mouth ends at 0,-159 to match mouthY
 * -158, so the two must move together. Lines marked both are written for positive x only.
 */
const look = {
  eyes: { white: '#ead7bd', shade: '#9a7560', lash: '#1a0a10', ring: '#170a0b', iris: '#5a2c12' },
  brows: { line: '30,48 56,57 88,57 116,42', full: 9, colours: ['#332a33', '#6d6468'] },
  ink: '#34120f',
  lines: [
    ['both', '40,8 62,20 92,20 122,3', 4.5, 0.8],
    ['both', '48,-20 74,-28 106,-20', 4, 0.45],
    ['both', '56,-34 80,-41 104,-34', 3, 0.3],
    ['once', '-76,88 -30,94 16,89 66,94', 4, 0.35],
    ['once', '-44,108 -10,112 24,108 50,111', 3.5, 0.25],
    ['both', '84,-170 88,-184 84,-200', 4, 0.35],
    ['both', '126,2 140,8 152,10', 4, 0.5],
    ['both', '127,-7 141,-9 152,-13', 4, 0.5],
    ['both', '56,-76 78,-100 92,-128 92,-154', 5, 0.5],
    ['across', '-69,-135 -53,-146 -28,-156 0,-159', 5.5, 0.9],
  ],
}

const shoulders = torso({
  neck: [70, -420, 70],
  shoulder: [330, -505, 104],
  arm: [330, 420, 144],
  chest: [-870, 390, 450, 200],
  rise: 66,
})
function bust(x, y, z) {
  const d = smin(shoulders(x, y, z), ellipsoid(x, y, z, 0, -390, -10, 120, 80, 100), 40)
  // Taking hypot(x, 10) for x lets one limb serve both sides of the neck. Unlike a plain absolute
  // value it has no sharp corner at x 0, so no crease shows in the middle.
  return smin(d, limb(hypot(x, 10), y, z, 50, -230, -50, 180, -340, -66, 46, 42), 50)
}

// Loose hair, parted a little to one side; it frames the face like a curtain.
const PART = -24
/**
 * Negative below the hair's edge, where the face shows. The edge peaks at y 172 at the parting and
 * drops to 114 at 100 units from it. The parting itself slides from x 0 at y 60 to -24 at y 160.
 */
const curtain = (x, y) => {
  const u = abs(x - PART * max(0, min(1, (y - 60) / 100)))
  return y - 172 + 0.24 * u + 0.0034 * u * u
}
/**
 * Also limits the opening sideways: 139 to each side at y -40, but only 111 at y 160.
 */
const opening = (x, y) => max(curtain(x, y), abs(x) - 139 + 0.0007 * (y + 40) ** 2)
function cap(x, y, z) {
  let d = ellipsoid(x, y, z, 0, 66, -8, 194, 206, 244)
  d = smin(d, ellipsoid(x, y, z, 0, -40, -40, 206, 130, 170), 70)
  // Raises the distance by up to 6 at the parting, which sinks a narrow groove into the hair.
  d += 6 * exp(-(((x - PART) / 8) ** 2))
  // Cuts the face opening out of the cap, but only in front of z 20, so the back of the head stays
  // covered. The blend widens from 10 to 36 between y 40 and 100, for a softer edge at the
  // forehead.
  return smax(d, -max(opening(x, y), 20 - z), 10 + 26 * max(0, min(1, (y - 40) / 60)))
}

// Below the ears it falls in waves: behind one shoulder, over the other.
const sway = (y) => 15 * sin(y * 0.017 + 0.6) + 6 * sin(y * 0.04)
/**
 * Sideways offset from the middle of a lock, zero along its centre. On the right that centre moves
 * from 206 at y -200 to 226 at y -600, before the sway; on the left it stays at -196.
 */
const lock = (x, y) => x - sway(y) - (x > 0 ? 206 - 0.05 * (y + 200) : -196)
function falls(x, y, z) {
  const behind = ellipsoid(x, y, z, 0, -230, -120, 190, 220, 56)
  // The left side ends here with one limb behind the shoulder; the code below shapes only the lock
  // that lies in front.
  if (x < 0) return min(behind, limb(x - sway(y), y, z, -134, 40, -60, -206, -420, -110, 56, 84))
  let d = limb(x - sway(y), y, z, 150, 40, 0, 200, -300, 20, 46, 74)
  // Half the lock's width is 84 at y -330 and about 46 at y -700, where it is cut off.
  const tip = max(abs(lock(x, y)) - 84 + 0.00028 * (y + 330) ** 2, -y - 700)
  // The front lock is a layer 34 units outside the bust, so it follows the shoulder. It starts
  // below y -250 and blends into the limb above.
  d = smin(d, smax(bust(x, y, z) - 34, max(tip, y + 250), 24), 40)
  return min(behind, d)
}

// The head turns, the hair on the shoulders does not; both are one mass.
const { toHead } = turn(POSE)
/** Runs across the strands and is constant along each, from the parting to the tips. */
function comb(x, y, z) {
  const [, v, w] = toHead(x, y, z)
  const t = max(0, min(1, (50 - y) / 190))
  // Smooths the change from head to shoulder: k is 0 above y 50, one half at y -45 and 1 below y
  // -140, with no kink where the strands change direction.
  const k = t * t * (3 - 2 * t)
  const onHead = w - 0.56 * v
  // The sign differs by side so that the strands of the fall continue those of the head.
  return onHead * (1 - k) + (x > 0 ? -1 : 1) * 1.1 * lock(x, y) * k
}
/**
 * Two waves of about 42 and 22 units keep the strands from looking evenly spaced. The result stays
 * within -1.6 and 1.6.
 */
const strand = (q) => sin(q * 0.15) + 0.6 * sin(q * 0.29 + 1)
/**
 * The cap is measured in head space and the falls in body space, then both are joined. The strands
 * move the surface by up to 3.2 units. The factor 0.65 flattens the steeper field that they cause,
 * and leaves the surface at zero where it was.
 */
const hair = (x, y, z) =>
  0.65 * (smin(cap(...toHead(x, y, z)), falls(x, y, z), 50) - 2 * strand(comb(x, y, z)))

/**
 * The folds spread outwards as they descend. The printed pattern reads them too, so it shifts with
 * the cloth.
 */
const gathers = folds([
  [-150, -470, -190, -1000, 40, 18],
  [120, -470, 150, -1000, 40, 18],
  [-260, -420, -380, -900, 40, 22],
  [290, -420, 400, -900, 40, 22],
])
const neckline = (x, y) => hypot(x / 1.5, y + 250) - 158
/**
 * The dress is the bust made 9 units thicker, plus its folds, minus an oval neckline whose lowest
 * point is y -408.
 */
const dress = (x, y, z) => 0.85 * smax(bust(x, y, z) - 9 - gathers(x, y), -neckline(x, y), 8)

/** Bark cloth: painted squares of rays, bars and waves. */
const CELL = 92
function tapa(x, y) {
  const u0 = x + 0.4 * gathers(x, y) + CELL / 2
  // Bends the rows round the body: at x 300 a row lies about 51 units lower than in the middle.
  const v0 = y + 0.26 * hypot(x, 130)
  const [i, j] = [Math.floor(u0 / CELL), Math.floor(v0 / CELL)]
  const [u, v] = [repeat(u0, CELL), repeat(v0, CELL)]
  const [p, q] = [abs(u), abs(v)]
  const frame = CELL / 2 - max(p, q) - 3
  const inside = max(p, q) - 37
  const wedge = min(abs(p - q) * 0.7, p, q)
  // The sign flips at every axis and diagonal, which gives eight wedges, four of them painted. At
  // u 20, v 10 both tests are true and the value is -7, painted; at u 10, v 20 they differ and it
  // is 7, bare.
  const rays = p > q === u * v > 0 ? -wedge : wedge
  const bars = max(p - 27, q - 19, abs(repeat(v + 7, 14)) - 4.5)
  // One wave takes about 46 units, half a square, so it meets itself at the square's edges.
  const swell = abs(repeat(v + 8 * sin(u * 0.136) + 12, 24)) - 5
  // One step sideways adds 1 and one step up adds 2, so touching squares never share a motif and
  // equal ones line up diagonally.
  const kind = wrap(i + 2 * j, 3)
  // The value 9 is simply outside, which leaves that motif out of this square.
  return {
    frame,
    rays: kind === 1 ? max(rays, inside) : 9,
    square: kind === 0 ? abs(max(p, q) - 34) - 3 : 9,
    bars: kind === 0 ? bars : 9,
    swell: kind === 2 ? max(swell, inside) : 9,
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
    // Five petals at 72 degrees close the circle. Each is drawn dark at full size, then lighter,
    // smaller and turned by 7 degrees, so a shaded edge remains on one side.
    d += `<g transform="rotate(${i * 72})">${petal(1, '#cdbfcb')}<g transform="rotate(-7) scale(.95)">${petal(0.9, '#fffaf0')}</g><path d="M0 0C${-0.2 * r} ${-0.2 * r} ${-0.14 * r} ${-0.42 * r} 0 ${-0.55 * r}C${0.14 * r} ${-0.42 * r} ${0.16 * r} ${-0.2 * r} 0 0Z" fill="#ffc42e"/></g>`
  }
  return `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${tilt} 1)">${d}<circle r="${r * 0.09}" fill="#e07a12"/></g>`
}

/** Cowries on a cord. */
function shells() {
  let d = ''
  for (let i = -8; i <= 9; i++) {
    const a = i * 0.142
    // Angle 0 is the lowest point of the cord, at 532, 1110; positive steps climb to the right.
    const [x, y] = [532 + 142 * sin(a), 968 + 142 * cos(a)]
    const r = 21 - 0.05 * i * i
    // Shells past the third on the right take the darker colours, as the side in shade.
    const dark = i > 3
    d += `<g transform="translate(${x.toFixed(1)} ${y.toFixed(1)}) rotate(${((-a * 180) / PI).toFixed(1)})"><ellipse cy="3" rx="${r * 0.66}" ry="${r}" fill="#5a3426"/><ellipse rx="${r * 0.62}" ry="${r * 0.96}" fill="${dark ? '#a98d86' : '#d9c3ad'}"/><ellipse cx="${-r * 0.1}" cy="${-r * 0.1}" rx="${r * 0.48}" ry="${r * 0.8}" fill="${dark ? '#cdb8ac' : '#fff6e4'}"/><path d="M0 ${-r * 0.66}Q${r * 0.24} 0 0 ${r * 0.66}Q${r * 0.02} 0 0 ${-r * 0.66}" fill="#6b3f2c"/></g>`
  }
  return d
}

const worn = [
  {
    material: 'hair',
    distance: hair,
    space: 'body',
    marks: {
      // Painted where strand falls below -0.6, that is in the deeper grooves between strands.
      strands: (x, y, z) => 10 * (strand(comb(x, y, z)) + 0.6),
      silver(x, y, z) {
        // The streaks differ on the two sides of the parting: on the near side a broad one covers
        // comb values 51 to 81 and a thin one -17 to -7, on the other side both are 10 wide.
        const near = toHead(x, y, z)[0] > PART
        const q = comb(x, y, z)
        return min(abs(q - (near ? 66 : 22)) - (near ? 15 : 5), abs(q + (near ? 12 : 50)) - 5)
      },
    },
  },
  { material: 'bust', distance: bust, space: 'body' },
  {
    material: 'dress',
    distance: dress,
    space: 'body',
    marks: {
      frame: (x, y) => tapa(x, y).frame,
      rays: (x, y) => tapa(x, y).rays,
      square: (x, y) => tapa(x, y).square,
      swell: (x, y) => tapa(x, y).swell,
      bars: (x, y) => tapa(x, y).bars,
      trim: (x, y) => neckline(x, y) - 20,
    },
  },
]

export function draw() {
  // One lit scene feeds every trace below, so the outlines of neighbouring materials fit together.
  const lit = light(face, POSE, 400, worn)
  const skin = trace(lit, ['skin', 'bust'], 1.5)
  const locks = trace(lit, 'hair')
  const bark = trace(lit, 'dress', 3)
  const silhouette = trace(lit, ['skin', 'eye', 'hair']).outline
  const dark = ['#14111c', '#292533', '#464050', '#736c7a']
  const silver = ['#4c4654', '#7d7680', '#b5aeb2', '#e8e2de']
  // Three levels separate the four tones of each list; a further colour needs a further level.
  const levels = [0.12, 0.32, 0.62]
  // Projects a point at the side of the head into the picture, so the blossoms stay in the hair
  // when the pose changes.
  const [fx, fy] = lit.toView([176, 66, 40])

  // Hair comes after dress and shells because it falls over the shoulder. The dark silhouette lies
  // under the skin and hair, and fills any gaps between their outlines. The rim of light is
  // clipped to the right side, and the blossoms cover all of it.
  return svg(
    '#002366',
    path(WAVE, '#00ced1') +
      path(silhouette, dark[0]) +
      complexion(skin, ['#1c0a0e', '#451d1a', '#7c4124', '#ad6a35', '#dc9f5d'], '#9c3036', 0.45) +
      features(lit, face, look) +
      cloth(
        bark,
        '#efd6a6',
        print(bark, {
          rays: '#7a3a12',
          square: '#2c2a3c',
          bars: '#c8432f',
          swell: '#2c2a3c',
          frame: '#2c2a3c',
          trim: '#2c2a3c',
        }),
      ) +
      shells() +
      tones(
        locks,
        dark,
        levels,
        tones(part(locks, 'silver'), silver, levels, '', 60) +
          path(locks.mark('strands', 0, 0.6, 420), dark[0], 'opacity=".45"'),
      ) +
      clip('M560 300H1080V1920H700V900H560Z', rimLight(silhouette, '#8ffafa', 1036)) +
      blossom(fx + 22, fy + 58, 44, 40, 0.8) +
      blossom(fx, fy, 62, -10, 0.9),
  )
}
