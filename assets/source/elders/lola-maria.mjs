/*
 * Builds a layered vector portrait from distance functions that are below zero inside a solid.
 * Marks use the same sign to say where a pattern lies on a surface. The draw function lights the
 * sculpted head together with the hair and clothes in worn, traces the materials by name and joins
 * the painted shapes as strings, later ones on top. The material and mark names it asks for
 * therefore have to match those in worn. The shell backdrop, necklace and comb are set straight in
 * picture coordinates, so a change of pose does not move them.
 */
import {
  clip,
  cloth,
  complexion,
  features,
  path,
  print,
  rimLight,
  stroke,
  svg,
  tones,
} from './kit.mjs'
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

const { PI, abs, atan2, cos, hypot, max, min, sin } = Math

const face = sculptFace({
  skullWidth: 158,
  skullTop: 244,
  cheekWidth: 122,
  cheekSize: 48,
  cheekFat: 1.25,
  jowl: 0.7,
  jawWidth: 98,
  jawDrop: -132,
  chinWidth: 16,
  chinY: -210,
  chinSize: 28,
  brow: 6,
  eyeX: 77,
  eyeWidth: 41,
  eyeUpper: 14,
  eyeLower: 7,
  eyeTilt: 0.09,
  noseBridge: 9,
  noseLength: -70,
  noseTip: 20,
  noseOut: 244,
  noseWing: 30,
  noseWingSize: 18,
  mouthY: -146,
  mouthWidth: 66,
  mouthSmile: 24,
  upperLip: 11,
  lowerLip: 16,
  fold: 0.5,
  neck: 88,
  // Full upper lids, and cheeks that a life of smiling has rounded.
  flesh: [
    [90, -66, 156, 44, 36, 38, 36],
    [74, 30, 182, 48, 15, 20, 20],
    [34, 20, 188, 18, 24, 18, 18],
    [84, -134, 146, 42, 44, 44, 40],
    [146, -66, 14, 18, 34, 28, 14],
    [0, -78, 238, 17, 16, 18, 14],
    [56, -188, 156, 40, 34, 36, 36],
    [36, -124, 170, 28, 20, 30, 28],
  ],
})

const look = {
  eyes: { white: '#ecdac2', shade: '#9c7863', lash: '#1a0a10', ring: '#170a0b', iris: '#54290f' },
  brows: { line: '28,44 54,53 84,54 110,42', full: 9, colours: ['#4d4149', '#7d7078'] },
  ink: '#3a1512',
  lines: [
    ['both', '44,6 64,18 90,18 116,4', 4, 0.7],
    ['both', '46,-18 72,-27 102,-19', 3.5, 0.45],
    // far ear
    ['once', '186,34,-34 180,46,-8 174,24,16 172,-8,14', 5, 1, '#93512f'],
    ['once', '188,18,-26 184,22,-8 182,0,-4 184,-30,-8', 5, 1, '#93512f'],
    ['both', '122,4 136,11 149,14', 4, 0.5],
    ['both', '123,-4 138,-5 150,-9', 4, 0.5],
    ['both', '52,-72 76,-94 92,-122 92,-148', 5, 0.5],
    ['once', '-72,86 -30,92 14,87 64,92', 4, 0.35],
    ['once', '-48,106 -14,110 20,106 50,109', 3.5, 0.25],
    ['across', '-70,-122 -54,-136 -28,-145 0,-147', 5, 0.85],
  ],
}

// Hair drawn back from the brow into a bun.
const grows = hairline(
  [
    [-60, 24],
    [-20, 44],
    [30, 66],
    [70, 100],
    [100, 158],
    [130, 190],
    [160, 206],
    [300, 212],
  ],
  -30,
)
// Strands run from the brow to the bun.
const strand = (x, y, z) => {
  const a = atan2(x, hypot(y - 60, 30) * (y > 60 ? 1 : -1))
  // The angle is multiplied by whole numbers so that the waves meet where atan2 jumps from PI to
  // -PI.
  return sin(a * 30 + 1.5 * sin(z * 0.014 + a * 4)) + 0.8 * sin(z * 0.024 + a * 11)
}
function hair(x, y, z) {
  let d = ellipsoid(x, y, z, 0, 74, -18, 172, 190, 226)
  // Strand stays within 1.8 either way, so this relief is about half a unit. The strands mark is
  // below zero where the same term raises the surface, which keeps the drawn lines on the ridges.
  d += 0.3 * strand(x, y, z)
  // Keeps what lies behind the hairline and above y -110. At y 50 the line is halfway between
  // depths 66 and 100, so hair starts behind z 83. The factor 0.75 leaves the surface in place but
  // gives shorter steps to a ray that marches by this distance.
  return 0.75 * smax(d, max(grows(y, z), -110 - y), 14)
}
const BUN = [0, 262, -96]
const coil = (x, y) => {
  const a = atan2(x - BUN[0], y - BUN[1])
  // Two turns of phase per circle make a two-armed spiral without a seam; along the radius it
  // repeats about every 48 units.
  return sin(a * 2 + hypot(x - BUN[0], y - BUN[1]) * 0.13)
}
const bun = (x, y, z) => 0.8 * (ellipsoid(x, y, z, ...BUN, 92, 74, 78) + 2.5 * coil(x, y))

