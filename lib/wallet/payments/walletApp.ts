// A session with the person's wallet app: authorised with the token of the last one where possible.
import type {
  AuthorizationResult,
  MobileWallet,
} from '@solana-mobile/mobile-wallet-adapter-protocol'

import type { OpenWalletApp } from '@/lib/wallet/payments/externalWallet'
import type { SolanaNetwork } from '@/lib/wallet/payments/rpc'

export const IDENTITY = { name: 'Kesro' }

/** What the wallet provider remembers of the wallet app, and how it hears of changes. */
export interface WalletAppLink {
  authToken: string | null
  chain: SolanaNetwork
  onToken: (token: string) => void
}

export async function authorize(
  wallet: MobileWallet,
  { authToken, chain }: WalletAppLink,
): Promise<AuthorizationResult> {
  if (authToken) {
    const known = { auth_token: authToken, identity: IDENTITY, chain }
    try {
      return await wallet.reauthorize(known)
    } catch {
      // The token has run out or was revoked: the person is asked afresh.
    }
  }
  return wallet.authorize({ chain, identity: IDENTITY })
}

export async function withWalletApp<Result>(
  open: OpenWalletApp,
  link: WalletAppLink,
  use: (wallet: MobileWallet, authorization: AuthorizationResult) => Promise<Result>,
  authorizeWith = authorize,
): Promise<Result> {
  let token: string | undefined
  const result = await open(async (wallet) => {
    const authorization = await authorizeWith(wallet, link)
    token = authorization.auth_token
    return use(wallet, authorization)
  })
  if (token && token !== link.authToken) link.onToken(token)
  return result
}
