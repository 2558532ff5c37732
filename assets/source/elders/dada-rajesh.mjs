/*
 * Draws an old man's portrait as one SVG, with white hair, a moustache, a collared shirt and a
 * shawl in two panels. Each solid is a function of a point that is negative inside and positive
 * outside; light shades them in one pose and trace turns them into outlines. The shawl's weave is
 * measured from each panel's hem, so cut, rolled edge and pattern all depend on the same frame.
 * Locks of hair are found by probing the hair's own shape and are drawn over its tones. In draw,
 * later strings cover earlier ones.
 */
import { cloth, complexion, crease, features, path, print, rimLight, svg, tones } from './kit.mjs'
import {
  ellipsoid,
  folds,
  hairline,
  limb,
  repeat,
  sculptFace,
  smax,
  smin,
  torso,
} from './sculpt.mjs'
import { light, trace } from './trace.mjs'

const { abs, atan2, cos, hypot, max, min, sin } = Math

// White hair combed back from a high forehead.
const grows = hairline(
  [
    [-40, 30],
    [-10, 46],
    [30, 62],
    [70, 74],
    [100, 76],
    [130, 92],
    [160, 124],
    [190, 146],
    [300, 156],
  ],
  -44,
)
function hair(x, y, z) {
  const ax = abs(x)
  let d = ellipsoid(x, y, z, 0, 86, -24, 174, 196, 230)
  d = smin(d, ellipsoid(ax, y, z, 116, -30, -100, 68, 120, 86), 60)
  // Combs grooves of 3 units that fan out from a crown at y 50. The second argument is never below
  // 30, so the angle cannot jump as it would at a half turn.
  d += 3 * sin(atan2(x, abs(y - 50) + 30) * 8 + 1.4 * sin(z * 0.014 + 1))
  d = smin(d, ellipsoid(ax, y, z, 148, 24, -74, 36, 70, 50), 40)
  // It lies behind the ears.
  const qz = z + 14 + (y + 20) * 0.18
  // Carves a slanted hollow on both sides, which makes room for the ear.
  d = smax(d, -ellipsoid(ax - 172 + qz * 0.35, y, qz, 6, -14, 8, 34, 84, 50), 8)
  // Keeps only what lies behind the hairline and above y -150.
  return 0.75 * smax(d, max(grows(y, z), -150 - y), 18)
}
/** A lock combed back over the head: its angle from the crown, where it begins and ends in depth. */
function lock(lit, [angle, from, to, bend, width, fill, opacity = 1]) {
  const points = [0, 0.25, 0.5, 0.75, 1].map((t) => {
    // Angle 0 points straight up from the crown, and the bend grows with the square of t. For
    // angle -1.3, depth 70 to -60 and bend -0.1, the middle point has angle -1.325 and depth 5.
    const [a, z] = [angle + bend * t * t, from + (to - from) * t]
    let r = 320
    // Walks inwards from radius 320 until it meets the hair, so a lock lies on the surface even
    // after the hair is reshaped. The limit of 60 ends the walk when a ray finds none.
    while (r > 60 && hair(r * sin(a), 50 + r * cos(a), z) > 0.5) r -= 1
    return [r * sin(a), 50 + r * cos(a), z]
  })
  // The constant face is declared further down, which works because lock runs only once draw is
  // called, after the module has loaded.
  return crease(lit, face, points, width, fill, opacity)
}

/**
 * Hairline, moustache and the lines of the look are placed by hand on these measures. The
 * moustache begins at y -138, above the mouth at -176, so a new mouthY means moving it too.
 */
const face = sculptFace({
  skullWidth: 152,
  skullTop: 258,
  cheekWidth: 110,
  cheekSize: 38,
  cheekFat: 0.6,
  jawWidth: 94,
  jawDrop: -156,
  chinWidth: 20,
  chinY: -246,
  chinSize: 32,
  brow: 15,
  eyeX: 74,
  eyeWidth: 40,
  eyeUpper: 15,
  eyeLower: 8,
  eyeTilt: 0.03,
  lid: 7,
  noseBridge: 17,
  noseLength: -98,
  noseTip: 25,
  noseOut: 270,
  noseWing: 34,
  noseWingSize: 20,
  mouthY: -176,
  mouthWidth: 60,
  mouthSmile: 20,
  upperLip: 12,
  lowerLip: 18,
  fold: 1.3,
  bag: 1.5,
  earSize: 1.14,
  neck: 96,
  flesh: [
    // cheeks raised by the smile, and the small flap before the ear
    [88, -66, 160, 38, 26, 30, 30],
    [146, -66, 14, 18, 34, 28, 14],
    // a shallow root of the nose keeps the gaze mild
    [24, 20, 190, 14, 22, 16, 14],
  ],
})

