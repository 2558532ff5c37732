// The public sources, one function each. An answer may hold anything: what is not of the expected kind
// is left out, and every text is cleaned before it goes further.
import { nameProblem } from '@/lib/ai/cloud/cloudRequests'
import { getAllOraclePrices } from '@/lib/ai/prices'
import { cleanOutsideText } from '@/lib/ai/web/outsideText'
import { extractDDGQuery, extractNewsWords, extractWikiSubject } from '@/lib/ai/web/searchWords'
import { settings } from '@/lib/core/settings'
import { withPatience } from '@/lib/core/withPatience'

const { feeds } = settings

/**
 * Either price may be missing, since each metal is asked for separately and one answer can fail
 * without the other.
 */
export interface Metals {
  /** US dollars per troy ounce, like silver. */
  gold?: number
  silver?: number
  /**
   * Comes with the gold price, so it is absent when only silver is known, and '' when the feed
   * gives something other than a text.
   */
  updatedAt?: string
}

/**
 * Keyed by the ids in COINS, such as 'bitcoin'. The change is in percent and is left out when
 * unknown, as it is for prices from the oracle.
 */
export type CoinPrices = Record<string, { usd: number; usd_24h_change?: number }>

export interface TrendingPost {
  source: 'reddit'
  title: string
  sub: string
}

/** Units per US dollar, for when the live rates can't be had. */
export const BUILT_IN_RATES: Record<string, number> = {
  NGN: 1356,
  ZAR: 15.86,
  KES: 129,
  GHS: 14.8,
  UGX: 3680,
  TZS: 2640,
  ETB: 127,
  EGP: 50.5,
  MAD: 9.8,
  SAR: 3.75,
  AED: 3.67,
  INR: 85.8,
  PKR: 278,
  BDT: 119,
  IDR: 16200,
  PHP: 57.3,
  VND: 25500,
  THB: 34.2,
  MYR: 4.45,
  LKR: 298,
  BRL: 5.75,
  MXN: 20.4,
  COP: 4180,
  ARS: 1065,
  PEN: 3.74,
  JMD: 156,
  TTD: 6.78,
  EUR: 0.95,
  GBP: 0.8,
  JPY: 149,
  CAD: 1.44,
  AUD: 1.59,
}

/**
 * Counts only currencies that are also in BUILT_IN_RATES, not everything the feed sends.
 */
const FEWEST_LIVE_RATES = 6

/**
 * The ids as CoinGecko spells them. They build the request and also pick the entries out of its
 * answer.
 */
const COINS = [
  'solana',
  'bitcoin',
  'ethereum',
  'binancecoin',
  'ripple',
  'cardano',
  'tron',
  'dogecoin',
]

/**
 * Translates oracle pairs to the ids used in COINS, so that results from both price sources share
 * their keys.
 */
const ORACLE_COINS: Partial<Record<string, string>> = {
  'SOL/USD': 'solana',
  'BTC/USD': 'bitcoin',
  'ETH/USD': 'ethereum',
}

/** The codes of the World Meteorological Organization. */
const WEATHER: Partial<Record<number, string>> = {
  0: 'Clear sky',
  1: 'Mainly clear',
  2: 'Partly cloudy',
  3: 'Overcast',
  45: 'Foggy',
  48: 'Rime fog',
  51: 'Light drizzle',
  53: 'Drizzle',
  55: 'Heavy drizzle',
  61: 'Light rain',
  63: 'Rain',
  65: 'Heavy rain',
  71: 'Light snow',
  73: 'Snow',
  75: 'Heavy snow',
  80: 'Rain showers',
  81: 'Heavy showers',
  82: 'Violent showers',
  95: 'Thunderstorm',
  96: 'Thunderstorm w/ hail',
  99: 'Severe thunderstorm',
}

interface AskOptions {
  patienceMs?: number
  headers?: Record<string, string>
}

/** The answer of a source, or null. */
async function ask(
  host: string,
  path: string,
  { patienceMs = 8_000, headers }: AskOptions = {},
): Promise<any> {
  // The path stays out of the log: it holds the person's own words.
  const name = host.slice(0, 60)
  // Each failure in here ends as null: a refused status, a lost connection, a body that isn't
  // JSON. That lets callers ask several sources with Promise.all without one dead source rejecting
  // the rest.
  try {
    // The await matters: without it the promise would leave the try block before it failed, and
    // the catch below would never run.
    return await withPatience(patienceMs, async (signal) => {
      const reply = await fetch(`${host}${path}`, {
        headers: { Accept: 'application/json', ...headers },
        signal,
      })
      if (reply.ok) return await reply.json()
      console.warn('[WebCtx] fetch failed:', name, 'status:', reply.status)
      return null
    })
  } catch (error) {
    console.warn('[WebCtx] fetch error:', name, nameProblem(error))
    return null
  }
}

