/*
 * Puts the mission state through joining, counting, claiming and a failed read, on a fake key
 * store whose entries the tests can look into. The state outlives a call, so each test ends with a
 * reset.
 */
import { items } from '@/lib/wallet/fakeSecureStore'
import * as secureStore from '@/lib/core/secureStore'
import {
  claimMission,
  enrollMission,
  getMissionState,
  recordTrigger,
  resetMissions,
} from '@/lib/rewards/missions'

// The spread makes a plain object whose functions a spy can replace. The __esModule flag keeps the
// star import from being a copy, so the spy below also reaches missions.ts.
jest.mock('@/lib/core/secureStore', () => ({
  __esModule: true,
  ...require('@/lib/wallet/fakeSecureStore'),
}))

afterEach(() => {
  jest.restoreAllMocks()
  return resetMissions()
})

it('counts what comes after joining, up to the target, and pays once', async () => {
  await recordTrigger('place_bet')
  await enrollMission('first_bet')
  expect(await claimMission('first_bet')).toBeNull()

  await recordTrigger('place_bet')
  await recordTrigger('place_bet')
  expect((await getMissionState()).progress).toEqual({ first_bet: 1 })
  // The first claim stores itself before the second one reads, so the second gets null.
  const claims = await Promise.all([claimMission('first_bet'), claimMission('first_bet')])
  expect(claims.map((mission) => mission?.reward.amount)).toEqual([50, undefined])
})

it('loses nothing when changes overlap', async () => {
  // All five start before one has ended. The result holds only if each reads what the one before
  // it stored.
  await Promise.all([
    enrollMission('first_bet'),
    enrollMission('support_creator'),
    recordTrigger('place_bet'),
    recordTrigger('tip_creator'),
    claimMission('first_bet'),
  ])
  expect(await getMissionState()).toEqual({
    enrolled: ['first_bet', 'support_creator'],
    progress: { first_bet: 1, support_creator: 1 },
    claimed: ['first_bet'],
  })
})

it('never writes over a state that it could not read', async () => {
  await enrollMission('first_bet')
  const before = [...items]
  // Only the next read fails, which is the one inside enrollMission.
  jest.spyOn(secureStore, 'getItemAsync').mockRejectedValueOnce(new Error('The store is locked'))
  await expect(enrollMission('weekly_vote')).rejects.toThrow('locked')
  expect([...items]).toEqual(before)

  await enrollMission('weekly_vote')
  expect((await getMissionState()).enrolled).toEqual(['first_bet', 'weekly_vote'])
})
