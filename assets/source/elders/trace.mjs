// Turns and lights the solids, then cuts the light into crisp vector shapes.

const { ceil, cos, hypot, max, min, sin } = Math

const SUN = [-0.54, 0.44, 0.72]

/** Where the point between the eyes stands on the canvas. */
export const CENTRE = [540, 752]

/** The turn of a head: from the body's space to the head's, and from the head's to the canvas. */
export function turn({ yaw, pitch, roll }) {
  const [cyw, syw] = [cos(yaw), sin(yaw)]
  const [cp, sp] = [cos(pitch), sin(pitch)]
  const [cr, sr] = [cos(roll), sin(roll)]
  const toHead = (X, Y, Z, out = []) => {
    const x1 = X * cr + Y * sr
    const y1 = -X * sr + Y * cr
    const y2 = y1 * cp + Z * sp
    const z2 = -y1 * sp + Z * cp
    out[0] = x1 * cyw - z2 * syw
    out[1] = y2
    out[2] = x1 * syw + z2 * cyw
    return out
  }
  const toView = ([x, y, z]) => {
    const x1 = x * cyw + z * syw
    const z1 = -x * syw + z * cyw
    const y2 = y * cp - z1 * sp
    const z2 = y * sp + z1 * cp
    return [CENTRE[0] + (x1 * cr - y2 * sr), CENTRE[1] - (x1 * sr + y2 * cr), z2]
  }
  return { toHead, toView }
}

/**
 * Lights a face and what is worn with it, from `top` px of the canvas down to where the night begins.
 * worn: [{ material, distance(x, y, z), space: 'head' | 'body', marks: { name: at(x, y, z) } }];
 * marks are measured in the space of their solid. Returns fields over a grid.
 */
export function light(face, pose, top, worn) {
  const solids = [
    { material: 'skin', distance: face.solid, marks: { lips: face.lips, ...face.marks } },
    { material: 'eye', distance: face.eye },
    ...worn,
  ]
  const [cx, cy] = CENTRE
  const { toHead, toView } = turn(pose)
  const step = 2
  const box = [0, top, 1080, 1560]
  const h = [0, 0, 0]
  let hit = 0
  const map = (X, Y, Z) => {
    toHead(X, Y, Z, h)
    let best = 1e9
    for (let i = 0; i < solids.length; i++) {
      const s = solids[i]
      const d = s.space === 'body' ? s.distance(X, Y, Z) : s.distance(h[0], h[1], h[2])
      if (d < best) {
        best = d
        hit = i
      }
    }
    return best
  }
  const w = ceil((box[2] - box[0]) / step) + 1
  const hgt = ceil((box[3] - box[1]) / step) + 1
  const tone = new Float32Array(w * hgt)
  const facing = new Float32Array(w * hgt)
  const material = new Int8Array(w * hgt).fill(-1)
  const marks = solids.flatMap(({ material: on, space, marks: own = {} }) =>
    Object.entries(own).map(([name, at]) => {
      return { name: `${on}.${name}`, on, space, at, field: new Float32Array(w * hgt).fill(99) }
    }),
  )
  for (let j = 0; j < hgt; j++) {
    for (let i = 0; i < w; i++) {
      const X = box[0] + i * step - cx
      const Y = cy - box[1] - j * step
      let Z = 420
      let d = 0
      for (let n = 0; n < 160; n++) {
        d = map(X, Y, Z)
        if (d < 0.4) break
        Z -= d * 0.9
        if (Z < -320) break
      }
      if (Z < -320 || d > 1.2) continue
      const o = j * w + i
      material[o] = hit
      const e = 1.5
      const a = map(X + e, Y - e, Z - e)
      const b = map(X - e, Y - e, Z + e)
      const c = map(X - e, Y + e, Z - e)
      const g = map(X + e, Y + e, Z + e)
      let nx = a - b - c + g
      let ny = -a - b + c + g
      let nz = -a + b - c + g
      const l = 1 / (hypot(nx, ny, nz) || 1)
      nx *= l
      ny *= l
      nz *= l
      const toSun = nx * SUN[0] + ny * SUN[1] + nz * SUN[2]
      let shade = 1
      if (toSun > 0) {
        for (let t = 7, n = 0; n < 26 && t < 330; n++) {
          const q = map(X + nx * 3 + SUN[0] * t, Y + ny * 3 + SUN[1] * t, Z + nz * 3 + SUN[2] * t)
          shade = min(shade, (9 * q) / t)
          if (shade < 0.02) break
          t += max(5, q)
        }
        shade = max(0, shade)
      }
      // Creases gather shadow.
      const near = max(0, min(1, map(X + nx * 9, Y + ny * 9, Z + nz * 9) / 9))
      const far = max(0, min(1, map(X + nx * 30, Y + ny * 30, Z + nz * 30) / 30))
      const open = near * 0.5 + far * 0.5
      tone[o] =
        (0.2 + 0.08 * ny + 0.13 * nz) * (0.25 + 0.75 * open) +
        0.74 * max(0, toSun) * shade * (0.55 + 0.45 * open)
      facing[o] = nz
      toHead(X, Y, Z, h)
      for (const { on, at, space, field } of marks) {
        if (solids[material[o]].material !== on) continue
        field[o] = space === 'body' ? at(X, Y, Z) : at(h[0], h[1], h[2])
      }
    }
  }
  const marked = Object.fromEntries(marks.map(({ name, field }) => [name, field]))
  return { w, h: hgt, step, box, tone, facing, material, marked, solids, toView }
}

