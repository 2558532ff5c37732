/*
 * Holds the fixed colours of the app and of its regions as plain strings. The colour helpers do
 * sums on some of them, so those must stay hex: parseHex can't read an rgba() string.
 */
import type { RegionKey } from '@/lib/core/region/regions'

export interface ElderColors {
  primary: string
  secondary: string
  /** The halo behind a highlighted portrait. */
  glow: string
}

/**
 * The Record type makes a region without colours a type error. The glow is usually the primary at
 * 0.6, but latinAmerica and pacific take their secondary, #00CED1, which is 0, 206, 209.
 */
const elders: Record<RegionKey, ElderColors> = {
  westAfrica: { primary: '#FFD700', secondary: '#8B5CF6', glow: 'rgba(255, 215, 0, 0.6)' },
  eastAfrica: { primary: '#DC143C', secondary: '#1E90FF', glow: 'rgba(220, 20, 60, 0.6)' },
  southernAfrica: { primary: '#008000', secondary: '#000000', glow: 'rgba(0, 128, 0, 0.6)' },
  latinAmerica: { primary: '#8B4513', secondary: '#00CED1', glow: 'rgba(0, 206, 209, 0.6)' },
  southAsia: { primary: '#FF9933', secondary: '#138808', glow: 'rgba(255, 153, 51, 0.6)' },
  southeastAsia: { primary: '#0038A8', secondary: '#CE1126', glow: 'rgba(0, 56, 168, 0.6)' },
  mena: { primary: '#007A3D', secondary: '#FFD700', glow: 'rgba(0, 122, 61, 0.6)' },
  caribbean: { primary: '#B8860B', secondary: '#FF1493', glow: 'rgba(184, 134, 11, 0.6)' },
  pacific: { primary: '#002366', secondary: '#00CED1', glow: 'rgba(0, 206, 209, 0.6)' },
}

/**
 * contrastOn returns deepBlack or textPrimary, so changing either also changes labels on coloured
 * surfaces.
 */
export const KESRO_COLORS = {
  gold: '#FFD700',
  purple: '#8B5CF6',
  cyan: '#00D9FF',
  deepBlack: '#000000',
  cosmicPurple: '#0A0518',
  cardDark: '#1A1F2E',
  truth: '#10B981',
  doubt: '#EF4444',
  wisdom: '#8B5CF6',
  voice: '#00D9FF',
  textPrimary: '#FFFFFF',
  textSecondary: 'rgba(255, 255, 255, 0.7)',
  textMuted: 'rgba(255, 255, 255, 0.4)',
  elders,
}

export const METAL_GOLD = '#C9A24B'
export const METAL_BRONZE = '#B97A3D'
