/*
 * Builds a portrait from distance functions and returns it as SVG. The face and the solids worn
 * with it go through light() once, which gives one grid of tones, materials and marks; the calls
 * to trace() in draw read that same grid, so their shapes share one pose and one sun. A solid's
 * material name ties it to its tones and prints. Solids with space 'body' ignore the turn of the
 * head, while the rest follow it. Shapes are painted back to front, and the scarf's long folds and
 * the brooch are placed straight in canvas pixels.
 */
import { cloth, complexion, features, path, points, print, rimLight, stroke, svg } from './kit.mjs'
import { ellipsoid, folds, limb, repeat, sculptFace, smax, smin, torso } from './sculpt.mjs'
import { CENTRE, light, trace } from './trace.mjs'

const { PI, abs, atan2, cos, exp, hypot, max, min, sin } = Math

const face = sculptFace({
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
  // Fuller beside the mouth, so that the smile stays even in the shadow.
  flesh: [
    [82, -158, 168, 26, 34, 24, 26],
    [50, -206, 168, 40, 36, 36, 34],
    [68, -152, 186, 12, 14, 14, 12],
  ],
})

const look = {
  eyes: { white: '#ecdcc4', shade: '#9c7a64', lash: '#12070c', ring: '#150909', iris: '#5c3315' },
  brows: { line: '22,40 50,51 84,52 108,41', full: 11, colours: ['#54464a', '#8f8082'] },
  ink: '#32150f',
  lines: [
    ['both', '38,10 62,25 90,25 120,8', 4.5, 0.8],
    ['both', '44,-22 70,-31 102,-23', 3.5, 0.45],
    ['both', '126,4 138,9 148,10', 3.5, 0.4],
    ['both', '52,-35 76,-42 100,-36', 3, 0.3],
    ['both', '126,-6 138,-8 147,-13', 3.5, 0.4],
    ['both', '68,-180 74,-196 70,-212', 4, 0.35],
    ['both', '52,-96 70,-118 82,-142 84,-164', 4.5, 0.45],
    ['across', '-56,-154 -44,-162 -22,-168 0,-169', 5, 0.85],
  ],
}

// The opening round the face, and the band that shows above the brow.
const oval = (x, y, cy, a, b) => ellipsoid(x, y, 0, 0, cy, 0, a, b, 1e6)
/**
 * Below zero inside the opening and blind to depth, so it can both cut the hood and measure how
 * far a border lies from the edge.
 */
const rim = (x, y) => oval(x, y, -58, 140, 212)
/**
 * Skin grown by 7, kept outside a lower, wider oval and above y 60. At x 0 that oval ends at y 128
 * and the opening at 154, so 26 units of band show; near y 60 the two edges almost meet.
 */
const under = (x, y, z) => 0.8 * max(face.solid(x, y, z) - 7, -oval(x, y, -84, 156, 212), 60 - y)

function hood(x, y, z) {
  let d = ellipsoid(x, y, z, 0, 70, -16, 208, 213, 258)
  d = smin(d, limb(x, y, z, 0, -30, -40, 0, -330, -60, 198, 240), 60)
  const r = rim(x, y)
  // Pleats fade in down the sides: none at y 20 and above, full depth from y -140 down.
  const side = max(0, min(1, (20 - y) / 160))
  d -= 4 * side * sin(atan2(x, z + 60) * 11 + 0.004 * y)
  // Two soft ridges, 8 and 5 high, run round the opening. Their distance from it shifts with x, so
  // they are not parallel to the edge.
  d -= 8 * exp(-(((r - 74 - 0.2 * x) / 14) ** 2)) + 5 * exp(-(((r - 108 + 0.34 * x) / 16) ** 2))
  // The opening is cut only in front of z 24, which leaves the back of the hood whole. The factor
  // shortens the steps light() takes, because the folds make this value change faster than a true
  // distance.
  return 0.7 * smax(d, -max(r, 24 - z), 10)
}

const shoulders = torso({
  neck: [70, -410, 74],
  shoulder: [330, -510, 100],
  arm: [330, 420, 140],
  chest: [-870, 380, 450, 196],
  rise: 70,
})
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
  // Flat within 50 of the pin and full depth from 250 out, since the pleats would crowd into noise
  // where they meet.
  return 5 * max(0, min(1, (l - 50) / 200)) * sin(atan2(v, u) * 15 + 0.0035 * l + 1)
}
/**
 * Axes turned by about 20 degrees round the point -60, -200, so that the hem hangs aslant.
 */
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

