import { StyleSheet, View } from 'react-native'

import type { Elder } from '@/lib/core/region/elders'
import { Button } from '@/lib/ui/Button'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { StepPage } from '@/lib/wallet/biometricWizard/StepPage'

interface Props {
  elder: Elder
  onContinue: () => void
}

export function IntroStep({ elder, onContinue }: Props) {
  return (
    <StepPage
      emblem={
        <View style={styles.portrait}>
          <ElderAvatar elder={elder} size={148} showGlow />
          <View style={styles.badge}>
            <Icon name="person" size={24} color={KESRO_COLORS.gold} />
          </View>
        </View>
      }
      title={elder.name}
      titleColor={KESRO_COLORS.gold}
      isNarrated
      text={`"Welcome to your Kesro wallet. I am ${elder.name}. I will guide you.\n\nUnlike other apps, you will not write down any words.\nYour face or fingerprint is your key. Let me show you."`}
      footer={<Button label="Continue" icon="forward" onPress={onContinue} />}
    />
  )
}

const BADGE_SIZE = 46

const styles = StyleSheet.create({
  portrait: { alignSelf: 'center' },
  badge: {
    position: 'absolute',
    end: -4,
    bottom: -2,
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: BADGE_SIZE / 2,
    borderWidth: 1,
    borderColor: 'rgba(255,215,0,0.5)',
    backgroundColor: '#14100A',
  },
})
