/*
 * Lets the person choose the Elder's daily limit from a fixed set of amounts. The choice is not
 * kept here: a press reports the preset through onChoose, and the new limitUsdc that comes back
 * moves both the large amount and the marked radio. onFinish takes no amount, since the caller is
 * the one that holds it.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native'

import { Button } from '@/lib/ui/Button'
import { Notice } from '@/lib/ui/Notice'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { StepPage } from '@/lib/wallet/biometricWizard/StepPage'

/**
 * Whole amounts are shown without decimals and those under 1 with two: 0.5 becomes $0.50 and 5
 * becomes $5. A preset such as 2.5 would read $3 on its button, so above 1 keep to whole numbers.
 * The values are React keys too and may not repeat.
 */
const PRESETS_USDC = [0.25, 0.5, 1, 2, 5]

interface Props {
  elderName: string
  limitUsdc: number
  onChoose: (limitUsdc: number) => void
  onFinish: () => void
}

export function PolicyStep({ elderName, limitUsdc, onChoose, onFinish }: Props) {
  return (
    <StepPage
      icon="shieldTick"
      title={`Set ${elderName}'s Daily Limit`}
      text={`How much can ${elderName} spend on your behalf each day? This covers autonomous bets and tips. You can change it anytime.`}
      footer={<Button label="Finish Setup" icon="tick" onPress={onFinish} />}
    >
      <View>
        <Text style={styles.limit}>${limitUsdc.toFixed(2)}</Text>
        <Text style={styles.unit}>USDC per day</Text>
      </View>
      <View role="radiogroup" aria-label="Daily limit" style={styles.presets}>
        {PRESETS_USDC.map((preset) => {
          // Strict equality holds because the limit is one of these same numbers, passed back
          // unchanged. A limit from elsewhere, such as 0.75, would mark no radio.
          const isChosen = preset === limitUsdc
          return (
            <Pressable
              key={preset}
              role="radio"
              aria-checked={isChosen}
              onPress={() => onChoose(preset)}
              style={[styles.preset, isChosen && styles.chosen]}
            >
              <Text style={[styles.presetText, isChosen && styles.chosenText]}>
                ${preset.toFixed(preset < 1 ? 2 : 0)}
              </Text>
            </Pressable>
          )
        })}
      </View>
      <Notice
        icon="shieldTick"
        text={`${elderName} will never exceed your limit. Every action is logged in the audit trail and you can revoke access instantly.`}
      />
    </StepPage>
  )
}

/**
 * Tabular figures have equal widths, so the large amount keeps its width from $0.25 to $5.00.
 */
const styles = StyleSheet.create({
  limit: {
    color: KESRO_COLORS.gold,
    fontFamily: FONT.bold,
    fontSize: 48,
    fontVariant: ['tabular-nums'],
    lineHeight: 56,
    textAlign: 'center',
  },
  unit: {
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
  presets: { flexDirection: 'row', flexWrap: 'wrap', gap: SP[2] },
  preset: {
    flexGrow: 1,
    minWidth: HIT.min,
    minHeight: HIT.comfortable,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 2,
    borderRadius: RAD.md,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.22)',
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  chosen: { borderColor: KESRO_COLORS.gold, backgroundColor: KESRO_COLORS.gold },
  presetText: {
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 16,
    lineHeight: 22,
  },
  chosenText: { color: KESRO_COLORS.deepBlack },
})
