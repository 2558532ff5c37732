/*
 * Offers the ways into a wallet: biometrics, a new seed phrase, an import on the recover screen,
 * or an outside wallet app. The three actions that run here go through one shared guard, whose
 * busy state also disables the other buttons. Biometrics and the wallet app connect first and then
 * ask a hook whether the wallet state has really changed, which decides whether to leave. The seed
 * phrase takes another road: it is handed over to the backup screen, which opens next.
 */
import { router } from 'expo-router'
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { OnboardingPage } from '@/lib/core/onboarding/OnboardingPage'
import { useRegion } from '@/lib/core/region/RegionProvider'
import { globalAlert } from '@/lib/ui/alert'
import { Arriving } from '@/lib/ui/Arriving'
import { Button } from '@/lib/ui/Button'
import { accentOnBlack } from '@/lib/ui/colors'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { useOneAtATime } from '@/lib/ui/useOneAtATime'
import {
  createPasskeyWallet,
  hasPasskeyWallet,
  reconnectPasskeyWallet,
} from '@/lib/wallet/keys/biometricWallet'
import { connectProblem } from '@/lib/wallet/onboarding/connectProblem'
import { createSeedWallet } from '@/lib/wallet/onboarding/createSeedWallet'
import { IconRow } from '@/lib/wallet/onboarding/IconRow'
import { NetworkPill } from '@/lib/wallet/onboarding/NetworkPill'
import { handOverPhrase } from '@/lib/wallet/onboarding/phraseHandOff'
import { useStoreKey } from '@/lib/wallet/onboarding/useStoreKey'
import { WalletKey } from '@/lib/wallet/WalletKey'
import { useWallet } from '@/lib/wallet/WalletProvider'

/**
 * The icon name doubles as the React key of its row, so no icon may occur twice.
 */
const FEATURES = [
  ['shieldTick', 'Zero personal data collected'],
  ['fingerprint', 'Biometric-secured on your device'],
  ['people', 'Elder Guardian social recovery'],
  ['padlock', 'Military-grade encryption'],
] as const

/** Where the first run begins: four ways to a wallet. */
export default function WalletScreen() {
  const { connect, connectLocal, connectPasskey } = useWallet()
  const { elderColors } = useRegion()
  const storeKey = useStoreKey()
  const leaveIfConnected = useLeaveIfConnected()
  const hasPasskey = useHasPasskeyWallet()
  const [isBusy, run] = useOneAtATime()

  // Connecting needs the public key that creation returns, so the order is fixed. The check for
  // leaving is reached only if both succeeded; an error from either ends in the alert.
  async function createWithBiometrics() {
    try {
      const { publicKey } = await createPasskeyWallet('first-setup')
      await connectPasskey(new WalletKey(publicKey))
      leaveIfConnected()
    } catch (error) {
      const { message } = error as Error
      globalAlert('Passkey Setup Failed', message || 'Biometric authentication failed.')
    }
  }

  async function unlockWithBiometrics() {
    try {
      const wallet = await reconnectPasskeyWallet()
      // No wallet means that the prompt did not finish. That is told apart from an error, which
      // goes to the catch with its own title.
      if (!wallet) {
        globalAlert('Re-unlock Cancelled', 'Biometric authentication did not complete.')
        return
      }
      await connectPasskey(new WalletKey(wallet.publicKey))
      leaveIfConnected()
    } catch (error) {
      const { message } = error as Error
      globalAlert('Re-unlock Failed', message || 'Could not re-unlock your wallet.')
    }
  }

  async function createWithPhrase() {
    // Remembers the step that began last. The seed wallet code reports each name before it runs
    // the step, so in the catch this names the one that failed.
    let step = ''
    function onStep(name: string) {
      step = name
      console.log('[CreateSeedWallet] step:', name)
    }
    // Checked before anything is created, so a missing screen leaves no new wallet behind. It
    // stands outside the try because canShowPhrase turns a failed load into false and does not
    // reject.
    if (!(await canShowPhrase())) {
      globalAlert(
        'Wallet Creation Failed',
        'The next screen could not be loaded. Check your connection and try again.',
      )
      return
    }
    try {
      const phrase = await createSeedWallet({ storeKey, connectLocal, onStep })
      // Null means that the person kept the wallet that is already here, so there is no phrase to
      // show and no error to report.
      if (!phrase) return
      // Without this, a failure in the hand-over or the navigation would be reported under
      // "connectLocal", the last step before it.
      onStep('navigate')
      // Before the navigation, so the phrase is ready when the backup screen opens. It travels
      // through this hand-off and not in the route.
      handOverPhrase(phrase)
      router.navigate('/(onboarding)/backup-phrase')
    } catch (error) {
      const { message, stack } = error as Error
      console.warn(`[CreateSeedWallet] failed at step "${step}":`, error)
      console.warn('[CreateSeedWallet] stack:', stack)
      globalAlert(
        'Wallet Creation Failed',
        `Step "${step}" failed: ${message || error}\n\nNothing is lost. You can try again.`,
      )
    }
  }

  async function connectWalletApp() {
    try {
      await connect()
      // A finished connect does not prove that there is a wallet, so the state is asked and not
      // the call.
      leaveIfConnected()
    } catch (error) {
      globalAlert('Connection Failed', connectProblem(error))
    }
  }

  const accent = accentOnBlack(elderColors.primary)
  return (
    <OnboardingPage
      top={
        <Arriving delay={50} duration={400}>
          <NetworkPill />
        </Arriving>
      }
      icon="wallet"
      title="Your Wallet, Your Identity"
      subtitle={'No email. No phone number. No KYC.\nJust a secure wallet that you control.'}
      footer={
        <>
          <Button
            label={hasPasskey ? 'Re-unlock with Biometrics' : 'Create with Biometrics'}
            busyLabel={hasPasskey ? 'Unlocking...' : 'Creating...'}
            icon="fingerprint"
            busy={isBusy}
            onPress={() => run(hasPasskey ? unlockWithBiometrics : createWithBiometrics)}
            style={isBusy && styles.dimmed}
          />
          <Button
            label="Create with Seed Phrase"
            icon="key"
            kind="secondary"
            disabled={isBusy}
            onPress={() => run(createWithPhrase)}
          />
          <Button
            label="Import Existing Wallet"
            icon="folder"
            kind="quiet"
            disabled={isBusy}
            onPress={() => router.navigate('/(onboarding)/recover')}
          />
          <Button
            label="Connect Phantom / Solflare"
            icon="link"
            kind="quiet"
            small
            disabled={isBusy}
            onPress={() => run(connectWalletApp)}
            style={!isBusy && styles.faint}
          />
        </>
      }
    >
      <View style={styles.features}>
        {FEATURES.map(([icon, text]) => (
          <IconRow key={icon} icon={icon} text={text} color={accent} />
        ))}
      </View>
      <View style={styles.divider}>
        <View style={styles.line} />
        <Text style={styles.dividerText}>Choose your setup</Text>
        <View style={styles.line} />
      </View>
    </OnboardingPage>
  )
}

