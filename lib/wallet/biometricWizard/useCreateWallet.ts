/*
 * Takes a creation through its order: check the sensor, make or find the wallet, publish its
 * address, then connect it. Problems end in a dialog, except a cancel, which ends quietly. The
 * address stays empty until a wallet was returned.
 */
import { router } from 'expo-router'
import { useState } from 'react'

import { globalAlert } from '@/lib/ui/alert'
import { useOneAtATime } from '@/lib/ui/useOneAtATime'
import { checkBiometricSupport, createPasskeyWallet } from '@/lib/wallet/keys/biometricWallet'
import { WalletKey } from '@/lib/wallet/WalletKey'
import { useWallet } from '@/lib/wallet/WalletProvider'

const TITLE = 'Biometrics Required'

async function isReady(): Promise<boolean> {
  const { hasHardware, isEnrolled } = await checkBiometricSupport()
  if (!hasHardware) {
    // No setting helps here: a browser, or a phone without a sensor.
    globalAlert(
      TITLE,
      'Kesro finds no fingerprint or face sensor here. You can make a wallet with a recovery phrase instead.',
      [
        { text: 'Other ways to a wallet', onPress: () => router.push('/(onboarding)/wallet') },
        { text: 'Cancel', style: 'cancel' },
      ],
    )
  } else if (!isEnrolled) {
    globalAlert(TITLE, 'Set up Face ID or fingerprint in your device settings first.')
  }
  // False without hardware as well, because checkBiometricSupport reports no enrolment there.
  return isEnrolled
}

/** Makes the biometric wallet, or finds the one that this phone has, and connects it. */
export function useCreateWallet() {
  const { publicKey, connectPasskey } = useWallet()
  const [isBusy, run] = useOneAtATime()
  const [address, setAddress] = useState('')

  async function create() {
    try {
      if (!(await isReady())) return
      const wallet = await createPasskeyWallet(publicKey?.toBase58() ?? 'first-setup')
      setAddress(wallet.publicKey)
      await connectPasskey(new WalletKey(wallet.publicKey))
    } catch (error) {
      const { message } = error as Error
      // A cancel is the person's own answer and needs no dialog. It is known only by this word in
      // the message that createPasskeyWallet rejects with, so the two must change together.
      if (message?.includes('cancelled')) return
      globalAlert('Wallet Error', message || 'Could not create wallet.')
    }
  }

  return { address, isBusy, create: () => run(create) }
}
