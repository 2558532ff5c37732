// What the platform takes of money that the app moves, in basis points (hundredths of a percent).
import { settings } from '@/lib/core/settings'
import { WalletKey } from '@/lib/wallet/WalletKey'

export const PUBLIC_BET_FEE_BPS = 500
export const PRIVATE_BET_FEE_BPS = 1500
export const AUDIUS_TIP_FEE_BPS = 1500
export const CREATOR_TIP_FEE_BPS = 1500
export const TICKET_FEE_BPS = 350
export const DJ_TIP_FEE_BPS = 1500
export const CREATOR_PROFILE_FEE_BPS = 2000
export const CREATOR_PROFILE_SHARE_BPS = 8000
export const SUBSCRIPTION_FEE_BPS = 1000
export const COMMISSION_FEE_BPS = 300

const WHOLE_BPS = 10_000
const NO_WALLET = '1'.repeat(32)

export const PLATFORM_FEE_WALLET = new WalletKey(settings.platformFeeWallet || NO_WALLET)

/** Without a fee wallet no fee is transferred: it stays with the payer. */
export const FEE_WALLET_CONFIGURED = PLATFORM_FEE_WALLET.toBase58() !== NO_WALLET

export interface FeeSplit {
  recipientLamports: number
  feeLamports: number
}

export function splitFee(amountLamports: number, feeBps: number): FeeSplit {
  // In two parts: the whole product leaves the range of exact numbers at some 6,000 SOL.
  const rest = amountLamports % WHOLE_BPS
  const feeLamports =
    ((amountLamports - rest) / WHOLE_BPS) * feeBps + Math.floor((rest * feeBps) / WHOLE_BPS)
  return { recipientLamports: amountLamports - feeLamports, feeLamports }
}

export function feeLabel(bps: number): string {
  const percent = bps / 100
  return `${Number.isInteger(percent) ? percent : percent.toFixed(1)}%`
}
