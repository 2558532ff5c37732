/** A figure from the facts that came with a question. */
export interface Fact {
  /** In English, as a sentence. */
  sentence: string
  /** For every language: a name and its value. */
  figure: string
}

/**
 * The keys are the names used in the `Crypto` line of the facts, and the patterns are tested on a
 * question in lower case. Short names need word boundaries: without them "strong" would ask for
 * tron and "method" for ethereum.
 */
const COINS: Record<string, RegExp> = {
  solana: /solana|\bsol\b/,
  bitcoin: /bitcoin|\bbtc\b/,
  ethereum: /ethereum|\beth\b/,
  binancecoin: /\bbnb\b|binance/,
  ripple: /\bxrp\b|ripple/,
  cardano: /cardano/,
  tron: /\btron\b/,
  dogecoin: /doge/,
}

/**
 * A shared name goes to one currency unless the question names another country. "Shilling" alone
 * means KES, but "Ugandan shilling" matches only UGX; "rupee" works the same way for INR. The
 * boundaries around "rand" keep "brand" out.
 */
const CURRENCIES: Record<string, RegExp> = {
  NGN: /naira|ngn/,
  KES: /kenya|\bkes\b|^(?!.*(uganda|tanzania)).*shilling/,
  UGX: /uganda/,
  TZS: /tanzania/,
  GHS: /cedi|ghs/,
  ZAR: /\brand\b|\bzar\b/,
  EGP: /egypt/,
  INR: /indian? rupee|\binr\b|^(?!.*(pakistan|lanka)).*rupee/,
  PKR: /pakistan/,
  IDR: /rupiah|indonesia/,
  PHP: /philippine|\bphp\b/,
  BRL: /brazil|\bbrl\b/,
  ARS: /argentin/,
  MXN: /mexic/,
  COP: /colombia/,
  JMD: /jamaica/,
  EUR: /\beuros?\b/,
  GBP: /\bgbp\b|british/,
}

/** The figures of `block` that `question` asks for. */
export function findFigures(question: string, block: string): Fact[] {
  // Further words may stand between the label and its colon. A label that is absent gives an empty
  // text, in which the loops below find nothing.
  const line = (label: string) =>
    block.match(new RegExp(`^${label}[^:\\n]*: (.+)$`, 'm'))?.[1] ?? ''
  const facts: Fact[] = []

  // The price has to end in a digit, so the comma after "Gold $2,400.50," is not taken for a part
  // of it.
  for (const [, metal, price] of line('Precious metals').matchAll(
    /(gold|silver) (\$[\d,.]+\d)/gi,
  )) {
    // A metal is reported only if the question names it; asking for gold does not bring silver
    // along.
    if (!metal || !price || !question.includes(metal.toLowerCase())) continue
    facts.push({
      sentence: `${metal[0]!.toUpperCase()}${metal.slice(1)} stands at ${price} an ounce right now.`,
      figure: `${metal.toLowerCase()} ${price}`,
    })
  }

  for (const [, coin, price, change] of line('Crypto').matchAll(
    /([a-z]+): (\$[\d,.]*\d)(?: ([+-]?[\d.]+)%)?/g,
  )) {
    // A coin without an entry in `COINS` is skipped like one that was not asked for, because `?.`
    // gives undefined.
    if (!coin || !price || !COINS[coin]?.test(question)) continue
    const name = coin[0]!.toUpperCase() + coin.slice(1)
    // The change is optional. "-2.5" gives "down" and the next line drops the sign, so the
    // sentence reads "down 2.5% since yesterday". A change of 0 counts as up.
    const way = change && (Number(change) < 0 ? 'down' : 'up')
    const since = way ? `, ${way} ${change.replace(/[+-]/, '')}% since yesterday` : ''
    facts.push({ sentence: `${name} trades at ${price} now${since}.`, figure: `${name} ${price}` })
  }

  // "1,500 dollars" gives 1500. Without an amount the result is NaN, which the loop below replaces
  // by one dollar; an amount of 0 ends there too.
  const amount = Number(
    question.match(/(\d[\d,]*(?:\.\d+)?) ?(?:usd|dollars?)\b/)?.[1]?.replace(/,/g, ''),
  )
  for (const [, code, rate] of line('FX').matchAll(/([A-Z]{3})=([\d,.]*\d)/g)) {
    if (!code || !rate || !CURRENCIES[code]?.test(question)) continue
    const dollars = amount || 1
    // With `KES=129.5` and a question about 100 dollars, the sum is "12,950". Thousands separators
    // in the rate have to go first, or `Number` would give NaN.
    const sum = (Number(rate.replace(/,/g, '')) * dollars).toLocaleString('en-US', {
      maximumFractionDigits: 2,
    })
    facts.push({
      sentence: `${dollars === 1 ? 'One dollar is' : `${dollars} dollars are`} ${sum} ${code} today.`,
      figure: `${dollars} USD = ${sum} ${code}`,
    })
  }

  // Any line of the form "Nairobi: 22°C, Clear" will do, since the label here is the city itself.
  // The first one found is used.
  const weather = block.match(/^(.+): (-?[\d.]+°C), (.+)$/m)
  if (weather && /weather|temperature|rain|hot|cold|forecast|storm/.test(question)) {
    const [, city, degrees, sky] = weather
    facts.push({
      sentence: `In ${city} it is ${degrees} now: ${sky!.toLowerCase()}.`,
      figure: `${city} ${degrees}`,
    })
  }
  return facts
}

/** What `block` says in words on the question: headlines, or who and what somebody asks about. */
export function findReport(question: string, block: string): string {
  // Stricter than its namesake in `findFigures`: the colon has to follow the label at once.
  const line = (label: string) => block.match(new RegExp(`^${label}: (.+)$`, 'm'))?.[1] ?? ''

  if (/news|latest|headline|trending|happening|moving|what moves/.test(question)) {
    // The trending titles are used only when there are no headlines. When both are missing, the
    // question goes on to the checks below.
    const titles = (line('Headlines') || line('Trending now')).split(' • ').filter(Boolean)
    if (titles.length > 0) return `People speak about this today: ${titles.slice(0, 3).join('; ')}.`
  }
  // "What is the price of gold" also contains "what is". Without this check it would bring up
  // background text beside the figure.
  const isAboutMoney = /price|rate|how much/.test(question)
  if (
    !isAboutMoney &&
    /who (is|was)|what (is|are)|explain|tell me about|history of/.test(question)
  ) {
    // A sentence ends only where a space and a capital letter follow, or the text stops, so the
    // point in "3.5" does not split it. Each later match begins with its own space, which is why
    // the two are joined without one.
    const sentences = (line('Background') || line('Facts')).match(/.+?[.!?](?= [A-Z]|$)/g)
    return sentences?.slice(0, 2).join('').trim() ?? ''
  }
  return ''
}

/** The first of the sayings that people of the community have sent in. */
export function findWisdom(block: string): string {
  // Takes only the entry directly below the heading.
  const saying = block.match(/^ELDER WISDOM.*\n- (.+)$/m)?.[1]
  return saying ? `Somebody of our community told me: ${saying}` : ''
}
