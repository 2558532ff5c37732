/*
 * Offers ways to put money into the new wallet, or to leave that for later. The rows come from a
 * fixed table, and pressing one of them opens the profile tab, while the footer calls onSkip and
 * leaves the next move to the wizard. Nothing is paid or read from the chain here. Besides its
 * props it takes only the region's colours, for the row icons.
 */
import { router } from 'expo-router'
import { Pressable, StyleSheet, Text, View } from 'react-native'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { accentOnBlack } from '@/lib/ui/colors'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { GLASS, HIT, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { StepPage } from '@/lib/wallet/biometricWizard/StepPage'

/**
 * Icon, label and description, in the order in which the map below takes them apart. The label is
 * the React key and must be unique. A new row needs no other change, but it would open the same
 * route as the rest.
 */
const WAYS = [
  ['shopFront', 'Buy with Local Currency', 'Noones P2P, M-Pesa, OPay, GCash & more'],
  ['swap', 'Swap Stablecoins', 'Jupiter DEX, USDC or USDT to SOL'],
  ['people', 'Receive from a Friend', 'Share your address or QR code'],
] as const

export function FundStep({ onSkip }: { onSkip: () => void }) {
  const { elderColors } = useRegion()

  return (
    <StepPage
      icon="wallet"
      title="Fund Your Wallet"
      text={
        'Start small, even $1 or $2 is enough to explore.\nYou can add more anytime from your profile.'
      }
      footer={
        <Pressable
          role="button"
          onPress={onSkip}
          style={({ pressed }) => [styles.skip, pressed && styles.pressed]}
        >
          <Text style={styles.skipText}>{"Skip, I'll fund later"}</Text>
        </Pressable>
      }
    >
      <View style={styles.ways}>
        {WAYS.map(([icon, label, description]) => (
          <Pressable
            key={label}
            role="button"
            onPress={() => router.push('/(tabs)/profile')}
            style={({ pressed }) => [styles.way, pressed && styles.pressed]}
          >
            <Icon name={icon} size={26} color={accentOnBlack(elderColors.primary)} />
            <View style={styles.texts}>
              <Text style={styles.label}>{label}</Text>
              <Text style={styles.description}>{description}</Text>
            </View>
            <Icon name="chevron" size={20} color={KESRO_COLORS.textSecondary} />
          </Pressable>
        ))}
      </View>
    </StepPage>
  )
}

/**
 * The rows and the skip control set minHeight, not height, so that larger system text makes them
 * grow instead of being cut.
 */
const styles = StyleSheet.create({
  ways: { gap: SP[2] },
  way: {
    ...GLASS.card,
    minHeight: HIT.large,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[3],
    paddingHorizontal: SP[4],
    paddingVertical: SP[3],
  },
  pressed: { opacity: 0.6 },
  texts: { flex: 1 },
  label: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 16,
    lineHeight: 22,
  },
  description: {
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 14,
    lineHeight: 20,
  },
  skip: { minHeight: HIT.comfortable, alignItems: 'center', justifyContent: 'center' },
  skipText: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.medium,
    fontSize: 16,
    lineHeight: 22,
    textDecorationLine: 'underline',
  },
})
