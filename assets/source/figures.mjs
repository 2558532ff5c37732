// People in front of a low sun. Each is a list of parts [outline, tone, transform], back to front,
// in units of a hundredth of a head, with the feet at 0 0 and the face to the right.
import { outline, points, through } from './world.mjs'

// The printed cloth of a garment, a little lighter than the garment itself.
const PRINT = '#4a2013'
const GREEN_PRINT = '#26301f'
/**
 * lit() recognises a print by its tone alone. A new print colour has to be added here, or each
 * small mark gets its own sunlit edge; a garment must not use one of these tones, or it loses its
 * edge.
 */
const PRINTS = new Set([PRINT, GREEN_PRINT])

function row(count, [fromX, fromY], [toX, toY], size, mark) {
  return Array.from({ length: count }, (_, index) => {
    // Both ends are included, and a single mark sits at the start instead of dividing zero by
    // zero. Six marks from x -58 to 50 are 21.6 apart and round to -58, -36, -15, 7, 28 and 50.
    const share = count === 1 ? 0 : index / (count - 1)
    const [x, y] = [fromX + (toX - fromX) * share, fromY + (toY - fromY) * share]
    return mark(Math.round(x), Math.round(y), size)
  }).join('')
}

/**
 * `size` is half the height, and the half width is 0.7 of it: size 10 gives a diamond 20 tall and
 * 14 wide, centred on x, y.
 */
const diamond = (x, y, size) =>
  `M${x} ${y - size}l${size * 0.7} ${size}l${-size * 0.7} ${size}l${-size * 0.7} ${-size}Z`
const peak = (x, y, size) => `M${x} ${y - size}l${size} ${size * 2}h${-size * 2}Z`
/**
 * Unlike the other two marks this one hangs below y, half of `size` thick, so a row of dashes sits
 * slightly lower than its given height.
 */
const dash = (x, y, size) => `M${x - size} ${y}h${size * 2}v${size * 0.5}h${-size * 2}Z`

const skin = '#150a09'
const wine = '#240b12'
const indigo = '#11101f'
const green = '#101510'
const earth = '#1d0f08'
const night = '#0b070c'
const grey = '#46332a'

// An outline around a line of points x,y,half width.
function limb(text) {
  const line = points(text)
  const sides = [[], []]
  line.forEach(([x, y, half], index) => {
    // The direction at a point is taken from its two neighbours, which makes bends smooth; an end
    // point stands in for its own missing neighbour. A line needs two points or more, and the
    // neighbours must differ, or the length is zero and the outline fills with NaN.
    const [ax, ay] = line[Math.max(0, index - 1)]
    const [bx, by] = line[Math.min(line.length - 1, index + 1)]
    const length = Math.hypot(bx - ax, by - ay)
    // A step of `half` at right angles to the line. For the girl's point -16,-60,12, between
    // -14,-130 and -16,-8, it is about -12, -0.2, so the edges pass through -28 and -4.
    const [nx, ny] = [(-(by - ay) / length) * half, ((bx - ax) / length) * half]
    sides[0].push([x + nx, y + ny])
    // The second side is gathered backwards, so that joining the two lists walks once round the
    // limb instead of crossing over it.
    sides[1].unshift([x - nx, y - ny])
  })
  return through([...sides[0], ...sides[1]])
}

/**
 * One profile serves all the people. Its crown is at y 0 and the neck ends at y 160; hair, scarves
 * and hats are drawn in these same units and need the same transform as the face.
 */
const FACE =
  outline(`30,0 52,3 67,13 74,27 76,38 74,45 79,54 87,63 84,68 77,70 81,75 81,78 77,80 80,84 78,88
    75,91 77,97 74,103 65,106 52,104 45,112 43,130 50,156 -4,160 5,128 3,98 -8,78 -12,50
    -7,24 8,6`)

/**
 * SVG applies these from right to left. Without a tilt the profile's point 20, 120 lands on x, y.
 * The tilt pivots on the profile's point 30, 180, just below the neck, so the neck stays near the
 * body; a negative tilt lifts the face.
 */
const head = (x, y, tilt = 0, size = 1) =>
  `translate(${x} ${y}) scale(${size}) rotate(${tilt} 10 60) translate(-20 -120)`

