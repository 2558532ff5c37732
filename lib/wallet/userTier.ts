/*
 * Remembers the user's tier on the device and hands components that tier with its limits. The hook
 * starts at 'free', reads the stored name once after mounting, and looks the limits up in one
 * table, whose keys are also the tier names. Every component that calls it holds its own state, so
 * a change made in one does not reach another that is already mounted.
 */
import { useCallback, useEffect, useState } from 'react'

import { getItemAsync, setItemAsync } from '@/lib/core/secureStore'

const TIER_ITEM = 'kesro_user_tier'

export interface TierLimits {
  maxBetSOL: number
  maxMarketsPerDay: number
  shieldedBetsEnabled: boolean
  priorityCreation: boolean
  customVoiceModels: boolean
  analyticsAccess: boolean
}

const PAID = {
  shieldedBetsEnabled: true,
  priorityCreation: true,
  customVoiceModels: true,
  analyticsAccess: true,
}

const LIMITS = {
  free: {
    maxBetSOL: 10,
    maxMarketsPerDay: 3,
    shieldedBetsEnabled: true,
    priorityCreation: false,
    customVoiceModels: false,
    analyticsAccess: false,
  },
  pro: { maxBetSOL: 100, maxMarketsPerDay: 20, ...PAID },
  stealth: { maxBetSOL: 1000, maxMarketsPerDay: 100, ...PAID },
} satisfies Record<string, TierLimits>

export type UserTier = keyof typeof LIMITS

export function useUserTier() {
  const [tier, setCurrent] = useState<UserTier>('free')
  const [loading, setLoading] = useState(true)

  useEffect(() => {
    getItemAsync(TIER_ITEM)
      .then((stored) => {
        // Turns down names that the table lacks, inherited ones like 'toString' included: the
        // lookup of limits would give no TierLimits for them.
        if (stored && Object.hasOwn(LIMITS, stored)) setCurrent(stored as UserTier)
      })
      .catch(() => {})
      .finally(() => setLoading(false))
  }, [])

  const setTier = useCallback(async (chosen: UserTier) => {
    // Stored before shown: if writing fails, the promise rejects and the tier on screen stays.
    await setItemAsync(TIER_ITEM, chosen)
    setCurrent(chosen)
  }, [])

  return {
    tier,
    limits: LIMITS[tier] as TierLimits,
    loading,
    setTier,
    isPro: tier !== 'free',
    isStealth: tier === 'stealth',
  }
}
