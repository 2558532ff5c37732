/*
 * Builds a layered vector portrait in front of a snowy mountain. The hair, headband, beaded collar
 * and draped cloth are distance functions, below zero inside, with marks of the same sign for
 * their patterns. The draw function lights them with the sculpted head, traces them by material
 * name and joins the painted shapes from back to front. The hair function is shared: the face
 * takes it as its beard and afro uses it to cut its volume, so a change there affects both.
 */
import { cloth, complexion, features, path, print, rimLight, svg, tones } from './kit.mjs'
import { curls, ellipsoid, folds, repeat, sculptFace, smax, torso, wrap } from './sculpt.mjs'
import { light, trace } from './trace.mjs'

const { abs, atan2, hypot, max, min, sin } = Math

// Below zero where hair grows: above the brow, before the ear and down to the nape.
function hair(sx, y, z) {
  const x = abs(sx)
  // The hairline falls toward the temples: about 136 at the middle and 102 at x 100, with a ripple
  // of 2.
  const line = 136 - 0.0034 * x * x + 2 * sin(x * 0.12)
  const front = line - y
  const side = max(z - 62 + 0.25 * (y - 60), 34 - y, 90 - x)
  const nape = max(z + 52, -70 - y)
  return min(front, side, nape) + 1.5 * sin(x * 0.33 + y * 0.21)
}

function afro(x, y, z) {
  const bumps =
    5 * sin(x * 0.13 + 1.3 * sin(y * 0.07)) * sin(y * 0.15 + z * 0.11 + 0.8 * sin(x * 0.05))
  // The ellipsoid gives the volume and the hair function cuts away what would cover the face.
  // Taking 4 off lets the mass spread slightly past the hairline.
  return smax(ellipsoid(x, y, z, 0, 104, -22, 204, 196, 238) + bumps, hair(x, y, z) - 4, 26)
}

const face = sculptFace({
  skullWidth: 158,
  skullTop: 250,
  cheekWidth: 116,
  cheekSize: 46,
  cheekFat: 1.05,
  jowl: 0.9,
  jawWidth: 88,
  jawDrop: -146,
  chinWidth: 18,
  chinY: -226,
  chinSize: 28,
  brow: 12,
  eyeX: 75,
  eyeWidth: 41,
  eyeUpper: 16,
  eyeLower: 9,
  eyeTilt: 0.1,
  noseBridge: 14,
  noseLength: -78,
  noseTip: 24,
  noseOut: 252,
  noseWing: 34,
  noseWingSize: 22,
  mouthY: -156,
  mouthWidth: 66,
  mouthSmile: 19,
  upperLip: 15,
  lowerLip: 19,
  fold: 1.7,
  bag: 1.4,
  neck: 90,
  beard: hair,
  beardDepth: 0,
})

const look = {
  eyes: { white: '#e6d2b8', shade: '#93705f', lash: '#1a0a10', ring: '#1a0b0b', iris: '#6a3719' },
  brows: { line: '26,42 52,49 82,50 108,40', full: 10, colours: ['#85746f', '#b3a59f'] },
  ink: '#2a0d14',
  lines: [
    ['both', '40,10 62,22 88,23 118,6', 4.5, 0.8],
    // bags, crow's feet
    ['both', '44,-22 70,-32 102,-23', 4, 0.55],
    ['both', '54,-36 76,-43 100,-38', 3, 0.35],
    ['both', '124,6 138,13 152,16', 4, 0.6],
    ['both', '125,-3 140,-3 154,-6', 4, 0.6],
    ['both', '122,-12 134,-19 146,-28', 3.5, 0.5],
    // laugh lines, and the smaller one they push outward
    ['both', '54,-80 74,-104 88,-134 88,-160', 5, 0.6],
    ['both', '104,-112 112,-134 110,-158', 3.5, 0.35],
    ['both', '74,-170 78,-186 74,-204', 4, 0.45],
    // forehead
    ['once', '-84,78 -40,86 0,80 44,87 84,77', 4, 0.45],
    ['once', '-64,98 -24,104 14,99 60,104', 3.5, 0.4],
    ['across', '-68,-137 -52,-149 -28,-156 0,-157', 5, 0.9],
    // throat
    ['once', '-60,-300 -10,-314 50,-304', 4, 0.4],
  ],
}

