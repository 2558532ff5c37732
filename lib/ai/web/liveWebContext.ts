// What the world says right now about a question, from public sources, for the Elder to speak from.
import { classifyQuestion } from '@/lib/ai/web/questionClasses'
import { findPlace, WORLD_SUBREDDITS } from '@/lib/ai/web/places'
import {
  BUILT_IN_RATES,
  fetchBackground,
  fetchFeaturedNews,
  fetchInstantAnswer,
  fetchMarketCoins,
  fetchMetals,
  fetchOracleCoins,
  fetchRates,
  fetchTechTitles,
  fetchTrendingPosts,
  fetchWeather,
  searchNews,
  type CoinPrices,
  type Metals,
  type TrendingPost,
} from '@/lib/ai/web/sources'
import { inTime } from '@/lib/core/inTime'

// The whole answer has ten seconds. A source that needs longer than this would cost more than it gives.
const PATIENCE_MS = 4_000

const MAX_HEADLINES = 8
const MAX_POSTS = 5
const SAME_START = 40

export interface WebContext {
  /** ISO 8601. */
  fetchedAt: string
  /** Units per US dollar. */
  fx?: Record<string, number>
  /**
   * Says fallback while the built-in rates stand, in which case formatWebContext calls them
   * approximate and webContextSources leaves them out.
   */
  fxSource?: 'live' | 'fallback'
  metals?: Metals
  crypto?: CoinPrices
  cryptoSource?: 'live'
  wiki?: string
  ddgFact?: string
  newsHeadlines?: string[]
  socialTrending?: TrendingPost[]
  techTrending?: string[]
  weather?: { temp: number; description: string; city: string }
}

export type GroundingSource =
  'FX' | 'crypto' | 'metals' | 'reference' | 'facts' | 'news' | 'weather' | 'trending' | 'tech'

export interface GroundingSummary {
  sources: GroundingSource[]
  /** ISO 8601. */
  at: string
}

/** Starts every source that the question calls for; each adds to the context when it answers. */
function askSources(context: WebContext, message: string, region?: string): Promise<void>[] {
  const about = classifyQuestion(message)
  const place = findPlace(region)
  const isForReference = about.reference || about.science || about.culture || about.general
  const isForNews = about.news || about.politics || about.sports || about.general
  const asked: Promise<void>[] = []

  // Each add runs when its own source answers, in no fixed order, and is skipped if the source
  // rejects. It must put a new value on the context, never change a list or record in place: the
  // copy that fetchWebContext returns is shallow and still shares them.
  function ask<T>(source: Promise<T>, add: (answer: T) => void) {
    asked.push(source.then(add))
  }
  function addHeadlines(headlines: string[]) {
    // An empty list must not be stored, because webContextSources takes any array for an answer.
    // Both news sources share the limit, first come first kept: six headlines and then five leave
    // eight, the last three dropped.
    if (headlines.length === 0) return
    context.newsHeadlines = [...(context.newsHeadlines ?? []), ...headlines].slice(0, MAX_HEADLINES)
  }
  function addCoins(coins: CoinPrices) {
    if (Object.keys(coins).length === 0) return
    context.crypto = coins
    context.cryptoSource = 'live'
  }

  if (about.currency) {
    // Set before the request, so that a currency question has rates even if the live ones never
    // come. Live rates replace the record and its label together.
    context.fx = BUILT_IN_RATES
    context.fxSource = 'fallback'
    ask(fetchRates(), (fx) => {
      if (fx) Object.assign(context, { fx, fxSource: 'live' })
    })
  }
  if (about.metals) {
    ask(fetchMetals(), (metals) => {
      if (metals) context.metals = metals
    })
  }
  if (about.crypto) {
    // The app's own oracle wins, whichever answers first.
    ask(fetchOracleCoins(), (coins) => addCoins({ ...context.crypto, ...coins }))
    // The two spreads mirror each other, since the later one wins: with 140 from the market and
    // 150 from the oracle the result is 150 in either order.
    ask(fetchMarketCoins(), (coins) => addCoins({ ...coins, ...context.crypto }))
  }
  if (isForReference) {
    ask(fetchBackground(message), (wiki) => {
      if (wiki) context.wiki = wiki
    })
  }
  if (isForReference && !about.currency) {
    ask(fetchInstantAnswer(message), (fact) => {
      if (fact) context.ddgFact = fact
    })
  }
  if (isForNews) {
    ask(fetchFeaturedNews(), addHeadlines)
    ask(searchNews(message), addHeadlines)
  }
  if (isForNews || about.social) {
    for (const subreddit of place?.subreddits ?? WORLD_SUBREDDITS) {
      ask(fetchTrendingPosts(subreddit), (posts) => {
        if (posts.length > 0) context.socialTrending = [...(context.socialTrending ?? []), ...posts]
      })
    }
  }
  if (about.tech || about.science || about.social) {
    ask(fetchTechTitles(), (titles) => {
      if (titles.length > 0) context.techTrending = titles
    })
  }
  // Without a known place there are no coordinates to ask for, so 'how hot is it' with no region
  // asks nothing.
  if (about.weather && place) {
    const { city, latitude, longitude } = place
    ask(fetchWeather(latitude, longitude), (weather) => {
      if (weather) context.weather = { ...weather, city }
    })
  }
  return asked
}

/**
 * Writes kinds and counts, never the text found or the question, so that what a person asked stays
 * out of the log.
 */
