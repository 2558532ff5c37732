/*
 * Holds the table of languages that the app offers and two lookups over it. The region context
 * uses the lookup by code to turn a stored code into the active language and to find that
 * language's home, and the lookup by region to list the choices. The order of the table matters:
 * its first entry stands in for an unknown code, and the lists for a region keep the order in
 * which the entries stand.
 */
import type { RegionKey } from '@/lib/core/region/regions'

/**
 * One entry of the table. Codes must be unique, and elders.test.ts also fixes their number at 52,
 * so adding a language means raising that number as well.
 */
export interface Language {
  /** Two letters, or the app's own: `pcm` is Nigerian Pidgin, `jm` Jamaican Patois. */
  code: string
  name: string
  /**
   * The language's name in its own spelling and script, such as `Kiswahili` beside the English
   * `Swahili`.
   */
  nativeName: string
  /**
   * A language has one home, even when elders of several regions speak it. The home decides which
   * region's list offers it, and setLanguage in the region context moves the person there.
   * `global`, which only English has, puts a language into each list and leaves the person's
   * region alone.
   */
  region: RegionKey | 'global'
  /**
   * WritingDirection turns the screens by this flag. It is true for Urdu, Arabic, Persian and
   * Hebrew; elders.test.ts names these four in table order, so another such language has to be
   * added there too.
   */
  rtl: boolean
}

