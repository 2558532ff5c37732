// Two ways to a wallet whose key the app never holds: the person's wallet app, and a demo.
import { Buffer } from 'buffer'

import { globalAlert } from '@/lib/ui/alert'
import { getWalletAppOpener, isDevelopmentHost } from '@/lib/wallet/payments/externalWallet'
import { nacl } from '@/lib/wallet/keys/nacl'
import type { SolanaNetwork } from '@/lib/wallet/payments/rpc'
import { shortenAddress } from '@/lib/wallet/shortenAddress'
import type { StoredWallet } from '@/lib/wallet/storedWallet'
import { askFor } from '@/lib/wallet/payments/walletApp'
import { WalletKey } from '@/lib/wallet/WalletKey'

function agreeToDemo(publicKey: WalletKey): Promise<boolean> {
  const address = publicKey.toBase58()
  const reason = isDevelopmentHost
    ? "Demo mode: this is the generic development host. A build of Kesro's own reaches the real wallet adapter."
    : 'Demo mode: no wallet app can be reached from here. Nothing is signed or paid.'
  const message = [
    'Kesro wants to connect to your Solana wallet and authorize you to sign transactions.',
    `Address: ${shortenAddress(address)}`,
    `(${reason})`,
  ]
  return new Promise((resolve) => {
    const buttons = [
      { text: 'Decline', style: 'cancel' as const, onPress: () => resolve(false) },
      { text: 'Authorize & Connect', onPress: () => resolve(true) },
    ]
    globalAlert('🔐 Authorize Kesro', message.join('\n\n'), buttons, undefined, () =>
      resolve(false),
    )
  })
}

/** Null when the person declines the demo. A wallet app's refusal is an error. */
export async function connectWallet(chain: SolanaNetwork): Promise<StoredWallet | null> {
  const open = getWalletAppOpener()
  if (!open) {
    const publicKey = new WalletKey(nacl.sign.keyPair().publicKey)
    if (!(await agreeToDemo(publicKey))) return null
    return { publicKey, kind: 'demo', authToken: null }
  }
  const { accounts, auth_token: authToken } = await open((wallet) =>
    wallet.authorize(askFor(chain)),
  )
  const address = accounts[0]!.address as string
  const publicKey = new WalletKey(Buffer.from(address, 'base64'))
  return { publicKey, kind: 'external', authToken: authToken || null }
}

/** Tells the wallet app that Kesro no longer speaks for this person. */
export async function disconnectWalletApp(authToken: string): Promise<void> {
  await getWalletAppOpener()?.((wallet) => wallet.deauthorize({ auth_token: authToken }))
}
