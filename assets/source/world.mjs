// What every Kesro picture is built from: rings of dawn, hills, a mast, palms, roofs.

const round = (value) => Math.round(value * 10) / 10

/**
 * The same seed gives the same run of numbers, from 0 up to but not including 1, so a drawing
 * comes out alike each time. Callers depend on the order of their draws: one more next() in the
 * middle changes whatever is drawn after it.
 */
export function random(seed) {
  let state = seed
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
  }
}

/**
 * Blends channel by channel; both colours must be written as #rrggbb, because the digits are cut
 * out by position. Share 0 gives `from` and 1 gives `to`: '#0e080f' and '#30160f' at 0.5 give
 * '#1f0f0f'.
 */
export function mix(from, to, share) {
  const channel = (colour, index) => parseInt(colour.slice(1 + index * 2, 3 + index * 2), 16)
  const part = (index) =>
    Math.round(channel(from, index) + (channel(to, index) - channel(from, index)) * share)
      .toString(16)
      .padStart(2, '0')
  return `#${part(0)}${part(1)}${part(2)}`
}

// Points written as text: 'x,y x,y,1 …'.
export const points = (text) =>
  text
    .trim()
    .split(/\s+/)
    .map((point) => point.split(',').map(Number))

// A smooth line through the points; a point with a third value is a corner.
export function through(line, { closed = true, tension = 1 } = {}) {
  const count = line.length
  // A closed line wraps round at its ends; an open one repeats its first and last point, so the
  // end segments still have neighbours on both sides.
  const pick = (index) =>
    closed ? line[(index + count) % count] : line[Math.max(0, Math.min(count - 1, index))]
  let path = `M${round(line[0][0])} ${round(line[0][1])}`
  for (let index = 0; index < (closed ? count : count - 1); index++) {
    const [before, from, to, after] = [-1, 0, 1, 2].map((step) => pick(index + step))
    const k = tension / 6
    const lead = from[2] ? [0, 0] : [(to[0] - before[0]) * k, (to[1] - before[1]) * k]
    const trail = to[2] ? [0, 0] : [(after[0] - from[0]) * k, (after[1] - from[1]) * k]
    path +=
      `C${round(from[0] + lead[0])} ${round(from[1] + lead[1])} ` +
      `${round(to[0] - trail[0])} ${round(to[1] - trail[1])} ${round(to[0])} ${round(to[1])}`
  }
  return path + (closed ? 'Z' : '')
}

export const outline = (text) => through(points(text))

/**
 * Without a fill the attribute is left out, and the path takes the colour of the group around it.
 */
export const shape = (d, fill) => `<path d="${d}"${fill ? ` fill="${fill}"` : ''}/>`

// Rings from the outermost to the innermost, each a flat tone as in a screen print.
export function rings(x, y, tones) {
  return tones
    .map(([radius, fill]) => `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`)
    .join('')
}

const MOTIFS = [
  // Each fits a cell of 100 by 100 around 0 0, with the sun below it.
  'M0 -34L26 22H-26Z',
  'M0 -24A24 24 0 1 1 -0.1 -24Z',
  'M0 -40L24 0L0 40L-24 0Z',
  'M-50 14L0 -34L50 14V34L0 -12L-50 34Z',
  'M0 -36C20 -10 22 4 14 20A17 17 0 0 1 -14 20C-22 4 -20 -10 0 -36Z',
  'M-10 -34H10V-12H32V10H10V32H-10V10H-32V-12H-10Z',
  'M-50 20A50 50 0 0 1 50 20H36A36 36 0 0 0 -36 20ZM-18 20A18 18 0 0 1 18 20Z',
  'M0 -38L9 -9L38 0L9 9L0 38L-9 9L-38 0L-9 -9Z',
  'M-50 0C-30 -44 -16 -44 0 0C16 44 30 44 50 0V18C30 62 16 62 0 18C-16 -26 -30 -26 -50 18Z',
]

