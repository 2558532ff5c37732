type OnWallet = (address: string) => unknown

/** What else begins when the app learns whose wallet it works with, in this order. */
const steps: readonly OnWallet[] = [
  async (address) => (await import('@/lib/rewards/points')).recordDailyLogin(address),
  async (address) => (await import('@/lib/rewards/referrals')).recordReferralIfPending(address),
  async (address) => (await import('@/lib/rewards/referrals')).touchReferralActivity(address),
  async (address) => (await import('@/lib/rewards/points')).reconcileCreatorPoints(address),
]

/** Never waits and never fails: whatever goes wrong here is no fault of the wallet. */
export function announceWallet(address: string): void {
  for (const step of steps) {
    Promise.resolve()
      .then(() => step(address))
      .catch((error) => console.warn('[Wallet] after connecting:', error))
  }
}
