/*
 * Holds the table of elders, the figures who each speak for one region, and two lookups over it,
 * by region and by id. The table stands in the order of the region keys, and its first entry
 * doubles as the fallback. The lookups scan it from the top and give undefined when nothing
 * matches; they don't put the fallback in themselves, so a caller such as the region context does
 * that. What they return is the table's own object and not a copy, so a change made to it would
 * show everywhere.
 */
import type { ImageSourcePropType } from 'react-native'

import type { RegionKey } from '@/lib/core/region/regions'

/**
 * One entry of the table. The keys of `greeting` and the items of `languages` are codes from
 * languages.ts; the types accept any string there, and it is elders.test.ts that fails on a code
 * which LANGUAGES doesn't have.
 */
export interface Elder {
  /**
   * What getElderById looks for. It has to stay unique, because the search stops at the first
   * match. The picture files bear the same names, but each `require` spells its path out, so
   * changing an id does not move the picture along.
   */
  id: string
  name: string
  /**
   * A misspelt region fails to compile here. Each region has one elder: a second entry with the
   * same region would never be found by getElderByRegion, and the test that compares the table
   * with REGION_KEYS would fail.
   */
  region: RegionKey
  /**
   * Text for people and not a key: `mena` reads as "Middle East & North Africa". Lookups compare
   * `region`, so the label can be reworded freely.
   */
  regionLabel: string
  title: string
  /** By language code. English is always there. */
  greeting: { en: string } & Partial<Record<string, string>>
  /** The app's own picture, or the address of one elsewhere. */
  avatar: ImageSourcePropType | string
  /**
   * Any text is accepted by the type, so the compiler does not catch a misspelt pattern.
   */
  pattern: string
  /**
   * What the elder speaks, which differs from what getLanguagesByRegion offers for the region.
   * Dava Zir has `fr`, yet French has its home in `caribbean` and is not in the list for
   * `westAfrica`. A code may stand under several elders, as `ur` does for `southAsia` and `mena`.
   * English need not come first: Don Esteban's list begins with `es`.
   */
  languages: readonly string[]
  /**
   * The type demands exactly three. Each must open with a capital from A to Z, end in a full stop
   * and be 25 to 73 characters long, or elders.test.ts fails; a saying that ends in an exclamation
   * mark would not pass.
   */
  wisdom: readonly [string, string, string]
  voiceStyle: string
}