// English first: every list of a region's languages opens with it.
export const LANGUAGES: readonly [Language, ...Language[]] = [
  { code: 'en', name: 'English', nativeName: 'English', region: 'global', rtl: false },
  { code: 'yo', name: 'Yoruba', nativeName: 'Yorùbá', region: 'westAfrica', rtl: false },
  { code: 'ha', name: 'Hausa', nativeName: 'Hausa', region: 'westAfrica', rtl: false },
  { code: 'ig', name: 'Igbo', nativeName: 'Igbo', region: 'westAfrica', rtl: false },
  { code: 'pcm', name: 'Nigerian Pidgin', nativeName: 'Pidgin', region: 'westAfrica', rtl: false },
  { code: 'tw', name: 'Twi', nativeName: 'Twi', region: 'westAfrica', rtl: false },
  { code: 'ff', name: 'Fulfulde', nativeName: 'Fulfulde', region: 'westAfrica', rtl: false },
  { code: 'wo', name: 'Wolof', nativeName: 'Wolof', region: 'westAfrica', rtl: false },
  { code: 'sw', name: 'Swahili', nativeName: 'Kiswahili', region: 'eastAfrica', rtl: false },
  { code: 'am', name: 'Amharic', nativeName: 'አማርኛ', region: 'eastAfrica', rtl: false },
  { code: 'so', name: 'Somali', nativeName: 'Soomaali', region: 'eastAfrica', rtl: false },
  { code: 'om', name: 'Oromo', nativeName: 'Afaan Oromoo', region: 'eastAfrica', rtl: false },
  { code: 'rw', name: 'Kinyarwanda', nativeName: 'Ikinyarwanda', region: 'eastAfrica', rtl: false },
  { code: 'lg', name: 'Luganda', nativeName: 'Oluganda', region: 'eastAfrica', rtl: false },
  { code: 'zu', name: 'Zulu', nativeName: 'isiZulu', region: 'southernAfrica', rtl: false },
  { code: 'xh', name: 'Xhosa', nativeName: 'isiXhosa', region: 'southernAfrica', rtl: false },
  { code: 'st', name: 'Sesotho', nativeName: 'Sesotho', region: 'southernAfrica', rtl: false },
  { code: 'af', name: 'Afrikaans', nativeName: 'Afrikaans', region: 'southernAfrica', rtl: false },
  { code: 'tn', name: 'Tswana', nativeName: 'Setswana', region: 'southernAfrica', rtl: false },
  { code: 'sn', name: 'Shona', nativeName: 'chiShona', region: 'southernAfrica', rtl: false },
  { code: 'nd', name: 'Ndebele', nativeName: 'isiNdebele', region: 'southernAfrica', rtl: false },
  { code: 'es', name: 'Spanish', nativeName: 'Español', region: 'latinAmerica', rtl: false },
  { code: 'pt', name: 'Portuguese', nativeName: 'Português', region: 'latinAmerica', rtl: false },
  { code: 'qu', name: 'Quechua', nativeName: 'Runasimi', region: 'latinAmerica', rtl: false },
  { code: 'gn', name: 'Guaraní', nativeName: "Avañe'ẽ", region: 'latinAmerica', rtl: false },
  { code: 'ay', name: 'Aymara', nativeName: 'Aymar aru', region: 'latinAmerica', rtl: false },
  { code: 'hi', name: 'Hindi', nativeName: 'हिन्दी', region: 'southAsia', rtl: false },
  { code: 'bn', name: 'Bengali', nativeName: 'বাংলা', region: 'southAsia', rtl: false },
  { code: 'ta', name: 'Tamil', nativeName: 'தமிழ்', region: 'southAsia', rtl: false },
  { code: 'ur', name: 'Urdu', nativeName: 'اردو', region: 'southAsia', rtl: true },
  { code: 'te', name: 'Telugu', nativeName: 'తెలుగు', region: 'southAsia', rtl: false },
  { code: 'mr', name: 'Marathi', nativeName: 'मराठी', region: 'southAsia', rtl: false },
  { code: 'gu', name: 'Gujarati', nativeName: 'ગુજરાતી', region: 'southAsia', rtl: false },
  { code: 'pa', name: 'Punjabi', nativeName: 'ਪੰਜਾਬੀ', region: 'southAsia', rtl: false },
  { code: 'ms', name: 'Malay', nativeName: 'Bahasa Melayu', region: 'southeastAsia', rtl: false },
  { code: 'tl', name: 'Tagalog', nativeName: 'Tagalog', region: 'southeastAsia', rtl: false },
  { code: 'vi', name: 'Vietnamese', nativeName: 'Tiếng Việt', region: 'southeastAsia', rtl: false },
  {
    code: 'id',
    name: 'Indonesian',
    nativeName: 'Bahasa Indonesia',
    region: 'southeastAsia',
    rtl: false,
  },
  { code: 'th', name: 'Thai', nativeName: 'ไทย', region: 'southeastAsia', rtl: false },
  { code: 'my', name: 'Burmese', nativeName: 'ဗမာစာ', region: 'southeastAsia', rtl: false },
  { code: 'ar', name: 'Arabic', nativeName: 'العربية', region: 'mena', rtl: true },
  { code: 'fa', name: 'Persian', nativeName: 'فارسی', region: 'mena', rtl: true },
  { code: 'tr', name: 'Turkish', nativeName: 'Türkçe', region: 'mena', rtl: false },
  { code: 'he', name: 'Hebrew', nativeName: 'עברית', region: 'mena', rtl: true },
  {
    code: 'ht',
    name: 'Haitian Creole',
    nativeName: 'Kreyòl Ayisyen',
    region: 'caribbean',
    rtl: false,
  },
  { code: 'fr', name: 'French', nativeName: 'Français', region: 'caribbean', rtl: false },
  { code: 'jm', name: 'Jamaican Patois', nativeName: 'Patois', region: 'caribbean', rtl: false },
  { code: 'nl', name: 'Dutch', nativeName: 'Nederlands', region: 'caribbean', rtl: false },
  { code: 'sm', name: 'Samoan', nativeName: 'Gagana Sāmoa', region: 'pacific', rtl: false },
  { code: 'mi', name: 'Māori', nativeName: 'Te Reo Māori', region: 'pacific', rtl: false },
  { code: 'fj', name: 'Fijian', nativeName: 'Na Vosa Vakaviti', region: 'pacific', rtl: false },
  { code: 'to', name: 'Tongan', nativeName: 'Lea Fakatonga', region: 'pacific', rtl: false },
]

/**
 * The match is exact, so `en` is found and `EN` is not. An unknown code gives undefined, and the
 * caller chooses what to do: the region context shows the first language but keeps the person's
 * region.
 */
export function getLanguageByCode(code: string): Language | undefined {
  return LANGUAGES.find((language) => language.code === code)
}

export function getLanguagesByRegion(region: string): Language[] {
  // Filtering keeps the table's order, so English comes first: `latinAmerica` gives en, es, pt,
  // qu, gn, ay. An unknown region, such as a damaged stored text, does not give an empty list but
  // English alone. The array is new at each call, so two results for the same region are not equal
  // by reference.
  return LANGUAGES.filter((language) => language.region === region || language.region === 'global')
}
