// The app's side of the points programme. The API server owns the totals. This device keeps the last
// ones it heard, and adds to them what it awards while the server is out of reach.
import AsyncStorage from '@react-native-async-storage/async-storage'
import { Buffer } from 'buffer'

import { authedFetch } from '@/lib/core/session'
import { makeQueue } from '@/lib/core/makeQueue'
import { MILESTONES, type TierId, TIERS } from '@/lib/rewards/tiers'

/**
 * The buckets and their columns in the table. The list of buckets, the query and the row type all
 * derive from this, so a new bucket needs its column in the database first.
 */
const COLUMNS = {
  earlyUser: 'pts_early',
  predictions: 'pts_predictions',
  accuratePredictions: 'pts_accurate',
  socialEngagement: 'pts_social',
  contentCreation: 'pts_content',
  referrals: 'pts_referrals',
} as const

export type PointsBucket = keyof typeof COLUMNS

const BUCKETS = Object.keys(COLUMNS) as PointsBucket[]

/**
 * What the app knows of a wallet's points. The total is a figure of its own and is not summed up
 * from the breakdown.
 */
export interface UserPoints {
  userId: string
  totalPoints: number
  breakdown: Record<PointsBucket, number>
  tier: TierId
  level: number
  milestonesHit: number[]
  lastUpdated: number
}

export type SignMessage = (message: Uint8Array) => Promise<Uint8Array>

export interface PointsAward {
  userWallet: string
  activity: PointsBucket
  /** For the log and for this device's own record: the server works out its own. */
  amount: number
  auth: { wallet: string; signMessage?: SignMessage }
  action?: string
  ref?: string
  region?: string
}

type PointsRow = { total_points: number; tier: string } & Partial<
  Record<(typeof COLUMNS)[PointsBucket], number | null>
>

/**
 * The action sent for an award that names only its bucket, as when earlyUser goes out as
 * early_user.
 */
const BUCKET_ACTIONS: Partial<Record<string, string>> = {
  earlyUser: 'early_user',
  predictions: 'bet_placed',
  accuratePredictions: 'prediction_won',
  socialEngagement: 'creator_followed',
  contentCreation: 'nft_minted',
  referrals: 'user_referred',
}

const AIRDROP_PART = 0.15

/**
 * Keeps the writes to the stored records apart. Without it, two bookings could start from the same
 * total, and one would be lost.
 */
const inTurn = makeQueue()

/**
 * Builds a record from a total and a way to look up each bucket, with null or undefined read as 0.
 * Without both it is the record of a wallet with no points. The tier follows from the total here,
 * not from the row's own tier.
 */
function makeRecord(
  wallet: string,
  totalPoints = 0,
  valueOf: (bucket: PointsBucket) => number | null | undefined = () => 0,
): UserPoints {
  return {
    userId: wallet,
    totalPoints,
    breakdown: Object.fromEntries(
      BUCKETS.map((bucket) => [bucket, valueOf(bucket) ?? 0]),
    ) as UserPoints['breakdown'],
    tier: findTier(totalPoints).id,
    level: 1,
    milestonesHit: [],
    lastUpdated: Date.now(),
  }
}

/**
 * Takes the last tier whose threshold is reached, so TIERS must be sorted from the lowest
 * threshold up. Points below every threshold fall back to the first tier.
 */
function findTier(points: number) {
  return TIERS.filter((tier) => points >= tier.threshold).pop() ?? TIERS[0]!
}

function itemOf(wallet: string): string {
  return `@kesro/pts/${wallet.slice(0, 16)}`
}

/**
 * A storage that fails rejects, while a damaged text gives null. bookLocally relies on the
 * difference: it starts anew after damage, but never writes over a record it could not read.
 */
async function readRecord(wallet: string): Promise<UserPoints | null> {
  const text = await AsyncStorage.getItem(itemOf(wallet))
  try {
    const stored: UserPoints | null = text && JSON.parse(text)
    // The tier is worked out again on each read, so a stored record follows the thresholds now in
    // force.
    return stored && { ...stored, tier: findTier(stored.totalPoints).id }
  } catch {
    return null
  }
}

async function storeRecord(record: UserPoints): Promise<void> {
  await AsyncStorage.setItem(itemOf(record.userId), JSON.stringify(record)).catch(() => {})
}

/**
 * Has three outcomes that findUserPoints tells apart: the row, null for a wallet that has none,
 * and a rejection when the database gave no answer.
 */
async function readRow(wallet: string): Promise<PointsRow | null> {
  const { getSupabase } = await import('@/lib/core/supabase')
  const { data, error } = await getSupabase()
    .from('user_points_cache')
    .select(['total_points', 'tier', ...Object.values(COLUMNS)].join(', '))
    .eq('wallet_address', wallet)
    // Trying again takes the client 7 s, and there is what this device remembers.
    .retry(false)
    .maybeSingle<PointsRow>()
  if (error) throw new Error(error.message)
  return data
}

/**
 * Without a signer the result is empty, and the request carries neither field. The message holds
 * the present time, so each award asks for a new signature.
 */
async function makeProof(signMessage: SignMessage | undefined) {
  if (!signMessage) return {}
  const message = `kesro_AUTH_${Date.now()}`
  const signature = await signMessage(new TextEncoder().encode(message))
  return { signature: Buffer.from(signature).toString('hex'), message }
}