export function father() {
  const at = head(4, -632, -14)
  // The order does the layering. Legs start at y -360, well under the coat that ends near -270, so
  // no gap opens at the hem. The child's body comes before the father's head and the child's hand
  // and leg after it, which puts the child both behind and around him.
  return [
    [limb('-26,-360,40 -34,-200,31 -32,-60,22 -32,-14,20'), night],
    [outline('-54,-20 -56,-2,1 16,-2,1 10,-14 -12,-22'), skin],
    [limb('26,-360,42 28,-200,32 24,-60,23 24,-14,20'), night],
    [outline('2,-20 0,0,1 76,0,1 70,-13 44,-22'), skin],
    [
      outline(`-8,-628 -46,-606 -68,-540 -70,-450 -66,-370 -74,-276,1 76,-270,1 70,-370 70,-470 66,-545
    46,-600 24,-624`),
      indigo,
    ],
    // the child behind his head
    [limb('-46,-628,36 -46,-700,33 -36,-758,34 -28,-790,26'), wine],
    [FACE, skin, head(-40, -790, -20, 0.86)],
    [
      outline('30,-4 56,2 66,16 50,20 34,34 20,58 2,72 -16,62 -20,34 -6,8'),
      night,
      head(-40, -790, -20, 0.86),
    ],
    [FACE, skin, at],
    [outline(`32,-5 60,2 72,20 56,18 38,30 32,52 18,62 4,84 -10,78 -17,48 -10,18 8,0`), night, at],
    // a hand on his forehead, a leg over his shoulder, his hands around the ankle
    [limb('-50,-778,16 -24,-770,13 0,-756,10 16,-738,8'), skin],
    [limb('-44,-630,27 8,-622,25 52,-606,20 66,-560,16 68,-506,12'), wine],
    [outline('58,-512 58,-494 72,-486 104,-488 102,-500 82,-512'), skin],
    [limb('-14,-586,30 -6,-520,25 14,-468,21 46,-490,17 74,-520,13'), indigo],
    [limb('62,-508,12 78,-524,13 84,-536,8'), skin],
  ]
}

// The child's other arm, which lifts the radio into the middle of the sun.
export function radio() {
  // Uses the father's coordinates: the arm starts at the shoulder of the child he carries, so both
  // need the same `place`. The hand comes last because its fingers overlap the lower edge of the
  // case.
  return [
    [limb('-30,-766,18 4,-806,14 34,-876,11 47,-950,9'), wine],
    ['M104 -1036L196 -1190L201 -1187L112 -1034Z', night],
    ['M-18 -1040V-1066H96V-1040H86V-1056H-8V-1040Z', night],
    ['M-36 -1042H114V-956H-36Z', night],
    [outline('28,-962 32,-940 48,-932 62,-940 66,-958 52,-966'), skin],
  ]
}

/**
 * Lies inside the case drawn by radio(). An arc that ends where it starts is not drawn, so each
 * circle stops 0.1 short. The ring of radius 18 runs the other way round and cancels the fill,
 * leaving a gap between the outer ring and the dot of radius 8.
 */
export const RADIO_LIGHTS =
  'M2 -1030A30 30 0 1 1 1.9 -1030ZM2 -1018A18 18 0 1 0 2.1 -1018ZM2 -1008A8 8 0 1 1 1.9 -1008Z' +
  'M46 -1028H102V-1018H46ZM54 -990A8 8 0 1 1 53.9 -990ZM84 -990A8 8 0 1 1 83.9 -990Z'

export function mother() {
  const at = head(0, -566, -16)
  // Feet and face come before the dress, which covers the ankles and the base of the neck; the
  // print follows the cloth it lies on. The headwrap shares `at` with the face, so a change of
  // tilt moves both.
  return [
    [outline('-40,-14 -40,0,1 20,0,1 10,-14'), skin],
    [outline('6,-14 6,2,1 62,2,1 50,-12'), skin],
    [FACE, skin, at],
    [
      outline(`-8,-566 -36,-548 -54,-490 -46,-425 -64,-360 -76,-280 -70,-150 -78,-16,1 76,-12,1 62,-150
    62,-280 50,-365 42,-425 60,-480 50,-535 24,-562`),
      wine,
    ],
    [outline(`-64,-368 0,-350 52,-372 64,-280 70,-190,1 -10,-160 -76,-196,1 -76,-280`), earth],
    [
      row(6, [-58, -318], [50, -318], 12, diamond) +
        row(6, [-62, -268], [54, -268], 12, diamond) +
        row(6, [-62, -218], [56, -214], 12, diamond) +
        row(8, [-62, -60], [60, -58], 8, peak),
      PRINT,
    ],
    // the headwrap: a band and three folds
    [outline('10,10 -34,-34 -58,-30 -66,8 -44,46 -12,62'), wine, at],
    [outline('30,14 20,-50 -14,-74 -48,-52 -46,-4 -18,42'), wine, at],
    [outline('66,18 84,-26 66,-70 24,-78 -6,-44 -10,10 14,34'), wine, at],
    [outline('78,22 76,4 48,-4 12,8 -18,38 -16,66 2,70 24,48 50,34'), wine, at],
    [limb('-10,-530,32 -16,-470,32 -6,-430,22'), wine],
    [limb('-8,-440,15 14,-404,13 66,-422,10 112,-452,8'), skin],
  ]
}

