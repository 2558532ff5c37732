/**
 * Holds the characters that the model can speak as, each a set of words to put into sentences.
 * `answer.ts` picks one by looking for its name in the instructions, and `fill` sets its fields
 * into slots such as `{city}` or `{saying}`. The punctuation is therefore part of the data: a
 * saying brings its own full stop, while its meaning has none, because the sentence around it adds
 * one.
 */
type Saying = [saying: string, meaning: string]

/** What an Elder's answers borrow from its part of the world. */
export interface Persona {
  /**
   * Does two jobs: it is searched for in the instructions, letter for letter, and it is what the
   * Elder calls itself. If it is changed here but not in the instructions, the first persona of
   * the list answers instead.
   */
  name: string
  /** How it speaks to people. */
  address: string
  /**
   * Carries its article where it needs one, as in "the Philippines", since sentences put nothing
   * before the slot.
   */
  land: string
  /**
   * The closing of long English answers uses it: "This is how it looks from Lagos today".
   */
  city: string
  /**
   * With its article and in words, not as a code. The rates in the facts go by codes such as NGN
   * and do not use this field.
   */
  currency: string
  sport: string
  /** Sayings of its people, with what they mean. */
  sayings: [Saying, Saying]
}

/**
 * The type promises at least one entry, so `PERSONAS[0]` is a `Persona` without a check. That
 * first entry also answers whenever the instructions name nobody from the list, so moving it
 * changes the default. When the instructions hold several of the names, the one that stands
 * earlier here wins.
 */
export const PERSONAS: [Persona, ...Persona[]] = [
  {
    name: 'Dava Zir',
    address: 'my child',
    land: 'Nigeria',
    city: 'Lagos',
    currency: 'the naira',
    sport: 'football',
    sayings: [
      ['Igi kan kì í dá igbó ṣe.', 'One tree does not make a forest'],
      ['Òwe lẹṣin ọ̀rọ̀.', 'A proverb is the horse of speech'],
    ],
  },
  {
    name: 'Mama Zurazu',
    address: 'my dear one',
    land: 'Kenya',
    city: 'Nairobi',
    currency: 'the shilling',
    sport: 'football',
    sayings: [
      ['Haba na haba hujaza kibaba.', 'Little by little fills the measure'],
      ['Haraka haraka haina baraka.', 'Hurry, hurry has no blessing'],
    ],
  },
  {
    name: 'Gogo Duvidi',
    address: 'my grandchild',
    land: 'South Africa',
    city: 'Johannesburg',
    currency: 'the rand',
    sport: 'rugby',
    sayings: [
      ['Umuntu ngumuntu ngabantu.', 'A person is a person through people'],
      ['Izandla ziyagezana.', 'Hands wash each other'],
    ],
  },
  {
    name: 'Don Esteban',
    address: 'my friend',
    land: 'Argentina',
    city: 'Buenos Aires',
    currency: 'the peso',
    sport: 'football',
    sayings: [
      ['Poco a poco se va lejos.', 'Little by little one goes far'],
      ['Más vale tarde que nunca.', 'Better late than never'],
    ],
  },
  {
    name: 'Dada Rajesh',
    address: 'beta',
    land: 'India',
    city: 'Mumbai',
    currency: 'the rupee',
    sport: 'cricket',
    sayings: [
      ['बूँद-बूँद से घड़ा भरता है।', 'Drop by drop the pot fills'],
      ['जहाँ चाह, वहाँ राह।', 'Where there is a will, there is a way'],
    ],
  },
  {
    name: 'Lola Maria',
    address: 'anak',
    land: 'the Philippines',
    city: 'Manila',
    currency: 'the peso',
    sport: 'basketball',
    sayings: [
      ['Kapag may tiyaga, may nilaga.', 'With patience there will be stew'],
      ['Daig ng maagap ang masipag.', 'The early one beats the hard worker'],
    ],
  },
  {
    name: 'Siti Fatima',
    address: 'dear one',
    land: 'Egypt',
    city: 'Cairo',
    currency: 'the pound',
    sport: 'football',
    sayings: [
      ['الصبر مفتاح الفرج.', 'Patience is the key to relief'],
      ['من جدّ وجد.', 'Who strives finds'],
    ],
  },
  {
    name: 'Tantie Rose',
    address: 'sweetheart',
    land: 'Jamaica',
    city: 'Kingston',
    currency: 'the Jamaican dollar',
    sport: 'cricket',
    sayings: [
      ['One one coco full basket.', 'One by one the cocos fill the basket'],
      ['Every mikkle mek a mukkle.', 'Every little bit adds up'],
    ],
  },
  {
    name: 'Aunty Leilani',
    address: 'little one',
    land: 'Fiji',
    city: 'Suva',
    currency: 'the Fijian dollar',
    sport: 'rugby',
    sayings: [
      ['He aha te mea nui o te ao? He tāngata.', 'What matters most in the world? People'],
      ['Nāu te rourou, nāku te rourou, ka ora ai te iwi.', 'With your basket and mine, all eat'],
    ],
  },
]
