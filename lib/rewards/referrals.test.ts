/*
 * Checks which referral reports reach the server and what storage holds afterwards. Storage is the
 * library's own mock, and the session's fetch is replaced by one that hands over the path and the
 * parsed body, so a case seeds the keys, calls a function and looks at both sides. Storage and the
 * fetch mock are emptied before each case, because the stored marks decide whether anything is
 * sent.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'
import { Share } from 'react-native'

import {
  getReferralLink,
  recordReferralIfPending,
  shareReferral,
  touchReferralActivity,
} from '@/lib/rewards/referrals'

const mockFetch = jest.fn()

jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)
jest.mock('@/lib/core/session', () => ({
  // Jest lifts this mock above the imports, so mockFetch is read inside the arrow, when a call
  // comes, and not while the module loads.
  authedFetch: (path: string, { body }: { body: string }) => mockFetch(path, JSON.parse(body)),
}))

const PENDING = '@kesro/pending-referrer'
const ACCEPTED = '@kesro/was-referred'

beforeEach(async () => {
  await AsyncStorage.clear()
  mockFetch.mockReset()
})

// The last two columns are what storage holds afterwards: the pending referrer, then the accepted
// mark. A 500 or a thrown error keeps 'Ama' for another try.
it.each([
  ['accepts', { status: 200, ok: true }, null, '1'],
  ['knows better', { status: 400, ok: false }, null, null],
  ['is in trouble', { status: 500, ok: false }, 'Ama', null],
  ['is out of reach', new Error('Network request failed'), 'Ama', null],
])('when the server %s', async (_case, reply, pending, accepted) => {
  mockFetch.mockImplementation(async () => {
    if (reply instanceof Error) throw reply
    return reply
  })
  await AsyncStorage.setItem(PENDING, 'Ama')
  await recordReferralIfPending('Bayo')
  expect(mockFetch).toHaveBeenCalledWith('/api/referral', { referrer: 'Ama', referee: 'Bayo' })
  expect(await AsyncStorage.getItem(PENDING)).toBe(pending)
  expect(await AsyncStorage.getItem(ACCEPTED)).toBe(accepted)
})

it('never reports a person as their own guest', async () => {
  await AsyncStorage.setItem(PENDING, 'Ama')
  await recordReferralIfPending('Ama')
  expect(mockFetch).not.toHaveBeenCalled()
  expect(await AsyncStorage.getItem(PENDING)).toBe('Ama')
})

it('tells once a day that an invited person is still here', async () => {
  await touchReferralActivity('Bayo')
  expect(mockFetch).not.toHaveBeenCalled()

  // A failed request uses up the day as well, and two calls at once still make only one.
  mockFetch.mockRejectedValue(new Error('Network request failed'))
  await AsyncStorage.setItem(ACCEPTED, '1')
  await Promise.all([touchReferralActivity('Bayo'), touchReferralActivity('Bayo')])
  expect(mockFetch.mock.calls).toEqual([['/api/referral/touch', { referee: 'Bayo' }]])
})

it('invites with a link that names the wallet and its region', async () => {
  const share = jest.spyOn(Share, 'share').mockRejectedValue(new Error('dismissed'))
  await shareReferral('Ama', 'southAsia', '  ')
  const { message, url } = share.mock.calls[0]![0] as { message: string; url: string }
  // The character before /r/ may not be a slash, so a doubled one fails here.
  expect(url).toMatch(/[^/]\/r\/Ama\?region=southAsia$/)
  expect(message).toMatch(/^Come build with me on Kesro\. .* sounds like home\. http/)
  expect(message.endsWith(url)).toBe(true)
  expect(getReferralLink('Ama')).toMatch(/\/r\/Ama$/)
})