// A ring printed like the border of a cloth. `shift` turns it by that many marks; `counted` is the
// band that decides how many marks there are, for a ring that changes its size.
export function border(x, y, band, index, fill, { shift = 0, counted = band } = {}) {
  const height = (band[1] - band[0]) * 0.62
  const middle = (band[0] + band[1]) / 2
  // As many cells as fit the middle circle when they are about square, rounded so that the ring
  // closes: band 172 to 246 gives 1313 / 45.9 = 28.6, so 29 cells, each 45.3 wide. With a fixed
  // `counted` the number stays the same and the marks stretch as the ring changes.
  const count = Math.round(
    (Math.PI * (counted[0] + counted[1])) / ((counted[1] - counted[0]) * 0.62),
  )
  const width = (2 * Math.PI * middle) / count
  const size = `${(width / 100).toFixed(3)} ${(height / 100).toFixed(3)}`
  let marks = ''
  for (let turn = 0; turn < count; turn++) {
    const angle = ((360 * (turn + shift)) / count).toFixed(2)
    // Moved up by the middle radius and then turned about the centre, so each mark keeps its foot
    // towards the sun. An index past the last motif begins again at the first.
    marks += `<path transform="rotate(${angle}) translate(0 ${round(-middle)}) scale(${size})" d="${MOTIFS[index % MOTIFS.length]}"/>`
  }
  return `<g transform="translate(${x} ${y})" fill="${fill}">${marks}</g>`
}

/**
 * Fills the land under an open line: from its last point down to `bottom`, back below the first
 * point and up. The line should start and end beyond the picture, as with -20 and 1100 for a width
 * of 1080, or its sides will show.
 */
export function ridge(text, bottom, fill) {
  const line = points(text)
  return shape(`${through(line, { closed: false })}V${bottom}H${line[0][0]}Z`, fill)
}

export function stars(seed, count, { width, height, fill }) {
  const next = random(seed)
  let dots = ''
  for (let index = 0; index < count; index++) {
    // The power 1.4 gathers the stars towards the top and the cube keeps most of them small: a
    // draw of 0.5 gives 0.38 of the height, or a radius of 1.5.
    const [x, y, size] = [next() * width, next() ** 1.4 * height, 1.2 + next() ** 3 * 2.4]
    dots += `<circle cx="${round(x)}" cy="${round(y)}" r="${round(size)}"/>`
  }
  return `<g fill="${fill}">${dots}</g>`
}

export function mast(x, ground, height, colour, { foot = height * 0.13, stroke = 4 } = {}) {
  const top = ground - height
  // Half the mast's width at a share of its height; the last term keeps the top from closing to a
  // point. With a height of 440 it is 32 at the foot and 3.4 at the top.
  const half = (share) => (foot / 2) * (1 - share) ** 1.25 + foot * 0.06
  const steps = 11
  let lines = ''
  for (let index = 0; index < steps; index++) {
    // The bays get lower as the mast narrows: the first takes 11 % of the height, the last 5 %.
    const [low, high] = [index, index + 1].map((step) => 1 - (1 - step / steps) ** 1.25)
    const [yLow, yHigh] = [ground - height * low, ground - height * high]
    const [a, b] = [half(low), half(high)]
    lines +=
      `M${round(x - a)} ${round(yLow)}L${round(x + b)} ${round(yHigh)}` +
      `M${round(x + a)} ${round(yLow)}L${round(x - b)} ${round(yHigh)}` +
      `M${round(x - b)} ${round(yHigh)}H${round(x + b)}`
  }
  const leg = (side) =>
    'M' +
    Array.from({ length: 13 }, (_, index) => {
      const share = index / 12
      return `${round(x + side * half(share))} ${round(ground - height * share)}`
    }).join('L')
  const drum = (share, side, size) => {
    const [cx, cy] = [x + side * (half(share) + size * 0.7), ground - height * share]
    return `<ellipse cx="${round(cx)}" cy="${round(cy)}" rx="${round(size * 0.55)}" ry="${size}" fill="${colour}"/>`
  }
  return (
    `<g fill="none" stroke="${colour}" stroke-linecap="round">` +
    `<path stroke-width="${stroke * 0.55}" d="${lines}"/>` +
    `<path stroke-width="${stroke}" d="${leg(-1)}${leg(1)}M${x} ${round(top)}V${round(top - height * 0.16)}"/></g>` +
    drum(0.72, -1, height * 0.026) +
    drum(0.8, 1, height * 0.022) +
    drum(0.62, 1, height * 0.03)
  )
}

