/*
 * Shows a new wallet's recovery phrase once and leads on to the region step. The phrase comes
 * through a hand-off that is read at the first render and emptied right after, so a later visit
 * finds nothing and gets the other view, which offers a backup of the private key. Going on
 * without ticking the box first raises a warning. Both views leave through the same function, and
 * the second sends people without a local wallet back to the wallet step.
 */
import { Redirect, router } from 'expo-router'
import { useEffect, useState } from 'react'
import { Pressable, StyleSheet, Text, View } from 'react-native'

import { OnboardingPage } from '@/lib/core/onboarding/OnboardingPage'
import { globalAlert } from '@/lib/ui/alert'
import { Button } from '@/lib/ui/Button'
import { Icon } from '@/lib/ui/Icon'
import { Loading } from '@/lib/ui/Loading'
import { Notice } from '@/lib/ui/Notice'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { IconRow } from '@/lib/wallet/onboarding/IconRow'
import { forgetHandedPhrase, readHandedPhrase } from '@/lib/wallet/onboarding/phraseHandOff'
import { PhraseWords } from '@/lib/wallet/onboarding/PhraseWords'
import { useWallet } from '@/lib/wallet/WalletProvider'

/**
 * `as const` keeps the icon names as literal types. Each icon is also the React key of its row, so
 * none may appear twice.
 */
const TIPS = [
  ['pencil', 'Write these words on paper (NOT a screenshot)'],
  ['padlock', 'Store in a safe, private place'],
  ['crossCircle', 'Never share with anyone, ever'],
  ['people', 'Set up Elder Guardians for extra protection'],
] as const

/** Shows the phrase of the wallet that was just made. There is no second showing. */
export default function BackupPhraseScreen() {
  // Passed as a function, so React calls it for the first render and keeps the result. The words
  // stay on screen after the hand-off is emptied, and go when the screen is unmounted.
  const [phrase] = useState(readHandedPhrase)
  // Effects run after rendering, so the phrase has been read by the time it is forgotten.
  useEffect(forgetHandedPhrase, [])
  return phrase ? <Phrase words={phrase.split(' ')} /> : <PhraseGone />
}

function goOn() {
  router.navigate('/(onboarding)/region')
}

function Phrase({ words }: { words: readonly string[] }) {
  const [isSaved, setIsSaved] = useState(false)

  function askAgain() {
    globalAlert(
      'Are you sure?',
      "If you lose your phone and haven't saved your recovery phrase, your wallet and all funds will be permanently lost. There is no way to recover them.",
      [
        { text: 'Go Back', style: 'cancel' },
        {
          text: "I've Saved It",
          onPress: () => {
            // Ticks the box as well, so someone who comes back to this screen while it is still
            // mounted is not asked again.
            setIsSaved(true)
            goOn()
          },
        },
      ],
    )
  }

  // Continue can be pressed at any time. Before the box is ticked it only looks faint, and the
  // press leads to the warning instead of the next step.
  return (
    <OnboardingPage
      icon="key"
      title="Save Your Recovery Phrase"
      isDense
      subtitle={`Write these ${words.length} words on paper.\nThis is the ONLY way to recover your wallet.`}
      footer={
        <>
          <SavedBox isSaved={isSaved} onPress={() => setIsSaved(!isSaved)} />
          <Button
            label="Continue"
            icon="forward"
            onPress={isSaved ? goOn : askAgain}
            style={!isSaved && styles.early}
          />
        </>
      }
    >
      <Notice
        kind="warning"
        text="Never screenshot or share these words. Anyone with this phrase can access your wallet."
      />
      <PhraseWords words={words} />
      <View style={styles.tips}>
        {TIPS.map(([icon, text]) => (
          <IconRow key={icon} icon={icon} text={text} color={KESRO_COLORS.gold} />
        ))}
      </View>
    </OnboardingPage>
  )
}

/**
 * Holds no state of its own: the parent owns the tick, because the Continue button depends on it
 * too.
 */
function SavedBox({ isSaved, onPress }: { isSaved: boolean; onPress: () => void }) {
  const color = isSaved ? KESRO_COLORS.gold : KESRO_COLORS.textSecondary
  return (
    <Pressable role="checkbox" aria-checked={isSaved} onPress={onPress} style={styles.saved}>
      <View style={[styles.box, { borderColor: color }, isSaved && styles.ticked]}>
        {isSaved && <Icon name="tick" size={18} color={KESRO_COLORS.deepBlack} strokeWidth={2.6} />}
      </View>
      <Text style={[styles.savedText, { color }]}>{"I've written down my recovery phrase"}</Text>
    </Pressable>
  )
}

/** After a reload, or when the app was closed in between, the words are nowhere on this device. */
function PhraseGone() {
  const { loading, isLocalWallet } = useWallet()
  // Has to come before the next check. While the wallet is still loading, `isLocalWallet` may not
  // be settled, and its owner could be sent away.
  if (loading) return <Loading />
  if (!isLocalWallet) return <Redirect href="/(onboarding)/wallet" />

  // The phrase cannot be brought back from here, so the main button leads to the backup of the
  // private key, which restores the same wallet.
  return (
    <OnboardingPage
      icon="key"
      title="Your phrase was shown once"
      subtitle="Your wallet is safe on this device and works as before. Kesro keeps no copy of its recovery phrase, so the words can't be shown again."
      footer={
        <>
          <Button
            label="Back up this wallet"
            icon="padlock"
            onPress={() => router.navigate('/settings/wallet-backup')}
          />
          <Button label="I have the words on paper" kind="quiet" onPress={goOn} />
        </>
      }
    >
      <Text style={styles.advice}>
        Not all 12 words on paper? Back up the private key now. It brings this wallet back if you
        lose your phone.
      </Text>
    </OnboardingPage>
  )
}

/**
 * `flexShrink` in `savedText` lets the sentence wrap beside the box. React Native does not shrink
 * items in a row by default, and it would run past the edge.
 */
const styles = StyleSheet.create({
  tips: { gap: SP[3] },
  saved: { flexDirection: 'row', alignItems: 'center', gap: SP[3], minHeight: HIT.comfortable },
  box: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RAD.xs,
    borderWidth: 2,
  },
  ticked: { backgroundColor: KESRO_COLORS.gold },
  savedText: { flexShrink: 1, fontFamily: FONT.medium, fontSize: 15, lineHeight: 21 },
  early: { opacity: 0.4 },
  advice: {
    color: 'rgba(255,255,255,0.8)',
    fontFamily: FONT.regular,
    fontSize: 16,
    lineHeight: 24,
    textAlign: 'center',
  },
})
