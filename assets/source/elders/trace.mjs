// Turns the lit fields into crisp vector shapes.

function blur(field, w, h, sigma) {
  const r = Math.ceil(sigma * 2.5)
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
          const xx = Math.min(w - 1, Math.max(0, x + i * dx))
          const yy = Math.min(h - 1, Math.max(0, y + i * dy))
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
  return {
    outline: contour(blur(Float32Array.from(mask), w, h, 1.3), w, h, 0.5, lit),
    tone: (level, minArea = 60, s = soft) => cut(lit.tone, level, s, minArea),
    mark: (name, level = 0, s = 0.6, minArea = 12) =>
      cut(
        lit.marked[name].map((v) => Math.max(-20, Math.min(20, -v))),
        -level,
        s,
        minArea,
        mask,
      ),
  }
}
