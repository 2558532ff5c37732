import { KESRO_COLORS } from '@/lib/ui/palette'

type Rgb = readonly [red: number, green: number, blue: number]
type SixOf<T> = [T, T, T, T, T, T]

const GOLD: Rgb = [255, 215, 0]
const READABLE_CONTRAST = 4.5
const VISIBLE_CONTRAST = 3

function parseHex(color: string): Rgb {
  let digits = color.replace('#', '')
  if (digits.length === 3) digits = digits.replace(/./g, '$&$&')
  if (digits.length < 6) return GOLD
  const channel = (start: number) => parseInt(digits.slice(start, start + 2), 16)
  return [channel(0), channel(2), channel(4)]
}

function clampByte(value: number): number {
  return Math.min(255, Math.max(0, Math.round(value)))
}

function toHex(channels: readonly number[]): string {
  return `#${channels.map((channel) => clampByte(channel).toString(16).padStart(2, '0')).join('')}`
}

export function lighten(color: string, amount: number): string {
  return toHex(parseHex(color).map((channel) => channel + (255 - channel) * amount))
}

export function darken(color: string, amount: number): string {
  return toHex(parseHex(color).map((channel) => channel * (1 - amount)))
}

export function alpha(color: string, opacity: number): string {
  return `rgba(${[...parseHex(color), opacity].join(', ')})`
}

/** Black or white: whichever reads better on the colour. */
export function contrastOn(color: string): string {
  const [red, green, blue] = parseHex(color)
  const luma = (0.299 * red + 0.587 * green + 0.114 * blue) / 255
  return luma > 0.6 ? KESRO_COLORS.deepBlack : KESRO_COLORS.textPrimary
}

/** The same for a surface in the colour darkened by a third. */
export function contrastOnSurface(color: string): string {
  return contrastOn(darken(color, 0.33))
}

export function chromeStops(color: string): { colors: SixOf<string>; locations: SixOf<number> } {
  return {
    colors: [
      lighten(color, 0.62),
      lighten(color, 0.18),
      darken(color, 0.14),
      darken(color, 0.52),
      darken(color, 0.04),
      lighten(color, 0.4),
    ],
    locations: [0, 0.22, 0.46, 0.54, 0.8, 1],
  }
}

export function liquidGradient(color: string): [light: string, color: string, dark: string] {
  return [lighten(color, 0.42), color, darken(color, 0.42)]
}

function contrastWithBlack(color: string): number {
  const [red, green, blue] = parseHex(color).map((channel) => {
    const share = channel / 255
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4
  }) as [number, number, number]
  return (0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05) / 0.05
}

/**
 * The colour for small texts and icons on black. Some regions' colours are too dark to be read
 * there; those are lightened just far enough. Over a picture or a glow it takes more contrast.
 */
export function accentOnBlack(color: string, contrast = READABLE_CONTRAST): string {
  const channels = parseHex(color)
  const headroom = 255 / Math.max(1, ...channels) - 1
  let accent = color
  for (let share = 0.05; contrastWithBlack(accent) < contrast; share += 0.05) {
    // White alone would make a grey of navy, and brightness alone an orange of brown.
    const bright = toHex(channels.map((channel) => channel * (1 + headroom * share)))
    accent = lighten(bright, share / 2)
  }
  return accent
}

/** The colour for glows and lit edges. Some regions' colours are too dark to light anything. */
export function lightOf(color: string): string {
  return accentOnBlack(color, VISIBLE_CONTRAST)
}
