/*
 * Shows which Solana network the wallet is on and switches to the other one when pressed. The
 * network lives in the wallet context, not here: a press asks the context for the change, and the
 * pill gets its new label and dot colour when the context renders it again.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native'

import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { runAction } from '@/lib/ui/runAction'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { useWallet } from '@/lib/wallet/WalletProvider'

/**
 * Keyed by the network value of the wallet context, so a further network needs an entry here
 * before it can be shown. Each entry's other is itself a key of this table, which lets the pill
 * name its target: on devnet the spoken label is "Network: Devnet (Testing). Change to Mainnet".
 */
const FACES = {
  devnet: { label: 'Devnet (Testing)', color: '#FBBF24', other: 'mainnet-beta' },
  'mainnet-beta': { label: 'Mainnet', color: '#10B981', other: 'devnet' },
} as const

export function NetworkPill() {
  const { network, setNetwork } = useWallet()
  const { label, color, other } = FACES[network]

  return (
    <Pressable
      role="button"
      aria-label={`Network: ${label}. Change to ${FACES[other].label}`}
      onPress={() => runAction(() => setNetwork(other))}
      style={({ pressed }) => [styles.target, pressed && styles.pressed]}
    >
      <View style={styles.pill}>
        <View style={[styles.dot, { backgroundColor: color }]} />
        <Text style={styles.label}>{label}</Text>
        <Icon name="swap" size={16} color={KESRO_COLORS.textSecondary} />
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  target: { alignSelf: 'center', minHeight: HIT.min, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[2],
    paddingHorizontal: SP[3],
    paddingVertical: 6,
    borderRadius: RAD.pill,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.16)',
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
  dot: { width: 8, height: 8, borderRadius: 4 },
  label: {
    flexShrink: 1,
    color: 'rgba(255,255,255,0.86)',
    fontFamily: FONT.medium,
    fontSize: 13,
    lineHeight: 18,
  },
})
