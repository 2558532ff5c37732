/** Keeps a wallet's Genesis spot fresh. Whatever comes of it is nobody's concern. */
export async function touchActivity(wallet: string): Promise<void> {
  try {
    const { getSupabase } = await import('@/lib/core/supabase')
    await getSupabase().rpc('touch_genesis_activity', { p_wallet: wallet })
  } catch {
    // The next award touches it again.
  }
}
