// A head is modelled as a solid, lit once and cut into flat tones. That keeps the planes of nine
// different faces, their turn and their cast shadows true to one light.
//
// Head space: 1 unit = 1 px. x to the viewer's right, y up, z toward the viewer.
// Eyes lie on y = 0, the crown at +270, the chin at -270; z = 0 is the ear canal.

const { sqrt, abs, max, min, cos, sin, exp, hypot } = Math

export function smin(a, b, k) {
  const h = max(k - abs(a - b), 0) / k
  return min(a, b) - h * h * k * 0.25
}
export const smax = (a, b, k) => -smin(-a, -b, k)

export function ellipsoid(x, y, z, cx, cy, cz, rx, ry, rz) {
  const px = x - cx
  const py = y - cy
  const pz = z - cz
  const k0 = sqrt((px / rx) ** 2 + (py / ry) ** 2 + (pz / rz) ** 2)
  const k1 = sqrt((px / (rx * rx)) ** 2 + (py / (ry * ry)) ** 2 + (pz / (rz * rz)) ** 2)
  return k1 < 1e-9 ? -min(rx, ry, rz) : (k0 * (k0 - 1)) / k1
}

/** A capsule whose radius runs from ra at a to rb at b. */
export function limb(x, y, z, ax, ay, az, bx, by, bz, ra, rb) {
  const dx = bx - ax
  const dy = by - ay
  const dz = bz - az
  const px = x - ax
  const py = y - ay
  const pz = z - az
  const t = max(0, min(1, (px * dx + py * dy + pz * dz) / (dx * dx + dy * dy + dz * dz)))
  return sqrt((px - dx * t) ** 2 + (py - dy * t) ** 2 + (pz - dz * t) ** 2) - (ra + (rb - ra) * t)
}

export const FACE = {
  skullWidth: 164,
  skullTop: 256,
  cheekWidth: 118, // centre of the cheekbone from the middle
  cheekSize: 40,
  cheekFat: 1, // fullness below the cheekbone; 0 is gaunt
  jowl: 0, // softness beside the chin
  jawWidth: 108,
  jawDrop: -150,
  chinWidth: 26,
  chinY: -236,
  chinSize: 34,
  brow: 20, // height of the ridge above the eyes
  eyeX: 77,
  eyeWidth: 40, // half the opening
  eyeUpper: 16, // how far the upper lid rises over the middle of the eye
  eyeLower: 11,
  eyeTilt: 0.05,
  lid: 5, // thickness
  noseBridge: 17,
  noseLength: -88,
  noseTip: 28,
  noseOut: 262,
  noseWing: 38,
  noseWingSize: 23,
  mouthY: -166,
  mouthWidth: 62,
  mouthSmile: 9,
  upperLip: 17,
  lowerLip: 20,
  fold: 1, // depth of the laugh lines
  bag: 1, // fullness under the eyes
  earSize: 1,
  flesh: [], // soft parts over the bones, on both sides: [x, y, z, rx, ry, rz, blend]
  marks: {}, // on the skin, besides the lips
  beard: null, // (x, y, z) below zero where a beard grows
  beardDepth: 12,
  neck: 100,
}