/**
 * Refuses zero, negative numbers, NaN, infinity and numbers sent as text, so later code may divide
 * by a price or test it for truth.
 */
const isPrice = (value: unknown): value is number =>
  typeof value === 'number' && Number.isFinite(value) && value > 0

/** Null when the feed knows too few of the currencies that matter here. */
export async function fetchRates(): Promise<Record<string, number> | null> {
  const answer = await ask(feeds.exchangeRates, '/v6/latest/USD')
  // Object.hasOwn looks at the table's own keys only, so an inherited name such as 'constructor'
  // doesn't pass for a currency.
  const known = Object.entries(answer?.rates ?? {}).filter(
    (entry): entry is [string, number] =>
      Object.hasOwn(BUILT_IN_RATES, entry[0]) && isPrice(entry[1]),
  )
  // Five usable rates give null; six give a table of just those six, with no gaps filled from
  // BUILT_IN_RATES.
  return known.length >= FEWEST_LIVE_RATES ? Object.fromEntries(known) : null
}

export async function fetchMetals(): Promise<Metals | null> {
  const [gold, silver] = await Promise.all([
    ask(feeds.metalPrices, '/price/XAU'),
    ask(feeds.metalPrices, '/price/XAG'),
  ])
  const metals: Metals = {}
  if (isPrice(gold?.price)) {
    metals.gold = gold.price
    metals.updatedAt = cleanOutsideText(gold.updatedAt, 40)
  }
  if (isPrice(silver?.price)) metals.silver = silver.price
  // Testing for truth is enough here, because isPrice has already kept out zero.
  return metals.gold || metals.silver ? metals : null
}

/**
 * The prices don't come through `ask`, so a rejection of getAllOraclePrices reaches the caller.
 */
export async function fetchOracleCoins(): Promise<CoinPrices> {
  const coins: CoinPrices = {}
  for (const { pair, price } of await getAllOraclePrices()) {
    const coin = ORACLE_COINS[pair]
    if (coin && isPrice(price)) coins[coin] = { usd: price }
  }
  return coins
}

export async function fetchMarketCoins(): Promise<CoinPrices> {
  const answer = await ask(
    feeds.coinGecko,
    `/api/v3/simple/price?ids=${COINS.join(',')}&vs_currencies=usd` +
      '&include_24hr_change=true&include_market_cap=false',
  )
  const coins: CoinPrices = {}
  // Goes by the list and not by the answer's keys, so unexpected entries are ignored and a coin
  // without a usable price is simply absent.
  for (const coin of COINS) {
    const { usd, usd_24h_change: change } = answer?.[coin] ?? {}
    if (!isPrice(usd)) continue
    // A change may be zero or negative, which is why it is tested for being finite and not with
    // isPrice.
    coins[coin] = Number.isFinite(change) ? { usd, usd_24h_change: change } : { usd }
  }
  return coins
}

/**
 * 'Who is Nelson Mandela?' is cut down to 'Nelson Mandela' and asked for as Nelson%20Mandela.
 * Without a subject no request is sent.
 */
export async function fetchBackground(message: string): Promise<string> {
  const subject = extractWikiSubject(message)
  if (!subject) return ''
  const path = `/api/rest_v1/page/summary/${encodeURIComponent(subject)}`
  return cleanOutsideText((await ask(feeds.wikipedia, path))?.extract, 600)
}

export async function fetchInstantAnswer(message: string): Promise<string> {
  const query = extractDDGQuery(message)
  if (!query) return ''
  const path = `/?q=${encodeURIComponent(query)}&format=json&no_html=1&skip_disambig=1`
  const answer = await ask(feeds.duckDuckGo, path)
  // `||` and not `??`, because an empty AbstractText must also give way to Answer.
  const fact = cleanOutsideText(answer?.AbstractText || answer?.Answer, 500)
  if (fact.length > 20) return fact

  const topics: any[] = answer?.RelatedTopics ?? []
  // An entry without a Text cleans to '' and drops out before the first three are taken.
  const texts = topics.map((topic) => cleanOutsideText(topic?.Text)).filter(Boolean)
  // Cleaned a second time for the limit: three joined texts can pass 500 characters, and the cut
  // may fall inside an emoji.
  const related = cleanOutsideText(texts.slice(0, 3).join(' | '), 500)
  return related.length > 20 ? related : ''
}