/**
 * Zero along the middle of the band, which slopes down toward the back: y 122 at z 180, but 82 at
 * z -220.
 */
const bandAt = (x, y, z) => y - 122 - 0.1 * (z - 180)
function band(x, y, z) {
  // Shares its centre with the skull in sculptFace, whose radii here are 158, 184 and 226. These
  // are 7 or 8 larger, so the band wraps just outside it; keep them in step when the skull
  // changes.
  const shell = abs(ellipsoid(x, y, z, 0, 66, 2, 165, 192, 234)) - 5
  return smax(shell, abs(bandAt(x, y, z)) - 17, 4)
}

// Broad beaded collars, one on the other.
const ring = (x, z) => hypot(x, (z - 10) * 1.15)
function collar(x, y, z) {
  const r = ring(x, z)
  // The collar falls away outward and forward. At z 0 its middle drops from -268 at ring 110 to
  // about -344 at ring 322.
  const top = -268 - 0.36 * (r - 110) - 0.42 * z
  return 0.7 * smax(abs(y - top) - 7, max(r - 322, 90 - r), 4)
}

const gathers = folds([
  [-250, -420, -420, -900, 40, 24],
  [-360, -420, -520, -800, 40, 26],
  [-200, -560, -60, -1000, 40, 24],
  [60, -560, 30, -1000, 38, 20],
  [330, -400, 60, -900, 44, 28],
  [370, -420, 240, -900, 36, 24],
  [400, -420, 460, -900, 36, 24],
])
const shoulders = torso({
  neck: [70, -400, 70],
  shoulder: [330, -480, 96],
  arm: [340, 420, 140],
  chest: [-860, 370, 440, 190],
  back: -60,
})
const shuka = (x, y, z) => shoulders(x, y, z) - gathers(x, y)

// Kikoi: a broad band, a fine one, a broad one.
const kikoi = (x, y) => wrap((x * 0.82 - y * 0.57 + 10 * sin(y * 0.012)) / 15, 12)

/**
 * Left open at the bottom; draw adds the lines that close it. Its nine summit points recur at the
 * start of the snow path, so move them in both.
 */
const MOUNTAIN =
  'M-40 850C60 760 120 560 214 408L286 346 352 362 428 322 520 338 606 314 690 342 770 326 862 398C950 560 1010 740 1120 830'
const SNOW =
  'M214 408L286 346 352 362 428 322 520 338 606 314 690 342 770 326 862 398Q892 452 918 508L846 470 796 560 730 462 668 520 600 510 528 520 458 510 392 536 330 468 268 556 226 486 158 516Q186 456 214 408Z'

/**
 * One colour for each ring, from the neck outward. Spreading this array and the mapped marks gives
 * both the keys 0 to 10, which pairs ring and colour by index.
 */
const BEADS = [
  '#f7efe2',
  '#dc143c',
  '#1e90ff',
  '#f7efe2',
  '#ff8a1f',
  '#dc143c',
  '#f7efe2',
  '#0f5fc4',
  '#ffc93c',
  '#dc143c',
  '#f7efe2',
]

/**
 * Rings are 21 units wide, so 11 of them run from 92 to 323 and fill the collar's span of 90 to
 * 322.
 */
const row = (x, z) => (ring(x, z) - 92) / 21
const spoke = (x, z) => repeat(atan2(x, z - 10) + 0.16, 0.62)

