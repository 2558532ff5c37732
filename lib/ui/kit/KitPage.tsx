/*
 * Draws one scrolling page of samples on black, with controls at the top that change region,
 * reading direction and text size. Region and language live in the region context: a press calls
 * setRegion, and the new elder, colours and direction come back through useRegion to the page and
 * to the samples that read it. The samples are a list of names and components, each drawn under
 * its own heading. Two docked buttons lie outside the scroll view and answer with a toast, so the
 * page needs both the region and the toast provider above it.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native'

import { ELDERS } from '@/lib/core/region/elders'
import { useRegion } from '@/lib/core/region/RegionProvider'
import { accentOnBlack } from '@/lib/ui/colors'
import { DockFab } from '@/lib/ui/DockFab'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { EngravedIcon } from '@/lib/ui/EngravedIcon'
import { SAMPLES } from '@/lib/ui/kit/samples'
import { LiquidSurface } from '@/lib/ui/LiquidSurface'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { PremiumToggle } from '@/lib/ui/PremiumToggle'
import { RegionalBackdrop } from '@/lib/ui/RegionalBackdrop'
import { useToast } from '@/lib/ui/ToastProvider'
import { SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

/**
 * Switching to right to left means choosing this language; switching back chooses English,
 * whatever language was active before.
 */
const ARABIC = 'ar'

/** Every shared widget in its states, in the colours and the reading direction that you choose. */
export function KitPage() {
  const { activeElder, activeLanguage, elderColors, setRegion } = useRegion()
  const { showToast } = useToast()
  // The switch keeps no state of its own. It follows the active language, so it is also right when
  // the language was changed elsewhere.
  const isRightToLeft = activeLanguage.rtl

  return (
    <View style={styles.screen}>
      <RegionalBackdrop />
      <ScrollView contentContainerStyle={styles.page}>
        <Text role="heading" style={styles.title}>
          Kesro kit
        </Text>
        <View style={styles.regions}>
          {ELDERS.map((elder) => (
            <Pressable
              key={elder.id}
              role="button"
              aria-label={elder.region}
              onPress={() => setRegion(elder.region, activeLanguage.code)}
            >
              <ElderAvatar elder={elder} size={52} showGlow={elder.id === activeElder.id} />
            </Pressable>
          ))}
        </View>
        <SwitchRow
          label="Right to left"
          value={isRightToLeft}
          onChange={(isOn) => setRegion(activeElder.region, isOn ? ARABIC : 'en')}
        />
        <LargeTextRow />

        {SAMPLES.map(([name, Sample]) => (
          <Section key={name} name={name} color={accentOnBlack(elderColors.primary)}>
            <Sample />
          </Section>
        ))}
      </ScrollView>

      {(['left', 'right'] as const).map((side) => (
        <DockFab
          key={side}
          side={side}
          bottom={24}
          label={side === 'left' ? 'News' : 'Filters'}
          onPress={() => showToast(`The ${side} one was pressed.`, 'success')}
        >
          <LiquidSurface accent={elderColors.primary} radius={28} style={styles.fab}>
            <EngravedIcon Icon={side === 'left' ? 'document' : 'swap'} size={24} />
          </LiquidSurface>
        </DockFab>
      ))}
    </View>
  )
}

/**
 * The colour has to be readable on black already. The page passes it through accentOnBlack, which
 * turns the navy #002366 into #4675cd and leaves gold as it is.
 */
function Section({ name, color, children }: { name: string; color: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text role="heading" style={[styles.sectionName, { color }]}>
        {name}
      </Text>
      {children}
    </View>
  )
}

interface SwitchRowProps {
  label: string
  value: boolean
  onChange: (isOn: boolean) => void
}

/**
 * Holds no value: the caller owns it and must pass the new one back after onChange. The label is
 * given twice, once as visible text and once to the toggle itself.
 */
function SwitchRow({ label, value, onChange }: SwitchRowProps) {
  const { activeElder } = useRegion()
  return (
    <View style={styles.row}>
      <Text style={styles.rowLabel}>{label}</Text>
      <PremiumToggle
        label={label}
        value={value}
        onChange={onChange}
        regionKey={activeElder.region}
      />
    </View>
  )
}

/** Mobile browsers only. A phone has this in its own settings. */
function LargeTextRow() {
  const [isLarge, setIsLarge] = useState(false)
  // Runs on mount too, so the page starts at an explicit 100%. Where there is no document, as on a
  // phone, style is undefined and the optional call does nothing.
  useEffect(() => {
    const { style } = globalThis.document?.documentElement ?? {}
    style?.setProperty('text-size-adjust', isLarge ? '200%' : '100%')
  }, [isLarge])
  return <SwitchRow label="Text at 200 %" value={isLarge} onChange={setIsLarge} />
}

/**
 * The docked buttons are 56 high with a bottom of 24, 80 in all, so the padding of 120 lets the
 * last sample scroll clear of them. Their radius of 28 is half of 56, which makes them round.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: KESRO_COLORS.deepBlack },
  page: { padding: SP[5], paddingBottom: 120, gap: SP[4] },
  title: {
    alignSelf: 'flex-start',
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.bold,
    fontSize: 30,
    lineHeight: 38,
  },
  regions: { flexDirection: 'row', flexWrap: 'wrap', gap: SP[3] },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: SP[4] },
  rowLabel: {
    flexShrink: 1,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.regular,
    fontSize: 16,
    lineHeight: 23,
  },
  section: { gap: SP[4], paddingTop: SP[6] },
  sectionName: { alignSelf: 'flex-start', fontFamily: FONT.semiBold, fontSize: 20, lineHeight: 28 },
  fab: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center' },
})