// The first one stands in wherever a lookup finds nobody.
export const ELDERS: readonly [Elder, ...Elder[]] = [
  {
    id: 'dava-zir',
    name: 'Dava Zir',
    region: 'westAfrica',
    regionLabel: 'West Africa',
    title: 'The Oracle of the Coast',
    greeting: {
      en: 'Welcome, child of the sun.',
      yo: 'Káàbọ̀, ọmọ oòrùn.',
      ha: 'Barka da zuwa, zuriyar rana.',
    },
    avatar: require('@/assets/elders/dava-zir.webp'),
    pattern: 'kente',
    languages: ['en', 'yo', 'ha', 'ig', 'pcm', 'tw', 'ff', 'wo', 'fr'],
    wisdom: [
      'Eat the yam while it is hot, and keep the best one for planting.',
      'When the tide goes out, mend your net. It is coming back.',
      'Greet the market women first. They know what the day will cost.',
    ],
    voiceStyle: 'deep, warm, authoritative Yoruba elder',
  },
  {
    id: 'mama-zurazu',
    name: 'Mama Zurazu',
    region: 'eastAfrica',
    regionLabel: 'East Africa',
    title: 'The Voice of the Savanna',
    greeting: {
      en: 'Peace be upon you, seeker.',
      sw: 'Amani iwe nawe, mtafutaji.',
      am: 'ሰላም ለእርስዎ ይሁን፣ ፈላጊ ሆይ።',
    },
    avatar: require('@/assets/elders/mama-zurazu.webp'),
    pattern: 'maasai',
    languages: ['en', 'sw', 'am', 'so', 'om', 'rw', 'lg'],
    wisdom: [
      'Walk beside the slowest child, and everyone gets home.',
      'Sit down first. Hot tea has never rewarded a hurry.',
      'The cow you feed in the dry months remembers you in the rains.',
    ],
    voiceStyle: 'gentle, melodic, Swahili grandmother',
  },
  {
    id: 'gogo-duvidi',
    name: 'Gogo Duvidi',
    region: 'southernAfrica',
    regionLabel: 'Southern Africa',
    title: 'The Keeper of Ubuntu',
    greeting: {
      en: 'I see you, beloved one.',
      zu: 'Ngiyakubona, mntanami othandekayo.',
      st: 'Ke a o bona, ngwanaka ya ratehang.',
    },
    avatar: require('@/assets/elders/gogo-duvidi.webp'),
    pattern: 'ndebele',
    languages: ['en', 'zu', 'xh', 'st', 'af', 'tn', 'sn', 'nd'],
    wisdom: [
      'Always cook one plate more. Somebody is on the way.',
      'Cry if you must, my child. Then wash your face and help me cook.',
      'The fire next door keeps your wall warm too.',
    ],
    voiceStyle: 'warm, nurturing, Zulu grandmother',
  },
  {
    id: 'don-esteban',
    name: 'Don Esteban',
    region: 'latinAmerica',
    regionLabel: 'Latin America',
    title: 'The Sage of the Andes',
    greeting: {
      en: 'The mountains welcome you.',
      es: 'Las montañas te dan la bienvenida.',
      pt: 'As montanhas te dão as boas-vindas.',
    },
    avatar: require('@/assets/elders/don-esteban.webp'),
    pattern: 'alpaca',
    languages: ['es', 'pt', 'en', 'qu', 'gn', 'ay'],
    wisdom: [
      'Take short steps and a full lunch. The mountain will wait.',
      'Plant in three fields. The frost never visits them all.',
      'Follow the old llama. She remembers where the bridge is.',
    ],
    voiceStyle: 'calm, measured, Andean elder',
  },
  {
    id: 'dada-rajesh',
    name: 'Dada Rajesh',
    region: 'southAsia',
    regionLabel: 'South Asia',
    title: 'The Light of the Ganges',
    greeting: {
      en: 'Namaste, seeker of truth.',
      hi: 'नमस्ते, सत्य के खोजी।',
      bn: 'নমস্কার, সত্যের সন্ধানী।',
    },
    avatar: require('@/assets/elders/dada-rajesh.webp'),
    pattern: 'mandala',
    languages: ['hi', 'bn', 'ta', 'ur', 'en', 'te', 'mr', 'gu', 'pa'],
    wisdom: [
      'Let the tea cool before you drink, and the anger before you speak.',
      'Write down what you lend. Forget what you give.',
      'I have lost nine umbrellas in my life, and no friend.',
    ],
    voiceStyle: 'serene, philosophical, Hindi elder',
  },
  {
    id: 'lola-maria',
    name: 'Lola Maria',
    region: 'southeastAsia',
    regionLabel: 'Southeast Asia',
    title: 'The Pearl of the Islands',
    greeting: {
      en: 'Mabuhay! The islands sing for you.',
      tl: 'Mabuhay! Umaawit ang mga isla para sa iyo.',
      vi: 'Chào mừng cháu! Các hòn đảo đang hát cho cháu nghe.',
      ms: 'Selamat datang! Pulau-pulau bernyanyi untukmu.',
    },
    avatar: require('@/assets/elders/lola-maria.webp'),
    pattern: 'batik',
    languages: ['ms', 'tl', 'vi', 'id', 'th', 'en', 'my'],
    wisdom: [
      'Eat first, anak. Every problem is smaller after rice.',
      'Hide one jar of rice from yourself. Typhoons send no letters.',
      'Sing while you wash the dishes, and the others will come to dry.',
    ],
    voiceStyle: 'cheerful, warm, Filipino grandmother',
  },
  {
    id: 'siti-fatima',
    name: 'Siti Fatima',
    region: 'mena',
    regionLabel: 'Middle East & North Africa',
    title: 'The Star of the Desert',
    greeting: {
      en: 'Peace be upon you, traveler.',
      ar: 'السلام عليكم، أيها المسافر.',
      fa: 'سلام بر تو، ای مسافر.',
    },
    avatar: require('@/assets/elders/siti-fatima.webp'),
    pattern: 'arabesque',
    languages: ['ar', 'fa', 'tr', 'en', 'he', 'ur', 'fr'],
    wisdom: [
      'Pour the coffee first. Ask your guest for a name afterwards.',
      'Drink at every well, even when you are not thirsty.',
      'If you lose the road, sit down and wait for the stars.',
    ],
    voiceStyle: 'dignified, poetic, Arabic elder',
  },
  {
    id: 'tantie-rose',
    name: 'Tantie Rose',
    region: 'caribbean',
    regionLabel: 'Caribbean',
    title: 'The Rhythm of the Islands',
    greeting: {
      en: 'Come nah, darling! The islands calling you.',
      ht: 'Vini non, cheri! Zile yo ap rele w.',
      fr: 'Viens donc, doudou\u00a0! Les îles t’appellent.',
    },
    avatar: require('@/assets/elders/tantie-rose.webp'),
    pattern: 'carnival',
    languages: ['en', 'ht', 'fr', 'es', 'jm', 'nl'],
    wisdom: [
      'Dance now, darling. The rain will make up its own mind.',
      'A sweet mouth can sell you anything. Watch the hands.',
      'Put by a little at Carnival, and Lent will not frighten you.',
    ],
    voiceStyle: 'vibrant, musical, Caribbean grandmother',
  },
  {
    id: 'aunty-leilani',
    name: 'Aunty Leilani',
    region: 'pacific',
    regionLabel: 'Pacific Islands',
    title: 'The Wave Whisperer',
    greeting: {
      en: 'Aloha, child of the ocean.',
      sm: 'Tālofa, tama a le vasa.',
      mi: 'Kia ora, e te uri o te moana.',
    },
    avatar: require('@/assets/elders/aunty-leilani.webp'),
    pattern: 'tapa',
    languages: ['en', 'sm', 'mi', 'fj', 'to'],
    wisdom: [
      'Watch seven waves before you swim. The sea will tell you when.',
      'A canoe runs straight when everybody sings the same song.',
      'Take the fish you need, and leave the grandmother in the reef.',
    ],
    voiceStyle: 'soothing, oceanic, Polynesian elder',
  },
]

/**
 * Takes any string and not just a RegionKey, because the region context passes on whatever storage
 * held. The match is exact: `westAfrica` finds Dava Zir, while `west-africa` finds nobody and
 * gives undefined.
 */
export function getElderByRegion(region: string): Elder | undefined {
  return ELDERS.find((elder) => elder.region === region)
}

/**
 * Compares the id and not the name, letter for letter: `lola-maria` finds the elder, `Lola Maria`
 * gives undefined.
 */
export function getElderById(id: string): Elder | undefined {
  return ELDERS.find((elder) => elder.id === id)
}
