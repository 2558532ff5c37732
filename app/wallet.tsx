import { Redirect, router } from 'expo-router'

import { comingSoon } from '@/lib/ui/comingSoon'
import { useWallet } from '@/lib/wallet/WalletProvider'

const WalletHub = comingSoon({
  name: 'Wallet',
  does: 'See what you have, receive money, send it and swap it.',
})

/**
 * In the browser the first-run wallet screen has this address too. Whoever reloads there has no
 * wallet yet, and goes on with the first run.
 */
export default function Wallet() {
  const { loading, connected } = useWallet()
  if (router.canGoBack() || connected) return <WalletHub />
  return loading ? null : <Redirect href="/(onboarding)/wallet" />
}
