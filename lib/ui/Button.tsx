import { LinearGradient } from 'expo-linear-gradient'
import {
  ActivityIndicator,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { accentOnBlack, alpha, chromeStops, contrastOn, darken } from '@/lib/ui/colors'
import { Icon, type IconName } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { useAction } from '@/lib/ui/useAction'

interface ButtonProps {
  label: string
  /** While a returned promise runs, the button shows progress and takes no second press. */
  onPress: () => unknown
  kind?: 'primary' | 'secondary' | 'quiet' | 'destructive'
  icon?: IconName
  /** For what only a few need. */
  small?: boolean
  /** Stands in for the colour of the person's own region. */
  color?: string
  busy?: boolean
  /** Says beside the progress what is going on. Without it the progress stands alone. */
  busyLabel?: string
  disabled?: boolean
  style?: StyleProp<ViewStyle>
}

// Light enough to be read on every dark ground.
const DESTRUCTIVE_TEXT = '#F87171'

export function Button({
  label,
  onPress,
  kind = 'primary',
  icon,
  small = false,
  color: ownColor,
  busy = false,
  busyLabel,
  disabled = false,
  style,
}: ButtonProps) {
  const { elderColors } = useRegion()
  const primary = ownColor ?? elderColors.primary
  const { run, isRunning } = useAction()
  const isBusy = busy || isRunning
  const doing = isBusy && busyLabel
  const color = {
    primary: contrastOn(primary),
    secondary: accentOnBlack(primary),
    quiet: KESRO_COLORS.textPrimary,
    destructive: DESTRUCTIVE_TEXT,
  }[kind]

  return (
    <Pressable
      role="button"
      aria-label={doing || label}
      aria-busy={isBusy}
      disabled={disabled || isBusy}
      onPress={() => run(onPress)}
      style={({ pressed }) => [
        styles.button,
        small && styles.small,
        kind === 'secondary' && { borderWidth: 1, borderColor: alpha(color, 0.5) },
        pressed && styles.pressed,
        disabled && styles.disabled,
        style,
      ]}
    >
      {kind === 'primary' && <ChromeFace color={primary} />}
      <View
        style={[
          styles.content,
          icon === 'forward' && styles.onward,
          isBusy && !doing && styles.hidden,
        ]}
      >
        {doing && <ActivityIndicator color={color} />}
        {icon && !doing && <Icon name={icon} size={small ? 17 : 20} color={color} />}
        <Text style={[styles.label, small && styles.smallLabel, { color }]}>{doing || label}</Text>
      </View>
      {isBusy && !doing && (
        <View style={styles.progress}>
          <ActivityIndicator color={color} />
        </View>
      )}
    </Pressable>
  )
}

function ChromeFace({ color }: { color: string }) {
  // The bands of the chrome are too light and too dark for one text colour. The rim keeps them
  // whole; under the label they are evened out.
  const ground = contrastOn(color) === KESRO_COLORS.deepBlack ? color : darken(color, 0.35)
  return (
    <View style={styles.face}>
      <LinearGradient {...chromeStops(color)} style={StyleSheet.absoluteFill} />
      <View style={[styles.plate, { backgroundColor: alpha(ground, 0.76) }]} />
    </View>
  )
}

const RIM = 1.5

const styles = StyleSheet.create({
  button: {
    minWidth: HIT.min,
    minHeight: HIT.comfortable,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SP[5],
    paddingVertical: SP[3],
    borderRadius: RAD.lg,
  },
  small: { minHeight: HIT.min, paddingVertical: SP[2] },
  pressed: { opacity: 0.7 },
  disabled: { opacity: 0.4 },
  face: { ...StyleSheet.absoluteFill, overflow: 'hidden', borderRadius: RAD.lg },
  plate: {
    position: 'absolute',
    top: RIM,
    right: RIM,
    bottom: RIM,
    left: RIM,
    borderRadius: RAD.lg - RIM,
  },
  content: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SP[2],
  },
  // The arrow that leads on follows its words.
  onward: { flexDirection: 'row-reverse' },
  hidden: { opacity: 0 },
  label: {
    flexShrink: 1,
    // A browser would keep a long word whole, and let it run out of the button.
    minWidth: 0,
    fontFamily: FONT.semiBold,
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'center',
  },
  smallLabel: { fontFamily: FONT.medium, fontSize: 14, lineHeight: 20 },
  progress: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
})
