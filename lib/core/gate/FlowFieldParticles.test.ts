/*
 * Checks a single step of a single particle against numbers worked out by hand. Each case starts
 * from the same calm particle, changes a few of its values, places the pointer and names just the
 * results that matter to it. The random source is fixed, so a rebirth can be foretold too.
 */
import { createParticles, stepParticles } from '@/lib/core/gate/FlowFieldParticles'

const AREA = { width: 400, height: 800 }
const AWAY = { x: -1000, y: -1000 }
// Here the field points right: cos(x × 0.005) and sin(y × 0.005) are both 0.
const CALM = { x: 100 * Math.PI, y: 200 * Math.PI, vx: 0, vy: 0, age: 49, lifetime: 100 }

// For the push, the finger is 75 away, half the radius, so the force is 0.5 and vx = 0.2 - 75 ×
// 0.5 × 0.05 = -1.675. That moves x, and 0.95 of it, -1.59125, is kept.
it.each([
  ['drifts along the field', {}, AWAY, { x: CALM.x + 0.2, y: CALM.y, vx: 0.19, vy: 0, opacity: 1 }],
  [
    'is pushed by a finger on its right',
    {},
    { x: CALM.x + 75, y: CALM.y },
    { x: CALM.x - 1.675, y: CALM.y, vx: -1.59125, vy: 0 },
  ],
  [
    'feels no finger 150 points away',
    {},
    { x: CALM.x + 150, y: CALM.y },
    { x: CALM.x + 0.2, vx: 0.19 },
  ],
  ['comes back at the other side', { vx: 100 }, AWAY, { x: 0, vx: 95.19 }],
  ['comes back at the bottom', { y: 0, vy: -1 }, AWAY, { y: 800, vy: -0.95 }],
  [
    'is born anew when its life is over',
    { age: 100, vx: 3 },
    AWAY,
    { x: 100, y: 200, vx: 0, vy: 0, age: 0, lifetime: 150, opacity: 0 },
  ],
])('a particle %s', (_case, start, pointer, expected) => {
  const particles = createParticles(AREA, Math.random, 1)
  for (const [name, value] of Object.entries({ ...CALM, ...start })) {
    particles[name as keyof typeof CALM][0] = value
  }

  // With 0.25 a rebirth gives x = 100, y = 200 and a lifetime of 100 + 50.
  stepParticles(particles, AREA, pointer, () => 0.25)

  const { x, y, vx, vy, age, lifetime, opacities, positions } = particles
  const after = { x, y, vx, vy, age, lifetime, opacity: opacities }
  for (const [name, value] of Object.entries(expected)) {
    expect([name, after[name as keyof typeof after][0]]).toEqual([name, expect.closeTo(value, 3)])
  }
  expect([...positions]).toEqual([x[0], y[0]])
})
