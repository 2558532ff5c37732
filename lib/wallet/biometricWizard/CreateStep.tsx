/*
 * Shows the creation step in one of two forms, chosen by the address alone. While it is empty
 * there is a button that starts the creation and a line that tells of progress; once it is filled,
 * the address and the choice to fund or skip. The component keeps no state, so its caller must
 * hold the address and the busy flag.
 */
import { StyleSheet, Text, View } from 'react-native'

import { Button } from '@/lib/ui/Button'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { StepPage } from '@/lib/wallet/biometricWizard/StepPage'
import { keepFromTranslators } from '@/lib/wallet/keepFromTranslators'

interface Props {
  elderName: string
  /** Empty until the wallet is there. */
  address: string
  isBusy: boolean
  create: () => void
  onBack: () => void
  onFund: () => void
  onSkip: () => void
}

export function CreateStep(props: Props) {
  const { elderName, address, isBusy, create, onBack, onFund, onSkip } = props

  // The address can arrive while isBusy is still true, since useCreateWallet sets it before it
  // connects the wallet. This form therefore reads only the address, and it offers no way back.
  if (address) {
    return (
      <StepPage
        icon="tick"
        iconColor={KESRO_COLORS.truth}
        title="Your Wallet Is Ready"
        text={`${elderName} has set up your protection. Your wallet address:`}
        footer={
          <>
            <Button label="Fund My Wallet" icon="wallet" onPress={onFund} />
            <Button label="Skip Funding for Now" kind="quiet" onPress={onSkip} />
          </>
        }
      >
        <View ref={keepFromTranslators} style={styles.address}>
          <Text selectable adjustsFontSizeToFit numberOfLines={2} style={styles.addressText}>
            {address}
          </Text>
        </View>
      </StepPage>
    )
  }

  // The Text stays mounted when idle, because a live region is announced when its content changes.
  // Its minHeight of 24 is one line, so nothing moves when the words appear.
  return (
    <StepPage
      icon="fingerprint"
      title="Create Your Wallet"
      text="Tap the button below and confirm with your face or fingerprint. This takes just a moment."
      footer={
        <>
          <Button
            label="Create My Wallet"
            busyLabel="Creating..."
            icon="fingerprint"
            busy={isBusy}
            onPress={create}
            style={isBusy && styles.dimmed}
          />
          <Button label="Go Back" kind="quiet" onPress={onBack} />
        </>
      }
    >
      <Text aria-live="polite" style={styles.doing}>
        {isBusy && `${elderName} is setting up your protection...`}
      </Text>
    </StepPage>
  )
}

const styles = StyleSheet.create({
  dimmed: { opacity: 0.7 },
  doing: {
    minHeight: 24,
    color: KESRO_COLORS.gold,
    fontFamily: FONT.regular,
    fontSize: 16,
    fontStyle: 'italic',
    lineHeight: 24,
    textAlign: 'center',
  },
  address: {
    padding: SP[4],
    borderRadius: RAD.md,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.18)',
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  addressText: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: 'monospace',
    fontSize: 15,
    lineHeight: 23,
    textAlign: 'center',
    writingDirection: 'ltr',
  },
})