/** The same star as an outline on the canvas. */
function star(cx, cy, r) {
  let d = ''
  for (let i = 0; i < 16; i++) {
    const a = (i * PI) / 8
    const k = i % 2 ? r * 0.7654 : r
    d += `${i ? 'L' : 'M'}${cx + k * sin(a)} ${cy - k * cos(a)}`
  }
  return d + 'Z'
}

const worn = [
  { material: 'under', distance: under },
  {
    material: 'scarf',
    distance: hood,
    marks: {
      hem: (x, y) => min(abs(rim(x, y) - 6) - 4, abs(rim(x, y) - 42) - 3),
      stars(x, y) {
        // A full turn is 52 units, so a repeat of 2 sets 26 stars round the opening and closes
        // without a gap.
        const u = repeat((atan2(x / 138, (y + 58) / 214) * 26) / PI, 2) * 20
        const v = rim(x, y) - 24
        return max(star8(u, v, 9.5), 3.4 - hypot(u, v))
      },
    },
  },
  {
    material: 'scarf',
    distance: mantle,
    space: 'body',
    marks: {
      // Marks are measured wherever the material is 'scarf', on the hood too; y + 250 keeps this
      // border off everything above y -250.
      edge: (x, y) => max(y + 250, min(abs(hem(x, y) + 10) - 4, abs(hem(x, y) + 64) - 3)),
      knots(x, y) {
        const [p, q] = slope(x, y)
        // A full turn holds about 41.1 knots, so the row does not close. The seam lies where q is
        // above zero, which is above y -200 and therefore hidden by the y + 250 test.
        const u = repeat(atan2(p / 1.25, -q) * 340, 52)
        const v = hem(x, y) + 37
        return max(star8(u, v, 14), 5 - hypot(u, v), y + 250)
      },
    },
  },
  {
    material: 'robe',
    distance: robe,
    space: 'body',
    marks: {
      lattice(x, y) {
        const [u, v] = [repeat(x, 88), repeat(y + x * 0.06, 88)]
        return min(abs(star8(u, v, 31)) - 2.6, star8(u, v, 9))
      },
    },
  },
]

export function draw() {
  const lit = light(face, { yaw: -0.18, pitch: 0.02, roll: 0.01 }, 400, worn)
  const skin = trace(lit, 'skin')
  const veil = trace(lit, 'scarf', 2)
  const gown = trace(lit, 'robe', 3)
  const silhouette = trace(lit, ['skin', 'eye', 'under', 'scarf']).outline
  const gold = '#ffd700'

  return svg(
    '#00401f',
    path(star(540, 684, 545), gold) +
      cloth(gown, '#06231a', print(gown, { lattice: '#e8b71a' })) +
      path(silhouette, '#003a1c') +
      complexion(skin, ['#1e0d0e', '#50291f', '#96603c', '#c08855', '#e6ba86'], '#9a2f3a', 0.45) +
      features(lit, face, look) +
      cloth(trace(lit, 'under'), '#f5ecd8', '') +
      cloth(
        veil,
        '#007a3d',
        sweep() + print(veil, { hem: gold, stars: gold, edge: gold, knots: gold }),
      ) +
      rimLight(silhouette, '#fff3b0', 1030) +
      brooch(),
  )
}

/** The folds that swing from the pin to the other shoulder. */
const sweep = () =>
  [
    '764,1062 700,1096 610,1122 520,1118 430,1080 372,1012',
    '764,1078 690,1128 590,1152 480,1140 380,1092 300,1046',
    '766,1096 690,1158 580,1186 450,1172 330,1122 226,1062',
  ]
    .map(points)
    .map((line, i) => {
      const lit = line.slice(1).map(([x, y]) => [x - 4, y - 15])
      return stroke(line, 20 - 2 * i, '#052c1a', 0.6) + stroke(lit, 9, '#4fbf80', 0.5)
    })
    .join('')

function brooch() {
  // The pin is in body space, which is not turned, so adding CENTRE is enough: 540 + 236 and 752 +
  // 330 give 776, 1082.
  const [x, y] = [CENTRE[0] + PIN[0], CENTRE[1] - PIN[1]]
  return (
    path(star(x, y, 27), '#7a5200') +
    path(star(x - 1, y - 2, 24), '#ffd700') +
    `<circle cx="${x - 1}" cy="${y - 2}" r="9" fill="#0b6e5a"/><circle cx="${x - 4}" cy="${y - 5}" r="3" fill="#bff3e2"/>`
  )
}
