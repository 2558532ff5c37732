/**
 * What the model knows to say. The first topic whose words occur in the question answers it; the
 * stems of other languages stand with the English ones. Names in braces come from the persona.
 */
export interface Topic {
  /**
   * Joins an entry to the closed list below, so a misspelt id fails the type check. The compiler
   * does not ask for more: two entries with the same id would compile, and so would an id without
   * an entry. As things stand, each id except 'other' has one entry in TOPICS. 'other' belongs to
   * OTHER, which is kept out of the list because its pattern /^/ matches any text, even an empty
   * one: placed among the topics, it would keep all entries after it from being reached.
   */
  id: TopicId
  /**
   * Has to be tested against lower-case text: the patterns carry no i flag, so /bitcoin/ meets
   * “bitcoin” and misses “Bitcoin”. They carry no g flag either, so test() keeps no position
   * between calls and one pattern can serve many questions. A stem without \b also matches inside
   * longer words, as “invest” does in “investment”, while \bsol\b leaves “solution” alone. In
   * JavaScript \b knows only ASCII letters, digits and the underscore as word characters, so it
   * finds no edge between a space and an Arabic or Devanagari letter; stems in those scripts must
   * stand without it.
   */
  words: RegExp
  /** The heart of the matter first: a short answer ends after the third. */
  sentences: string[]
}

/**
 * The order of these names decides nothing. Precedence comes from the array below, and the two
 * differ: 'currency' stands before 'saving' here and after it there. A new topic needs its name
 * here and an entry in TOPICS, placed with care among the others; with the name alone the code
 * still compiles, but no question can lead to it. Taking a name away is caught by the compiler as
 * long as an entry still uses it.
 */
export type TopicId =
  | 'thanks'
  | 'self'
  | 'story'
  | 'wisdom'
  | 'comfort'
  | 'politics'
  | 'sport'
  | 'sending'
  | 'crypto'
  | 'currency'
  | 'saving'
  | 'markets'
  | 'work'
  | 'health'
  | 'nature'
  | 'learning'
  | 'hello'
  | 'other'

/**
 * Order is precedence, so narrow topics stand before broad ones. “send money home” meets 'sending'
 * before the bare “money” of 'saving'; “bitcoin price” meets 'crypto' before the “price” of
 * 'markets'. 'hello' comes last and is anchored to the start, so “hello, what is the price of
 * gold” goes to 'markets' and only a greeting without another topic's words gets the welcome. The
 * first three sentences must stand alone as the short answer: in 'wisdom' the second saying waits
 * until the fifth. The quotation marks and the final stop around {saying} and {meaning} are
 * already in the sentence, so the inserted words need none.
 */
