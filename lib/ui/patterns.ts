/*
 * Keeps the colours and shapes of a decorative tile for each region and turns one set into the
 * text of an SVG image. A caller passes a region id to getCulturalPattern, which answers with an
 * entry of CULTURAL_PATTERNS, and can hand that entry on to getPatternSVG. The entries are shared
 * objects, not copies, so a caller that changed one would change it for the next caller too.
 */
import type { RegionId } from '@/lib/core/region/regions'

export interface CulturalPattern {
  /**
   * Repeats the key under which the entry stands in CULTURAL_PATTERNS. The lookup compares this
   * field and not the key, so the two have to match or the entry is found under the wrong id.
   */
  id: RegionId
  name: string
  description: string
  /**
   * The one colour that getPatternSVG draws with. It goes into a quoted attribute unescaped, so it
   * must be a plain colour value without double quotes.
   */
  primaryColor: string
  secondaryColor: string
  accentColor: string
  /** Path data on a cell of 12 × 12 units; some strokes run past it. */
  patternElements: readonly [string, string, string]
  /**
   * Three stops that repeat the entry's own colours with falling opacity: primary at 0.15,
   * secondary at 0.08 or 0.10, then accent at 0.05. The Kente entry ends on its primary colour
   * instead. Nothing derives them, so a new primaryColor of #FFD700 also means a new rgba(255,
   * 215, 0, …) here.
   */
  glassGradient: readonly [string, string, string]
  /**
   * From 0 to 1, used as the fill-opacity of the tile. The entries stay between 0.22 and 0.3.
   */
  patternOpacity: number
}

/**
 * The Record type ties the keys to RegionId, so a key that is no region doesn't compile.
 */
