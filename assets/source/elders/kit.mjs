import { smooth } from './trace.mjs'

export const WIDTH = 1080
export const HEIGHT = 1920
/** Where the point between the eyes stands on the canvas. */
export const CENTRE = { cx: 540, cy: 752 }

export const path = (d, fill, more = '') => `<path d="${d}" fill="${fill}" ${more}/>`

let clips = 0
export function clip(d, inside) {
  const id = `c${clips++}`
  return `<clipPath id="${id}"><path d="${d}"/></clipPath><g clip-path="url(#${id})">${inside}</g>`
}

/** Flat tones from shadow to light: `ramp` has one colour more than `levels`. */
export function tones(shapes, ramp, levels, more = '') {
  return clip(
    shapes.outline,
    `<rect width="${WIDTH}" height="${HEIGHT}" fill="${ramp[0]}"/>` +
      levels.map((level, i) => path(shapes.tone(level, 340), ramp[i + 1])).join('') +
      more,
  )
}

/** A thin light in the region's colour along the far edges of a silhouette, down to `floor`. */
export function rimLight(outline, colour, floor = HEIGHT, width = 4.5) {
  const far = `M0 0H${WIDTH}V${HEIGHT}H0Z${shiftPath(outline, -width, width * 0.5)}`
  return clip(`M0 0H${WIDTH}V${floor}H0Z`, clip(outline, path(far, colour, 'fill-rule="evenodd"')))
}

/** Shadow and light laid over a coloured or patterned cloth. */
export function drape(
  shapes,
  { dark = '#07030f', light = '#fff1d0', steps = [0.16, 0.3, 0.46], shine = 0.8 } = {},
) {
  const all = `M0 0H${WIDTH}V${HEIGHT}H0Z`
  return (
    steps
      .map((level) =>
        path(all + shapes.tone(level, 500), dark, 'fill-rule="evenodd" opacity=".42"'),
      )
      .join('') + (light ? path(shapes.tone(shine), light, 'opacity=".16"') : '')
  )
}

/**
 * A tapered stroke laid on the face. Points are given as seen from the front, in head units;
 * the turn of the head bends them.
 */
export function crease(lit, face, points, width, fill, opacity = 1) {
  const line = spline(points).map(([x, y, z]) =>
    lit.toView(z === undefined ? face.front(x, y) : [x, y, z]),
  )
  const left = []
  const right = []
  line.forEach(([x, y], i) => {
    const [ax, ay] = line[Math.max(0, i - 1)]
    const [bx, by] = line[Math.min(line.length - 1, i + 1)]
    const l = Math.hypot(bx - ax, by - ay) || 1
    const r = (width / 2) * Math.sin(Math.PI * (0.04 + 0.92 * (i / (line.length - 1)))) ** 0.8
    left.push([x - ((by - ay) / l) * r, y + ((bx - ax) / l) * r])
    right.unshift([x + ((by - ay) / l) * r, y - ((bx - ax) / l) * r])
  })
  return path(smooth([...left, ...right]), fill, `opacity="${opacity}"`)
}

function spline(p, parts = 8) {
  const out = []
  for (let i = 0; i < p.length - 1; i++) {
    const [a, b, c, d] = [p[Math.max(0, i - 1)], p[i], p[i + 1], p[Math.min(p.length - 1, i + 2)]]
    for (let n = 0; n < parts; n++) {
      const t = n / parts
      out.push(
        b.map(
          (_, k) =>
            0.5 *
            (2 * b[k] +
              (c[k] - a[k]) * t +
              (2 * a[k] - 5 * b[k] + 4 * c[k] - d[k]) * t * t +
              (3 * b[k] - a[k] - 3 * c[k] + d[k]) * t ** 3),
        ),
      )
    }
  }
  return [...out, p[p.length - 1]]
}

/**
 * Both eyebrows. `line` runs from the nose to the temple as seen from the front; `full` is their
 * height at the nose. A few single hairs in the second colour break the edge.
 */