/**
 * Points are x,y in the face's space with y upwards. The line marked across stops at x 0, and
 * those marked both give one side only.
 */
const look = {
  eyes: { white: '#e8d6bd', shade: '#947261', lash: '#1a0a10', ring: '#1a0b0b', iris: '#6a3a1c' },
  brows: { line: '26,43 52,54 84,57 112,44', full: 15, colours: ['#a69b98', '#ded6cc'] },
  ink: '#2c1013',
  lines: [
    ['both', '42,9 62,20 88,20 118,3', 4.5, 0.8],
    ['both', '44,-22 70,-32 102,-24', 4, 0.5],
    ['both', '124,4 138,9 150,10', 4, 0.5],
    ['both', '124,-6 138,-9 150,-15', 4, 0.5],
    ['both', '66,-200 80,-190 90,-174', 4, 0.5],
    ['both', '50,-100 72,-122 88,-146 94,-170', 5, 0.5],
    // the smile that shows beneath the moustache
    ['across', '-56,-160 -40,-172 -20,-178 0,-180', 5, 0.8],
    ['once', '-88,92 -44,100 0,94 48,101 86,91', 4.5, 0.45],
    ['once', '-70,116 -26,122 14,117 62,122', 4, 0.4],
  ],
}

// Full over the upper lip, parted in the middle, its ends just lifted.
const comb = (x, y) => sin((y + 150) * 0.2 + x * 0.42 + 1.4 * sin(x * 0.07) + 0.8 * sin(y * 0.19))
function moustache(sx, y, z) {
  const x = abs(sx)
  // Three limbs in a chain, each starting where the last one ended and with the same radius. The
  // last rises from y -160 to -140 and thins from 16 to 3, which lifts the tip.
  let d = limb(x, y, z, 4, -138, 244, 36, -148, 240, 16, 22)
  d = smin(d, limb(x, y, z, 36, -148, 240, 72, -160, 210, 22, 16), 18)
  d = smin(d, limb(x, y, z, 72, -160, 210, 96, -140, 182, 16, 3), 16)
  // The same comb also paints the whiskers, so the drawn lines follow the carved grooves.
  return 0.75 * (d + 1.2 * comb(x, y))
}

const chest = torso({
  neck: [70, -410, 74],
  shoulder: [350, -520, 104],
  arm: [350, 430, 150],
  chest: [-880, 390, 450, 196],
  rise: 84,
})
function kurta(x, y, z) {
  const r = hypot(x, (z + 6) * 0.9)
  // The collar is a ring 12 units thick and 60 high. Its radius is 112 at y -310 and shrinks
  // upwards, and the term in z lowers it towards the front.
  const stand = smax(abs(r - 112 + (y + 310) * 0.12) - 6, abs(y + 318 + 0.36 * z) - 30, 6)
  let d = smin(chest(x, y, z), stand, 16)
  // The hollow for the neck is cut before the chest is filled in again; the other way round, it
  // would cut into that filling.
  d = smax(d, -ellipsoid(x, y, z, 0, -290, 30, 104, 92, 120), 8)
  d = smin(d, ellipsoid(x, y, z, 0, -470, 30, 130, 90, 60), 40)
  // Opens a slit at the front only, upwards from y -394. It is 8 wide at its foot and 56 wide 100
  // units higher.
  return 0.8 * smax(d, -max(abs(x) - 4 - max(0, y + 394) * 0.24, -y - 394, -z), 5)
}

/** A panel of the shawl: across its hem from (ax, ay) to (bx, by), and along it. */
const panel = (ax, ay, bx, by) => {
  const l = hypot(bx - ax, by - ay)
  // A unit vector along the hem, so u and v come out in model units whatever the panel's length.
  const [dx, dy] = [(bx - ax) / l, (by - ay) / l]
  return (x, y) => {
    const v = (x - ax) * dx + (y - ay) * dy
    // The sine bows the hem by up to 14 units and brings it nearly back to the straight line at
    // its far end. Positive u lies to the right of a hem that runs downwards.
    return { u: (x - ax) * -dy + (y - ay) * dx - 14 * sin((v / l) * 3), v }
  }
}
/**
 * Both hems start near the neck and run down; this one crosses to the left and its cloth lies at
 * positive u. The cloth of the under panel lies at negative u.
 */
