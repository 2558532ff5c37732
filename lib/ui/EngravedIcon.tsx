import { type ComponentType, useContext } from 'react'
import { StyleSheet, View } from 'react-native'

import { Icon as KitIcon, type IconName } from '@/lib/ui/Icon'
import { DarkSurface } from '@/lib/ui/LiquidSurface'

interface Drawing {
  size: number
  color: string
  strokeWidth: number
}

interface EngravedIconProps {
  /** An icon's name, or a drawing of its own. */
  Icon: IconName | ComponentType<Drawing>
  size?: number
  strokeWidth?: number
  groove?: string
  highlight?: string
  /** How far the lit lower edge stands out. */
  depth?: number
}

const ENGRAVING = { groove: 'rgba(0,0,0,0.5)', highlight: 'rgba(255,255,255,0.42)' }
const INLAY = { groove: 'rgba(255,255,255,0.9)', highlight: 'rgba(0,0,0,0.5)' }

/** An icon that looks cut into the surface beneath it. */
export function EngravedIcon({
  Icon,
  size = 20,
  strokeWidth = 2.4,
  groove,
  highlight,
  depth = 1,
}: EngravedIconProps) {
  // A dark groove can't be seen in dark metal: there it is inlaid with light.
  const inks = useContext(DarkSurface) ? INLAY : ENGRAVING
  const draw = (color: string) => {
    const look = { size, color, strokeWidth }
    return typeof Icon === 'string' ? <KitIcon name={Icon} {...look} /> : <Icon {...look} />
  }
  return (
    <View aria-hidden style={{ width: size, height: size + depth }}>
      <View style={[styles.copy, { top: depth }]}>{draw(highlight ?? inks.highlight)}</View>
      <View style={[styles.copy, { top: 0 }]}>{draw(groove ?? inks.groove)}</View>
    </View>
  )
}

const styles = StyleSheet.create({ copy: { position: 'absolute', left: 0 } })
