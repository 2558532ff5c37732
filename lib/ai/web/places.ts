// Where each region's posts and weather come from.

interface Place {
  /**
   * A fixed pair: the tuple type refuses an entry with one name or three.
   */
  subreddits: readonly [string, string]
  city: string
  /**
   * Decimal degrees, with south and west negative: São Paulo lies at -23.55, -46.63.
   */
  latitude: number
  longitude: number
}

/**
 * A read-only pair of the same shape as a place's subreddits, so code that takes one can take the
 * other.
 */
export const WORLD_SUBREDDITS = ['GlobalSouth', 'worldnews'] as const

/**
 * Partial makes a lookup by text give `Place | undefined`, so the compiler reminds whoever reads
 * it that a region may not be listed.
 */
const PLACES: Partial<Record<string, Place>> = {
  'west-africa': {
    subreddits: ['africa', 'Nigeria'],
    city: 'Lagos',
    latitude: 6.52,
    longitude: 3.38,
  },
  'east-africa': {
    subreddits: ['africa', 'Kenya'],
    city: 'Nairobi',
    latitude: -1.29,
    longitude: 36.82,
  },
  'southern-africa': {
    subreddits: ['africa', 'southafrica'],
    city: 'Johannesburg',
    latitude: -26.2,
    longitude: 28.04,
  },
  'south-asia': {
    subreddits: ['india', 'pakistan'],
    city: 'Mumbai',
    latitude: 19.08,
    longitude: 72.88,
  },
  'southeast-asia': {
    subreddits: ['Philippines', 'indonesia'],
    city: 'Manila',
    latitude: 14.6,
    longitude: 120.98,
  },
  mena: {
    subreddits: ['arabs', 'Egypt'],
    city: 'Cairo',
    latitude: 30.04,
    longitude: 31.24,
  },
  'latin-america': {
    subreddits: ['LatinAmerica', 'brazil'],
    city: 'São Paulo',
    latitude: -23.55,
    longitude: -46.63,
  },
  caribbean: {
    subreddits: ['Caribbean', 'Jamaica'],
    city: 'Kingston',
    latitude: 18.01,
    longitude: -76.8,
  },
  pacific: {
    subreddits: ['newzealand', 'australia'],
    city: 'Auckland',
    latitude: -36.85,
    longitude: 174.76,
  },
}

/** Takes a region's key (westAfrica) and its id (west-africa). */
export function findPlace(region = ''): Place | undefined {
  // Each capital becomes a hyphen and its small letter: westAfrica turns into west-africa, while
  // an id has no capitals and passes unchanged. The default '' finds no entry.
  return PLACES[region.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`)]
}