function summarise(context: WebContext): string {
  const count = (name: string, list?: unknown[]) => list && `${name}:${list.length}`
  const parts = [
    context.fxSource && `fx:${context.fxSource}`,
    context.cryptoSource && `crypto:${context.cryptoSource}`,
    context.wiki && 'wiki:yes',
    context.ddgFact && 'ddg:yes',
    count('news', context.newsHeadlines),
    count('social', context.socialTrending),
    count('tech', context.techTrending),
    context.weather && 'weather:yes',
  ]
  return parts.filter(Boolean).join(' | ') || 'no sources matched'
}

/** Never fails: what can't be had in time is left out. */
export async function fetchWebContext(message: string, region?: string): Promise<WebContext> {
  const context: WebContext = { fetchedAt: new Date().toISOString() }
  const answers = Promise.allSettled(askSources(context, message, region))
  // allSettled waits for the failures too, and inTime limits that wait. A rejection from here is
  // dropped, and what has been added so far is the result.
  await inTime(answers, PATIENCE_MS, 'Late').catch(() => {})
  console.log('[WebCtx]', summarise(context))
  // A copy: late answers must not change what the caller has already used.
  return { ...context }
}

const withSeparators = (value: number, decimals: number, fewest = 0) =>
  value.toLocaleString('en-US', {
    minimumFractionDigits: fewest,
    maximumFractionDigits: decimals,
  })

// Whole units would make a pound and a euro the same as a dollar.
const writeRate = (rate: number) =>
  rate < 10 ? withSeparators(rate, 2, 2) : withSeparators(rate, 0)

function writeCoin([coin, { usd, usd_24h_change: change }]: [string, CoinPrices[string]]): string {
  const price = `${coin}: $${withSeparators(usd, 3)}`
  // Tested against undefined, because a change of 0 is a figure too: it prints as 0.0% without a
  // sign, 2.34 as +2.3%.
  return change === undefined ? price : `${price} ${change > 0 ? '+' : ''}${change.toFixed(1)}%`
}

function writeFx({ fx, fxSource }: WebContext): string | undefined {
  if (!fx) return undefined
  const rates = Object.entries(fx).map(([code, rate]) => `${code}=${writeRate(rate)}`)
  const caution = fxSource === 'fallback' ? " (approximate: today's rates could not be had)" : ''
  return `FX (per 1 USD): ${rates.join(', ')}${caution}`
}

/**
 * A missing metal and a price of 0 are both left out; with neither metal the whole line goes.
 */
function writeMetals({ gold, silver }: Metals = {}): string | undefined {
  const prices = [
    gold && `gold $${withSeparators(gold, 0)}/oz`,
    silver && `silver $${withSeparators(silver, 0)}/oz`,
  ].filter(Boolean)
  return prices.length > 0 ? `Precious metals (spot): ${prices.join(', ')}` : undefined
}

/**
 * The Map keeps the first title for each beginning of 40 characters, in the order of the posts.
 * The cut to five comes last, so that repeats take no places.
 */
function chooseTitles(posts: TrendingPost[]): string[] {
  const titles = new Map<string, string>()
  for (const { title } of posts) {
    const start = title.slice(0, SAME_START)
    if (!titles.has(start)) titles.set(start, title)
  }
  return [...titles.values()].slice(0, MAX_POSTS)
}

const writeList = (head: string, items: string[] = []) =>
  items.length > 0 ? `${head}: ${items.join(' • ')}` : undefined

/**
 * Writers that have nothing return undefined, and the filter drops their lines. The head is
 * written even when no source answered. Its time is cut from the ISO text by position: characters
 * 11 to 15 are the hours and minutes, such as 09:05.
 */
export function formatWebContext(context: WebContext): string {
  const { crypto, wiki, ddgFact, weather } = context
  return [
    `[Live data as of ${context.fetchedAt.slice(11, 16)} UTC. These are current figures: speak of ` +
      'them as today\'s reality, not as old knowledge. You may say "today" or "right now", but ' +
      'speak as a wise Elder who knows, and name no web addresses, services or sources.]',
    writeFx(context),
    crypto && `Crypto: ${Object.entries(crypto).map(writeCoin).join(', ')}`,
    writeMetals(context.metals),
    wiki && `Background: ${wiki}`,
    ddgFact && `Facts: ${ddgFact}`,
    writeList('Headlines', context.newsHeadlines),
    writeList('Trending now', chooseTitles(context.socialTrending ?? [])),
    writeList('Tech pulse', context.techTrending),
    weather && `${weather.city}: ${weather.temp}°C, ${weather.description}`,
  ]
    .filter(Boolean)
    .join('\n')
}

/** What the person is told that the answer rests on. Built-in rates are no live source. */
export function webContextSources(context?: WebContext | null): GroundingSummary | undefined {
  if (!context) return undefined
  // An answer counts if it is truthy, so this relies on askSources storing no empty lists. The
  // order here is the order of the returned sources.
  const answered: [GroundingSource, unknown][] = [
    ['FX', context.fxSource === 'live'],
    ['crypto', context.crypto],
    ['metals', context.metals],
    ['reference', context.wiki],
    ['facts', context.ddgFact],
    ['news', context.newsHeadlines],
    ['weather', context.weather],
    ['trending', context.socialTrending],
    ['tech', context.techTrending],
  ]
  const sources = answered.flatMap(([name, answer]) => (answer ? [name] : []))
  // Gives undefined, not an empty list, so a caller needs one test for both no context and no live
  // source.
  return sources.length > 0 ? { sources, at: context.fetchedAt } : undefined
}