export function carrier() {
  const at = head(0, -566, -2)
  // The basket has no head transform. Its base at y -690 just covers the top of the headwrap, so a
  // new head position or tilt means moving the basket, its fruit and the raised hand by hand.
  return [
    [limb('20,-200,26 44,-110,20 62,-20,11'), skin],
    [outline('50,-18 48,0,1 104,-2,1 92,-15'), skin],
    [outline('-66,-18 -70,0,1 -14,0,1 -26,-15'), skin],
    [FACE, skin, at],
    [
      outline(`-8,-566 -36,-548 -52,-490 -46,-425 -62,-360 -74,-280 -74,-150 -84,-36,1 70,-60,1 66,-150
    62,-280 50,-365 42,-425 58,-480 48,-535 24,-562`),
      wine,
    ],
    [row(7, [-66, -90], [54, -106], 9, diamond) + row(7, [-64, -130], [54, -142], 7, peak), PRINT],
    [outline('70,22 60,-6 24,-14 -8,0 -20,40 -8,66 14,44 44,30'), wine, at],
    // a basket of fruit, steadied with one hand
    ['M-66 -752A26 26 0 0 1 -18 -766A28 28 0 0 1 34 -768A26 26 0 0 1 84 -752Z', earth],
    [outline('-84,-756,1 -66,-708 -46,-690,1 62,-690,1 84,-708 100,-756,1'), earth],
    [row(6, [-50, -726], [68, -726], 9, diamond), PRINT],
    [limb('0,-540,22 50,-580,15 84,-640,12 84,-700,8'), skin],
  ]
}

export function grandfather() {
  const at = head(14, -566, -12)
  // The thin upright limb comes before the coat and the hand after both, so the fingers close over
  // its top. Several marks can share one print entry because each piece of path text closes
  // itself.
  return [
    [limb('-18,-300,36 -26,-160,28 -26,-12,22'), night],
    [limb('26,-300,36 26,-160,28 22,-12,22'), night],
    [outline('-48,-18 -50,0,1 20,0,1 10,-14'), skin],
    [outline('0,-18 0,2,1 72,2,1 60,-13'), skin],
    [limb('112,-392,5 118,-200,5 124,0,5'), night],
    [FACE, skin, at],
    [outline('30,72 46,84 62,82 78,88 84,102 78,126 62,130 44,116 28,98'), grey, at],
    [
      outline(`-10,-580 -50,-556 -76,-480 -88,-380 -104,-236,1 -40,-222 20,-226 84,-246,1 82,-350
    76,-450 62,-530 34,-574`),
      earth,
    ],
    [
      row(9, [-84, -272], [72, -276], 9, peak) +
        'M-91 -306L78 -310L77 -318L-89 -314ZM-84 -366L76 -370L76 -386L-82 -382Z' +
        row(7, [-70, -420], [38, -424], 9, diamond),
      PRINT,
    ],
    [limb('40,-470,26 74,-412,20 100,-396,12'), earth],
    [outline('98,-408 96,-388 112,-380 122,-390 118,-406'), skin],
    [outline('-14,22 -10,-18 10,-42 32,-34 52,-42 68,-16 70,20'), earth, at],
    [outline('-52,26 -20,12 30,14 74,10 112,22 70,32 20,34 -24,36'), earth, at],
  ]
}

export function girl() {
  // Before the tilt her crown stands at about y -425, against -686 for the mother. That is 62 per
  // cent of the height with a head of 86 per cent, which gives a child's proportions.
  const at = head(0, -322, -20, 0.86)
  return [
    [limb('-14,-130,15 -16,-60,12 -16,-8,9'), skin],
    [limb('16,-130,15 18,-60,12 16,-8,9'), skin],
    [outline('-28,-12 -28,0,1 16,0,1 6,-11'), skin],
    [outline('4,-12 4,2,1 50,2,1 38,-11'), skin],
    [limb('-12,-290,13 -52,-250,11 -104,-264,9 -124,-272,7'), skin],
    [FACE, skin, at],
    [outline('-16,-14 -42,-30 -62,-10 -54,18 -24,24'), night, at],
    [outline('28,-16 14,-46 -14,-48 -26,-20 -6,6'), night, at],
    [outline('32,-5 60,2 72,20 54,20 36,32 28,56 8,76 -8,80 -17,48 -10,18 8,0'), night, at],
    [
      outline(`-6,-316 -30,-298 -36,-250 -34,-214 -58,-140 -72,-92,1 0,-82 74,-94,1 52,-150 34,-214
    38,-256 30,-298 14,-314`),
      wine,
    ],
    [row(7, [-52, -112], [56, -112], 8, peak), PRINT],
    [limb('6,-292,14 44,-318,11 82,-366,9 104,-400,6 112,-418,3'), skin],
  ]
}

