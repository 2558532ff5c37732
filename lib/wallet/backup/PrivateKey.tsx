/*
 * Offers a button that verifies the person and reveals the wallet's private key, then shows the
 * key with a way to copy and hide it. The key itself lives in the revealed object from the parent,
 * so this component switches between its two views by whether that holds one. A key restored from
 * a backup arrives there as well and is shown here without the button.
 */
import { useMemo } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { globalAlert } from '@/lib/ui/alert'
import { Button } from '@/lib/ui/Button'
import { SP, STATE } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { CopyField } from '@/lib/wallet/backup/CopyField'
import { addressOfKey, readPrivateKey } from '@/lib/wallet/backup/readPrivateKey'
import type { RevealedKey } from '@/lib/wallet/backup/useRevealedKey'
import type { Tasks } from '@/lib/wallet/backup/useTask'
import { shortenAddress } from '@/lib/wallet/shortenAddress'
import { useWallet } from '@/lib/wallet/WalletProvider'

interface Props {
  revealed: RevealedKey
  tasks: Tasks
}

export function PrivateKey({ revealed, tasks }: Props) {
  const { isDemoMode, isPasskeyWallet } = useWallet()

  async function reveal() {
    try {
      const reading = await readPrivateKey(isPasskeyWallet)
      // The person turned the prompt away and knows it, so no alert follows.
      if (reading === 'declined') return
      if (reading === 'missing') {
        globalAlert(
          'Could not unlock',
          'Biometric verification failed or no key on this device.',
          undefined,
          'error',
        )
        return
      }
      // The answer is not needed: show tells the person itself when the app is still in the
      // background, and a screen that was left needs no word.
      await revealed.show(reading)
    } catch (error) {
      globalAlert('Reveal failed', (error as Error).message || 'Unexpected error.')
    }
  }

  if (revealed.privateKey) {
    return (
      <View>
        <CopyField label="Private key" text={revealed.privateKey} />
        <OtherOwner privateKey={revealed.privateKey} />
        <Button label="Hide" kind="quiet" small onPress={revealed.hide} style={styles.hide} />
      </View>
    )
  }
  return (
    <Button
      label="Verify & Reveal"
      busyLabel="Verifying…"
      icon="fingerprint"
      {...tasks.stateOf('reveal')}
      onPress={() => {
        // Asked before the task starts, so a demo wallet never gets to a fingerprint prompt.
        if (isDemoMode) {
          globalAlert('Demo wallet', 'A demo wallet has no exportable private key.')
        } else {
          tasks.start('reveal', reveal)
        }
      }}
    />
  )
}

/** A backup that was opened can hold the key of any wallet. */
function OtherOwner({ privateKey }: { privateKey: string }) {
  const connected = useWallet().publicKey?.toBase58()
  // Kept per key, so that redraws do not derive the address again.
  const address = useMemo(() => addressOfKey(privateKey), [privateKey])
  // An empty address means the text is no wallet's key, and then there is no owner to name.
  if (!address || address === connected) return null
  return (
    <Text style={styles.owner}>
      This key opens the wallet {shortenAddress(address)}, which is not connected here.
    </Text>
  )
}

const styles = StyleSheet.create({
  hide: { alignSelf: 'center' },
  owner: {
    marginTop: SP[2],
    color: STATE.pending.text,
    fontFamily: FONT.medium,
    fontSize: 14,
    lineHeight: 20,
  },
})
