/*
 * Answers for outside services from fixed tables, so that nothing here goes out to the network.
 * Each route is `/feeds`, then the host name of the service, then its own path, and the handlers
 * pick entries from the tables of prices, headlines and articles. They keep no state between
 * requests; only the timestamps follow the clock. What a handler says when it finds nothing
 * differs by service: a 404, an empty object, empty strings or null.
 */
import { Hono } from 'hono'

import type { Family } from '../world'
import { ARTICLES, findArticle } from './articles'
import { HEADLINES, NEWS, POSTS, TECH_STORIES } from './headlines'
import { COINS, METALS, RATES, TOKENS } from './prices'
import { sealingRoutes } from './promptSealing'

const FIRST_STORY = 46_000_001

/** Outside services, each under its own host name, with the real one's paths and shapes. */
export function makeFeedsFamily(): Family {
  const routes = new Hono().basePath('/feeds')
  routes.route('/api.arcium.com/v1', sealingRoutes())

  routes.get('/open.er-api.com/v6/latest/USD', (c) =>
    c.json({
      result: 'success',
      time_last_update_unix: Math.floor(Date.now() / 86_400_000) * 86_400,
      base_code: 'USD',
      rates: RATES,
    }),
  )

  routes.get('/api.gold-api.com/price/:symbol', (c) => {
    const symbol = c.req.param('symbol')
    // Looked up among the entries and not as `METALS[symbol]`, since a symbol like `constructor`
    // would then find an inherited property. Case counts: `xau` gets the 404.
    const metal = Object.entries(METALS).find(([name]) => name === symbol)?.[1]
    if (!metal) return c.json({ error: 'Symbol not found' }, 404)
    return c.json({ ...metal, symbol, updatedAt: new Date().toISOString() })
  })

  routes.get('/api.coingecko.com/api/v3/simple/price', (c) => {
    // Unknown ids are left out without an error. Without `ids` the list is `['']`, which matches
    // no coin, so the answer is `{}`.
    const ids = (c.req.query('ids') ?? '').split(',')
    return c.json(Object.fromEntries(Object.entries(COINS).filter(([id]) => ids.includes(id))))
  })

  routes.get('/lite-api.jup.ag/price/v3', (c) => {
    const ids = (c.req.query('ids') ?? '').split(',')
    const prices = Object.entries(TOKENS).filter(([mint]) => ids.includes(mint))
    return c.json(Object.fromEntries(prices))
  })

  routes.get('/en.wikipedia.org/api/rest_v1/page/summary/:title', (c) => {
    // `Africa_Cup_of_Nations` becomes `africa cup of nations`. The whole title must match here,
    // unlike in `findArticle`.
    const asked = c.req.param('title').replaceAll('_', ' ').toLowerCase()
    const title = Object.keys(ARTICLES).find((name) => name.toLowerCase() === asked)
    if (!title) return c.json({ type: 'Internal error', title: 'Not found.' }, 404)
    return c.json({ type: 'standard', title, lang: 'en', extract: ARTICLES[title] })
  })

  routes.get('/en.wikipedia.org/api/rest_v1/feed/featured/:year/:month/:day', (c) =>
    c.json({ news: NEWS.map((title) => ({ story: `<b>${title}</b>`, links: [] })) }),
  )

  routes.get('/api.duckduckgo.com/', (c) => {
    const title = findArticle(c.req.query('q') ?? '')
    return c.json({
      Heading: title ?? '',
      AbstractText: title ? ARTICLES[title] : '',
      Answer: '',
      RelatedTopics: [],
      Type: title ? 'A' : '',
    })
  })

  routes.get('/api.gdeltproject.org/api/v2/doc/doc', (c) => {
    // One matching word is enough, even inside a longer one. An empty query gives `['']`, which
    // every title includes, so all headlines come back.
    const words = (c.req.query('query') ?? '').toLowerCase().split(' ')
    const titles = HEADLINES.filter((title) => {
      return words.some((word) => title.toLowerCase().includes(word))
    })
    if (titles.length === 0) return c.json({})
    return c.json({ articles: titles.map((title) => ({ title, language: 'English' })) })
  })

  routes.get('/www.reddit.com/r/:subreddit/hot.json', (c) => {
    const subreddit = c.req.param('subreddit')
    // Each forum speaks about something else.
    const start = subreddit.length % POSTS.length
    // Rotates the list by the length of the name: `technology` has 10 letters, 10 % 7 is 3, so the
    // fourth post comes first and the first three go to the end.
    const posts = [...POSTS.slice(start), ...POSTS.slice(0, start)]
    const titles = ['Read the rules before you post', ...posts]
    // A limit that is missing, zero or not a number becomes 25. The pinned post counts too: a
    // limit of 3 gives it and two others.
    const children = titles.slice(0, Number(c.req.query('limit')) || 25).map((title, place) => {
      return { kind: 't3', data: { title, subreddit, stickied: place === 0 } }
    })
    return c.json({ kind: 'Listing', data: { children } })
  })

  routes.get('/hacker-news.firebaseio.com/v0/topstories.json', (c) =>
    c.json(TECH_STORIES.map((_, place) => FIRST_STORY + place)),
  )
  routes.get('/hacker-news.firebaseio.com/v0/item/:file{\\d+\\.json}', (c) => {
    // `parseInt` stops at the dot, so `46000003.json` gives 46000003, the story at index 2. An id
    // outside the list is answered with null and status 200.
    const id = parseInt(c.req.param('file'))
    const title = TECH_STORIES[id - FIRST_STORY]
    return c.json(title ? { id, type: 'story', title, score: 120 } : null)
  })

  routes.get('/api.open-meteo.com/v1/forecast', (c) => {
    const [latitude, longitude] = [
      Number(c.req.query('latitude')),
      Number(c.req.query('longitude')),
    ]
    // Written as a negated “in range” so that NaN, which a missing coordinate becomes, is refused
    // as well.
    if (!(Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180)) {
      return c.json({ error: true, reason: 'Latitude or longitude out of range' }, 400)
    }
    // Warmer towards the equator; the sky differs from town to town.
    const temperature = Math.round((31 - Math.abs(latitude) / 4) * 10) / 10
    // Longitude 36.8 rounds to 37, and 37 % 6 picks index 1. `Math.abs` keeps the index from going
    // negative in the west.
    const weathercode = [0, 1, 2, 3, 61, 80][Math.abs(Math.round(longitude)) % 6]
    return c.json({ latitude, longitude, current_weather: { temperature, weathercode } })
  })

  return { routes }
}
