/*
 * Draws four still backgrounds as SVG text and pairs each with the name of its picture file. Three
 * scenes start from a flat ground, lay a cloth of faint rings on it and then add land, buildings
 * or figures; the fourth takes the first moment of an animation. Each scene is one string in which
 * later parts cover earlier ones, so the order of the pieces is also their depth.
 */
import { breathingCloth } from './aiAnimation.mjs'
import { carrier, lit, scarfWoman, seatedGrandmother } from './figures.mjs'
import { border, mast, mix, palm, picture, ridge, rings, stars, town, umbrella } from './world.mjs'

const [WIDTH, HEIGHT] = [1080, 1920]
const RADII = [120, 190, 268, 356, 456, 568, 694, 836, 996, 1176]

// The opening's rings of dawn at another hour: the same cloth, hardly lighter than its ground.
function cloth(x, y, ground, glow) {
  const last = RADII.length - 1
  // The share of glow falls from 1 at the centre to 0 at the last ring, so the cloth ends in the
  // ground without an edge. Ring 3 of 0 to 9 gets (2/3) to the power 1.3, about 0.59.
  const tone = (index) => mix(ground, glow, (1 - index / last) ** 1.3)
  // Widest first, because a large disc painted later would hide the smaller ones.
  const discs = RADII.map((radius, index) => [radius, tone(index)]).reverse()
  // Dropping the first radius shifts the index: index 0 has outer radius 190 and spans 120 to 190.
  // That band shows disc 1, hence tone(index + 1) as the base of its marks.
  const borders = RADII.slice(1).map((outer, index) => {
    const mark = mix(tone(index + 1), glow, 0.08 + 0.24 * (1 - index / last))
    return border(x, y, [RADII[index], outer], index, mark)
  })
  return rings(x, y, discs) + borders.join('')
}

function scene(ground, content) {
  return picture(WIDTH, HEIGHT, `<rect width="100%" height="100%" fill="${ground}"/>${content}`)
}

function night() {
  const ground = '#04070c'
  return scene(
    ground,
    cloth(770, 900, ground, '#14323f') +
      stars(4, 46, { width: WIDTH, height: 900, fill: '#2c4450' }) +
      ridge('-20,1560 240,1520 520,1440 790,1400 1100,1470', HEIGHT, '#04080d') +
      mast(770, 1408, 440, '#04080d', { stroke: 5 }) +
      town(
        12,
        WIDTH,
        HEIGHT,
        [
          { base: 1690, wall: '#050a10', edge: '#0f222c', size: 0.8 },
          { base: 1830, wall: '#03060a', edge: '#132a35', size: 1.2 },
        ],
        '#4d3a17',
      ),
  )
}

const DIM_RIM = { rim: '#5a3416', away: [2, 2] }

function morning() {
  const ground = '#090705'
  const pole = '#0a0604'
  // Here base is the ground line and reach sets every size. With x 150, base 1640 and reach 170
  // the counter runs from x 14 to 286 and from y 1555 down to 1640.
  const stall = (x, base, reach, stripe) =>
    umbrella(x, base, reach * 1.75, reach, { cloth: '#150c07', stripe, pole }) +
    `<path fill="${pole}" d="M${x - reach * 0.8} ${base - reach * 0.5}h${reach * 1.6}v${reach * 0.5}h${-reach * 1.6}Z"/>` +
    [-0.52, -0.04, 0.46]
      .map((share) => {
        // The three heaps stand on the counter's top edge; at reach 170 each is 68 wide and about
        // 41 high.
        const [cx, cy, r] = [x + reach * share, base - reach * 0.5, reach * 0.2]
        return `<path fill="#1c1008" d="M${cx - r} ${cy}L${cx} ${cy - r * 1.2}L${cx + r} ${cy}Z"/>`
      })
      .join('')
  return scene(
    ground,
    cloth(400, 1330, ground, '#4a2a10') +
      ridge('-20,1590 300,1560 780,1575 1100,1550', HEIGHT, '#0c0805') +
      stall(150, 1640, 170, '#25130a') +
      stall(930, 1650, 190, '#251a0a') +
      ridge('-20,1650 300,1640 780,1652 1100,1640', HEIGHT, '#060403') +
      lit(scarfWoman(), { place: 'translate(742 1652) scale(0.46)', ...DIM_RIM }) +
      lit(carrier(), { place: 'translate(500 1650) scale(0.46)', ...DIM_RIM }),
  )
}

function dusk() {
  const ground = '#0a060a'
  // The negative x scale mirrors the grandmother about her own origin, which still lands at 700,
  // 1614.
  return scene(
    ground,
    cloth(300, 1240, ground, '#46202a') +
      ridge('-20,1500 300,1540 700,1500 1100,1530', HEIGHT, '#120a10') +
      palm(900, 1620, 600, -70, '#070406', 3) +
      ridge('-20,1640 300,1622 780,1606 1100,1590', HEIGHT, '#060406') +
      lit(seatedGrandmother(), {
        place: 'translate(700 1614) scale(-0.52 0.52)',
        rim: '#5c2c2c',
        away: [2, 2],
      }),
  )
}

// The AI tab's animation begins and ends with exactly this picture.
const beforeDawn = () => picture(WIDTH, HEIGHT, breathingCloth(0))

export const BACKGROUNDS = [
  { file: 'radio.webp', svg: night() },
  { file: 'markets.webp', svg: morning() },
  { file: 'profile.webp', svg: dusk() },
  { file: 'ai.webp', svg: beforeDawn() },
]
