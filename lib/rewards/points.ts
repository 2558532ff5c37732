// What people earn points for. Awarding never fails or delays the feature that reports it.
import AsyncStorage from '@react-native-async-storage/async-storage'

import { touchActivity } from '@/lib/rewards/genesis'
import { makeQueue } from '@/lib/core/makeQueue'
import { type MissionTrigger, recordTrigger } from '@/lib/rewards/missions'
import { type PointsBucket, pointsSystem, type SignMessage } from '@/lib/rewards/pointsSystem'
import { utcDate } from '@/lib/rewards/utcDate'

/**
 * What each action is worth before the multiplier of the tier. The server works out its own
 * amounts, so a change here alone alters only the log and what the device books while it is
 * offline.
 */
export const POINTS_RULES = {
  EARLY_USER_SIGNUP: 100,
  FIRST_WEEK_USER: 500,
  BETA_TESTER: 1000,
  DAILY_LOGIN: 3,
  WEEKLY_ACTIVE: 50,
  CREATE_MARKET: 10,
  PLACE_BET: 5,
  ACCURATE_PREDICTION: 50,
  STREAK_BONUS_3: 25,
  STREAK_BONUS_5: 100,
  RADIO_LISTEN_HOUR: 3,
  AUDIUS_TRACK_PLAY: 1,
  RADIO_CALL_IN: 5,
  FOLLOW_CREATOR: 2,
  TIP_CREATOR: 15,
  JOIN_CHAT_ROOM: 5,
  SHARE_BLINK: 3,
  GAIN_SUBSCRIBER: 5,
  UPLOAD_AUDIO: 20,
  PODCAST_EPISODE: 50,
  VERIFIED_CREATOR: 200,
  MINT_NFT: 20,
  REFER_USER: 100,
  REFERRAL_BECOMES_ACTIVE: 50,
  TICKET_PURCHASED: 10,
  EVENT_ATTENDED: 25,
  FL_CONTRIBUTION: 5,
  VOTE_ON_PROPOSAL: 10,
  CREATE_PROPOSAL: 25,
  PROPOSAL_PASSES: 100,
} as const

/** Without a rule, the report says what it is worth. */
type Rule = [rule: keyof typeof POINTS_RULES | null, bucket: PointsBucket, trigger?: MissionTrigger]

/**
 * Ties each action to its rule, the bucket it is booked in and, where there is one, the mission
 * trigger it sets off. The keys make up PointsAction, so a new action needs nothing more than an
 * entry here to be accepted by autoAwardPoints.
 */
const ACTIONS = {
  market_created: ['CREATE_MARKET', 'predictions'],
  bet_placed: ['PLACE_BET', 'predictions', 'place_bet'],
  prediction_won: ['ACCURATE_PREDICTION', 'accuratePredictions'],
  creator_followed: ['FOLLOW_CREATOR', 'socialEngagement'],
  subscriber_gained: ['GAIN_SUBSCRIBER', 'socialEngagement'],
  creator_tipped: ['TIP_CREATOR', 'socialEngagement', 'tip_creator'],
  user_referred: ['REFER_USER', 'referrals', 'invite_friend'],
  nft_minted: ['MINT_NFT', 'contentCreation'],
  audio_uploaded: ['UPLOAD_AUDIO', 'contentCreation'],
  podcast_published: ['PODCAST_EPISODE', 'contentCreation'],
  voted_on_proposal: ['VOTE_ON_PROPOSAL', 'socialEngagement', 'vote_proposal'],
  proposal_created: ['CREATE_PROPOSAL', 'socialEngagement'],
  daily_login: ['DAILY_LOGIN', 'socialEngagement'],
  radio_call_in: ['RADIO_CALL_IN', 'contentCreation'],
  radio_listen_hour: ['RADIO_LISTEN_HOUR', 'contentCreation', 'listen_radio'],
  audius_track_play: ['AUDIUS_TRACK_PLAY', 'contentCreation', 'listen_radio'],
  ticket_purchased: ['TICKET_PURCHASED', 'socialEngagement', 'attend_event'],
  event_attended: ['EVENT_ATTENDED', 'socialEngagement', 'attend_event'],
  fl_contribution: ['FL_CONTRIBUTION', 'contentCreation'],
  blink_shared: ['SHARE_BLINK', 'socialEngagement'],
  mission_completed: [null, 'socialEngagement'],
} as const satisfies Record<string, Rule>

export type PointsAction = keyof typeof ACTIONS

export interface PointsDetails {
  /** Predictions won in a row. */
  winStreak?: number | string
  /** What a completed mission is worth. */
  xp?: number | string
  /** What the points are for. The first of these that is there is sent. */
  masterId?: string
  ref?: string
  id?: string | number
  region?: string
  /**
   * Callers may pass more than the named fields, but autoAwardPoints reads none of it.
   */
  [other: string]: unknown
}

