import { logo } from './logo.mjs'

const BLACK = '#000000'

// The page's own icons are served as they are, under fixed names.
const PAGE = '../public/icons'

// An adaptive icon surely shows only a circle of 61 % of its canvas, a maskable one a circle of 80 %.
export const ICONS = [
  { file: 'icons/icon.png', size: 1024, svg: { scale: 0.74, ground: BLACK } },
  { file: 'icons/adaptive-foreground.png', size: 1024, svg: { scale: 0.57 } },
  { file: 'icons/adaptive-monochrome.png', size: 1024, svg: { scale: 0.57, fill: '#FFFFFF' } },
  { file: `${PAGE}/install-192.png`, size: 192, svg: { scale: 0.8, ground: BLACK } },
  { file: `${PAGE}/install-512.png`, size: 512, svg: { scale: 0.8, ground: BLACK } },
  { file: `${PAGE}/install-maskable-512.png`, size: 512, svg: { scale: 0.72, ground: BLACK } },
  { file: `${PAGE}/apple-touch-icon.png`, size: 180, svg: { scale: 0.78, ground: BLACK } },
  { file: 'icons/favicon.png', size: 48, svg: { scale: 1.16 } },
].map(({ file, size, svg }) => ({
  file,
  opaque: Boolean(svg.ground),
  svg: logo({ size, ...svg }),
}))
