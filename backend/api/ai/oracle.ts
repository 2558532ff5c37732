/*
 * Answers price requests for three coins in the shape of an oracle's reply: the pair in the path
 * picks an entry from a fixed table, and the dollar price is read from that coin anew at each
 * request.
 */
import { Hono } from 'hono'

import { COINS } from '../../feeds/prices'
import type { Family } from '../../world'

const FEEDS = new Map([
  ['SOL/USD', { coin: COINS.solana, account: 'H6ARHf6YXhGYeQfUzQNGk6rDNnLBQKrenN712K4AQJEG' }],
  ['BTC/USD', { coin: COINS.bitcoin, account: 'GVXRSBjFk6e6J3NbVPXohDJetcTjaeeuykUpbQF8UoMU' }],
  ['ETH/USD', { coin: COINS.ethereum, account: 'JBu1AL4obBcCMqKBBxhpWCNUt136ijcuMZLFvTP7iWdB' }],
])

export function makeOracleFamily(): Family {
  const routes = new Hono()
  // The slash inside a pair must arrive encoded, as in SOL%2FUSD, because :pair takes a single
  // path segment; Hono decodes it before the lookup. The match is exact, so “sol/usd” gets the
  // 404.
  routes.get('/api/oracle/price/:pair', (c) => {
    const pair = c.req.param('pair')
    const feed = FEEDS.get(pair)
    if (!feed) return c.json({ error: 'No oracle knows this pair' }, 404)
    const price = feed.coin.usd
    // The confidence is a fixed share of the price, 0.05 percent: a price of 150 gives 0.075. The
    // timestamp is the moment of the answer in whole seconds, not milliseconds.
    return c.json({
      pair,
      price,
      confidence: price / 2000,
      source: 'pyth',
      timestamp: Math.floor(Date.now() / 1000),
      feed_address: feed.account,
    })
  })
  return { routes }
}