function frond(x, y, length, angle, droop, colour) {
  const [dx, dy] = [Math.cos(angle) * length, Math.sin(angle) * length]
  // The sag grows with the square of the distance, so a frond leaves the trunk almost straight and
  // bends towards its tip.
  const point = (share) => [x + dx * share, y + dy * share + droop * length * share * share]
  let leaves = ''
  const count = 17
  for (let index = 2; index <= count; index++) {
    const share = index / count
    const [px, py] = point(share)
    const [nx, ny] = point(Math.min(1, share + 0.02))
    const along = Math.atan2(ny - py, nx - px || 0.001)
    // Leaves are longest near the middle, at 0.36 of the frond, and shrink to about 0.13 at the
    // tip.
    const size = length * 0.36 * Math.sin(Math.PI * (0.16 + share * 0.72))
    for (const side of [-1, 1]) {
      const lean = along + side * 0.72
      const [tx, ty] = [px + Math.cos(lean) * size, py + Math.sin(lean) * size + size * 0.34]
      const w = length * 0.022
      const [ox, oy] = [Math.cos(along) * w, Math.sin(along) * w]
      leaves += `M${round(px - ox)} ${round(py - oy)}L${round(tx)} ${round(ty)}L${round(px + ox)} ${round(py + oy)}Z`
    }
  }
  const rib = through([0, 0.25, 0.5, 0.75, 1].map(point), { closed: false })
  return (
    shape(leaves, colour) +
    `<path d="${rib}" fill="none" stroke="${colour}" stroke-width="${round(length * 0.028)}"/>`
  )
}

export function palm(x, ground, height, lean, colour, seed = 1) {
  const next = random(seed)
  const [topX, topY] = [x + lean, ground - height]
  const w = height * 0.026
  // Runs up the left side and down the right; the third value makes corners of the foot and the
  // top. At 45 % of the height the trunk has only 28 % of its lean, which bends it.
  const trunk = through([
    [x - w * 1.5, ground, 1],
    [x + lean * 0.28 - w, ground - height * 0.45],
    [topX - w * 0.6, topY, 1],
    [topX + w * 0.6, topY, 1],
    [x + lean * 0.28 + w, ground - height * 0.45],
    [x + w * 1.7, ground, 1],
  ])
  // In radians, with y growing downwards: those from -2.85 to -0.3 point up, while -3.3, 0.12 and
  // 2.85 start out slightly below the horizontal.
  const angles = [-3.3, -2.85, -2.35, -1.8, -1.3, -0.8, -0.3, 0.12, 2.85]
  const crown = angles
    .map((angle) => {
      const length = height * (0.36 + next() * 0.07)
      return frond(topX, topY, length, angle + (next() - 0.5) * 0.16, 0.42 + next() * 0.16, colour)
    })
    .join('')
  return shape(trunk, colour) + crown
}