export function brows(lit, face, line, full, [body, light]) {
  const along = spline(line, 5)
  return [-1, 1]
    .map((side) => {
      const at = (x, y) => [side * x, y]
      let d = crease(
        lit,
        face,
        line.map(([x, y]) => at(x, y)),
        full,
        body,
      )
      d += crease(
        lit,
        face,
        line.slice(0, -1).map(([x, y]) => at(x + 2, y - 2)),
        full * 0.9,
        body,
      )
      along.forEach(([x, y], i) => {
        const t = i / (along.length - 1)
        const long = full * (1.15 - 0.4 * t)
        const hair = [
          at(x - 2, y - full * 0.32 * (1 - t)),
          at(x + long * 0.45, y + long * 0.22 * (1 - t)),
          at(x + long * (0.8 + 0.5 * t), y + long * (0.5 - 0.75 * t)),
        ]
        d += crease(lit, face, hair, 4.2, i % 3 === 1 ? body : light)
      })
      return d
    })
    .join('')
}

/** Both eyes, looking at the viewer. */
export function eyes(lit, face, shapes, c) {
  const white = shapes.outline
  const iris = [-1, 1]
    .map((side) => {
      const [x, y] = lit.toView([side * face.eyeX, 0, 164])
      const gx = x + (c.lookX ?? 0)
      const gy = y + (c.lookY ?? -1)
      return (
        `<circle cx="${gx}" cy="${gy}" r="16.5" fill="${c.ring}"/>` +
        `<path d="M${gx - 11} ${gy + 3}a11.5 11.5 0 0 0 22 0q-11 6 -22 0" fill="${c.iris}"/>` +
        `<circle cx="${gx}" cy="${gy}" r="7" fill="#080406"/>` +
        `<circle cx="${gx - 6}" cy="${gy - 6}" r="3.4" fill="${c.spark}"/>`
      )
    })
    .join('')
  return (
    path(white, c.lash, 'transform="translate(0 -3.5)"') +
    path(white, c.lash, 'transform="translate(1 -1)"') +
    clip(
      white,
      `<rect width="${WIDTH}" height="${HEIGHT}" fill="${c.shade}"/>` +
        path(white, c.white, 'transform="translate(-1 8)"') +
        iris +
        `<g opacity=".5"><path d="M0 0H${WIDTH}V${HEIGHT}H0Z${shiftPath(white, 0, 6)}" fill="${c.lash}" fill-rule="evenodd"/></g>`,
    )
  )
}

function shiftPath(d, dx, dy) {
  let i = 0
  return d.replace(/-?\d+(\.\d+)?/g, (v) => (i++ % 2 ? +v + dy : +v + dx).toFixed(1))
}

export function svg(body, defs = '') {
  clips = 0
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}"><defs>${defs}<linearGradient id="night" x1="0" y1="0" x2="0" y2="1"><stop offset=".58" stop-color="#000" stop-opacity="0"/><stop offset=".65" stop-color="#000" stop-opacity=".4"/><stop offset=".72" stop-color="#000" stop-opacity=".8"/><stop offset=".77" stop-color="#000" stop-opacity=".96"/><stop offset=".81" stop-color="#000"/></linearGradient></defs><rect width="${WIDTH}" height="${HEIGHT}" fill="#000"/>${body}<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#night)"/></svg>`
}

/** Tight curls, for cropped hair and beards: use as a mark and lay it over the hair's tones. */
export const curls = (x, y, z) =>
  0.3 -
  Math.sin(x * 0.26 + 2.2 * Math.sin(y * 0.08) + z * 0.08) *
    Math.sin(y * 0.28 + 1.8 * Math.sin(x * 0.09 + 1) - z * 0.2)

// Distances for cloth patterns -------------------------------------------------------------
export const box = (u, v, cu, cv, hu, hv) => Math.max(Math.abs(u - cu) - hu, Math.abs(v - cv) - hv)
export const wrap = (v, period) => ((v % period) + period) % period
