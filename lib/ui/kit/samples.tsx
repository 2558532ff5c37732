/*
 * Holds small demonstrations of the shared widgets, each a component without props that puts one
 * family of widgets side by side in its different states. The exported list pairs them with their
 * headings, and the kit page draws them in that order. Samples that show region colours read them
 * from the region context, so they change along with the page. What can be switched, typed or
 * opened is held in the sample's own state and is lost when the sample is unmounted. Handlers here
 * only wait, do nothing, or change what is on show.
 */
import { Asset } from 'expo-asset'
import { type ComponentType, useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useRegion } from '@/lib/core/region/RegionProvider'
import { REGION_KEYS } from '@/lib/core/region/regions'
import { globalAlert } from '@/lib/ui/alert'
import { Button } from '@/lib/ui/Button'
import { CachedImage } from '@/lib/ui/CachedImage'
import { contrastOn } from '@/lib/ui/colors'
import { ElderAvatar } from '@/lib/ui/ElderAvatar'
import { ElderEmblem } from '@/lib/ui/ElderEmblem'
import { EngravedIcon } from '@/lib/ui/EngravedIcon'
import { ErrorBoundary } from '@/lib/ui/ErrorBoundary'
import { Field } from '@/lib/ui/Field'
import { GlassCard, GlassCardAccent } from '@/lib/ui/GlassCard'
import { GlowButton } from '@/lib/ui/GlowButton'
import { Heading } from '@/lib/ui/Heading'
import { Icon, ICON_NAMES } from '@/lib/ui/Icon'
import { LiquidSurface } from '@/lib/ui/LiquidSurface'
import { Loading } from '@/lib/ui/Loading'
import { Notice } from '@/lib/ui/Notice'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { PremiumGlassCard } from '@/lib/ui/PremiumGlassCard'
import { PremiumToggle } from '@/lib/ui/PremiumToggle'
import { Problem } from '@/lib/ui/Problem'
import { ProgressBar } from '@/lib/ui/ProgressBar'
import { PwaSheet } from '@/lib/ui/PwaSheet'
import { RegionalCloth } from '@/lib/ui/RegionalCloth'
import { useToast } from '@/lib/ui/ToastProvider'
import { GLASS, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'

/**
 * One compound of 28 letters and another nearly as long, so a label that can't wrap or shrink
 * shows it on a narrow screen.
 */
const LONG = 'Geschwindigkeitsbegrenzung für grenzüberschreitende Zahlungen bestätigen'

/**
 * Resolves after 1500 ms and never rejects. A widget that waits for the promise of its onPress has
 * time to show that it is working; each call starts a timer of its own.
 */
const aSecond = () => new Promise((resolve) => setTimeout(resolve, 1500))
/**
 * For samples whose handler is required, or whose state must stay as it is drawn.
 */
const nothing = () => {}

/**
 * The two wide buttons at the top return a promise from their handler; the rest return nothing at
 * once. Busy is shown both ways, with and without words of its own, and here it is set by the
 * prop, so it doesn't end.
 */
function Buttons() {
  return (
    <>
      <Button label="Send 2 SOL" icon="forward" onPress={aSecond} />
      <Button kind="secondary" label="Save a copy" icon="download" onPress={aSecond} />
      <View style={styles.row}>
        <Button kind="quiet" small label="Not now" onPress={nothing} />
        <Button kind="destructive" small label="Delete" onPress={nothing} />
        <Button small disabled label="Disabled" onPress={nothing} />
      </View>
      <Button busy label="Busy" onPress={nothing} />
      <Button busy busyLabel="Sending your tip" label="Send" onPress={nothing} />
      <Button label={LONG} onPress={nothing} />
    </>
  )
}

/**
 * Only the wide button takes the region's colour; the others leave color out and show the widget's
 * default. Small and Large have no onPress at all, which the widget has to accept.
 */
function GlowButtons() {
  const { elderColors } = useRegion()
  return (
    <>
      <View style={styles.row}>
        <GlowButton size="small">Small</GlowButton>
        <GlowButton onPress={aSecond}>Medium</GlowButton>
        <GlowButton size="large">Large</GlowButton>
      </View>
      <GlowButton color={elderColors.primary} onPress={aSecond}>
        {LONG}
      </GlowButton>
      <GlowButton disabled>Disabled</GlowButton>
    </>
  )
}

function Toggles() {
  // One state drives the whole first row as well as Small and Medium, so a press on one of them
  // moves them all together. The remaining three have fixed values: Disabled stays on, and the two
  // Off ones stay off because their handler does nothing.
  const [isOn, setIsOn] = useState(true)
  return (
    <>
      <View style={styles.row}>
        {REGION_KEYS.map((region) => (
          <PremiumToggle
            key={region}
            size="large"
            label={region}
            regionKey={region}
            value={isOn}
            onChange={setIsOn}
          />
        ))}
      </View>
      <View style={styles.row}>
        <PremiumToggle size="small" label="Small" value={isOn} onChange={setIsOn} />
        <PremiumToggle label="Medium" value={isOn} onChange={setIsOn} />
        <PremiumToggle disabled label="Disabled" value onChange={setIsOn} />
        <PremiumToggle label="Off" value={false} onChange={nothing} />
        <PremiumToggle size="large" label="Off, large" value={false} onChange={nothing} />
      </View>
    </>
  )
}

/**
 * The same surface as a square plate, as a round one and around a text. RAD.pill replaces the
 * default radius, and the plates have a fixed size while the labelled one grows with its words.
 * The text's style is an array in which the later entry wins, so the black or white from
 * contrastOn replaces the white of styles.strong: on gold, with a luma of about 0.79, it is black.
 */
function Surfaces() {
  const { elderColors } = useRegion()
  const accent = elderColors.primary
  return (
    <View style={styles.row}>
      <LiquidSurface accent={accent} style={styles.plate}>
        <EngravedIcon Icon="wallet" size={28} />
      </LiquidSurface>
      <LiquidSurface accent={accent} radius={RAD.pill} style={styles.plate}>
        <EngravedIcon Icon="soundBars" size={28} />
      </LiquidSurface>
      <LiquidSurface accent={accent} style={styles.labelled}>
        <Text style={[styles.strong, { color: contrastOn(accent) }]}>Public</Text>
      </LiquidSurface>
    </View>
  )
}

function Cards() {
  const { elderColors } = useRegion()
  // An element is only a description, so this one can stand in all five cards; React mounts
  // separate texts for each.
  const words = (
    <>
      <Text style={styles.strong}>Will it rain in Accra on Sunday?</Text>
      <Text style={styles.text}>Ends in 3 days · 4.2 SOL in the pool</Text>
    </>
  )
  // The first three differ only in glowColor: left out, the region's colour, and transparent.
  // Leaving it out and passing transparent are separate cases, so keep both. The last two cards
  // can be pressed and return the promise of aSecond.
  return (
    <>
      <PremiumGlassCard>{words}</PremiumGlassCard>
      <PremiumGlassCard glowColor={elderColors.primary}>{words}</PremiumGlassCard>
      <PremiumGlassCard glowColor="transparent">{words}</PremiumGlassCard>
      <GlassCard onPress={aSecond}>{words}</GlassCard>
      <GlassCardAccent accentColor={elderColors.primary} onPress={aSecond}>
        {words}
      </GlassCardAccent>
    </>
  )
}

function Fields() {
  // Kept as the typed string and not as a number, so that a half-typed "1." isn't rewritten under
  // the cursor. The other fields are uncontrolled: they keep their own text, and the address only
  // starts from its defaultValue.
  const [amount, setAmount] = useState('1.5')
  return (
    <>
      <Field label="Name" placeholder="What people call you" hint="Everybody can see it." />
      <Field amount label="Amount in SOL" value={amount} onChangeText={setAmount} />
      <Field
        label="Address"
        defaultValue="7xKXtg2CW87d97TXJSDpbD5jBkheTqA83TZRuJosgAsU"
        error="This address belongs to another network. Ask for their Solana address."
      />
      <Field multiline label={LONG} />
    </>
  )
}

/**
 * Toasts come from a hook and need their provider above this sample, while globalAlert is a plain
 * function that could be called outside a component too. Both lists use the same four kinds as
 * keys; that doesn't clash, since keys need to be unique only within one array. The const
 * assertions keep the kinds as literals, where a bare array would widen them to string. The sheet
 * stays mounted and is steered by visible, so both onClose and its own button must set isOpen back
 * to false.
 */
function Messages() {
  const { showToast } = useToast()
  const [isOpen, setIsOpen] = useState(false)
  const { elderColors } = useRegion()
  return (
    <View style={styles.row}>
      {(['success', 'error', 'info', 'warning'] as const).map((kind) => (
        <Button
          key={kind}
          small
          kind="secondary"
          label={`Toast: ${kind}`}
          onPress={() => showToast('Your tip of 0.5 SOL has reached Mama Zurazu.', kind)}
        />
      ))}
      {(['success', 'error', 'info', 'warning'] as const).map((kind) => (
        <Button
          key={kind}
          small
          kind="quiet"
          label={`Alert: ${kind}`}
          onPress={() =>
            globalAlert(
              'Send 2 SOL to Tantie Rose?',
              'It leaves your wallet at once and can’t be called back.',
              [{ text: 'Cancel', style: 'cancel' }, { text: 'Send' }],
              kind,
            )
          }
        />
      ))}
      <Button small label="Sheet" onPress={() => setIsOpen(true)} />
      <PwaSheet
        label="Elder picks"
        visible={isOpen}
        onClose={() => setIsOpen(false)}
        sheetStyle={styles.sheet}
      >
        <Text style={styles.strong}>Elder picks</Text>
        <Text style={styles.text}>Tap beside the sheet, or go back, to close it.</Text>
        <Button color={elderColors.primary} label="Close" onPress={() => setIsOpen(false)} />
      </PwaSheet>
    </View>
  )
}

/**
 * The heading's text stands in braces because a quoted JSX attribute doesn't read \n as a line
 * break; in plain quotes the backslash and the letter would be shown.
 */
function Words() {
  return (
    <>
      <Heading title="Fund Your Wallet" text={'Start small.\nYou can add more at any time.'} />
      <ProgressBar label="Download" share={0.4} />
      <Notice text="You can change this later in Settings." />
      <Notice kind="warning" text="Anyone with these words can access your wallet." />
    </>
  )
}

function Places() {
  // Goes to true and never back, so a boundary that draws its children again meets the same error
  // until this sample is mounted anew. The button only sets the state: an error boundary catches
  // what is thrown while drawing, not what is thrown in a press handler.
  const [isBroken, setIsBroken] = useState(false)
  return (
    <>
      <Loading label="Finding stations" />
      <Problem text="The stations could not be loaded. Check your connection." onRetry={nothing} />
      <Button small kind="secondary" label="Break a part" onPress={() => setIsBroken(true)} />
      <ErrorBoundary label="Station list">{isBroken && <Broken />}</ErrorBoundary>
    </>
  )
}

/**
 * Must be drawn as an element inside the boundary. Called as a function, it would throw while
 * Places itself is drawn, outside that boundary.
 */
function Broken(): never {
  throw new Error('stations is not iterable')
}

/**
 * Three ways for a picture to arrive: as a packed module, by that module's address, and from an
 * address on the device itself, where the fallback shows if nothing answers. The third avatar has
 * no picture: avatar is set after the spread, so it overrides the elder's own, and the copy leaves
 * the shared activeElder untouched. The copy also has its own id, so it can't be taken for the
 * real elder.
 */
function Pictures() {
  const { activeElder, elderColors } = useRegion()
  // The bundler resolves this path while building, so it has to remain a literal string.
  const packed = require('@/assets/icons/icon.png')
  return (
    <>
      <View style={styles.row}>
        <CachedImage source={packed} style={styles.picture} />
        <CachedImage source={{ uri: Asset.fromModule(packed).uri }} style={styles.picture} />
        <CachedImage
          source={{ uri: 'https://127.0.0.1:9/gone.png' }}
          style={styles.picture}
          fallback={
            <View style={[styles.picture, styles.missing]}>
              <Icon name="soundBars" color={KESRO_COLORS.textSecondary} />
            </View>
          }
        />
      </View>
      <View style={[styles.row, styles.named]}>
        <ElderAvatar elder={activeElder} size={72} />
        <ElderAvatar elder={activeElder} size={72} showGlow showName />
        <ElderAvatar
          elder={{ ...activeElder, id: `${activeElder.id}-bare`, avatar: undefined }}
          size={72}
        />
        <ElderEmblem elder={activeElder} size={72} icon="key" />
      </View>
      <View style={styles.cloth}>
        <RegionalCloth regionKey={activeElder.region} primaryColor={elderColors.primary} />
      </View>
      <View style={styles.row}>
        {ICON_NAMES.map((name) => (
          <Icon key={name} name={name} />
        ))}
      </View>
    </>
  )
}

/**
 * The order here is the order on the page. The names serve as headings and as React keys, so each
 * must be unique. The entries are components and not elements, which gives every sample its own
 * hooks and state once the page mounts it. A new sample is shown only when it is listed here.
 */
export const SAMPLES: readonly (readonly [name: string, Sample: ComponentType])[] = [
  ['Buttons', Buttons],
  ['Glow buttons', GlowButtons],
  ['Toggles', Toggles],
  ['Surfaces', Surfaces],
  ['Cards', Cards],
  ['Fields', Fields],
  ['Messages', Messages],
  ['Words', Words],
  ['Loading and problems', Places],
  ['Pictures', Pictures],
]

/**
 * The samples above may refer to this constant because they read it when drawn, after the module
 * has run. In sheet and missing the shared glass style is spread first, so that the entries after
 * it win; the sheet's lower corners are square for that reason.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: SP[4] },
  plate: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center' },
  labelled: { minHeight: 48, justifyContent: 'center', paddingHorizontal: SP[6] },
  strong: {
    alignSelf: 'flex-start',
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.semiBold,
    fontSize: 17,
    lineHeight: 24,
  },
  text: {
    alignSelf: 'flex-start',
    color: KESRO_COLORS.textSecondary,
    fontFamily: FONT.regular,
    fontSize: 15,
    lineHeight: 22,
  },
  sheet: {
    ...GLASS.elevated,
    borderBottomLeftRadius: 0,
    borderBottomRightRadius: 0,
    gap: SP[4],
    padding: SP[6],
  },
  picture: { width: 72, height: 72, borderRadius: RAD.md },
  missing: { ...GLASS.card, alignItems: 'center', justifyContent: 'center' },
  named: { paddingBottom: SP[5] },
  cloth: { height: 160, overflow: 'hidden', borderRadius: RAD.lg },
})
