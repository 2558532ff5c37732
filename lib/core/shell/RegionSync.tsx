/*
 * Waits until wallet and region are both known, then sends the pair in the background. A ref
 * remembers the last pair, so losing the wallet and getting it back sends nothing.
 */
import { useEffect, useRef } from 'react'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { useWallet } from '@/lib/wallet/WalletProvider'

async function tellDatabase(wallet: string, region: string): Promise<void> {
  const { getSupabase } = await import('@/lib/core/supabase')
  await getSupabase().rpc('set_account_region', { p_wallet: wallet, p_region: region })
}

/** Lets the database know which region the connected wallet belongs to. Draws nothing. */
export function RegionSync() {
  const wallet = useWallet().publicKey?.toBase58()
  const region = useRegion().config?.region
  const lastPair = useRef('')

  useEffect(() => {
    if (!wallet || !region) return
    const pair = `${wallet}:${region}`
    if (pair === lastPair.current) return
    // Set before the call, so a failed pair isn't sent again until another has come between.
    lastPair.current = pair
    tellDatabase(wallet, region).catch(() => {})
  }, [wallet, region])

  return null
}
