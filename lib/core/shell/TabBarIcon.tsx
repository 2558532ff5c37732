/*
 * Draws the icon of one tab with a short line beneath it, and exports the grey that the tab bar
 * also uses for its labels. Focus changes the colour and the stroke of the icon and fills the line
 * with a gradient.
 */
import { LinearGradient } from 'expo-linear-gradient'
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'

import { chromeStops } from '@/lib/ui/colors'
import { Icon } from '@/lib/ui/Icon'

/**
 * Partial, so that a route without an entry gives undefined and draws no icon.
 */
const ICONS: Partial<Record<string, ComponentProps<typeof Icon>['name']>> = {
  home: 'house',
  radio: 'soundBars',
  markets: 'shopFront',
  ai: 'sparkles',
  profile: 'person',
}

/** The palette's muted white, raised until small labels can be read outdoors. */
export const UNFOCUSED = 'rgba(255, 255, 255, 0.5)'

interface TabBarIconProps {
  /** The tab's route name. */
  name: string
  focused: boolean
  accent: string
}

export function TabBarIcon({ name, focused, accent }: TabBarIconProps) {
  const icon = ICONS[name]
  // Without focus the line is still there, empty and of the same size, so the icon doesn't move
  // when the tab opens.
  return (
    <View style={styles.stack}>
      {icon && (
        <Icon
          name={icon}
          size={23}
          color={focused ? accent : UNFOCUSED}
          strokeWidth={focused ? 2.4 : 1.8}
        />
      )}
      {focused ? (
        <LinearGradient
          {...chromeStops(accent)}
          start={LEFT}
          end={RIGHT}
          style={styles.underline}
        />
      ) : (
        <View style={styles.underline} />
      )}
    </View>
  )
}

/**
 * Outside the component, so each render passes the same two objects.
 */
const LEFT = { x: 0, y: 0 }
const RIGHT = { x: 1, y: 0 }

const styles = StyleSheet.create({
  stack: { alignItems: 'center', gap: 4 },
  underline: { width: 16, height: 3, borderRadius: 1.5 },
})
