/*
 * Lets the chosen Elder greet the newcomer and explain that a face or fingerprint replaces written
 * words. It keeps no state; its one button hands control back to the wizard.
 */
import { StyleSheet } from 'react-native'

import type { Elder } from '@/lib/core/region/elders'
import { Button } from '@/lib/ui/Button'
import { ElderEmblem } from '@/lib/ui/ElderEmblem'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { SP } from '@/lib/ui/tokens'
import { StepPage } from '@/lib/wallet/biometricWizard/StepPage'

interface Props {
  elder: Elder
  onContinue: () => void
}

export function IntroStep({ elder, onContinue }: Props) {
  // The emblem fills the place where StepPage would draw its disc, so no icon is passed to the
  // page; the one here belongs to ElderEmblem.
  return (
    <StepPage
      emblem={<ElderEmblem elder={elder} size={148} icon="person" />}
      title={elder.name}
      titleStyle={styles.name}
      text={`"Welcome to your Kesro wallet. I am ${elder.name}. I will guide you.\n\nUnlike other apps, you will not write down any words.\nYour face or fingerprint is your key. Let me show you."`}
      textStyle={styles.narration}
      footer={<Button label="Continue" icon="forward" onPress={onContinue} />}
    />
  )
}

const styles = StyleSheet.create({
  name: { marginBottom: SP[2], color: KESRO_COLORS.gold },
  narration: {
    color: KESRO_COLORS.textPrimary,
    fontSize: 18,
    fontStyle: 'italic',
    lineHeight: 27,
  },
})