/**
 * The higher bonus replaces the lower one: 4 wins give 25, and 7 give 100, not 125. A missing
 * streak arrives as NaN, fails both comparisons and gives 0.
 */
function streakBonus(winStreak: number): number {
  if (winStreak >= 5) return POINTS_RULES.STREAK_BONUS_5
  return winStreak >= 3 ? POINTS_RULES.STREAK_BONUS_3 : 0
}

/**
 * With a multiplier of 1.15, 50 points become 50 * 115 / 100 = 57.5 and round to 58. Where the
 * total is unknown, getUserPoints answers zero, and the tier for zero applies.
 */
async function multiply(wallet: string, points: number): Promise<number> {
  const { tier } = await pointsSystem.getUserPoints(wallet)
  // In whole percents: 50 times 1.15 comes out just below 57.5.
  const percent = Math.round(pointsSystem.getMultiplier(tier) * 100)
  return Math.round((points * percent) / 100)
}

export async function autoAwardPoints(
  wallet: string,
  action: PointsAction,
  details: PointsDetails = {},
  signer?: { signMessage: SignMessage },
): Promise<void> {
  try {
    // The type admits undefined although the lookup can't give it by its types, so that an action
    // that slipped past the compiler ends in a warning.
    const known: Rule | undefined = ACTIONS[action]
    if (!known) {
      console.warn('[Points] No rule for action:', action)
      return
    }
    const [rule, bucket, trigger] = known
    // Missions move on independently of the award: this is neither waited for nor able to stop it,
    // and it happens even if the points are refused later.
    if (trigger) recordTrigger(trigger).catch(() => {})

    const bonus = action === 'prediction_won' ? streakBonus(Number(details.winStreak)) : 0
    const points = rule ? POINTS_RULES[rule] + bonus : Number(details.xp)
    // Written as a negation to catch NaN as well, which is what a missing or unreadable xp
    // becomes. The test points <= 0 would let it through.
    if (!(points > 0)) return
    void touchActivity(wallet)

    // An id of 0 is a reference too, since ?? passes over only null and undefined.
    const ref = details.masterId ?? details.ref ?? details.id
    await pointsSystem.awardPoints({
      userWallet: wallet,
      activity: bucket,
      amount: await multiply(wallet, points),
      auth: { wallet, signMessage: signer?.signMessage },
      action,
      ref: ref === undefined ? undefined : String(ref),
      region: details.region,
    })
  } catch (error) {
    console.warn('[Points] autoAwardPoints failed silently:', error)
  }
}

/**
 * The daily login and the reconciling share this queue. Their awards are started but not awaited
 * inside a turn, so a slow server doesn't hold up the next one.
 */
const inTurn = makeQueue()

function itemOf(prefix: string, wallet: string): string {
  return `${prefix}_${wallet.slice(0, 12)}`
}

export async function recordDailyLogin(wallet: string | null | undefined): Promise<void> {
  if (!wallet) return
  await inTurn(async () => {
    const item = itemOf('kesro_last_daily_login', wallet)
    const today = utcDate()
    if ((await AsyncStorage.getItem(item)) === today) return
    // Stored before the award starts, so that an overlapping call finds it. If storing fails,
    // nothing is reported, and a later call tries again.
    await AsyncStorage.setItem(item, today)
    // The date travels along: the server counts each day once, whichever device reports it, and
    // knows which day was meant when the report arrives after midnight.
    void autoAwardPoints(wallet, 'daily_login', { ref: today })
  }).catch(() => {})
}

/** Points for what was uploaded from this device before uploads earned any. */
export async function reconcileCreatorPoints(wallet: string | null | undefined): Promise<void> {
  if (!wallet) return
  await inTurn(async () => {
    const item = itemOf('kesro_upload_pts_reconciled_v2', wallet)
    if (await AsyncStorage.getItem(item)) return
    const { useCreatorLibrary } = await import('@/lib/creator/useCreatorLibrary')
    await useCreatorLibrary.getState().hydrate()
    const { masters, isIncomplete } = useCreatorLibrary.getState()
    // No mark is set, so the uploads are not given up. The library reads its list once per run, so
    // it takes a new start of the app to try again.
    if (isIncomplete) return
    for (const { creatorWallet, masterIdHex } of masters) {
      if (creatorWallet !== wallet) continue
      // A master that was paid for at its upload is reported again here. Its id goes along as the
      // reference, by which the server counts it once.
      void autoAwardPoints(wallet, 'audio_uploaded', { masterId: masterIdHex })
    }
    // The mark says that the awards were started, and doesn't wait for how they end.
    await AsyncStorage.setItem(item, '1')
  }).catch(() => {})
}