export function sculptFace(options = {}) {
  const f = { ...FACE, ...options }
  const c = cos(f.eyeTilt)
  const s = sin(f.eyeTilt)
  // The almond of the eye: two circles that meet in its corners.
  const upR = (f.eyeWidth ** 2 + f.eyeUpper ** 2) / (2 * f.eyeUpper)
  const loR = (f.eyeWidth ** 2 + f.eyeLower ** 2) / (2 * f.eyeLower)

  const bones = (sx, y, z) => {
    const x = sqrt(sx * sx + 4)
    // Skull and jaw
    let d = ellipsoid(x, y, z, 0, 66, 2, f.skullWidth, f.skullTop - 66, 226)
    d = smin(d, ellipsoid(x, y, z, 0, -54, 84, 142, 172, 138), 50)
    if (d > 160 && y > -220) return d - 110
    d = smin(
      d,
      limb(x, y, z, f.jawWidth, f.jawDrop, 44, f.chinWidth, f.chinY, 190, 42, f.chinSize),
      50,
    )
    d = smin(d, ellipsoid(x, y, z, 0, f.chinY + 8, 208, 42, 32, 34), 28)
    // Cheekbone with its arch to the ear, and the flesh below
    d = smin(d, ellipsoid(x, y, z, f.cheekWidth - 16, -50, 146, 48, f.cheekSize * 0.9, 42), 40)
    d = smin(d, limb(x, y, z, f.cheekWidth + 4, -36, 104, 144, -18, 10, 20, 14), 50)
    d = smin(d, ellipsoid(x, y, z, 82, -108, 140, 54, 62, 48 * f.cheekFat + 12), 44)
    if (f.jowl) d = smin(d, ellipsoid(x, y, z, 76, -188, 128, 32 * f.jowl, 38, 38 * f.jowl), 44)
    // Brow ridge, then the sockets beneath it
    d = smin(d, limb(x, y, z, 26, 42, 206, 112, 44, 158, f.brow, f.brow * 0.8), 30)
    d = smax(d, -ellipsoid(x, y, z, f.eyeX - 2, 2, 218, 46, 27, 36), 26)
    d = smax(d, -ellipsoid(x, y, z, 30, 6, 226, 16, 24, 22), 18)
    // Lids over the eyeball
    const ex = x - f.eyeX
    const r = sqrt(ex * ex + y * y + (z - 164) ** 2)
    let lid = r - 31 - f.lid
    d = smin(d, lid, 12)
    if (f.bag)
      d = smin(
        d,
        limb(x, y, z, f.eyeX - 26, -27, 186, f.eyeX + 26, -25, 172, 7 * f.bag, 6 * f.bag),
        12,
      )
    d = smin(d, limb(x, y, z, f.eyeX - 34, 20, 190, f.eyeX + 42, 12, 158, 8, 9), 13)
    const ax = ex * c + y * s
    const ay = -ex * s + y * c
    const up = hypot(ax, ay - f.eyeUpper + upR) - upR
    const lo = hypot(ax, ay + f.eyeLower - loR) - loR
    if (z > 120) d = smax(d, -max(up, lo), 3)
    // Nose
    let n = limb(
      x,
      y,
      z,
      0,
      34,
      208,
      0,
      f.noseLength + 8,
      f.noseOut - 12,
      f.noseBridge,
      f.noseTip * 0.8,
    )
    n = smin(
      n,
      ellipsoid(x, y, z, 0, f.noseLength, f.noseOut - 6, f.noseTip, f.noseTip * 0.86, f.noseTip),
      16,
    )
    n = smin(
      n,
      ellipsoid(
        x,
        y,
        z,
        f.noseWing,
        f.noseLength - 7,
        218,
        f.noseWingSize,
        f.noseWingSize * 0.88,
        28,
      ),
      24,
    )
    d = smin(d, n, 20)
    d = smax(d, -ellipsoid(x, y, z, f.noseWing * 0.5, f.noseLength - 21, 238, 11, 9, 16), 6)
    // The mouth: its mound, two lips, the line between them
    const my = f.mouthY
    const t = min(1, x / f.mouthWidth)
    const lift = f.mouthSmile * t * t
    d = smin(d, ellipsoid(x, y, z, 0, my + 4, 184, 74, 58, 50), 30)
    d = smax(d, -ellipsoid(x, y, z, 0, my + 36, 250, 6, 20, 12), 10)
    const back = 232 - 44 * t * t
    const ul =
      hypot(y - (my + 9 - 5 * t + lift - 3 * exp((-x * x) / 90)), z - back) -
      f.upperLip * sqrt(max(0, 1 - t * t * 0.93))
    const ll =
      hypot(y - (my - 12 + 9 * t * t + lift), z - back + 2) - f.lowerLip * sqrt(max(0, 1 - t * t))
    if (x < f.mouthWidth + 20) {
      const out = max(0, x - f.mouthWidth)
      d = smin(d, hypot(max(0, ul), out) + min(0, ul), 9)
      d = smin(d, hypot(max(0, ll), out) + min(0, ll), 9)
      d = smax(
        d,
        -(
          hypot((y - (my - 1 + lift + 2 * exp((-x * x) / 120))) * 1.6, max(0, back + 4 - z), out) -
          4
        ),
        5,
      )
    }
    d = smax(d, -ellipsoid(x, y, z, f.mouthWidth + 8, my + f.mouthSmile + 1, 200, 5, 9, 9), 16)
    d = smax(d, -ellipsoid(x, y, z, 0, my - 40, 250, 42, 9, 18), 16)
    // Laugh lines
    if (f.fold) {
      const g = 5 * f.fold
      let w = limb(x, y, z, f.noseWing + 16, -84, 216, 80, -132, 208, g * 0.7, g)
      w = min(w, limb(x, y, z, 80, -132, 208, 86, -186, 186, g, g * 0.4))
      d = smax(d, -w, 14)
    }
    // Ear: a tilted shell, hollowed
    const e = f.earSize
    const qz = z + 14 - (y + 20) * -0.18
    const qx = x - 172 + qz * 0.35
    let ear = ellipsoid(qx, y, qz, 0, -14, 0, 13, 68 * e, 40 * e)
    ear = smax(ear, -ellipsoid(qx, y, qz, 12, -8, 6, 13, 46 * e, 24 * e), 6)
    ear = smax(ear, -ellipsoid(qx, y, qz, 9, -20, 12, 15, 22 * e, 15 * e), 5)
    ear = smin(ear, ellipsoid(x, y, z, 158, -64 * e, 6, 14, 22, 18), 12)
    d = smin(d, ear, 14)
    // Neck
    let k = limb(x, y, z, 0, -150, -10, 0, -420, -50, f.neck, f.neck * 1.06)
    k = smin(k, limb(x, y, z, 140, -90, -30, 30, -400, 60, 22, 20), 30)
    d = smin(d, k, 26)
    if (f.beard) {
      const grown = max(0, min(1, (6 - f.beard(sx, y, z)) / 22))
      d -= f.beardDepth * grown * max(0.25, min(1, (-40 - y) / 120))
    }
    return d
  }
  const solid = (sx, y, z) => {
    let d = bones(sx, y, z)
    if (d > 120) return d
    const x = abs(sx)
    for (const [cx, cy, cz, rx, ry, rz, blend] of f.flesh)
      d = smin(d, ellipsoid(x, y, z, cx, cy, cz, rx, ry, rz), blend)
    return d
  }
  /** Below zero on the red of the lips. */
  const lips = (sx, y, z) => {
    const x = abs(sx)
    const t = min(1.2, x / (f.mouthWidth - 2))
    const lift = f.mouthSmile * t * t
    const top = f.mouthY + lift + f.upperLip * 1.25 * (1 - t * t) - 5 * exp((-x * x) / 70) + 1
    const bottom = f.mouthY + lift - f.lowerLip * 1.55 * (1 - t * t) - 1
    return max(y - top, bottom - y, (t - 1) * 30)
  }
  /** The surface under a point of the face as seen from the front. */
  const front = (x, y) => [x, y, touch(solid, x, y)]
  const eye = (sx, y, z) => hypot(abs(sx) - f.eyeX, y, z - 164) - 31
  return { ...f, solid, eye, lips, front }
}