export const TOPICS: Topic[] = [
  {
    id: 'thanks',
    words:
      /\bthank|asante|merci|gracias|obrigad|o ṣeun|شكر|धन्यवाद|शुक्रिया|ngiyabonga|terima kasih|salamat/,
    sentences: [
      'You are welcome.',
      'Go well, and come back when the next question knocks.',
      'My door has no lock.',
    ],
  },
  {
    id: 'self',
    words:
      /who are you|your name|what can you do|wewe ni nani|qui es-tu|qui êtes|quién eres|quem é você|ta ni ọ́|من أنت|आप कौन|ungubani|siapa kamu|siapa anda|sino ka/,
    sentences: [
      'I am {name}, and {city} is where my stories come from.',
      'Ask me about money and markets, work, the match on the weekend, or what is on your heart.',
      'I tell you what I know, and I tell you when I am guessing.',
    ],
  },
  {
    id: 'story',
    words: /\bstory\b|hadithi|histoire|cuento|história|ìtàn|قصة|कहानी|indaba|cerita|kuwento/,
    sentences: [
      'There was once a fisher near {city} who envied his neighbour’s large net.',
      'He sold his boat for a net that was larger still, and stood on the beach with it.',
      'The neighbour saw him there, and said: “I have a boat and a torn net, you have a good net and no boat.”',
      'They went out together that night, and neither of them had ever come home so late, or so heavy.',
      'Years later people asked the fisher what had made him rich.',
      '“A bad trade,” he said, “and a man who did not laugh at it.”',
      'So when you stand on the beach with your net, look who stands beside you.',
    ],
  },
  {
    id: 'wisdom',
    words:
      /wisdom|proverb|blessing|teaching|ancestor|elders say|pray for|spiritual|methali|hekima|proverbe|sagesse|proverbio|refrán|sabidur|provérbio|sabedoria|òwe|ọgbọ́n|حكمة|مثل|कहावत|ज्ञान|isaga|ukuhlakanipha|peribahasa|salawikain|karunungan/,
    sentences: [
      'My people say: “{saying}” {meaning}.',
      'I learned it late, because at your age I wanted everything before the evening.',
      'Take it with you today, and see where it fits.',
      'May your hands find good work, your table enough plates, and your road a companion.',
      'Another one I hold dear: “{otherSaying}” {otherMeaning}.',
      'A saying is a tool and no ornament, so use it once before you pass it on.',
    ],
  },
  {
    id: 'comfort',
    words:
      /\bsad\b|lonely|feeling down|cheer me|afraid|worried|lost my|died|grief|heart ?br|encourage|motivate|inspire|huzuni|triste|حزين|दुखी|उदास|malungkot|sedih/,
    sentences: [
      'That is heavy to carry, and you were right to set it down here for a moment.',
      'Do the small things today: drink water, eat something warm, and call one person who knows your voice.',
      'Nothing has to be solved before the evening.',
      'Sorrow comes like the rain season: it has its weeks, and then the road is dry enough to walk.',
      'If the dark stays for many days, speak with a nurse or a doctor as you would for a fever.',
      'Tell me what happened first, and we look at it together.',
    ],
  },
  {
    id: 'politics',
    words:
      /election|president|minister|government|parliament|\bvote|uchaguzi|élection|eleccion|eleiç|ìdìbò|انتخاب|चुनाव|ukhetho|pemilu|halalan/,
    sentences: [
      'Whoever governs well is spoken of at the water tap, so listen there before you read the polls.',
      'People vote with the price of bread in their hand, and a dear harvest is hard on those in office.',
      'I lean towards the known names when prices are calm, and towards new ones when they are not.',
      'Count who travels home to vote: the towns shout, but the villages decide.',
      'Believe a result when the commission has signed it, and no picture of a tally sheet before that.',
      'Whatever the outcome, your neighbour stays your neighbour.',
    ],
  },
  {
    id: 'sport',
    words:
      /football|soccer|\bmatch(es)?\b|fixtures?|afcon|cricket|rugby|derby|cl[aá]sico|athletics|world cup|league|mpira|fútbol|futebol|كرة|क्रिकेट|bọ́ọ̀lù|ibhola|sepak ?bola/,
    sentences: [
      'In {sport} I look at tired legs before I look at famous names.',
      'The side that played midweek and travelled gives away the last twenty minutes, so I lean towards the team that slept at home.',
      'One early goal or wicket turns all of this around, and I would put it no higher than six chances in ten.',
      'Look for who is missing: a goalkeeper or a captain on the bench is worth more than last month’s results.',
      'Weather counts as well, because a wet field makes both sides equal.',
      'Read the line-ups an hour before the start, and decide only then.',
      'In {city} we argue until the whistle, and share the food after it.',
    ],
  },
  {
    id: 'sending',
    words:
      /remittance|send(ing)? money|money home|transfer|kutuma pesa|envoyer|enviar|remes|تحويل|भेज|magpadala|kirim uang/,
    sentences: [
      'The cheapest road home is the one with the fewest hands on it: compare what arrives in {currency}, not the fee on the poster.',
      'Most of the cost hides in the exchange rate, so ask for the final sum before you pay.',
      'Dollar stablecoins arrive within minutes and cost cents, but your family needs a trusted place to change them into {currency}.',
      'Send one larger sum in place of three small ones when the fee is fixed.',
      'Try any new service with a small amount first, and wait until they call to say that it came.',
      'Never send to a number that reached you by message, however sad the story is: ring the person.',
      'My own lean is mobile money for the groceries and a bank transfer for school fees.',
    ],
  },
  {
    id: 'crypto',
    words:
      /bitcoin|\bbtc\b|crypto|solana|\bsol\b|ethereum|\beth\b|stablecoin|blockchain|defi|\bnft|بيتكوين|बिटकॉइन/,
    sentences: [
      'Bitcoin has lost half its price more than once, so it is no shelter for the rent money.',
      'Dollar stablecoins hold their value better against {currency}, as long as their maker keeps real dollars behind them.',
      'I would begin with what you could lose without a sad evening, and keep the recovery words on paper, never in a photo.',
      'The law differs from land to land and changes quickly, so read what the central bank of {land} says this month.',
      'Prices move with the dollar’s interest rate: when saving in dollars pays well, people leave coins, and they come back when it does not.',
      'Whoever promises you a fixed profit each day is selling you your own money.',
      'My lean is small and steady purchases over many months, and none at all on a day when everybody talks about it.',
    ],
  },
  {
    id: 'saving',
    words:
      /\bsav(e|ing)|invest|\bsip\b|\bjse\b|halal|money|budget|debt|loan|pesa|akiba|argent|épargn|dinero|ahorr|dinheiro|poupa|owó|مال|ادخار|استثمار|पैस|बचत|निवेश|imali|uang|tabung|pera|ipon/,
    sentences: [
      'Put the savings aside on the day the money comes in, before the market sees you.',
      'First fill a jar for three months of food and rent; only what comes after that may take a risk.',
      'A small sum every month beats a large one that you keep waiting for.',
      'Spread it over different baskets: some in {currency} for the near days, some in a steadier currency, some in a broad fund that owns many companies.',
      'Ask of every offer what it costs, who holds the money, and how quickly you get it back.',
      'Clear the debt with the highest interest first, since no honest investment earns as much as that loan takes.',
      'In {city} the savings circles have worked for generations because friends notice when you miss a month, so find yourself such friends.',
    ],
  },
  {
    id: 'currency',
    words:
      /naira|shilling|\brand\b|cedi|peso|rupee|pound|dollar|exchange rate|inflation|devalu|currency|sarafu|monnaie|moneda|câmbio|عملة|الجنيه|रुपय|रुपया|rupiah|piso/,
    sentences: [
      'It comes down to who needs dollars and who brings them: when a country buys more abroad than it sells, its money gives way.',
      'Fuel, medicine and old debts ask for dollars in the same week, while exports and money sent home bring them back slowly.',
      'I lean towards a slow slide with a few calm weeks in it, and no sudden fall.',
      'Watch the gap between the bank’s rate and the street’s: when it widens, the next step down is near.',
      'Higher interest from the central bank holds {currency} up for a while, and makes every loan at home dearer.',
      'For a household this means: this month’s money stays in {currency}, and what you will not touch for a year may rest in something steadier.',
      'Buy what the children need for school before the term begins, because prices on the shelf follow the rate within weeks.',
    ],
  },
  {
    id: 'markets',
    words:
      /market|predict|trending|price|gold|silver|econom|stocks?\b|oil price|tourism|soko|marché|mercado|ọjà|سوق|اقتصاد|बाज़ार|बाजार|imakethe|pasar|merkado/,
    sentences: [
      'Three winds move the markets here: the price of fuel, the strength of the dollar, and what the central bank says next.',
      'When fuel rises, everything that rides on a lorry follows within weeks.',
      'I lean towards careful days with small steps, because traders wait for the next interest decision.',
      'If you make a prediction, choose a question with a date and a source that settles it, and stake only what you can laugh about.',
      'A crowd that is nine parts sure has often forgotten something, so look for the reason why it may be wrong.',
      'Tourists, harvests and money sent home all have their seasons, and {currency} breathes with them.',
      'In {city} I would ask the stallholders, who change their prices before any report is printed.',
    ],
  },
  {
    id: 'work',
    words:
      /\bjob|business|work|hustle|career|boss|salary|biashara|kazi|travail|trabaj|trabalh|iṣẹ́|عمل|नौकरी|काम|umsebenzi|kerja|usaha|trabaho|negosyo/,
    sentences: [
      'Begin with something that three neighbours already pay for, and do it a little more reliably than the others.',
      'Write down each evening what came in and what went out, and keep the shop’s purse apart from your own.',
      'Give it ninety days, then keep what sells and drop the rest without shame.',
      'Your first customers are your best teachers, so ask them what nearly made them stay away.',
      'Do not borrow for the sign over the door; borrow, if you must, for goods that are already ordered.',
      'When you look for a job, tell twenty people what you can do, because most work passes from mouth to mouth.',
      'In {city} the one who opens at the promised hour is already ahead of half the street.',
    ],
  },
  {
    id: 'health',
    words:
      /health|\bsick\b|\bill\b|fever|pain|doctor|medicine|pregnan|sleep|afya|santé|salud|saúde|ìlera|صحة|सेहत|स्वास्थ्य|impilo|kesehatan|kalusugan/,
    sentences: [
      'I can listen, but I cannot examine you: with a high fever, strong pain or trouble breathing, go to a clinic today.',
      'For the ordinary days the old rules hold: clean water, sleep before midnight, and a walk after the evening meal.',
      'Write down when it began and what you took, because that helps the nurse more than any guess of mine.',
      'Finish the medicine that you were given, also when you feel better halfway.',
      'Children and old people lose water quickly, so give them small sips often.',
    ],
  },
  {
    id: 'nature',
    words:
      /weather|rain|climate|farm|harvest|crop|ocean|storm|hali ya hewa|météo|clima|ojú ọjọ́|طقس|मौसम|isimo sezulu|cuaca|panahon/,
    sentences: [
      'The seasons no longer keep their old appointments, so plan for rain that comes late and all at once.',
      'Plant two kinds in place of one, and keep some seed back for a second sowing.',
      'Clear the gutters and lift what must stay dry before the clouds arrive.',
      'Storms and droughts reach the purse as well: food grows dearer first, and repairs follow.',
      'A tree beside the house costs little and cools the room for thirty years.',
    ],
  },
  {
    id: 'learning',
    words:
      /learn|school|study|exam|computer|technology|\bai\b|artificial|scien|history|elimu|école|escuela|escola|ẹ̀kọ́|مدرسة|تعليم|पढ़|शिक्षा|isikole|belajar|sekolah|paaralan/,
    sentences: [
      'Take the thing apart until one piece is small enough to explain to a child, and begin with that piece.',
      'Half an hour every day carries you further than one long Sunday.',
      'Close the book and say it aloud, because what you cannot say you do not know yet.',
      'Machines like me are good at drafts and poor at knowing when they are wrong, so check what matters in a second place.',
      'Find one person who learns the same thing, and teach each other by turns.',
    ],
  },
  {
    id: 'hello',
    words:
      /^(hi|hello|hey|good (morning|evening|afternoon|day)|greetings|how are you|hujambo|habari|jambo|bonjour|salut|hola|buen[oa]s|olá|bom dia|báwo ni|ẹ káàárọ̀|السلام|مرحب|नमस्ते|sawubona|halo|selamat|kumusta|magandang)/,
    sentences: [
      'Welcome, sit down beside me.',
      'The day has been kind to me, because somebody came to talk.',
      'What brings you here: money, work, a match, or something on your heart?',
    ],
  },
]

/** For a question that no topic knows. */
export const OTHER: Topic = {
  id: 'other',
  words: /^/,
  sentences: [
    'Let us turn your question around once, to see what hangs on it.',
    'Ask first what you would do differently if the answer were yes, and what if it were no.',
    'Where both lead to the same step, take that step today and leave the rest for later.',
    'Where they differ, find the one fact that decides it, and the person who knows that fact.',
    'Most people in {city} would tell you their opinion before they heard the end of your sentence, so weigh who speaks from experience.',
    'I am sure about the way to think here, and less sure about the outcome.',
    'Tell me a little more about your own case, and I can be more exact.',
  ],
}