/** A phrase must not wait for a screen that the network may never bring: it is shown only once. */
function canShowPhrase(): Promise<boolean> {
  // Loading the module here also means that the later navigation finds it already loaded. Either
  // outcome becomes a plain boolean.
  return import('@/lib/wallet/onboarding/BackupPhraseScreen').then(
    () => true,
    () => false,
  )
}

/** Leaves the first run's wallet screens once an action is over, if it has connected a wallet. */
function useLeaveIfConnected() {
  const { publicKey } = useWallet()
  const { isRegionSet } = useRegion()
  // Null until an action has ended; after that, an object with the key from before the action. The
  // wrapper tells "no action yet" from "began without a wallet", and a fresh object each time
  // makes the effect run even if the key inside is the same.
  const [earlier, setEarlier] = useState<{ publicKey: WalletKey | null } | null>(null)

  // After an action the state tells, not the values that the action began with. A declined demo has
  // connected nothing; every connection brings a key object of its own.
  const leave = useEffectEvent((before: WalletKey | null) => {
    // Having begun with null and now holding a key, the screen is left. With null before and null
    // now, nothing was connected and it stays.
    if (publicKey === before) return
    // Replaces this screen, so going back does not return to it. A person whose region is already
    // set skips the rest of the first run and lands on the home tab.
    router.replace(isRegionSet ? '/(tabs)/home' : '/(onboarding)/region')
  })
  useEffect(() => {
    if (earlier) leave(earlier.publicKey)
  }, [earlier])

  // The action keeps the function from the render in which it began, so publicKey here is the key
  // from before the action, even though it is called at the end. The effect then compares it with
  // the current one.
  return () => setEarlier({ publicKey })
}

/**
 * Starts as false, so the button offers to create until the lookup has answered.
 */
function useHasPasskeyWallet(): boolean {
  const [hasPasskey, setHasPasskey] = useState(false)
  useEffect(() => {
    // Cleared on unmount, so that a late answer no longer sets state.
    let isOpen = true
    hasPasskeyWallet().then(
      (isThere) => isOpen && setHasPasskey(isThere),
      // Creating gives the stored wallet back, if there is one.
      () => {},
    )
    return () => {
      isOpen = false
    }
  }, [])
  return hasPasskey
}

const styles = StyleSheet.create({
  dimmed: { opacity: 0.75 },
  faint: { opacity: 0.7 },
  features: { alignSelf: 'center', gap: SP[3] },
  divider: { flexDirection: 'row', alignItems: 'center', gap: SP[3] },
  line: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: 'rgba(255,255,255,0.3)' },
  dividerText: {
    flexShrink: 1,
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.medium,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
})
