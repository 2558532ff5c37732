/**
 * Simulates drifting particles in flat arrays, where one index stands for one particle throughout.
 * Creation scatters them over the area; each step then reads a particle into locals, moves it,
 * ages it and writes it back. The step also fills `positions` and `opacities`, the two arrays
 * meant for drawing, which hold zeros until it has run once.
 */
const COUNT = 400
const PUSH_RADIUS = 150

export interface Point {
  x: number
  y: number
}

export interface Area {
  width: number
  height: number
}

/** Made once and updated in place: a frame allocates nothing. Times are counted in frames. */
export interface Particles {
  x: Float32Array
  y: Float32Array
  vx: Float32Array
  vy: Float32Array
  age: Float32Array
  lifetime: Float32Array
  /** x and y in turn, as the drawing surface reads them. */
  positions: Float32Array
  opacities: Float32Array
}

export function createParticles(area: Area, random = Math.random, count = COUNT): Particles {
  const particles: Particles = {
    x: new Float32Array(count),
    y: new Float32Array(count),
    vx: new Float32Array(count),
    vy: new Float32Array(count),
    age: new Float32Array(count),
    lifetime: new Float32Array(count),
    positions: new Float32Array(2 * count),
    opacities: new Float32Array(count),
  }
  for (let i = 0; i < count; i++) {
    particles.x[i] = random() * area.width
    particles.y[i] = random() * area.height
    // Spread out so that they do not all fade together. An age may already exceed its lifetime,
    // say 140 against 120; that particle is reborn in the first step.
    particles.age[i] = random() * 150
    particles.lifetime[i] = aLifetime(random)
  }
  return particles
}

const aLifetime = (random: () => number) => 100 + random() * 200

/**
 * Lands exactly on the opposite edge and drops the overshoot: with an end of 400, 403 becomes 0
 * and -2 becomes 400.
 */
const wrap = (value: number, end: number) => (value < 0 ? end : value > end ? 0 : value)

/** One frame: the particles drift along the field, and away from the pointer where it is near. */
export function stepParticles(
  particles: Particles,
  area: Area,
  pointer: Readonly<Point>,
  random = Math.random,
): void {
  const { positions, opacities } = particles
  for (let i = 0; i < opacities.length; i++) {
    let x = particles.x[i]!
    let y = particles.y[i]!
    let vx = particles.vx[i]!
    let vy = particles.vy[i]!
    let age = particles.age[i]!
    let lifetime = particles.lifetime[i]!

    const angle = (Math.cos(x * 0.005) + Math.sin(y * 0.005)) * Math.PI
    vx += Math.cos(angle) * 0.2
    vy += Math.sin(angle) * 0.2

    const dx = pointer.x - x
    const dy = pointer.y - y
    const distance = Math.sqrt(dx * dx + dy * dy)
    if (distance < PUSH_RADIUS) {
      // Grows from 0 at the radius towards 1 at the pointer. The push also scales with dx and dy,
      // so it is strongest halfway, and a particle right under the finger gets none.
      const force = (PUSH_RADIUS - distance) / PUSH_RADIUS
      vx -= dx * force * 0.05
      vy -= dy * force * 0.05
    }

    x += vx
    y += vy
    // Drag applied after the move. In a steady field the speed levels off at 4 points a frame, as
    // 4 × 0.95 + 0.2 is 4 again.
    vx *= 0.95
    vy *= 0.95

    age += 1
    if (age > lifetime) {
      x = random() * area.width
      y = random() * area.height
      vx = 0
      vy = 0
      age = 0
      lifetime = aLifetime(random)
    }
    x = wrap(x, area.width)
    y = wrap(y, area.height)

    particles.x[i] = x
    particles.y[i] = y
    particles.vx[i] = vx
    particles.vy[i] = vy
    particles.age[i] = age
    particles.lifetime[i] = lifetime
    positions[2 * i] = x
    positions[2 * i + 1] = y
    // Rises from 0 at birth to 1 at half the lifetime and falls back to 0, so a particle is
    // invisible when it jumps to a new place.
    opacities[i] = 1 - Math.abs(age / lifetime - 0.5) * 2
  }
}