function blur(field, w, h, sigma) {
  const r = ceil(sigma * 2.5)
  const k = Array.from({ length: 2 * r + 1 }, (_, i) =>
    Math.exp(-((i - r) ** 2) / (2 * sigma * sigma)),
  )
  const sum = k.reduce((a, b) => a + b)
  const pass = (src, dx, dy) => {
    const out = new Float32Array(src.length)
    for (let y = 0; y < h; y++)
      for (let x = 0; x < w; x++) {
        let v = 0
        for (let i = -r; i <= r; i++) {
          const xx = min(w - 1, max(0, x + i * dx))
          const yy = min(h - 1, max(0, y + i * dy))
          v += src[yy * w + xx] * k[i + r]
        }
        out[y * w + x] = v / sum
      }
    return out
  }
  return pass(pass(field, 1, 0), 0, 1)
}

/** Carries values a few cells past the edge of a material, so that shapes run under their neighbours. */
function bleed(field, mask, w, h, cells) {
  const out = Float32Array.from(field)
  const known = Uint8Array.from(mask)
  for (let n = 0; n < cells; n++) {
    const add = []
    for (let y = 0; y < h; y++)
      for (let x = 0; x < w; x++) {
        const o = y * w + x
        if (known[o]) continue
        let v = 0
        let c = 0
        for (let dy = -1; dy <= 1; dy++)
          for (let dx = -1; dx <= 1; dx++) {
            const xx = x + dx
            const yy = y + dy
            if (xx < 0 || yy < 0 || xx >= w || yy >= h || !known[yy * w + xx]) continue
            v += out[yy * w + xx]
            c++
          }
        if (c) add.push([o, v / c])
      }
    for (const [o, v] of add) {
      out[o] = v
      known[o] = 1
    }
  }
  for (let o = 0; o < out.length; o++) if (!known[o]) out[o] = -1
  return out
}