/** The depth at which a ray from the front meets the solid. */
export function touch(distance, x, y) {
  let z = 330
  for (let n = 0; n < 70 && z > -100; n++) {
    const d = distance(x, y, z)
    if (d < 0.4) break
    z -= d * 0.8
  }
  return z
}

/**
 * Below zero where hair grows behind a hairline drawn in profile, [y, z] from the jaw up to the brow.
 * Under the line's lower end it grows behind `nape`.
 */
export const hairline = (line, nape) => (y, z) => {
  const i = line.findIndex(([h]) => h > y)
  if (i < 0) return z - line[line.length - 1][1]
  if (i === 0) return z - nape
  const [a, b] = [line[i - 1], line[i]]
  return z - a[1] - ((b[1] - a[1]) * (y - a[0])) / (b[0] - a[0])
}

/**
 * Shoulders, chest and upper arms, for a garment to lie on.
 * neck and shoulder: [x, y, radius]; arm: [x at the shoulder, x far below, radius there];
 * chest: [y, rx, ry, rz]; back: depth of the shoulders; rise: lifts the whole.
 */
export function torso({ neck, shoulder, arm, chest, back = -64, rise = 0 }) {
  const [nx, ny, nr] = neck
  const [sx, sy, sr] = shoulder
  const [ax, bx, br] = arm
  const [cy, rx, ry, rz] = chest
  return (X, Y, z) => {
    const x = hypot(X, 10)
    const y = Y - rise
    let d = limb(x, y, z, nx, ny, back, sx, sy, back, nr, sr)
    d = smin(d, ellipsoid(X, y, z, 0, cy, -40, rx, ry, rz), 90)
    return smin(d, limb(x, y, z, ax, sy, back, bx, -1000, -20, sr, br), 60)
  }
}

/**
 * Folds of cloth, each a ridge that starts at one point and widens toward another: [x1, y1, x2, y2, width, height].
 * One flank is steeper, so that its shadow has a crisp and a soft side.
 */
export const folds = (list) => (x, y) => {
  let lift = 0
  for (const [ax, ay, bx, by, width, height] of list) {
    const dx = bx - ax
    const dy = by - ay
    const l = hypot(dx, dy)
    const t = ((x - ax) * dx + (y - ay) * dy) / (l * l)
    const side = ((x - ax) * dy - (y - ay) * dx) / l
    const end = max(0, min(1, t * 1.6))
    if (!end) continue
    const w = (side > 0 ? width * 0.45 : width) * (0.45 + 0.75 * min(1, t))
    lift += height * end * exp(-(side * side) / (w * w))
  }
  return lift
}

// Patterns: like the solids, they are below zero where they lie.

/** Tight curls, for cropped hair and beards: use as a mark and lay it over the hair's tones. */
export const curls = (x, y, z) =>
  0.3 -
  sin(x * 0.26 + 2.2 * sin(y * 0.08) + z * 0.08) * sin(y * 0.28 + 1.8 * sin(x * 0.09 + 1) - z * 0.2)

export const box = (u, v, cu, cv, hu, hv) => max(abs(u - cu) - hu, abs(v - cv) - hv)
export const wrap = (v, period) => ((v % period) + period) % period
/** Where `v` lies in a pattern that repeats, measured from the middle of the repeat. */
export const repeat = (v, period) => wrap(v, period) - period / 2
