// What a question is about, judged by words in it. A keyword also counts inside a longer word: asking
// one source too many costs little, and no list knows every form of a word.

const words = (...lines: string[]) => lines.join('|').split('|')

/**
 * Keywords must be in small letters, because the message is lowered before they are compared. A
 * line may end between two keywords, since `words` joins the lines with the same bar it splits at.
 * A stray bar at either end would make an empty keyword, and that one is found in every message.
 * The space in 'sol ' belongs to the keyword and keeps 'solar' and 'solve' out of crypto, while a
 * stem such as 'commodit' catches both commodity and commodities.
 */
const KEYWORDS = {
  markets: words(
    'stock market|stocks|invest|investment|portfolio|recession|gdp|inflation rate|central bank',
    'federal reserve|interest rate|commodity|commodities|ipo|dividend|bond market',
    'treasury yield|hedge fund|bull market|bear market|market crash|technical analysis',
    'candlestick|moving average|market cap|stock price|economic outlook',
  ),
  currency: words(
    'naira|ngn|rand|zar|shilling|kes|cedi|ghs|rupee|inr|real|brl|peso|cop|mxn|php|ringgit|myr',
    'baht|thb|dong|vnd|pound|gbp|euro|eur|dollar|usd|exchange|rate|forex|currency|inflation',
    'devaluation|fx|remittance|transfer|send money|convert|economy|economic',
  ),
  crypto: words(
    'solana|sol |bitcoin|btc|ethereum|crypto|altcoin|blockchain|nft|defi|web3|bnb|xrp|cardano',
    'dogecoin|market cap|on-chain|satoshi|stablecoin|usdc|usdt',
  ),
  metals: words('gold|silver|metal|commodit|precious|bullion|xau|xag|platinum|palladium'),
  reference: words(
    'who is|what is|explain|tell me about|history of|invented|founded|born|died|located',
    'capital of|population',
  ),
  news: words(
    'news|latest|today|yesterday|this week|breaking|announced|killed|arrested|released|signed',
    'launched',
  ),
  politics: words(
    'election|president|minister|government|war|conflict|summit|coup|protest|sanctions|treaty',
    'vote|parliament|senate|congress|democracy|dictator|regime|opposition|political|policy',
    'legislation|bill|law|constitution|diplomat|ambassador|un|nato|african union|ecowas|asean',
    'eu|immigration|refugee|border|sovereignty',
  ),
  sports: words(
    'football|soccer|basketball|cricket|tennis|boxing|mma|athletics|olympics|world cup|afcon',
    'premier league|la liga|champions league|serie a|bundesliga|nba|ipl|t20|scored|won|champion',
    'tournament|cup|league|match|game|team|player|coach|transfer|injury|fixture|goal|penalty',
    'red card|var|halftime|final|semi-final',
  ),
  science: words(
    'climate|space|nasa|ai|artificial intelligence|quantum|discovery|research|study|vaccine',
    'disease|species|ocean|planet|satellite|genome|evolution|physics|chemistry|engineering',
    'mathematics|biology|medicine|health|cancer|surgery|dna|crispr|telescope|mars|moon|solar',
    'nuclear|renewable|energy|battery|fusion|robotics|algorithm|machine learning|neural network',
    'data science|statistics|stem|science|laboratory|experiment|theory|hypothesis',
  ),
  culture: words(
    'music|album|movie|film|book|artist|singer|actor|award|grammy|oscar|netflix|spotify|concert',
    'festival|painting|museum|literature|poetry|dance|theater',
  ),
  social: words(
    'trending|viral|social media|twitter|x.com|reddit|tiktok|instagram|facebook|meta|threads',
    'meme|hashtag|influencer|online|internet|post|tweet|retweet|share|reaction|controversy',
    'drama|cancel|debate|opinion|popular|what are people saying|what do people think',
    'public opinion',
  ),
  tech: words(
    'tech|technology|startup|silicon valley|app|software|hardware|robot|drone|autonomous',
    'self-driving|chatbot|open source|github|programming|developer|coding|hack|cybersecurity',
    'data breach|privacy|surveillance',
  ),
  weather: words('weather|temperature|climate|rain|storm|hot|cold|forecast'),
}

/**
 * Taken from the table's keys, so a class added there must also appear in the result of
 * classifyQuestion, or its return type no longer holds.
 */
type QuestionClass = keyof typeof KEYWORDS

/** `general` holds when nothing else says where to look. */
export function classifyQuestion(message: string): Record<QuestionClass | 'general', boolean> {
  const text = message.toLowerCase()
  // Stops at the first keyword found. It compares pieces of text, so 'rate' also counts inside
  // 'corporate'.
  const has = (name: QuestionClass) => KEYWORDS[name].some((word) => text.includes(word))

  // Worked out first, because a question about markets also switches on metals, currency and
  // crypto: 'stocks' alone sets all four.
  const markets = has('markets')
  const metals = markets || has('metals')
  // The classes that decide `general`. Markets needs no place here, as it sets currency and crypto
  // anyway.
  const others = {
    currency: markets || has('currency'),
    crypto: markets || has('crypto'),
    reference: has('reference'),
    news: has('news'),
    politics: has('politics'),
    sports: has('sports'),
    science: has('science'),
    culture: has('culture'),
    social: has('social'),
    tech: has('tech'),
    weather: has('weather'),
  }
  // Metals doesn't count against `general`: 'silver price' sets both metals and general, so such a
  // question still gets the general treatment.
  return { markets, metals, ...others, general: !Object.values(others).some(Boolean) }
}