export async function fetchFeaturedNews(): Promise<string[]> {
  const now = new Date()
  const twoDigits = (value: number) => String(value).padStart(2, '0')
  // Year, month and day by the device's own clock. Months count from 0, hence the 1, and 7 March
  // must read 03/07.
  const date = [now.getFullYear(), twoDigits(now.getMonth() + 1), twoDigits(now.getDate())]
  const answer = await ask(feeds.wikipedia, `/api/rest_v1/feed/featured/${date.join('/')}`)
  const news: any[] = answer?.news ?? []
  // Tags are removed before the cut, so that the 300 characters hold words and not markup. Five
  // stories are taken before the short ones drop out, so fewer may come back.
  return news
    .slice(0, 5)
    .map((item) => cleanOutsideText(String(item?.story ?? '').replace(/<[^<>]*>/g, ''), 300))
    .filter((headline) => headline.length > 10)
}

export async function searchNews(message: string): Promise<string[]> {
  const words = extractNewsWords(message)
  // `words` is one string, so this counts characters. extractNewsWords keeps only words of four
  // letters or more, so what stops here is the empty result.
  if (words.length <= 3) return []
  const answer = await ask(
    feeds.gdelt,
    `/api/v2/doc/doc?query=${encodeURIComponent(words)}&mode=artlist&format=json` +
      '&maxrecords=6&sortby=datedesc&timespan=7d',
  )
  const articles: any[] = answer?.articles ?? []
  // Filters before it cuts: of the six articles asked for, one may have too short a title and five
  // still remain.
  return articles
    .map((article) => cleanOutsideText(article?.title, 300))
    .filter((title) => title.length > 12)
    .slice(0, 5)
}

export async function fetchTrendingPosts(subreddit: string): Promise<TrendingPost[]> {
  const answer = await ask(feeds.reddit, `/r/${subreddit}/hot.json?limit=5`, {
    patienceMs: 6_000,
    headers: { 'User-Agent': 'Kesro/1.0 (Global South AI)' },
  })
  const entries: any[] = answer?.data?.children ?? []
  // Five posts are asked for and three kept, which leaves room for two pinned ones.
  return entries
    .filter((entry) => entry?.data && !entry.data.stickied)
    .map(({ data }) => ({
      source: 'reddit' as const,
      title: cleanOutsideText(data.title, 120),
      sub: cleanOutsideText(data.subreddit, 40),
    }))
    .filter((post) => post.title)
    .slice(0, 3)
}

export async function fetchTechTitles(): Promise<string[]> {
  const ids = await ask(feeds.hackerNews, '/v0/topstories.json', { patienceMs: 5_000 })
  if (!Array.isArray(ids)) return []
  // The items are asked for together, so the wait is about five seconds for the list and four for
  // the titles at worst. Promise.all keeps the ranking, and an item that fails drops out below.
  const items = await Promise.all(
    ids
      .slice(0, 4)
      .map((id) =>
        ask(feeds.hackerNews, `/v0/item/${encodeURIComponent(id)}.json`, { patienceMs: 4_000 }),
      ),
  )
  return items.map((item) => cleanOutsideText(item?.title, 100)).filter(Boolean)
}

/**
 * A code outside the table, or none at all, gives 'Unknown'.
 */
export function weatherCodeToText(code: number): string {
  return WEATHER[code] ?? 'Unknown'
}

export async function fetchWeather(
  latitude: number,
  longitude: number,
): Promise<{ temp: number; description: string } | null> {
  const answer = await ask(
    feeds.openMeteo,
    `/v1/forecast?latitude=${latitude}&longitude=${longitude}&current_weather=true`,
  )
  const { temperature: temp, weathercode: code } = answer?.current_weather ?? {}
  // 0 is a proper temperature, so the test is for a finite number and not for truth. Without one
  // the whole answer is null, whatever the code says.
  return Number.isFinite(temp) ? { temp, description: weatherCodeToText(code) } : null
}
