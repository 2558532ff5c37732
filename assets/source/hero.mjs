/*
 * Builds the home picture as one SVG string: a sun in patterned rings, hills, a mast, a palm,
 * people around a radio and a town in front. The helpers return markup that hero() joins, and a
 * later part covers an earlier one. The people share one ground line and one scale, and the sun's
 * x decides the sign of the offset that person() hands to lit().
 */
import {
  dog,
  father,
  girl,
  grandfather,
  lit,
  mother,
  radio,
  RADIO_LIGHTS,
  scarfWoman,
  seatedGrandmother,
} from './figures.mjs'
import { border, mast, mix, palm, picture, ridge, rings, town } from './world.mjs'

const [WIDTH, HEIGHT] = [1080, 2340]
const [SUN_X, SUN_Y] = [562, 888]
const GROUND = 1452
const SIZE = 0.56

// One ring of dawn for each of the nine regions, from the sun outward.
const RADII = [172, 246, 326, 414, 512, 622, 746, 886, 1044, 1224]
const TONES = [
  '#ffd45e',
  '#f2a52b',
  '#d67a1e',
  '#ad531a',
  '#7f3519',
  '#57211a',
  '#391519',
  '#240e17',
  '#160a14',
  '#0c0710',
]

function dawn() {
  // Reversed so that the widest disc, 1224, is painted first and each smaller one covers its
  // middle.
  const discs = RADII.map((radius, index) => [radius, TONES[index]]).reverse()
  // Band 0 runs from 172 to 246 on TONES[1]; its marks move from that tone towards the next inner
  // one, by 0.32 here and by 0.52 in band 8.
  const cloth = RADII.slice(1).map((outer, index) => {
    const tone = TONES[index + 1]
    return border(
      SUN_X,
      SUN_Y,
      [RADII[index], outer],
      index,
      mix(tone, TONES[index], 0.32 + index * 0.025),
    )
  })
  return rings(SUN_X, SUN_Y, [...discs, [122, '#ffe07f']]) + cloth.join('')
}

function person(parts, x, { drop = 0, size = 1, faces = 'right' } = {}) {
  const scale = SIZE * size
  const place = `translate(${x} ${GROUND + drop}) scale(${faces === 'right' ? scale : -scale} ${scale})`
  return lit(parts, { place, rim: '#ffb648', away: [x < SUN_X ? -2 : 2, 2.2] })
}

const ROOFS = [
  { base: 1900, wall: '#0e080f', edge: '#30160f', size: 0.7 },
  { base: 2050, wall: '#0a060c', edge: '#3a1a10', size: 1 },
  { base: 2240, wall: '#060408', edge: '#451f10', size: 1.4 },
]

export function hero() {
  // The radio's lights come last, over everyone, and repeat the father's 546, GROUND and SIZE; if
  // he moves, they must move too.
  const people = [
    person(grandfather(), 150, { drop: 10 }),
    person(girl(), 290, { drop: 8 }),
    person(seatedGrandmother(), 886, { drop: 10, faces: 'left' }),
    person(dog(), 1006, { drop: 20, faces: 'left', size: 0.8 }),
    person(scarfWoman(), 722, { faces: 'left' }),
    person([...father(), ...radio()], 546),
    person(mother(), 444, { drop: 2 }),
    `<path transform="translate(546 ${GROUND}) scale(${SIZE})" fill="#ffc04a" d="${RADIO_LIGHTS}"/>`,
  ]
  return picture(
    WIDTH,
    HEIGHT,
    '<rect width="100%" height="100%" fill="#07050b"/>' +
      dawn() +
      ridge('-20,1310 200,1270 520,1310 900,1236 1100,1270', HEIGHT, '#3a1414') +
      mast(960, 1245, 440, '#1d0b0f') +
      palm(44, 1470, 520, 30, '#12080c', 5) +
      ridge('-20,1478 160,1458 400,1448 560,1446 720,1448 900,1460 1100,1484', HEIGHT, '#060408') +
      people.join('') +
      town(35, WIDTH, HEIGHT, ROOFS, '#b06a1c'),
  )
}
