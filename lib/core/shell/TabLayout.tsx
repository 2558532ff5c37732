import { Tabs } from 'expo-router'
import { StyleSheet, Text, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { TabBarIcon, UNFOCUSED } from '@/lib/core/shell/TabBarIcon'
import { accentOnBlack } from '@/lib/ui/colors'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { FONT } from '@/lib/ui/type'

const BAR_HEIGHT = 70

// The width of a fifth of a small phone holds the longest label up to this size.
const LARGEST_LABEL = 1.5

// The open tab is never darker than the grey of the others.
const BESIDE_GREY = 6

const TABS = [
  ['home', 'Home'],
  ['radio', 'Media'],
  ['markets', 'Markets'],
  ['ai', 'AI'],
  ['profile', 'Profile'],
] as const

export default function TabLayout() {
  const accent = accentOnBlack(useRegion().elderColors.primary, BESIDE_GREY)
  const { bottom } = useSafeAreaInsets()

  return (
    <Tabs
      detachInactiveScreens={false}
      screenOptions={({ route, navigation }) => ({
        headerShown: false,
        freezeOnBlur: false,
        sceneStyle: navigation.isFocused() ? undefined : styles.hiddenScene,
        tabBarActiveTintColor: accent,
        tabBarInactiveTintColor: UNFOCUSED,
        // Beside the icon, as wide windows would have it, leaves a phone's column too little room.
        tabBarLabelPosition: 'below-icon',
        tabBarStyle: [styles.bar, { height: BAR_HEIGHT + bottom, paddingBottom: bottom }],
        tabBarItemStyle: styles.item,
        tabBarIconStyle: styles.icon,
        tabBarIcon: ({ focused }) => (
          <TabBarIcon name={route.name} focused={focused} accent={accent} />
        ),
        tabBarLabel: ({ color, children }) => (
          <Text
            maxFontSizeMultiplier={LARGEST_LABEL}
            numberOfLines={1}
            style={[styles.label, { color }]}
          >
            {children}
          </Text>
        ),
      })}
    >
      {TABS.map(([name, title]) => (
        <Tabs.Screen key={name} name={name} options={{ title }} />
      ))}
    </Tabs>
  )
}

const styles = StyleSheet.create({
  // Or the keyboard of a browser would walk through tabs that nobody sees.
  hiddenScene: { visibility: 'hidden' } as ViewStyle,
  bar: {
    backgroundColor: KESRO_COLORS.deepBlack,
    borderColor: 'rgba(255, 255, 255, 0.12)',
  },
  item: { paddingTop: 4 },
  icon: { width: 44, height: 34 },
  // Over the padding of the tab: large letters need all of its width.
  label: {
    maxWidth: '150%',
    marginHorizontal: -5,
    fontFamily: FONT.medium,
    fontSize: 11,
    lineHeight: 15,
  },
})