/** Path text of the region where the field is above the level. */
export function contour(field, w, h, level, { step, box, minArea = 40 }) {
  const at = (x, y) => (x < 0 || y < 0 || x >= w || y >= h ? level - 1 : field[y * w + x])
  const W = w + 2
  const next = new Map()
  const point = new Map()
  const cross = (x, y, side) => {
    // Edges are named by their upper or left end: 0 runs right, 1 runs down.
    const key = ((y + 1) * W + x + 1) * 2 + side
    if (!point.has(key)) {
      const a = at(x, y)
      const b = side ? at(x, y + 1) : at(x + 1, y)
      const t = (level - a) / (b - a)
      point.set(key, [box[0] + (x + (side ? 0 : t)) * step, box[1] + (y + (side ? t : 0)) * step])
    }
    return key
  }
  const link = (a, b) => next.set(a, b)
  for (let y = -1; y < h; y++)
    for (let x = -1; x < w; x++) {
      const c =
        (at(x, y) > level) * 8 +
        (at(x + 1, y) > level) * 4 +
        (at(x + 1, y + 1) > level) * 2 +
        (at(x, y + 1) > level)
      if (c === 0 || c === 15) continue
      const T = () => cross(x, y, 0)
      const B = () => cross(x, y + 1, 0)
      const L = () => cross(x, y, 1)
      const R = () => cross(x + 1, y, 1)
      if (c === 1) link(B(), L())
      else if (c === 2) link(R(), B())
      else if (c === 3) link(R(), L())
      else if (c === 4) link(T(), R())
      else if (c === 5) {
        link(T(), L())
        link(B(), R())
      } else if (c === 6) link(T(), B())
      else if (c === 7) link(T(), L())
      else if (c === 8) link(L(), T())
      else if (c === 9) link(B(), T())
      else if (c === 10) {
        link(L(), B())
        link(R(), T())
      } else if (c === 11) link(R(), T())
      else if (c === 12) link(L(), R())
      else if (c === 13) link(B(), R())
      else if (c === 14) link(L(), B())
    }
  let path = ''
  for (const start of [...next.keys()]) {
    if (!next.has(start)) continue
    const ring = []
    let k = start
    while (next.has(k)) {
      ring.push(point.get(k))
      const n = next.get(k)
      next.delete(k)
      k = n
    }
    let area = 0
    ring.forEach(([x, y], i) => {
      const [u, v] = ring[(i + 1) % ring.length]
      area += x * v - u * y
    })
    if (Math.abs(area) / 2 < minArea || ring.length < 4) continue
    path += smooth(ring)
  }
  return path
}

const n1 = (v) => Math.round(v * 10) / 10

/** A closed curve that passes between its points. */
export function smooth(ring) {
  const mid = (a, b) => `${n1((a[0] + b[0]) / 2)} ${n1((a[1] + b[1]) / 2)}`
  let d = `M${mid(ring[ring.length - 1], ring[0])}`
  ring.forEach((p, i) => {
    d += `Q${n1(p[0])} ${n1(p[1])} ${mid(p, ring[(i + 1) % ring.length])}`
  })
  return d + 'Z'
}

/**
 * Shapes of one material: `outline`, `tone(level)` and `mark(name, level)`.
 * `soft` is how far (in cells) shapes are simplified before they are cut.
 */
export function trace(lit, material, soft = 1.2) {
  const { w, h } = lit
  const names = [].concat(material)
  const mask = Uint8Array.from(lit.material, (m) =>
    m >= 0 && names.includes(lit.solids[m].material) ? 1 : 0,
  )
  // Grazing light at the silhouette would draw an outline, so tones are taken from where the surface faces us.
  const inner = mask.map((on, o) => (on && lit.facing[o] > 0.3 ? 1 : 0))
  const cut = (field, level, s, minArea, known = inner) => {
    const full = bleed(field, known, w, h, 12)
    return contour(s ? blur(full, w, h, s) : full, w, h, level, { ...lit, minArea })
  }
  const marked = (name) => lit.marked[names.map((n) => `${n}.${name}`).find((n) => lit.marked[n])]
  return {
    outline: contour(blur(Float32Array.from(mask), w, h, 1.3), w, h, 0.5, lit),
    tone: (level, minArea = 60, s = soft) => cut(lit.tone, level, s, minArea),
    mark: (name, level = 0, s = 0.6, minArea = 12) =>
      cut(
        marked(name).map((v) => max(-20, min(20, -v))),
        -level,
        s,
        minArea,
        mask,
      ),
  }
}
