/*
 * Saves a keypair on the device and, where the key of another wallet stands in the way, lets the
 * person decide which one stays. The returned function tries to store, and a refusal that names
 * the other wallet leads to the dialog. Only a yes brings another try, which names that wallet as
 * the one to replace. The dialog's third button leads to the old wallet or its backup, and counts
 * as a no.
 */
import { router } from 'expo-router'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { globalAlert } from '@/lib/ui/alert'
import type { WalletKeypair } from '@/lib/wallet/keys/keypair'
import { OtherWalletStoredError, storeKeypair, type WalletType } from '@/lib/wallet/keys/seedWallet'
import { shortenAddress } from '@/lib/wallet/shortenAddress'
import { WalletKey } from '@/lib/wallet/WalletKey'
import { useWallet } from '@/lib/wallet/WalletProvider'

/** False when the person would rather keep the wallet that this device already holds. */
export type StoreKey = (keypair: WalletKeypair, type: WalletType) => Promise<boolean>

/** Stores a wallet's key, and asks first where that costs the key of another wallet. */
export function useStoreKey(): StoreKey {
  const { publicKey, connectLocal } = useWallet()
  const { isRegionSet } = useRegion()

  async function open(address: string) {
    await connectLocal(new WalletKey(address))
    router.replace(isRegionSet ? '/(tabs)/home' : '/(onboarding)/region')
  }

  function agreeToLose(address: string): Promise<boolean> {
    const isOpen = publicKey?.toBase58() === address
    return new Promise((resolve) => {
      // May run more than once without harm, since a promise holds to its first answer.
      const keep = () => resolve(false)
      const keepAnd = (text: string, next: () => unknown) => ({
        text,
        // The answer comes before the navigation, so the caller has its false without waiting for
        // the other screen.
        onPress: () => {
          keep()
          return next()
        },
      })
      globalAlert(
        'Replace your other wallet?',
        `This device holds the key to the wallet ${shortenAddress(address)}. The new wallet would take its place.\n\nUnless you have its recovery phrase or its private key on paper, all the money in it would be lost for good.`,
        [
          { text: 'Replace it', style: 'destructive', onPress: () => resolve(true) },
          { text: 'Cancel', style: 'cancel', onPress: keep },
          isOpen
            ? keepAnd('Back it up first', () => router.navigate('/settings/wallet-backup'))
            : keepAnd('Open that wallet', () => open(address)),
        ],
        'warning',
        keep,
      )
    })
  }

  return async (keypair, type) => {
    // Consent covers one address. If the next try reports a different wallet, the person is asked
    // again about that one.
    let replaces: string | undefined
    for (;;) {
      try {
        await storeKeypair(keypair, type, { replaces })
        return true
      } catch (error) {
        if (!(error instanceof OtherWalletStoredError)) throw error
        if (!(await agreeToLose(error.address))) return false
        replaces = error.address
      }
    }
  }
}
