// The nine regions. The camelCase key is what the app stores and compares; the kebab-case id belongs
// to the cloth patterns and to everything on the other side of the wire.

export const REGION_KEYS = [
  'westAfrica',
  'eastAfrica',
  'southernAfrica',
  'latinAmerica',
  'southAsia',
  'southeastAsia',
  'mena',
  'caribbean',
  'pacific',
] as const

export type RegionKey = (typeof REGION_KEYS)[number]

const REGION_IDS = {
  westAfrica: 'west-africa',
  eastAfrica: 'east-africa',
  southernAfrica: 'southern-africa',
  latinAmerica: 'latin-america',
  southAsia: 'south-asia',
  southeastAsia: 'southeast-asia',
  mena: 'mena',
  caribbean: 'caribbean',
  pacific: 'pacific',
} as const satisfies Record<RegionKey, string>

export type RegionId = (typeof REGION_IDS)[RegionKey]

const HOME_TIMEZONES: Record<RegionKey, string> = {
  westAfrica: 'Africa/Lagos',
  eastAfrica: 'Africa/Nairobi',
  southernAfrica: 'Africa/Johannesburg',
  latinAmerica: 'America/Bogota',
  southAsia: 'Asia/Kolkata',
  southeastAsia: 'Asia/Manila',
  mena: 'Asia/Riyadh',
  caribbean: 'America/Port-au-Prince',
  pacific: 'Pacific/Auckland',
}

export function isRegionKey(value: unknown): value is RegionKey {
  return (REGION_KEYS as readonly unknown[]).includes(value)
}

export function toRegionId(region: string): RegionId {
  return isRegionKey(region) ? REGION_IDS[region] : 'west-africa'
}

export function getHomeTimezone(region: string): string | undefined {
  return isRegionKey(region) ? HOME_TIMEZONES[region] : undefined
}