const gathers = folds([
  [-60, -420, -90, -1000, 30, 12],
  [70, -420, 60, -1000, 30, 12],
  [-160, -400, -200, -1000, 34, 14],
  [170, -400, 190, -1000, 34, 14],
])
/**
 * The rise moves the torso up but not the gathers, which read the unshifted y. The shoulder joint
 * at -500 ends up at -416, close to the centre of the sleeve's fan.
 */
const shoulders = torso({
  neck: [70, -420, 66],
  shoulder: [300, -500, 92],
  arm: [300, 380, 130],
  chest: [-860, 340, 430, 190],
  rise: 84,
})
const dress = (x, y, z) => shoulders(x, y, z) - gathers(x, y)
// A wide scooped neck.
const neckline = (x, y) => hypot(x / 1.32, y + 272) - 152
/**
 * The same form as the dress, pushed 8 units outward and cut open by an ellipse centred on y -272,
 * about 201 wide to either side and 152 high. The cut ignores z, so it goes through front and back
 * alike.
 */
const bodice = (x, y, z) => 0.85 * smax(dress(x, y, z) - 8, -neckline(x, y), 8)
const bust = (x, y, z) =>
  smin(dress(x, y, z), limb(hypot(x, 10), y, z, 50, -230, -50, 170, -340, -66, 44, 40), 50)

// Butterfly sleeves: stiff, pleated, standing above the shoulder.
const SLEEVE = [206, -424]
const fan = (x, y) => {
  // Folding x with abs gives both sleeves one formula; angle 0 points outward and a quarter turn
  // points up.
  const u = abs(x) - SLEEVE[0]
  const v = y - SLEEVE[1]
  return { r: hypot(u, v), a: atan2(v, u) }
}
function sleeve(x, y, z) {
  const { r, a } = fan(x, y)
  // The sleeve reaches furthest, 260, a little above the outward direction, and 212 on the
  // opposite side.
  const reach = 236 + 24 * cos(a - 0.5)
  const pleat = 7 * sin(a * 20) * min(1, r / 120)
  // A slab that thickens away from the centre. Below y -450 its middle moves forward: at y -550 it
  // lies at z 49 instead of 4.
  const plate = abs(z - 4 - 0.45 * max(0, -y - 450)) - 54 - 0.04 * r + pleat
  // Removes the part nearest the body. The inner edge is at 174 for y -400 and curves out to 222
  // by y -600.
  const seam = 174 - abs(x) + 0.0012 * (y + 400) ** 2
  return 0.7 * smax(smax(plate, r - reach, 50), seam, 16)
}

function batik(u, v) {
  // Four petals round a star.
  const [p, q] = [repeat(u, 52), repeat(v, 52)]
  // Turns the folded cell by 45 degrees: s runs along the diagonal and t across it, so one petal
  // formula serves four corners.
  const [s, t] = [(abs(p) + abs(q)) * 0.707, abs(abs(p) - abs(q)) * 0.707]
  const petal = hypot(s - 17, t * 2.1) - 12
  // The min term pulls the star in on the diagonals, to about 2 units against 7 on the axes,
  // leaving room for the petals.
  const star = abs(p) + abs(q) + 2.4 * min(abs(p), abs(q)) - 7
  return min(petal, star)
}

function shell() {
  const lobes = 13
  const at = (i, k = 1) => {
    // Angle 0 is the top of the shell; the lobes span 2.75 radians to either side and leave the
    // bottom open for the closing lines.
    const a = ((i / lobes) * 2 - 1) * 2.75
    return [540 + 470 * k * sin(a), 690 - 530 * k * cos(a)]
  }
  let d = `M${at(0).join(' ')}`
  for (let i = 0; i < lobes; i++) d += `Q${at(i + 0.5, 1.14).join(' ')} ${at(i + 1).join(' ')}`
  let ribs = ''
  for (let i = 1; i < lobes; i++) {
    const [x, y] = at(i)
    // The rib's tip lies 22% of the way from the rim toward the point 540, 980.
    const [u, v] = [540 + (x - 540) * 0.78, 980 + (y - 980) * 0.78]
    ribs += `M${x - 6} ${y + 4}L${x + 6} ${y + 4}L${u} ${v}Z`
  }
  return { rim: `${d}L540 1300Z`, ribs }
}