/** Starts from the last totals that this device heard. */
function bookLocally({ userWallet, activity, amount }: PointsAward): Promise<UserPoints> {
  return inTurn(async () => {
    const known = (await readRecord(userWallet)) ?? makeRecord(userWallet)
    const booked = makeRecord(
      userWallet,
      known.totalPoints + amount,
      (bucket) => known.breakdown[bucket] + (bucket === activity ? amount : 0),
    )
    await storeRecord(booked)
    return booked
  })
}

export class PrivatePointsSystem {
  /**
   * Sends the award and ends in one of three ways: fresh totals when the server took it, an empty
   * record when it refused, and a booking on the device when no usable answer came.
   */
  async awardPoints(award: PointsAward): Promise<UserPoints> {
    const { userWallet, activity, amount, ref, region } = award
    try {
      const reply = await authedFetch('/api/points/award', {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({
          wallet: userWallet,
          ...(await makeProof(award.auth.signMessage)),
          action: award.action ?? this._activityToAction(activity),
          ref,
          region,
        }),
      })
      if (!reply.ok) {
        console.warn('[Points] VPS rejected award:', await reply.text().catch(() => reply.status))
        // Only returned and not stored, so a refusal leaves what the device remembers untouched.
        return makeRecord(userWallet)
      }
      // An answer that breaks off here goes to the catch and is booked on the device, even if the
      // server has counted it. The next row read from the database replaces that record, so the
      // points don't stay doubled.
      const { new_total } = await reply.json()
      console.log('[Points] Awarded', amount, 'for', activity, '→ total', new_total)
    } catch (error) {
      console.warn('[Points] VPS unreachable, writing local points:', (error as Error).message)
      return bookLocally(award)
    }
    return this.getUserPoints(userWallet)
  }

  /** Null while nobody can say: neither the database answers nor does this device remember. */
  async findUserPoints(wallet: string): Promise<UserPoints | null> {
    // Undefined means that the database could not be asked, and null that it has no row for this
    // wallet. The last line of the method needs the difference.
    const row = await readRow(wallet).catch(() => undefined)
    if (row) {
      const points = makeRecord(wallet, row.total_points, (bucket) => row[COLUMNS[bucket]])
      // Takes its turn so as not to fall between the reading and the writing of a local booking.
      // Nobody waits for it, as the totals are already at hand.
      void inTurn(() => storeRecord(points))
      return points
    }
    const remembered = await readRecord(wallet).catch(() => null)
    // What the device remembers goes before a missing row. With neither, a missing row means a
    // true zero, and a silent database means unknown.
    return remembered ?? (row === null ? makeRecord(wallet) : null)
  }

  /** Zero where nobody can say. What is shown to people comes from `findUserPoints`. */
  async getUserPoints(wallet: string): Promise<UserPoints> {
    return (await this.findUserPoints(wallet)) ?? makeRecord(wallet)
  }

  /**
   * Gives the tier as the database states it, without working it out from the total. It rejects
   * when the database can't be reached, and has no fallback to the device.
   */
  async getTier(wallet: string): Promise<string> {
    return (await readRow(wallet))?.tier ?? 'seed'
  }

  calculateTier(points: number): TierId {
    return findTier(points).id
  }

  /**
   * Counts from 1: the first tier in TIERS is level 1.
   */
  calculateLevel(points: number): number {
    return TIERS.indexOf(findTier(points)) + 1
  }

  /**
   * Finds the milestones reached but not yet in hits, and the sum of their bonuses. Nothing is
   * stored here, so the caller must add newHits to its list, or the same bonus comes out again.
   */
  checkMilestones(points: number, hits: readonly number[]) {
    const reached = MILESTONES.filter(({ at }) => points >= at && !hits.includes(at))
    return {
      newHits: reached.map(({ at }) => at),
      bonus: reached.reduce((sum, { bonus }) => sum + bonus, 0),
    }
  }

  /**
   * An unknown tier gives 1, which leaves the points as they are.
   */
  getMultiplier(tierId: string): number {
    return TIERS.find(({ id }) => id === tierId)?.multiplier ?? 1
  }

  /**
   * Shares out 15% of the pool in proportion to the points. With a pool of 1000 and two wallets at
   * 30 and 10 points, 150 is handed out: 112.5 and 37.5.
   */
  async calculateAirdropAllocation(pool: number): Promise<Map<string, number>> {
    const { getSupabase } = await import('@/lib/core/supabase')
    const holders: { wallet_address: string; total_points: number }[] = []
    // The database hands out a long table in pages.
    for (;;) {
      // The fixed order keeps pages from overlapping. Both ends of the range count, so 0 to 999
      // asks for 1000 rows. Each page starts after the rows received so far, so shorter pages work
      // too, and only an empty one ends the loop.
      const { data, error } = await getSupabase()
        .from('user_points_cache')
        .select('wallet_address, total_points')
        .order('wallet_address')
        .range(holders.length, holders.length + 999)
      if (error) throw new Error(error.message)
      if (data.length === 0) break
      holders.push(...data)
    }
    const sum = holders.reduce((total, holder) => total + holder.total_points, 0)
    // With a sum of 0 each share is set to 0, because the division would give NaN.
    return new Map(
      holders.map(({ wallet_address, total_points }) => [
        wallet_address,
        sum === 0 ? 0 : (total_points / sum) * pool * AIRDROP_PART,
      ]),
    )
  }

  _activityToAction(activity: string): string {
    return BUCKET_ACTIONS[activity] ?? activity
  }
}

/**
 * The class has no fields of its own. The queue and the stored records belong to the module, so a
 * second instance would share them.
 */
export const pointsSystem = new PrivatePointsSystem()
