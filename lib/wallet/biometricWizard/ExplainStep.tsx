/*
 * Tells the person, before a wallet is made, that the device takes the place of a written key.
 * StepPage lays out the heading and the two buttons, and the rows between them are drawn from a
 * fixed table. It keeps no state: both buttons only call back to the wizard.
 */
import { StyleSheet, Text, View } from 'react-native'

import { Button } from '@/lib/ui/Button'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { GLASS, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { StepPage } from '@/lib/wallet/biometricWizard/StepPage'

const NO = '#F87171'
const YES = '#34D399'

/**
 * Each row is icon, colour and words. The words are also the React key, so they must differ from
 * row to row; as const keeps the icon names as literals instead of widening them to string.
 */
const FACTS = [
  ['crossCircle', NO, 'Kesro cannot access your wallet'],
  ['tickCircle', YES, 'Only your device can'],
  ['shieldTick', YES, 'Nothing to write down or lose'],
] as const

interface Props {
  onContinue: () => void
  onBack: () => void
}

export function ExplainStep({ onContinue, onBack }: Props) {
  return (
    <StepPage
      icon="fingerprint"
      title="Your Device Is Your Key"
      text="Your wallet is protected by your device's biometric sensor. Only you can open it, even Kesro cannot access your funds."
      footer={
        <>
          <Button label="I Understand" onPress={onContinue} />
          <Button label="Go Back" kind="quiet" onPress={onBack} />
        </>
      }
    >
      <View style={styles.facts}>
        {FACTS.map(([icon, color, text]) => (
          <View key={text} style={styles.fact}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <Icon name={icon} size={24} color={color} />
            <Text style={styles.text}>{text}</Text>
          </View>
        ))}
      </View>
    </StepPage>
  )
}

/**
 * Half of it is the corner radius, 4 for 8, which makes the square a circle.
 */
const DOT_SIZE = 8

const styles = StyleSheet.create({
  facts: { ...GLASS.card, gap: SP[4], padding: SP[4] },
  fact: { flexDirection: 'row', alignItems: 'center', gap: SP[2] },
  dot: { width: DOT_SIZE, height: DOT_SIZE, borderRadius: DOT_SIZE / 2 },
  text: {
    flex: 1,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.medium,
    fontSize: 15,
    lineHeight: 22,
  },
})
