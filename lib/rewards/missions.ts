// Small goals that a person joins on the Home tab. The state is one for the device, not per wallet.
import { deleteItemAsync, getItemAsync, setItemAsync } from '@/lib/core/secureStore'
import { makeQueue } from '@/lib/core/makeQueue'

const STATE = 'kesro_missions_state_v1'

export type MissionTrigger =
  'place_bet' | 'listen_radio' | 'tip_creator' | 'invite_friend' | 'vote_proposal' | 'attend_event'

export interface Mission {
  id: string
  title: string
  description: string
  trigger: MissionTrigger
  /** How often the trigger must come. */
  target: number
  reward: { type: 'xp' | 'sol' | 'badge'; amount: number; label: string }
  cadence: 'evergreen' | 'daily' | 'weekly'
}

/**
 * The record that is stored as one JSON text. The ids in enrolled stand in the order of joining,
 * progress is counted per mission id up to its target, and an id in claimed stays there until the
 * reset.
 */
export interface MissionState {
  enrolled: string[]
  progress: Record<string, number>
  claimed: string[]
}

/**
 * The ids are what the stored state refers to. Renaming one would cut a person off from the
 * progress and the claim kept under the old id.
 */
const MISSIONS: readonly Mission[] = [
  {
    id: 'first_bet',
    title: 'Place your first prediction',
    description: 'Open a market and back YES or NO. Your stake fuels the Elder council.',
    trigger: 'place_bet',
    target: 1,
    reward: { type: 'xp', amount: 50, label: '+50 XP' },
    cadence: 'evergreen',
  },
  {
    id: 'daily_listen',
    title: 'Tune in to today’s broadcast',
    description: 'Listen to any live or recorded show on the radio tab.',
    trigger: 'listen_radio',
    target: 1,
    reward: { type: 'xp', amount: 20, label: '+20 XP' },
    cadence: 'daily',
  },
  {
    id: 'support_creator',
    title: 'Tip a creator',
    description: 'Send any amount to a creator you respect. even the minimum.',
    trigger: 'tip_creator',
    target: 1,
    reward: { type: 'xp', amount: 40, label: '+40 XP' },
    cadence: 'weekly',
  },
  {
    id: 'invite_one',
    title: 'Bring a friend',
    description: 'Share your invite link with someone from your region.',
    trigger: 'invite_friend',
    target: 1,
    reward: { type: 'sol', amount: 0.005, label: '0.005 SOL' },
    cadence: 'evergreen',
  },
  {
    id: 'weekly_vote',
    title: 'Cast a governance vote',
    description: 'Vote on any open Elder council proposal this week.',
    trigger: 'vote_proposal',
    target: 1,
    reward: { type: 'badge', amount: 1, label: 'Council Voter' },
    cadence: 'weekly',
  },
]

const inTurn = makeQueue()

/** Rejects when the store can't be read: what follows must not write over it. */
async function readState(): Promise<MissionState> {
  // This stands outside the try on purpose of the rule above: a failed read must reach the caller,
  // while a text that can't be parsed counts as an empty state.
  const text = await getItemAsync(STATE)
  let stored: Partial<MissionState> | null = null
  try {
    stored = text ? JSON.parse(text) : null
  } catch {
    // Damaged for good: the next change replaces it.
  }
  // Each field has its own fallback, so a stored state that lacks one of them keeps the others.
  return {
    enrolled: stored?.enrolled ?? [],
    progress: stored?.progress ?? {},
    claimed: stored?.claimed ?? [],
  }
}

/**
 * Replaces the whole state. The caller must pass on what it read in the same turn, or a change
 * made in between is lost.
 */
async function storeState(state: MissionState): Promise<void> {
  await setItemAsync(STATE, JSON.stringify(state))
}

export function getActiveMissions(): readonly Mission[] {
  return MISSIONS
}

/**
 * For looking only: a store that can't be read shows as an empty state. A change must start from
 * readState instead, or it would store that emptiness. This also reads outside the queue, so it
 * may miss a change that is still under way.
 */
export async function getMissionState(): Promise<MissionState> {
  return readState().catch(() => ({ enrolled: [], progress: {}, claimed: [] }))
}

export async function isEnrolled(id: string): Promise<boolean> {
  return (await getMissionState()).enrolled.includes(id)
}

export async function isClaimed(id: string): Promise<boolean> {
  return (await getMissionState()).claimed.includes(id)
}

export function enrollMission(id: string): Promise<void> {
  return inTurn(async () => {
    const { enrolled, progress, claimed } = await readState()
    // Joining again changes nothing, so the progress made so far stays.
    if (enrolled.includes(id)) return
    await storeState({
      enrolled: [...enrolled, id],
      progress: { ...progress, [id]: progress[id] ?? 0 },
      claimed,
    })
  })
}

/**
 * Counts an event for each joined, unclaimed mission that waits for it. Events from before joining
 * are not made up for later.
 */
export function recordTrigger(trigger: MissionTrigger, count = 1): Promise<void> {
  return inTurn(async () => {
    const state = await readState()
    const progress = { ...state.progress }
    let isChanged = false
    for (const { id, trigger: awaited, target } of MISSIONS) {
      if (awaited !== trigger || !state.enrolled.includes(id) || state.claimed.includes(id))
        continue
      const before = progress[id] ?? 0
      // Progress stops at the target. With a target of 1 and a count of 3, 0 becomes 1, and the
      // next event leaves it at 1, which counts as no change.
      const after = Math.min(before + count, target)
      if (after === before) continue
      progress[id] = after
      isChanged = true
    }
    // One write covers the missions that moved, and an event that moved none costs no write.
    if (isChanged) await storeState({ ...state, progress })
  })
}

export function claimMission(id: string): Promise<Mission | null> {
  return inTurn(async () => {
    const mission = MISSIONS.find((one) => one.id === id)
    const state = await readState()
    if (!mission || state.claimed.includes(id)) return null
    // Joining needs no check of its own, since progress grows only for joined missions. An id
    // without progress counts as 0.
    if ((state.progress[id] ?? 0) < mission.target) return null
    // The claim is stored before the mission is handed out. If the write fails, the call rejects
    // and the caller gets no reward to pay.
    await storeState({ ...state, claimed: [...state.claimed, id] })
    return mission
  })
}

export function resetMissions(): Promise<void> {
  // The deletion waits its turn, so a change that began earlier can't write its state back
  // afterwards.
  return inTurn(() => deleteItemAsync(STATE))
}
