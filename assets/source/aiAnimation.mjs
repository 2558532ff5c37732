import { border, mix, picture, rings } from './world.mjs'

export const FRAME_MS = 125
const FRAMES = 48
const [WIDTH, HEIGHT] = [540, 960]

const GROUND = '#07060d'
const GLOW = '#523410'
const SUN = [540, 750]
const RADII = [126, 200, 280, 370, 472, 586, 712, 852, 1010]

// Everything here returns to its start when time reaches 1: the light of a voice runs outward from
// ring to ring, the sun breathes once, and each border turns by a whole number of its marks.
export function breathingCloth(time) {
  const turn = 2 * Math.PI * time
  const last = RADII.length - 1
  const radii = RADII.map((radius, index) => {
    return radius + 9 * (1 - index / last) * Math.sin(turn - index * 0.7)
  })
  const tone = (index) => {
    const rest = (1 - index / last) ** 1.5
    const voice = (0.5 + 0.5 * Math.cos(turn - index * 0.9)) ** 2
    return mix(GROUND, GLOW, index === 0 ? 0.94 + 0.06 * voice : rest * (0.6 + 0.3 * voice))
  }
  const discs = radii.map((radius, index) => [radius, tone(index)]).reverse()
  const borders = radii.slice(1, -1).map((outer, index) => {
    const mark = mix(tone(index + 1), GLOW, 0.3 * (1 - index / last))
    const band = [radii[index], outer]
    const shift = index % 2 ? -time : time
    return border(...SUN, band, index, mark, { shift, counted: RADII.slice(index, index + 2) })
  })
  return (
    `<rect width="1080" height="1920" fill="${GROUND}"/>` + rings(...SUN, discs) + borders.join('')
  )
}

export function aiAnimation() {
  const frames = Array.from({ length: FRAMES }, (_, index) => {
    const cloth = breathingCloth(index / FRAMES)
    return picture(WIDTH, HEIGHT, `<g transform="scale(${WIDTH / 1080})">${cloth}</g>`)
  })
  return { width: WIDTH, height: HEIGHT, frames }
}