const over = panel(140, -290, -170, -700)
const under = panel(-128, -290, -30, -640)
const overFolds = folds([
  [190, -270, -120, -800, 34, 20],
  [240, -280, 0, -900, 36, 26],
  [300, -310, 140, -1000, 40, 26],
  [380, -360, 330, -1000, 44, 24],
])
const underFolds = folds([
  [-180, -280, -130, -1000, 34, 22],
  [-250, -290, -250, -1000, 40, 26],
  [-330, -330, -380, -1000, 40, 26],
])
/**
 * A soft ridge, 12 high at 12 units inside the hem and still about 9 at the hem itself, gives the
 * edge its thickness.
 */
const hemRoll = (u) => 12 * Math.exp(-((u - 12) ** 2) / 500)
function shawlOver(x, y, z) {
  const { u } = over(x, y)
  // The upper panel lies 30 units off the chest and the lower one 14, so it stays in front where
  // they cross, folds aside.
  const d = chest(x, y, z) - 30 - overFolds(x, y) - hemRoll(u)
  return 0.75 * smax(d, -u, 12)
}
function shawlUnder(x, y, z) {
  const { u } = under(x, y)
  // The sign of u is turned for the roll, because this panel's cloth lies on the negative side.
  const d = chest(x, y, z) - 14 - underFolds(x, y) - hemRoll(-u)
  return 0.75 * smax(d, u, 12)
}

// Paisley: a drop whose tip bends over. Each point of its spine has a radius.
const SPINE = [
  [0, -0.36, 0.58],
  [-0.1, 0, 0.5],
  [-0.13, 0.3, 0.37],
  [-0.05, 0.58, 0.25],
  [0.12, 0.78, 0.15],
  [0.32, 0.84, 0.08],
  [0.46, 0.74, 0.03],
]
function buta(u, v, s) {
  let d = 9
  for (let i = 1; i < SPINE.length; i++) {
    const [a, b] = [SPINE[i - 1], SPINE[i]]
    // Works in units of the drop's size: u and v are divided by s here and the distance is
    // multiplied by s at the end. At size 36 the widest radius, 0.58, becomes about 21 units.
    d = min(d, limb(u / s, v / s, 0, a[0], a[1], 0, b[0], b[1], 0, a[2], b[2]))
  }
  return d * s
}
const HEM = 58
/** The weave of a panel; `side` is the way from its hem to its middle. */
const woven = (frame, side) => {
  const mark = (at) => (x, y) => {
    const { u, v } = frame(x, y)
    // Multiplying by side makes u grow from the hem into the cloth for both panels, so one set of
    // patterns serves both.
    return at(u * side, v)
  }
  // The border covers u from 18 to 98. The thin lines lie on either side of it at 5 to 13 and 103
  // to 111, and the field begins at 118.
  const border = (u) => abs(u - HEM) - 40
  const drop = (u, v) => buta(u - HEM, repeat(v, 84), 36)
  // Motifs are cut with max against the border, so no drop spills over its edge. A heart is the
  // line about 9 units inside a drop's outline.
  return {
    border: mark(border),
    lines: mark((u) => min(abs(u - 9) - 4, abs(u - 107) - 4)),
    butas: mark((u, v) => max(drop(u, v), border(u))),
    hearts: mark((u, v) => max(abs(drop(u, v) + 9) - 2.8, border(u))),
    field: mark((u, v) => {
      // Rows are 58 deep, counted from 118: at u 200 the row is 1. Odd rows mirror the drop and
      // move it by 39, half the spacing of 78, so the drops are staggered.
      const row = Math.floor((u - 118) / 58)
      const flip = row % 2 ? 1 : -1
      return max(118 - u, buta(repeat(u - 118, 58) * flip, repeat(v + row * 39, 78), 18))
    }),
  }
}

const ARCH =
  'M60 1920V700C60 640 96 610 112 572C96 500 150 440 214 428C216 350 286 296 362 298C384 226 470 190 540 96C610 190 696 226 718 298C794 296 864 350 866 428C930 440 984 500 968 572C984 610 1020 640 1020 700V1920Z'