const worn = [
  {
    material: 'hair',
    distance: hair,
    marks: { strands: (x, y, z) => 10 * (strand(x, y, z) + 0.5) },
  },
  { material: 'bun', distance: bun, marks: { coils: (x, y) => 10 * (coil(x, y) + 0.5) } },
  { material: 'bust', distance: bust, space: 'body' },
  {
    material: 'bodice',
    distance: bodice,
    space: 'body',
    marks: {
      // Rows of batik round the neck, then a plain cloth with a seed here and there.
      wax(x, y) {
        // The factor 166 makes a full turn about 1043 units, close to 20 repeats of 52, so the
        // motifs nearly close round the neck.
        const [u, v] = [atan2(x / 1.32, -y - 272) * 166, neckline(x, y)]
        const seed = hypot(repeat(u, 52), repeat(v, 52)) - 5
        // Nothing is drawn within 24 of the edge. From there to 128 is 104 units, exactly two rows
        // of 52.
        return max(24 - v, v < 128 ? batik(u, v - 24) : seed)
      },
      trim: (x, y) => min(abs(neckline(x, y)) - 14, abs(neckline(x, y) - 134) - 3),
    },
  },
  {
    material: 'sleeve',
    distance: sleeve,
    space: 'body',
    marks: {
      petals(x, y) {
        const { r, a } = fan(x, y)
        // The offset of 16 centres two rows on radii 114 and 166; the limits trim petals of
        // neighbouring rows.
        return max(batik(a * 174, r + 16), r - 186, 82 - r)
      },
      rim(x, y) {
        const { r, a } = fan(x, y)
        const arch = repeat(a * 200, 42)
        // Takes off the same cosine as reach in sleeve, so the border keeps its distance from the
        // uneven rim, which lies at 236 here. Change both together.
        const edge = r - 24 * cos(a - 0.5)
        return min(abs(edge - 196) - 3, abs(edge - 232 + arch * arch * 0.05) - 4, abs(r - 74) - 3)
      },
    },
  },
]

export function draw() {
  const lit = light(face, { yaw: -0.27, pitch: 0.03, roll: 0.05 }, 380, worn)
  const skin = trace(lit, ['skin', 'bust'])
  const crown = trace(lit, 'hair')
  const knot = trace(lit, 'bun')
  const front = trace(lit, 'bodice', 3)
  const wings = trace(lit, 'sleeve', 1.6)
  const silhouette = trace(lit, ['skin', 'eye', 'hair', 'bun']).outline
  const iron = ['#151019', '#322c38', '#5b5460', '#918992']
  const combed = (shapes, mark) =>
    tones(
      shapes,
      iron,
      [0.12, 0.32, 0.62],
      path(shapes.mark(mark, 0, 0.6, 160), iron[0], 'opacity=".45"'),
    )
  const pearl = shell()

  return svg(
    '#0038a8',
    path(pearl.rim, '#c9d6f2') +
      path(pearl.ribs, '#a9bce6') +
      path(silhouette, '#532a22') +
      complexion(skin, ['#200d10', '#582c22', '#9c5e38', '#c68a52', '#ebbd84'], '#b0303c', 0.5) +
      combed(crown, 'strands') +
      combed(knot, 'coils') +
      features(lit, face, look) +
      cloth(front, '#ce1126', print(front, { wax: '#f7d9a8', trim: '#f7e6cc' })) +
      cloth(wings, '#ce1126', print(wings, { petals: '#f7d9a8', rim: '#f7e6cc' })) +
      rimLight(silhouette, '#4f7dee', 984) +
      pearls(lit, skin.outline),
  )
}

/** A pearl drop at the shadowed ear and a strand on the neck. */
function pearls(lit, skin) {
  const pearl = (x, y, r) =>
    `<circle cx="${x}" cy="${y}" r="${r}" fill="#a99bb4"/><circle cx="${x - r * 0.1}" cy="${y - r * 0.12}" r="${r * 0.84}" fill="#e9dfe2"/><circle cx="${x - r * 0.3}" cy="${y - r * 0.34}" r="${r * 0.34}" fill="#fff"/>`
  const [ex, ey] = lit.toView([174, -78, -8])
  let strand = ''
  for (let i = -10; i <= 10; i++) {
    const a = i * 0.165
    strand += pearl(533 + 140 * sin(a), 1000 + 114 * cos(a), 10.4)
  }
  // The clip has to come before the comb is added, because the comb sits on the bun, outside the
  // skin.
  strand = clip(skin, strand)
  // A gilt comb holds the bun.
  const arc = [-50, -34, -17, 0, 17, 34, 50].map((a) => [
    554 + 104 * sin((a * PI) / 180),
    588 + 0.06 * a - 104 * cos((a * PI) / 180),
  ])
  const comb = (dy, width, fill) =>
    stroke(
      arc.map(([x, y]) => [x, y + dy]),
      width,
      fill,
    )
  strand +=
    comb(5, 17, '#4a2410') +
    comb(1, 13, '#e0a63c') +
    arc
      .slice(1, -1)
      .map(([x, y]) => pearl(x, y - 4, 6.5))
      .join('')
  return pearl(ex, ey, 10) + pearl(ex + 1, ey + 26, 18) + strand
}