const worn = [
  {
    material: 'afro',
    distance: afro,
    marks: {
      // The second term thins the curls out toward the upper part of the hair and ends them at y
      // 205 in the middle. For positive x the limit is higher: 225 at x 100 against 165 at x -100.
      curls: (x, y, z) =>
        12 * max(curls(x, y, z), (y - 205 + 0.004 * x * x - (x > 0 ? x * 0.6 : 0)) / 60),
    },
  },
  {
    material: 'band',
    distance: band,
    marks: {
      zig: (x, y, z) => abs(bandAt(x, y, z) - abs(repeat(atan2(x, z) * 180, 30)) * 1.2 + 9) - 4,
    },
  },
  {
    material: 'collar',
    distance: collar,
    space: 'body',
    marks: {
      ...BEADS.map((_, i) => (x, y, z) => (abs(row(x, z) - i - 0.5) - 0.46) * 21),
      // Multiplying by the ring radius turns radians into units, so a panel widens outward: 20 to
      // either side at ring 200.
      panel: (x, y, z) =>
        max((abs(spoke(x, z)) - 0.1) * ring(x, z), 2.1 - row(x, z), row(x, z) - 9.9),
      studs(x, y, z) {
        const r = row(x, z)
        // A positive value means no stud. Inside the limits lie four whole diamonds, at rows 3.75,
        // 5.25, 6.75 and 8.25, and about half of one at each end.
        if (r < 2.3 || r > 9.7) return 9
        return abs(spoke(x, z)) * ring(x, z) + abs(repeat(r, 1.5)) * 21 - 9
      },
      gap: (x, y, z) => abs(repeat(atan2(x, z - 10) * 230, 14)) - 1.1,
    },
  },
  {
    material: 'shuka',
    distance: shuka,
    space: 'body',
    marks: {
      // The wrapped value runs from 0 to 12 in steps of 15 units. This band takes 0 to 3, the fine
      // one 5 to 6 and the third 9 to 12; the factor 15 turns the result back into units.
      broad: (x, y) => (kikoi(x, y) - 3) * 15,
      fine: (x, y) => (abs(kikoi(x, y) - 5.5) - 0.5) * 15,
      third: (x, y) => (9 - kikoi(x, y)) * 15,
    },
  },
]

export function draw() {
  const lit = light(face, { yaw: 0.3, pitch: 0.02, roll: -0.04 }, 440, worn)
  const skin = trace(lit, 'skin')
  const crown = trace(lit, 'afro')
  const head = trace(lit, 'band')
  const beads = trace(lit, 'collar')
  const wool = trace(lit, 'shuka', 3)
  const silhouette = trace(lit, ['skin', 'eye', 'band', 'afro']).outline
  const white = ['#4a3b4c', '#786b76', '#aea3a5', '#ded5cc']

  // The cloth goes down before the head, and the collar after both, so that it covers the join at
  // the neck.
  return svg(
    '#a50f2d',
    path(`${MOUNTAIN}V1920H-40Z`, '#1c7ce2') +
      path(SNOW, '#8ec5fb') +
      cloth(wool, '#c4122f', print(wool, { broad: '#1c4fb0', fine: '#f6c544', third: '#8f0c26' }), {
        light: '#ff9c8a',
        steps: [0.2, 0.44],
      }) +
      `<ellipse cx="540" cy="1010" rx="98" ry="44" fill="#2a0a14"/>` +
      path(silhouette, '#42191d') +
      complexion(skin, ['#1c0a12', '#42191d', '#743522', '#a45c31', '#d89a5a'], '#8a2236', 0.42) +
      tones(crown, white, [0.15, 0.36, 0.68], path(crown.mark('curls'), white[1], 'opacity=".5"')) +
      features(lit, face, look) +
      earring(lit) +
      cloth(head, '#f7efe2', print(head, { zig: '#dc143c' })) +
      cloth(
        beads,
        '#8c7f78',
        print(beads, { ...BEADS, panel: '#1670d6', studs: '#f7efe2' }) +
          path(beads.mark('gap', 0, 0), '#2a0a14', 'opacity=".35"'),
      ) +
      rimLight(silhouette, '#8cc8ff', 960),
  )
}

function earring(lit) {
  // The hoops hang from this point of the head and turn with it. Their centre is 34 lower, so the
  // hoops of radius 34 pass through it.
  const [x, y] = lit.toView([-166, -74, 8])
  const hoop = (r, width, colour, dash = '') =>
    `<circle cx="${x}" cy="${y + 34}" r="${r}" fill="none" stroke="${colour}" stroke-width="${width}" ${dash}/>`
  // The dash suits radius 34: a circumference of about 213.6 holds 16 lengths of 13.35, eight red
  // and eight white. Another radius needs another dash.
  return (
    hoop(31, 15, '#2a0a14') +
    hoop(34, 7, '#f7efe2') +
    hoop(34, 7, '#dc143c', 'stroke-dasharray="13.35 13.35"') +
    hoop(27, 5, '#1e90ff')
  )
}
