// A K whose crook holds half a sun that speaks: the arms are its longest rays, the arc its voice.

const CENTRE_Y = 512
const SUN_X = 336
const TOP = 102
const BOTTOM = 922

function at(radius, degrees) {
  const angle = (degrees * Math.PI) / 180
  const x = SUN_X + radius * Math.cos(angle)
  const y = CENTRE_Y - radius * Math.sin(angle)
  return `${x.toFixed(1)} ${y.toFixed(1)}`
}

function arm(inner, steep, flat, side) {
  const height = CENTRE_Y - TOP
  const edge = side > 0 ? TOP : BOTTOM
  const reach = (degrees) => (SUN_X + height / Math.tan((degrees * Math.PI) / 180)).toFixed(1)
  const sweep = side > 0 ? 0 : 1
  return (
    `M${at(inner, flat * side)}A${inner} ${inner} 0 0 ${sweep} ${at(inner, steep * side)}` +
    `L${reach(steep)} ${edge}H${reach(flat)}Z`
  )
}

// The arc keeps the same distance from the arms along its whole thickness.
function voice(inner, outer, edge, gap) {
  const near = edge - (Math.asin(gap / inner) * 180) / Math.PI
  const far = edge - (Math.asin(gap / outer) * 180) / Math.PI
  return (
    `M${at(inner, -near)}L${at(outer, -far)}A${outer} ${outer} 0 0 0 ${at(outer, far)}` +
    `L${at(inner, near)}A${inner} ${inner} 0 0 1 ${at(inner, -near)}Z`
  )
}

export const MARK_PATH = [
  `M150 ${TOP}H296V${BOTTOM}H150Z`,
  `M${SUN_X} ${CENTRE_Y - 152}A152 152 0 0 1 ${SUN_X} ${CENTRE_Y + 152}Z`,
  arm(192, 60, 38, 1),
  arm(192, 60, 38, -1),
  voice(246, 352, 38, 38),
].join('')

// The drawing spans 150 to 861 across; this puts its middle on the canvas's middle.
const SHIFT = 512 - (150 + 861) / 2

const GOLD = `<linearGradient id="gold" gradientUnits="userSpaceOnUse" x1="260" y1="90" x2="620" y2="940">
<stop offset="0" stop-color="#FFEB94"/><stop offset="0.3" stop-color="#FFD92E"/>
<stop offset="0.55" stop-color="#FFD700"/><stop offset="1" stop-color="#D29A0C"/></linearGradient>`

export function logo({ size = 1024, scale = 1.12, fill = 'url(#gold)', ground } = {}) {
  const back = ground ? `<rect width="1024" height="1024" fill="${ground}"/>` : ''
  const defs = fill === 'url(#gold)' ? `<defs>${GOLD}</defs>` : ''
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 1024 1024">` +
    `${defs}${back}<path transform="translate(512 512) scale(${scale}) translate(${SHIFT - 512} -512)" ` +
    `fill="${fill}" d="${MARK_PATH}"/></svg>`
  )
}
