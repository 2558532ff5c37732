// The badge of those who came first. A wallet keeps its first one for good.
import AsyncStorage from '@react-native-async-storage/async-storage'

import { makeQueue } from '@/lib/core/makeQueue'

/**
 * The order of the entries is a rule: makeBadge takes the first one whose lastUserNumber is not
 * below the person's number. Number 33 gets genesis_elder, 34 to 99 get pioneer_voice, and 100
 * gets none. With the wider limit first, the narrower one would never be reached.
 */
export const EARLY_BADGES = {
  genesis_elder: {
    label: 'Genesis Elder',
    emoji: '🏛️',
    color: '#FFD700',
    multiplierBonus: 1,
    lastUserNumber: 33,
    perks: [
      '2x point multiplier',
      'Governance voting weight +50%',
      'Exclusive Genesis NFT airdrop',
      'Priority feature access',
    ],
  },
  pioneer_voice: {
    label: 'Pioneer Voice',
    emoji: '🌅',
    color: '#F59E0B',
    multiplierBonus: 0.5,
    lastUserNumber: 99,
    perks: ['1.5x point multiplier', 'Pioneer badge on profile', 'Early access to new features'],
  },
} as const

export type EarlyBadgeType = keyof typeof EARLY_BADGES

export interface EarlyBadge {
  type: EarlyBadgeType
  label: string
  emoji: string
  color: string
  multiplierBonus: number
  userNumber: number
}

const inTurn = makeQueue()

function itemOf(wallet: string): string {
  return `@kesro/early_badge/${wallet.slice(0, 16)}`
}

/**
 * Null for a missing, empty or damaged text alike, so assignEarlyBadge may give a new badge in
 * place of a damaged one.
 */
function parseBadge(text: string | null): EarlyBadge | null {
  try {
    return text ? JSON.parse(text) : null
  } catch {
    return null
  }
}

/**
 * A failed read looks like no badge here. Only assignEarlyBadge has to tell the two apart, because
 * it writes.
 */
export async function getEarlyBadge(wallet: string): Promise<EarlyBadge | null> {
  return parseBadge(await AsyncStorage.getItem(itemOf(wallet)).catch(() => null))
}

function makeBadge(userNumber: number): EarlyBadge | null {
  const type = (Object.keys(EARLY_BADGES) as EarlyBadgeType[]).find(
    (one) => userNumber <= EARLY_BADGES[one].lastUserNumber,
  )
  if (!type) return null
  const { label, emoji, color, multiplierBonus } = EARLY_BADGES[type]
  return { type, label, emoji, color, multiplierBonus, userNumber }
}

export function assignEarlyBadge(wallet: string, userNumber: number): Promise<EarlyBadge | null> {
  // Reading and writing share one turn, so that of two overlapping calls the second finds the
  // badge of the first.
  return inTurn(async () => {
    let text: string | null
    try {
      text = await AsyncStorage.getItem(itemOf(wallet))
    } catch {
      // There may be a badge already, and it must not be replaced.
      return null
    }
    const stored = parseBadge(text)
    if (stored) return stored
    const badge = makeBadge(userNumber)
    // If the write fails, the caller still gets the badge, and the next call decides again from
    // the number it is given.
    if (badge) await AsyncStorage.setItem(itemOf(wallet), JSON.stringify(badge)).catch(() => {})
    return badge
  })
}
