/*
 * Builds and shares invite links, and reports to the server who invited this person and that an
 * invited person is still active. AsyncStorage ties the two reports together: an accepted referral
 * trades the pending referrer for a mark, and the daily touch is sent only where that mark is set.
 * Each report goes through a queue of its own and swallows its errors, so a caller learns nothing
 * of a failure.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'
import { Share } from 'react-native'

import { getVpsUrl } from '@/lib/core/api'
import { authedFetch } from '@/lib/core/session'
import { makeQueue } from '@/lib/core/makeQueue'
import { utcDate } from '@/lib/rewards/utcDate'

const PENDING_REFERRER = '@kesro/pending-referrer'
const WAS_REFERRED = '@kesro/was-referred'
const TOUCHED = '@kesro/ref-touched-'

/**
 * Both reports read storage, wait and then write. Taken in turn, a second call finds what the
 * first one stored.
 */
const reportInTurn = makeQueue()
const touchInTurn = makeQueue()

function post(path: string, body: Record<string, string>): Promise<Response> {
  return authedFetch(path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  })
}

/** Where the wallet behind an opened invite link will be noted. No link carries one yet. */
export async function captureRef(): Promise<void> {}

export function getReferralLink(wallet: string, region?: string): string {
  // One closing slash is dropped, so a base of 'host/' and one of 'host' both give 'host/r/Ama'.
  const link = `${getVpsUrl().replace(/\/$/, '')}/r/${wallet}`
  return region ? `${link}?region=${encodeURIComponent(region)}` : link
}

export async function shareReferral(wallet: string, region?: string, name?: string): Promise<void> {
  const url = getReferralLink(wallet, region)
  const message =
    `Come build with ${name?.trim() || 'me'} on Kesro. Voice native radio, real creator earnings, ` +
    `and a community that sounds like home. ${url}`
  await Share.share({ message, url }).catch(() => {})
}

/** Tells the server once who invited this device's person. */
export async function recordReferralIfPending(wallet: string | null | undefined): Promise<void> {
  if (!wallet) return
  await reportInTurn(async () => {
    const referrer = await AsyncStorage.getItem(PENDING_REFERRER)
    if (!referrer || referrer === wallet) return
    const { ok, status } = await post('/api/referral', { referrer, referee: wallet })
    // The mark is written before the pending referrer is removed, so a failed write leaves the
    // report to be sent again. A 400 drops the referrer without a mark; a 500 keeps it for the
    // next call.
    if (ok) await AsyncStorage.setItem(WAS_REFERRED, '1')
    if (ok || status === 400) await AsyncStorage.removeItem(PENDING_REFERRER)
  }).catch(() => {})
}

/** Once a day, for a person who came by an invitation: they are still here. */
export async function touchReferralActivity(wallet: string | null | undefined): Promise<void> {
  if (!wallet) return
  await touchInTurn(async () => {
    if (!(await AsyncStorage.getItem(WAS_REFERRED))) return
    const item = TOUCHED + wallet.slice(0, 12)
    const today = utcDate()
    if ((await AsyncStorage.getItem(item)) === today) return
    // Stored before the request goes out, so a failed one is not repeated until the next UTC day.
    await AsyncStorage.setItem(item, today)
    await post('/api/referral/touch', { referee: wallet })
  }).catch(() => {})
}