/**
 * Shirt and shawl are marked as body and stay put when the head turns; hair and moustache carry no
 * such mark. The panels differ in the last argument of woven, 1 or -1, which must agree with the
 * side that each one keeps.
 */
const worn = [
  { material: 'hair', distance: hair },
  {
    material: 'moustache',
    distance: moustache,
    marks: { whiskers: (x, y) => 10 * (0.66 + comb(abs(x), y)) },
  },
  { material: 'kurta', distance: kurta, space: 'body' },
  { material: 'over', distance: shawlOver, space: 'body', marks: woven(over, 1) },
  { material: 'under', distance: shawlUnder, space: 'body', marks: woven(under, -1) },
]

export function draw() {
  const lit = light(face, { yaw: 0.27, pitch: 0.03, roll: -0.02 }, 440, worn)
  // Takes the material's name, under or over. The keys of weave must match the names of the marks
  // that woven returns.
  const shawl = (side) => {
    const wool = trace(lit, side, 3)
    const gold = '#ffc15e'
    const red = '#8a1226'
    const weave = { border: red, lines: gold, butas: gold, hearts: red, field: '#ffb84d' }
    return cloth(wool, '#138808', print(wool, weave, 0.6), { steps: [0.2, 0.42, 0.58] })
  }
  const skin = trace(lit, 'skin')
  const crown = trace(lit, 'hair')
  const lip = trace(lit, 'moustache')
  const linen = trace(lit, 'kurta', 2)
  // Includes the moustache, so the dark base and the rim of light follow the whole head.
  const silhouette = trace(lit, ['skin', 'eye', 'hair', 'moustache']).outline
  const white = ['#54484f', '#8d8286', '#c3bab6', '#efe9df']

  // The moustache comes after the features because it covers the upper lip. The lower panel comes
  // before the upper one, and the light on the head's edge is last.
  return svg(
    '#561907',
    path(ARCH, '#ff9933') +
      cloth(linen, '#f3e8d2', '', { dark: '#4a2a20' }) +
      `<path d="M538 1146L534 1400" stroke="#a8916f" stroke-width="3"/>` +
      [1176, 1236].map((y) => `<circle cx="545" cy="${y}" r="6" fill="#a8763a"/>`).join('') +
      path(silhouette, '#4c261d') +
      complexion(skin, ['#1f0d12', '#4c261d', '#8c5230', '#b57a45', '#dfac72'], '#a8423c', 0.4) +
      tones(crown, white, [0.15, 0.36, 0.62], locks(lit, white)) +
      features(lit, face, look) +
      tones(lip, white, [0.12, 0.3, 0.52], path(lip.mark('whiskers'), white[1], 'opacity=".35"')) +
      shawl('under') +
      shawl('over') +
      rimLight(silhouette, '#ffe0a8', 1000),
  )
}

/**
 * Skips the darkest of the four whites, which draw keeps for the hair's deepest tone. Each row
 * gives angle, start and end depth, bend, width, colour and an opacity that defaults to 1. The
 * rows run from left to right, and a later lock covers an earlier one where they overlap.
 */
function locks(lit, [, shade, soft, light]) {
  return [
    [-1.3, 70, -60, -0.1, 9, soft],
    [-1.12, 78, -30, -0.1, 6, shade, 0.6],
    [-1.0, 84, -70, -0.12, 13, soft],
    [-0.82, 100, 10, -0.08, 7, soft],
    [-0.72, 108, -60, -0.1, 12, soft],
    [-0.6, 116, 30, -0.05, 6, shade, 0.6],
    [-0.46, 126, -60, -0.09, 13, soft],
    [-0.26, 140, 20, -0.05, 7, soft],
    [-0.14, 144, -40, -0.05, 11, soft],
    [0.04, 146, 40, 0.03, 6, shade, 0.6],
    [0.14, 144, -10, 0.04, 10, soft],
    [0.3, 138, 0, 0.06, 9, light, 0.8],
    [0.42, 130, 20, 0.05, 8, shade],
    [0.58, 118, 10, 0.07, 9, light, 0.5],
    [0.78, 104, 20, 0.05, 7, soft, 0.7],
  ]
    .map((each) => lock(lit, each))
    .join('')
}
