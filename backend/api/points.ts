/*
 * Awards points to the wallet of the session and keeps its running total. The client names only an
 * action and a reference; findAward turns them into points, a column and the reference to store,
 * or null for a refusal. The route then scales the points by the tier of the total so far, records
 * the award, and raises the total only if that record was new. Both writes share one transaction,
 * so an award and the total can't drift apart halfway.
 */
import { Hono } from 'hono'

import type { Family, World } from '../world'
import { refuseStranger } from './refuseStranger'

/**
 * These names are written straight into the SQL text below, so they must come from this closed
 * list and never from a request.
 */
type Column =
  'pts_predictions' | 'pts_accurate' | 'pts_social' | 'pts_content' | 'pts_referrals' | 'pts_early'

/**
 * In a Map a requested name like "toString" finds nothing, where a plain object would return an
 * inherited member.
 */
const ACTIONS = new Map<string, [points: number, column: Column]>(
  Object.entries({
    early_user: [100, 'pts_early'],
    market_created: [10, 'pts_predictions'],
    bet_placed: [5, 'pts_predictions'],
    prediction_won: [50, 'pts_accurate'],
    creator_followed: [2, 'pts_social'],
    subscriber_gained: [5, 'pts_social'],
    creator_tipped: [15, 'pts_social'],
    voted_on_proposal: [10, 'pts_social'],
    proposal_created: [25, 'pts_social'],
    daily_login: [3, 'pts_social'],
    ticket_purchased: [10, 'pts_social'],
    event_attended: [25, 'pts_social'],
    blink_shared: [3, 'pts_social'],
    user_referred: [100, 'pts_referrals'],
    nft_minted: [20, 'pts_content'],
    audio_uploaded: [20, 'pts_content'],
    podcast_published: [50, 'pts_content'],
    radio_call_in: [5, 'pts_content'],
    radio_listen_hour: [3, 'pts_content'],
    audius_track_play: [1, 'pts_content'],
    fl_contribution: [5, 'pts_content'],
  }),
)

/** What "mission_completed" is worth, by its reference. */
const MISSIONS = new Map([
  ['mission_first_bet', 50],
  ['mission_daily_listen', 20],
  ['mission_support_creator', 40],
])

/** From which total on, and by how many percent an award counts there. */
const TIERS: [id: string, from: number, percent: number][] = [
  ['seed', 0, 100],
  ['sprout', 50, 105],
  ['sapling', 150, 110],
  ['bronze', 400, 115],
  ['iron', 800, 120],
  ['silver', 1500, 125],
  ['gold', 3000, 130],
  ['emerald', 5000, 140],
  ['sapphire', 8000, 150],
  ['ruby', 13_000, 160],
  ['diamond', 21_000, 175],
  ['platinum', 34_000, 190],
  ['obsidian', 55_000, 200],
  ['elder', 89_000, 225],
  ['ancestor', 144_000, 250],
]

const DAY_MS = 86_400_000

function findTier(total: number) {
  // Takes the last tier that the total reaches, so TIERS must stay in ascending order: 56 gives
  // sprout, 150 gives sapling. The fallback serves a total below 0.
  return TIERS.findLast(([, from]) => total >= from) ?? TIERS[0]!
}

/** A report may cross midnight on its way, and phones' clocks are off. Further off doesn't count. */
function loginDay(reported: unknown): string {
  // Days are those of UTC. Today is taken out first as the fallback; yesterday and tomorrow remain
  // to be compared.
  const [today, ...around] = [0, -1, 1].map((days) =>
    new Date(Date.now() + days * DAY_MS).toISOString().slice(0, 10),
  )
  // On 10 March a report of 9 March is kept, while one of 2019 becomes 10 March and so collides
  // with a login already given that day.
  return around.find((day) => day === reported) ?? today!
}

function findAward(action: string, ref: unknown) {
  if (action === 'mission_completed') {
    // A missing reference becomes the text "undefined", which is no mission.
    const points = MISSIONS.get(String(ref))
    return points ? { points, column: 'pts_social', ref: String(ref) } : null
  }
  const [points, column] = ACTIONS.get(action) ?? []
  if (!points) return null
  if (action === 'daily_login') return { points, column, ref: loginDay(ref) }
  // Without a text as reference null is stored, and such awards can be repeated.
  return { points, column, ref: typeof ref === 'string' ? ref : null }
}

export function makePointsFamily({ database }: World): Family {
  const routes = new Hono()

  routes.post('/api/points/award', async (c) => {
    const { wallet, action, ref } = await c.req.json()
    const refusal = refuseStranger(c, wallet)
    if (refusal) return refusal
    const award = findAward(action, ref)
    if (!award) return c.json({ error: 'No points for this' }, 400)

    const total = await database.transaction(async (transaction) => {
      const { rows } = await transaction.query<{ total_points: number }>(
        'select total_points from user_points_cache where wallet_address = $1',
        [wallet],
      )
      // A wallet without a row has no points yet.
      const before = rows[0]?.total_points ?? 0
      // The tier before the award decides. With 56 points held, 10 × 105 / 100 = 10.5 becomes 11.
      // With 49 held, 10 stays 10, though the new total of 59 reaches sprout.
      const points = Math.round((award.points * findTier(before)[2]) / 100)
      const given = await transaction.query(
        `insert into point_awards (wallet_address, action, ref, points) values ($1, $2, $3, $4)
         on conflict do nothing returning id`,
        [wallet, action, award.ref, points],
      )
      // No returned id means that this award was already given. The old total is the answer, so a
      // repeated request succeeds without counting twice.
      if (given.rows.length === 0) return before
      // The first award creates the row with the points as total; later ones add to it. The tier
      // stored is that of the new total.
      await transaction.query(
        `insert into user_points_cache as held (wallet_address, total_points, tier, ${award.column})
         values ($1, $2, $3, $2)
         on conflict (wallet_address) do update set
           total_points = held.total_points + $2,
           tier = $3,
           ${award.column} = held.${award.column} + $2,
           updated_at = now()`,
        [wallet, points, findTier(before + points)[0]],
      )
      return before + points
    })
    return c.json({ new_total: total })
  })

  return { routes }
}
