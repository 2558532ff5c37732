import type { transact } from '@solana-mobile/mobile-wallet-adapter-protocol'

export type OpenWalletApp = typeof transact

export const isDevelopmentHost = false

// The protocol also loads in a desktop browser, where no wallet app would ever answer.
export function getWalletAppOpener(): OpenWalletApp | null {
  return null
}