// Roofs with water tanks, aerials and a few lit windows; the rows run from the farthest to the nearest.
export function town(seed, width, bottom, rows, light) {
  const next = random(seed)
  const between = (low, high) => Math.round(low + next() * (high - low))
  let roofs = ''
  for (const { base, wall, edge, size } of rows) {
    const line = (d, weight) =>
      `<path fill="none" stroke="${edge}" stroke-width="${round(weight * size)}" d="${d}"/>`
    // Starts left of the picture, so that its edge cuts through the row instead of lining up with
    // a wall.
    for (let x = -between(20, 80); x < width;) {
      const span = round(between(110, 190) * size)
      const top = base - round(between(0, 60) * size)
      const pitch = next() > 0.55 ? round(between(26, 44) * size) : 0
      const eaves = round((pitch ? 12 : 5) * size)
      const roof = pitch
        ? `M${x - eaves} ${top}L${round(x + span * 0.5)} ${top - pitch}L${x + span + eaves} ${top}`
        : `M${x - eaves} ${top}H${x + span + eaves}`
      // Only a flat roof, with pitch 0, can carry a tank; a roof without one may get an aerial. A
      // pitched roof skips the draw after &&, so changing a condition here shifts the houses that
      // follow.
      if (!pitch && next() > 0.35) {
        const [tank, w, h] = [round(x + span * 0.2), round(34 * size), round(36 * size)]
        const body = `M${tank} ${top - h}q${w / 2} ${round(-14 * size)} ${w} 0V${top}h${-w}Z`
        const band = `M${tank} ${round(top - h * 0.62)}h${w}M${tank} ${round(top - h * 0.3)}h${w}`
        roofs +=
          shape(body, mix(wall, edge, 0.5)) +
          `<path stroke="${wall}" stroke-width="${round(2 * size)}" d="${band}"/>`
      } else if (next() > 0.4) {
        // On a pitched roof the pole's foot lies a little below the slope, where the wall painted
        // next covers it.
        const [pole, foot] = [round(x + span * 0.72), round(top - pitch * 0.5)]
        const bars = [
          [16, 0],
          [11, 11],
          [6, 22],
        ].map(
          ([half, down]) =>
            `M${round(pole - half * size)} ${round(foot - (54 - down) * size)}h${round(half * 2 * size)}`,
        )
        roofs += line(`M${pole} ${foot}v${round(-62 * size)}${bars.join('')}`, 1.8)
      }
      roofs +=
        `<path fill="${wall}" d="${roof}V${round(top + 8 * size)}H${x + span}V${bottom}H${x}V${round(top + 8 * size)}H${x - eaves}Z"/>` +
        line(roof, 2.4)
      if (next() > 0.5) {
        const [w, h] = [round(20 * size), round(28 * size)]
        // The window begins at 0.65 of the span at most, so it fits even the narrowest wall: at
        // size 1, 71.5 + 20 of 110.
        const [left, sill] = [round(x + span * (0.25 + next() * 0.4)), round(top + 34 * size)]
        roofs +=
          `<path fill="${light}" d="M${left} ${sill}h${w}v${h}h${-w}Z"/>` +
          `<path stroke="${wall}" stroke-width="${round(2.4 * size)}" d="M${left + w / 2} ${sill}v${h}M${left} ${round(sill + h * 0.45)}h${w}"/>`
      }
      x += span + round(between(0, 26) * size)
    }
  }
  return roofs
}

export function umbrella(x, ground, height, reach, { cloth, stripe, pole }) {
  const top = ground - height
  const drop = reach * 0.42
  const edge = top + drop
  const parts = 6
  let scallops = `M${x} ${top}Q${round(x - reach * 0.8)} ${round(top + drop * 0.1)} ${x - reach} ${round(edge)}`
  const step = (reach * 2) / parts
  for (let index = 0; index < parts; index++) {
    scallops += `q${round(step / 2)} ${round(-reach * 0.1)} ${round(step)} 0`
  }
  scallops += `Q${round(x + reach * 0.8)} ${round(top + drop * 0.1)} ${x} ${top}Z`
  // A stripe's lower edge repeats one scallop, since a third of `reach` equals 2 * reach / 6.
  // Whoever changes `parts` must change the thirds below as well.
  const panel = (from, to) =>
    `M${x} ${top}Q${round(x + from * reach * 0.8)} ${round(top + drop * 0.3)} ${round(x + from * reach)} ${round(edge)}` +
    `q${round(((to - from) * reach) / 2)} ${round(-reach * 0.1)} ${round((to - from) * reach)} 0` +
    `Q${round(x + to * reach * 0.8)} ${round(top + drop * 0.3)} ${x} ${top}Z`
  return (
    `<path fill="${pole}" d="M${x - 4} ${top}h8V${ground}h-8Z"/>` +
    shape(scallops, cloth) +
    shape(panel(-2 / 3, -1 / 3) + panel(0, 1 / 3) + panel(2 / 3, 1), stripe)
  )
}

export const picture = (width, height, content) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`
