/*
 * Draws the onboarding page that explains guardians, with a numbered slot for each of the five.
 * Both buttons run the same function and lead to the home tab, and nothing is stored on the way.
 */
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { OnboardingPage } from '@/lib/core/onboarding/OnboardingPage'
import { Button } from '@/lib/ui/Button'
import { Icon } from '@/lib/ui/Icon'
import { Notice } from '@/lib/ui/Notice'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

/**
 * Each number is both the list key and the label of a slot. The subtitle says "5 trusted people"
 * and "3 of 5" in fixed words, so a longer or shorter list needs new words there.
 */
const GUARDIANS = [1, 2, 3, 4, 5]

/**
 * Replaces this page in the history, so going back from home doesn't return to it.
 */
const enter = () => router.replace('/(tabs)/home')

/** What guardians are. People name theirs in the settings, once they are at home here. */
export default function GuardiansScreen() {
  return (
    <OnboardingPage
      isDense
      icon="shieldTick"
      title="Elder Guardian Protection"
      subtitle="Choose 5 trusted people who can help recover your wallet if you lose access. 3 of 5 must approve."
      footer={
        <>
          <Button label="Enter Kesro" onPress={enter} />
          <Button label="Set Up Later" kind="quiet" onPress={enter} />
        </>
      }
    >
      <View role="list" style={styles.slots}>
        {GUARDIANS.map((number) => (
          <View key={number} role="listitem" style={styles.slot}>
            <Icon name="personAdd" size={22} color={KESRO_COLORS.textSecondary} />
            <Text style={styles.name}>Guardian {number}</Text>
            <Text style={styles.hint}>Tap to add</Text>
          </View>
        ))}
      </View>
      <Notice text="Guardians can be Kesro users, family, or friends with Solana wallets. You can change them later in Settings." />
    </OnboardingPage>
  )
}

/**
 * In a slot the name grows and pushes the hint to the far end. When large letters leave too little
 * room, the hint wraps onto a line below instead of being squeezed.
 */
const styles = StyleSheet.create({
  slots: { gap: SP[2] },
  slot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: SP[3],
    paddingHorizontal: SP[4],
    paddingVertical: SP[3],
    borderRadius: RAD.md,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'rgba(255,255,255,0.3)',
    backgroundColor: 'rgba(0,0,0,0.35)',
  },
  name: {
    flexGrow: 1,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.medium,
    fontSize: 16,
    lineHeight: 22,
  },
  hint: {
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 14,
    lineHeight: 20,
  },
})
