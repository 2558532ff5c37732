// The first run's suggestion. Unlike the region context's own detection it asks the server first and
// gives nothing for a part of the world that it doesn't know: a card is preselected only on good
// grounds.
import { getVpsUrl } from '@/lib/core/api'
import { isRegionKey, type RegionKey } from '@/lib/core/region/regions'
import { withPatience } from '@/lib/core/withPatience'

/**
 * Spans the request and the reading of its body, as both happen inside the callback given to
 * withPatience.
 */
const PATIENCE_MS = 4_000

/**
 * Partial because `pacific` has no list: its zones are found through the areas `Pacific` and
 * `Australia`. A zone should stand under one region only, since a later duplicate would replace
 * the earlier one in REGION_BY_ZONE.
 */
const REGION_ZONES: Partial<Record<RegionKey, readonly string[]>> = {
  westAfrica: [
    'Africa/Lagos',
    'Africa/Accra',
    'Africa/Dakar',
    'Africa/Abidjan',
    'Africa/Bamako',
    'Africa/Conakry',
  ],
  eastAfrica: [
    'Africa/Nairobi',
    'Africa/Dar_es_Salaam',
    'Africa/Kampala',
    'Africa/Addis_Ababa',
    'Africa/Kigali',
    'Africa/Mogadishu',
  ],
  southernAfrica: [
    'Africa/Johannesburg',
    'Africa/Harare',
    'Africa/Lusaka',
    'Africa/Maputo',
    'Africa/Windhoek',
    'Africa/Gaborone',
    'Indian/Antananarivo',
  ],
  latinAmerica: [
    'America/Sao_Paulo',
    'America/Mexico_City',
    'America/Buenos_Aires',
    'America/Argentina/Buenos_Aires',
    'America/Bogota',
    'America/Lima',
    'America/Santiago',
    'America/Caracas',
    'America/La_Paz',
    'America/Guatemala',
    'America/Panama',
  ],
  southAsia: [
    'Asia/Kolkata',
    'Asia/Karachi',
    'Asia/Dhaka',
    'Asia/Colombo',
    'Asia/Kathmandu',
    'Asia/Thimphu',
    'Asia/Kabul',
  ],
  southeastAsia: [
    'Asia/Jakarta',
    'Asia/Manila',
    'Asia/Bangkok',
    'Asia/Ho_Chi_Minh',
    'Asia/Kuala_Lumpur',
    'Asia/Singapore',
    'Asia/Yangon',
    'Asia/Phnom_Penh',
    'Asia/Vientiane',
  ],
  mena: [
    'Africa/Cairo',
    'Africa/Casablanca',
    'Africa/Algiers',
    'Africa/Tunis',
    'Africa/Tripoli',
    'Africa/Khartoum',
    'Asia/Dubai',
    'Asia/Riyadh',
    'Asia/Baghdad',
    'Asia/Tehran',
    'Asia/Jerusalem',
    'Asia/Amman',
    'Asia/Beirut',
    'Asia/Istanbul',
    'Asia/Qatar',
    'Asia/Kuwait',
    'Asia/Bahrain',
    'Asia/Muscat',
    'Europe/Istanbul',
  ],
  caribbean: [
    'America/Jamaica',
    'America/Port-au-Prince',
    'America/Santo_Domingo',
    'America/Havana',
    'America/Puerto_Rico',
    'America/Barbados',
    'America/Port_of_Spain',
    'America/Nassau',
  ],
}

// By what stands before the first slash of a zone's name.
const REGION_BY_AREA = new Map<string, RegionKey>([
  ['Africa', 'westAfrica'],
  ['Asia', 'southAsia'],
  ['America', 'latinAmerica'],
  ['Pacific', 'pacific'],
  ['Australia', 'pacific'],
])

/**
 * Turns the lists round into zone to region once, when the module loads. Object.entries widens the
 * keys to string, hence the cast.
 */
const REGION_BY_ZONE = new Map(
  Object.entries(REGION_ZONES).flatMap(([region, zones]) =>
    zones.map((zone) => [zone, region as RegionKey] as const),
  ),
)

export function regionFromTimezone(): RegionKey | null {
  try {
    const zone = Intl.DateTimeFormat().resolvedOptions().timeZone ?? ''
    const [area = ''] = zone.split('/')
    // The full name goes before the area: `Africa/Nairobi` is listed and gives `eastAfrica`,
    // `Africa/Kinshasa` is not and gets `westAfrica` from `Africa`, and `Europe/Paris` matches
    // neither map and gives null.
    return REGION_BY_ZONE.get(zone) ?? REGION_BY_AREA.get(area) ?? null
  } catch {
    return null
  }
}

/**
 * An unreachable server, a body that is not JSON and a timeout all become null here, so that
 * detectRegion can go on to the timezone instead of rejecting.
 */
async function askServer(): Promise<RegionKey | null> {
  try {
    return await withPatience(PATIENCE_MS, async (signal) => {
      const answer = await fetch(`${getVpsUrl()}/api/geo`, { signal })
      // The body of an error status is not read: a 500 that names a region still counts as no
      // answer.
      const body = answer.ok ? await answer.json() : null
      // A body of null passes through the optional chaining, and a name in another form, such as
      // `west-africa`, is refused.
      return isRegionKey(body?.region) ? body.region : null
    })
  } catch {
    return null
  }
}

export async function detectRegion(): Promise<RegionKey | null> {
  // The two are asked in turn and not side by side, so a silent server delays the timezone's
  // suggestion by the whole of PATIENCE_MS.
  return (await askServer()) ?? regionFromTimezone()
}
