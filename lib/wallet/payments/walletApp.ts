// A session with the person's wallet app: authorised with the token of the last one where possible.
import type {
  AuthorizationResult,
  MobileWallet,
} from '@solana-mobile/mobile-wallet-adapter-protocol'

import type { OpenWalletApp } from '@/lib/wallet/payments/externalWallet'
import type { SolanaNetwork } from '@/lib/wallet/payments/rpc'

/**
 * What Kesro asks a wallet app for. The protocol's library drops the network's short name on its way
 * to older wallet apps, which then take devnet for mainnet.
 */
export function askFor(network: SolanaNetwork) {
  const chain = network === 'devnet' ? 'solana:devnet' : 'solana:mainnet'
  return { chain, identity: { name: 'Kesro' } } as const
}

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
    try {
      return await wallet.reauthorize({ auth_token: authToken, ...askFor(chain) })
    } catch {
      // The token has run out or was revoked: the person is asked afresh.
    }
  }
  return wallet.authorize(askFor(chain))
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
