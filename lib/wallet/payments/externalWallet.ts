// The person's own wallet app, reached over the Solana mobile wallet adapter.
import type { transact } from '@solana-mobile/mobile-wallet-adapter-protocol'
import Constants, { ExecutionEnvironment } from 'expo-constants'
import { TurboModuleRegistry } from 'react-native'

export type OpenWalletApp = typeof transact

/** The toolkit's generic development host, which has no native code of ours. */
export const isDevelopmentHost = Constants.executionEnvironment === ExecutionEnvironment.StoreClient

/** Opens a session with the wallet app; null where there is no way to reach one. */
export function getWalletAppOpener(): OpenWalletApp | null {
  // Asked for before the protocol is loaded: a module that throws while loading ends the app.
  if (isDevelopmentHost || !TurboModuleRegistry.get('SolanaMobileWalletAdapter')) return null
  const protocol =
    require('@solana-mobile/mobile-wallet-adapter-protocol') as typeof import('@solana-mobile/mobile-wallet-adapter-protocol')
  return protocol.transact
}
