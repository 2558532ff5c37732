import { smooth, trace } from './trace.mjs'

const WIDTH = 1080
const HEIGHT = 1920

export const path = (d, fill, more = '') => `<path d="${d}" fill="${fill}" ${more}/>`

/** One colour over the whole canvas, or over all that a clip leaves of it. */
const flood = (fill) => `<rect width="${WIDTH}" height="${HEIGHT}" fill="${fill}"/>`

let clips = 0
export function clip(d, inside) {
  const id = `c${clips++}`
  return `<clipPath id="${id}"><path d="${d || 'M0 0'}"/></clipPath><g clip-path="url(#${id})">${inside}</g>`
}

/** The part of a material that lies under one of its marks. */
export const part = (shapes, mark) => ({ ...shapes, outline: shapes.mark(mark) })

/** Flat tones from shadow to light: `ramp` has one colour more than `levels`. */
export function tones(shapes, ramp, levels, more = '', minArea = 340) {
  return clip(
    shapes.outline,
    flood(ramp[0]) +
      levels.map((level, i) => path(shapes.tone(level, minArea), ramp[i + 1])).join('') +
      more,
  )
}

/** The skin and the red of the lips, whose colour is thin. */
export const complexion = (skin, ramp, lips, opacity, more = '') =>
  tones(
    skin,
    ramp,
    [0.15, 0.34, 0.58, 0.84],
    path(skin.mark('lips'), lips, `opacity="${opacity}"`) + more,
  )

/** Marks in their colours, the first at the bottom. `soft` above 0 rounds their corners. */
export const print = (shapes, colours, soft = 0) =>
  Object.entries(colours)
    .map(([name, fill]) => path(shapes.mark(name, 0, soft), fill))
    .join('')

/** Cloth of one colour with its pattern, under light and shadow. */
export const cloth = (shapes, fill, pattern, lighting) =>
  clip(shapes.outline, flood(fill) + pattern + drape(shapes, lighting))

/** A thin light in the region's colour along the far edges of a silhouette, down to `floor`. */
export function rimLight(outline, colour, floor = HEIGHT, width = 4.5) {
  const far = `M0 0H${WIDTH}V${HEIGHT}H0Z${shiftPath(outline, -width, width * 0.5)}`
  return clip(`M0 0H${WIDTH}V${floor}H0Z`, clip(outline, path(far, colour, 'fill-rule="evenodd"')))
}

/** Shadow and light laid over a coloured or patterned cloth. */
function drape(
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

/** Points written as 'x,y x,y ...'. */
export const points = (text) => text.split(' ').map((point) => point.split(',').map(Number))

/** A tapered stroke through points of the canvas. */
export const stroke = (line, width, fill, opacity) => taper(spline(line), width, fill, opacity)

/**
 * A tapered stroke laid on the face. Points are given as seen from the front, in head units;
 * the turn of the head bends them.
 */
export function crease(lit, face, line, width, fill, opacity) {
  const onFace = spline(line).map(([x, y, z]) =>
    lit.toView(z === undefined ? face.front(x, y) : [x, y, z]),
  )
  return taper(onFace, width, fill, opacity)
}

function taper(line, width, fill, opacity = 1) {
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
 * Eyes, brows and the lines of a face.
 * brows: { line, full, colours }, see below.
 * lines: [where, points, width, opacity, fill = ink]. `both` draws a line on either side of the face;
 * `across` mirrors one that runs from the left to the middle; `once` takes it as it is.
 */
export const features = (lit, face, { eyes: colours, brows: hair, ink, lines }) =>
  eyes(lit, face, colours) +
  brows(lit, face, hair) +
  lines
    .flatMap(([where, text, width, opacity, fill = ink]) =>
      PLACES[where](points(text)).map((line) => crease(lit, face, line, width, fill, opacity)),
    )
    .join('')

const mirror = (line) => line.map(([x, y]) => [-x, y])
const PLACES = {
  both: (line) => [mirror(line), line],
  across: (line) => [[...line, ...mirror(line.slice(0, -1)).reverse()]],
  once: (line) => [line],
}

/**
 * `line` runs from the nose to the temple as seen from the front; `full` is the height at the nose.
 * A few single hairs in the second colour break the edge.
 */
function brows(lit, face, { line: text, full, colours: [body, light] }) {
  const line = points(text)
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
function eyes(lit, face, c) {
  const white = trace(lit, 'eye').outline
  const iris = [-1, 1]
    .map((side) => {
      const [x, middle] = lit.toView([side * face.eyeX, 0, 164])
      const y = middle - 1
      return (
        `<circle cx="${x}" cy="${y}" r="16.5" fill="${c.ring}"/>` +
        `<path d="M${x - 11} ${y + 3}a11.5 11.5 0 0 0 22 0q-11 6 -22 0" fill="${c.iris}"/>` +
        `<circle cx="${x}" cy="${y}" r="7" fill="#080406"/>` +
        `<circle cx="${x - 6}" cy="${y - 6}" r="3.4" fill="#fff3d8"/>`
      )
    })
    .join('')
  return (
    path(white, c.lash, 'transform="translate(0 -3.5)"') +
    path(white, c.lash, 'transform="translate(1 -1)"') +
    clip(
      white,
      flood(c.shade) +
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

/** The whole picture, with the night over its lower part. */
export function svg(ground, body) {
  clips = 0
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" viewBox="0 0 ${WIDTH} ${HEIGHT}"><defs><linearGradient id="night" x1="0" y1="0" x2="0" y2="1"><stop offset=".58" stop-color="#000" stop-opacity="0"/><stop offset=".65" stop-color="#000" stop-opacity=".4"/><stop offset=".72" stop-color="#000" stop-opacity=".8"/><stop offset=".77" stop-color="#000" stop-opacity=".96"/><stop offset=".81" stop-color="#000"/></linearGradient></defs>${flood(ground)}${body}<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#night)"/></svg>`
}