export const CULTURAL_PATTERNS: Readonly<Record<RegionId, CulturalPattern>> = {
  'west-africa': {
    id: 'west-africa',
    name: 'Kente',
    description: 'Traditional Ghanaian Kente cloth weave pattern',
    primaryColor: '#FFD700',
    secondaryColor: '#228B22',
    accentColor: '#FF4500',
    patternElements: [
      'M0 2H20 M0 6H20 M0 10H20',
      'M2 0V12 M6 0V12 M10 0V12',
      'M0 0H4V4H0Z M8 4H12V8H8Z',
    ],
    glassGradient: [
      'rgba(255, 215, 0, 0.15)',
      'rgba(34, 139, 34, 0.08)',
      'rgba(255, 215, 0, 0.05)',
    ],
    patternOpacity: 0.3,
  },
  'east-africa': {
    id: 'east-africa',
    name: 'Kikoi',
    description: 'East African Kikoi/Kanga striped pattern',
    primaryColor: '#E74C3C',
    secondaryColor: '#3498DB',
    accentColor: '#F1C40F',
    patternElements: ['M0 0H24V3H0Z', 'M0 5H24V6H0Z', 'M0 9H24V12H0Z'],
    glassGradient: [
      'rgba(231, 76, 60, 0.15)',
      'rgba(52, 152, 219, 0.08)',
      'rgba(241, 196, 15, 0.05)',
    ],
    patternOpacity: 0.25,
  },
  'southern-africa': {
    id: 'southern-africa',
    name: 'Ndebele',
    description: 'South African Ndebele geometric pattern',
    primaryColor: '#2ECC71',
    secondaryColor: '#E74C3C',
    accentColor: '#3498DB',
    patternElements: ['M0 12L6 0L12 12Z', 'M2 2H10V10H2Z M4 4H8V8H4Z', 'M0 6L3 0L6 6L9 0L12 6'],
    glassGradient: [
      'rgba(46, 204, 113, 0.15)',
      'rgba(231, 76, 60, 0.08)',
      'rgba(52, 152, 219, 0.05)',
    ],
    patternOpacity: 0.28,
  },
  'south-asia': {
    id: 'south-asia',
    name: 'Paisley',
    description: 'Traditional Indian Paisley/Buta pattern',
    primaryColor: '#9B59B6',
    secondaryColor: '#E74C3C',
    accentColor: '#F39C12',
    patternElements: [
      'M6 0Q12 3 12 9Q12 12 6 12Q0 9 3 6Q6 3 6 0Z',
      'M6 2Q9 4 9 7Q9 9 6 10Q3 8 4 6Q5 4 6 2Z',
      'M3 3H4V4H3Z M8 8H9V9H8Z',
    ],
    glassGradient: [
      'rgba(155, 89, 182, 0.15)',
      'rgba(231, 76, 60, 0.08)',
      'rgba(243, 156, 18, 0.05)',
    ],
    patternOpacity: 0.25,
  },
  'southeast-asia': {
    id: 'southeast-asia',
    name: 'Batik',
    description: 'Indonesian Batik wax-resist pattern',
    primaryColor: '#8B4513',
    secondaryColor: '#DAA520',
    accentColor: '#2F4F4F',
    patternElements: [
      'M0 12Q4 8 8 12Q12 8 16 12',
      'M6 6Q8 4 10 6Q8 8 6 6Z',
      'M6 6L7 4L8 6L10 7L8 8L7 10L6 8L4 7Z',
    ],
    glassGradient: [
      'rgba(139, 69, 19, 0.15)',
      'rgba(218, 165, 32, 0.10)',
      'rgba(47, 79, 79, 0.05)',
    ],
    patternOpacity: 0.22,
  },
  mena: {
    id: 'mena',
    name: 'Arabesque',
    description: 'Islamic geometric arabesque pattern',
    primaryColor: '#1ABC9C',
    secondaryColor: '#F39C12',
    accentColor: '#2C3E50',
    patternElements: [
      'M6 0L8 4L12 4L9 7L10 12L6 9L2 12L3 7L0 4L4 4Z',
      'M6 2A4 4 0 0 1 6 10A4 4 0 0 1 6 2',
      'M0 6L6 0L12 6L6 12Z',
    ],
    glassGradient: [
      'rgba(26, 188, 156, 0.15)',
      'rgba(243, 156, 18, 0.10)',
      'rgba(44, 62, 80, 0.05)',
    ],
    patternOpacity: 0.25,
  },
  'latin-america': {
    id: 'latin-america',
    name: 'Aztec',
    description: 'Pre-Columbian Aztec/Mayan geometric pattern',
    primaryColor: '#E74C3C',
    secondaryColor: '#27AE60',
    accentColor: '#F39C12',
    patternElements: [
      'M0 12H2V10H4V8H6V6H8V8H10V10H12V12',
      'M6 6L8 4L6 2L4 4Z',
      'M0 6Q3 3 6 6Q9 9 12 6',
    ],
    glassGradient: [
      'rgba(231, 76, 60, 0.15)',
      'rgba(39, 174, 96, 0.08)',
      'rgba(243, 156, 18, 0.05)',
    ],
    patternOpacity: 0.28,
  },
  caribbean: {
    id: 'caribbean',
    name: 'Carnival',
    description: 'Caribbean carnival feather and jewel pattern',
    primaryColor: '#9B59B6',
    secondaryColor: '#E91E63',
    accentColor: '#00BCD4',
    patternElements: [
      'M0 12Q6 6 0 0 M2 12Q8 6 2 0 M4 12Q10 6 4 0',
      'M6 3L9 6L6 9L3 6Z',
      'M6 6L7 4L8 6L10 6L8 8L9 10L6 8L3 10L4 8L2 6L4 6L5 4Z',
    ],
    glassGradient: [
      'rgba(155, 89, 182, 0.15)',
      'rgba(233, 30, 99, 0.10)',
      'rgba(0, 188, 212, 0.05)',
    ],
    patternOpacity: 0.25,
  },
  pacific: {
    id: 'pacific',
    name: 'Tapa',
    description: 'Polynesian Tapa bark cloth pattern',
    primaryColor: '#8B4513',
    secondaryColor: '#2C3E50',
    accentColor: '#E74C3C',
    patternElements: [
      'M0 0L12 12 M12 0L0 12 M6 0V12 M0 6H12',
      'M3 3H9V9H3Z M4 4H8 M4 6H8 M4 8H8',
      'M0 6Q3 3 6 6T12 6',
    ],
    glassGradient: ['rgba(139, 69, 19, 0.15)', 'rgba(44, 62, 80, 0.08)', 'rgba(231, 76, 60, 0.05)'],
    patternOpacity: 0.22,
  },
}

/**
 * Takes any string, so an id from storage or a route needs no check first: 'mena' gives the
 * Arabesque entry, while an unknown id such as 'mars' gives Kente and not undefined.
 */
export function getCulturalPattern(id: string): CulturalPattern {
  // Searching the values keeps inherited names out. Indexing the table with 'toString' would find
  // the function that every plain object inherits, and the fallback would not step in.
  const patterns: readonly CulturalPattern[] = Object.values(CULTURAL_PATTERNS)
  return patterns.find((pattern) => pattern.id === id) ?? CULTURAL_PATTERNS['west-africa']
}

/** One tile as the text of an SVG image. */
export function getPatternSVG(pattern: CulturalPattern, size = 24): string {
  const { patternElements, primaryColor, patternOpacity } = pattern
  // The three parts become one path. Each starts with an absolute M, so a part doesn't continue
  // from where the last one ended. The viewBox stays at 12 units whatever the size: at 24 a unit
  // is 2 pixels wide, so 'M8 4H12V8H8Z' covers 16 to 24 across and 8 to 16 down. The xmlns is
  // needed when the text is loaded as an image by itself. A colour brings a raw '#', which must be
  // encoded before the text goes into a data URL.
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 12 12">` +
    `<path d="${patternElements.join(' ')}" fill="${primaryColor}" fill-opacity="${patternOpacity}"/>` +
    `</svg>`
  )
}