export function scarfWoman() {
  const at = head(0, -570, -14)
  // The baby and its cloth are painted before the dress and so stay behind her back, while the
  // strip of the same tone comes after and crosses her front. The scarf shares the dress's tone,
  // so only its sunlit edge parts them.
  return [
    [outline('-40,-12 -40,0,1 24,0,1 10,-13'), skin],
    [outline('4,-12 4,2,1 64,2,1 52,-12'), skin],
    [FACE, skin, at],
    // the baby in a cloth on her back
    [outline('-34,-500 -70,-520 -104,-490 -116,-430 -100,-370 -56,-350 -30,-380'), earth],
    [outline('-66,-574 -96,-572 -112,-546 -104,-516 -78,-504 -54,-520 -50,-550'), skin],
    [
      outline(`-10,-560 -44,-536 -60,-470 -60,-380 -74,-250 -88,-120 -98,-12,1 86,-8,1 74,-130 64,-260
    54,-370 62,-470 52,-530 26,-560`),
      green,
    ],
    [
      row(9, [-82, -46], [72, -42], 9, diamond) + row(9, [-80, -76], [70, -72], 8, dash),
      GREEN_PRINT,
    ],
    [outline('-46,-420 0,-392 58,-410 60,-380 0,-360 -64,-384'), earth],
    [
      outline(`66,16 50,-4 22,-10 -8,0 -24,28 -22,66 -22,100 -44,136 -62,190 -40,226 10,236 56,216
    74,176 70,140 66,112 50,100 46,74 52,44`),
      green,
      at,
    ],
    [limb('-6,-500,28 -2,-430,24 26,-396,19 60,-420,14'), green],
    [limb('54,-414,10 70,-432,10 74,-448,6'), skin],
  ]
}

export function seatedGrandmother() {
  const at = head(-4, -400, -18)
  // The seat is painted first so that the skirt falls over it. The long headcloth is in the
  // profile's units and turns with the face, although it reaches down to her hips.
  return [
    ['M-86 -176H40V-160H-86ZM-80 -166H-68L-78 0H-90ZM26 -166H38L46 0H34Z', night],
    [outline('70,-14 68,0,1 136,0,1 124,-13'), skin],
    [FACE, skin, at],
    [
      outline(
        `-70,-190 -60,-130,1 20,-120 50,-60 54,-14,1 122,-12,1 126,-90 124,-170 104,-214 40,-226`,
      ),
      wine,
    ],
    [
      outline(`-14,-404 -50,-386 -76,-320 -84,-240 -84,-168,1 40,-172 64,-200 54,-270 54,-340 40,-386
    18,-402`),
      earth,
    ],
    [
      outline(`62,12 40,-8 10,-8 -14,10 -26,44 -30,90 -52,134 -74,220 -84,330 -40,320 -14,240 16,170
    20,110 24,62 44,34`),
      wine,
      at,
    ],
    [limb('4,-350,26 16,-280,22 60,-244,16 104,-262,11'), earth],
    [limb('98,-258,10 116,-270,10 122,-276,7'), skin],
    [limb('116,-290,5 136,-140,5 150,0,5'), night],
  ]
}

export function dog() {
  return [
    [limb('-70,-14,9 -104,-22,8 -122,-50,6 -120,-74,4'), skin],
    [
      outline(`112,-176 108,-190 76,-202 58,-222 38,-228 24,-250,1 8,-216 -2,-186 -16,-150 -50,-96
    -76,-40 -74,-4,1 10,-2,1 12,-14 -8,-22 10,-66 18,-60 22,-2,1 48,-2,1 46,-12 38,-18
    42,-80 48,-126 56,-156 78,-160 106,-164`),
      skin,
    ],
  ]
}

// Draws each part in the sun's colour and again in its own tone, moved away from the sun.
export function lit(parts, { place, rim, away }) {
  // `place` wraps the part's own transform, so a head is first set on its figure and then moved
  // with it. Parts without a transform leave the attribute out.
  const draw = ([d, , transform], fill) =>
    `<g transform="${place}"><path d="${d}" fill="${fill}"${transform ? ` transform="${transform}"` : ''}/></g>`
  // Each part finishes both layers before the next begins, so a sleeve or hand keeps a bright edge
  // against the body behind it. The shift lies outside `place` and is therefore not scaled with
  // the figure. Prints skip the bright copy but take the same shift, which keeps them in line with
  // their cloth.
  return parts
    .map(
      (part) =>
        (PRINTS.has(part[1]) ? '' : draw(part, rim)) +
        `<g transform="translate(${away.join(' ')})">${draw(part, part[1])}</g>`,
    )
    .join('')
}
