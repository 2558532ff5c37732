/*
 * Takes a recovery phrase or a private key, turns it into a keypair, stores it and connects it as
 * the local wallet. The chosen mode picks the wording, the input's properties and the way the
 * keypair is made; from there both roads share the same steps. Storing comes before connecting,
 * and a failure along the way ends as a message under the field with the input left in place.
 * After success the input is emptied and the region step opens.
 */
import { router } from 'expo-router'
import { useState } from 'react'
import { Pressable, StyleSheet, Text, View } from 'react-native'

import { OnboardingPage } from '@/lib/core/onboarding/OnboardingPage'
import { globalAlert } from '@/lib/ui/alert'
import { Button } from '@/lib/ui/Button'
import { Field } from '@/lib/ui/Field'
import { goBack } from '@/lib/ui/goBack'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { useOneAtATime } from '@/lib/ui/useOneAtATime'
import type { WalletKeypair } from '@/lib/wallet/keys/keypair'
import {
  keypairFromMnemonic,
  keypairFromPrivateKey,
  storeMnemonicHash,
  validateMnemonic,
} from '@/lib/wallet/keys/seedWallet'
import { IconRow } from '@/lib/wallet/onboarding/IconRow'
import { useStoreKey } from '@/lib/wallet/onboarding/useStoreKey'
import { MASKED, SECRET_INPUT } from '@/lib/wallet/secretInput'
import { shortenAddress } from '@/lib/wallet/shortenAddress'
import { useWallet } from '@/lib/wallet/WalletProvider'

/**
 * The wording of each mode; done holds the title and the text of the closing alert. A new entry
 * widens Mode by itself, but the radio group lists its modes by hand, and the code elsewhere
 * treats whatever is not "mnemonic" as a private key.
 */
const MODES = {
  mnemonic: {
    name: 'Recovery Phrase',
    icon: 'document',
    label: 'Enter your 12 or 24-word recovery phrase',
    placeholder: 'word1 word2 word3 word4 ...',
    done: ['Wallet Restored', 'Your wallet has been restored.'],
  },
  privateKey: {
    name: 'Private Key',
    icon: 'key',
    label: 'Enter your base58 private key',
    placeholder: 'Paste your base58 private key here',
    done: ['Wallet Imported', 'Your wallet has been imported.'],
  },
} as const

type Mode = keyof typeof MODES

/**
 * Expects trimmed text, since leading or trailing space would add an empty piece to the count. The
 * count is checked before the words, so that eleven words give "You entered 11." and not the
 * vaguer message. These errors are thrown at once, not through the promise, so the call itself
 * must stand inside the caller's try.
 */
function openPhrase(phrase: string): Promise<WalletKeypair> {
  const count = phrase.split(/\s+/).length
  if (count !== 12 && count !== 24) {
    throw new Error(`Enter 12 or 24 words. You entered ${count}.`)
  }
  if (!validateMnemonic(phrase)) {
    throw new Error('Invalid recovery phrase. Check each word carefully.')
  }
  return keypairFromMnemonic(phrase)
}

/** Brings a wallet from elsewhere onto this device. */
export default function RecoverScreen() {
  const { connectLocal } = useWallet()
  const storeKey = useStoreKey()
  const [mode, setMode] = useState<Mode>('mnemonic')
  const [input, setInput] = useState('')
  const [problem, setProblem] = useState('')
  const [isBusy, run] = useOneAtATime()

  // Works with the mode and input of the render in which the button was pressed. The field is
  // read-only while this runs, so the text on screen stays the text being recovered.
  async function recover() {
    setProblem('')
    try {
      const secret = input.trim()
      const isPhrase = mode === 'mnemonic'
      const keypair = isPhrase ? await openPhrase(secret) : keypairFromPrivateKey(secret)
      // False means that this key was not taken. The screen then stops without a message and keeps
      // the input; no hash is written and nothing is connected here.
      if (!(await storeKey(keypair, 'imported'))) return
      // Only a phrase has a hash to keep. It is written before connecting, so a failure here leads
      // to the catch below and the wallet is not connected on a half-finished store.
      if (isPhrase) await storeMnemonicHash(secret)
      await connectLocal(keypair.publicKey)

      // This screen stays under the next one, and must not keep the secret there.
      setInput('')
      const [title, text] = MODES[mode].done
      const address = shortenAddress(keypair.publicKey.toBase58())
      globalAlert(title, `${text}\n\nAddress: ${address}`, undefined, 'success')
      router.navigate('/(onboarding)/region')
    } catch (error) {
      // The messages thrown by openPhrase reach the person as they are. The general sentence
      // appears only for an error whose message is empty.
      setProblem((error as Error).message || 'Recovery failed. Please check your input.')
    }
  }

  const { label, placeholder } = MODES[mode]
  return (
    <OnboardingPage
      icon="refresh"
      title="Recover Your Wallet"
      subtitle="Enter your recovery phrase or private key to restore your wallet."
      footer={
        <>
          <Button
            label="Recover Wallet"
            busyLabel="Recovering..."
            icon="download"
            busy={isBusy}
            disabled={isBusy || !input.trim()}
            onPress={() => run(recover)}
          />
          <Button
            label="Back to Wallet Setup"
            icon="back"
            kind="quiet"
            disabled={isBusy}
            onPress={() => goBack('/(onboarding)/wallet')}
          />
        </>
      }
    >
      <View role="radiogroup" style={styles.modes}>
        {(['mnemonic', 'privateKey'] as const).map((one) => (
          <ModeButton
            key={one}
            mode={one}
            isActive={one === mode}
            onPress={() => {
              // The typed text is kept when the mode changes, but a problem reported for the old
              // mode no longer applies. The field is keyed by the mode, so it is mounted anew with
              // the other set of input properties.
              setMode(one)
              setProblem('')
            }}
          />
        ))}
      </View>
      <Field
        key={mode}
        label={label}
        placeholder={placeholder}
        value={input}
        error={problem}
        readOnly={isBusy}
        onChangeText={(text) => {
          // A message speaks about the text that was tried, so the first change to it takes the
          // message away.
          setInput(text)
          setProblem('')
        }}
        {...SECRET_INPUT}
        {...(mode === 'mnemonic' ? PHRASE_INPUT : MASKED)}
      />
      <View style={styles.promise}>
        <IconRow
          icon="shieldTick"
          text="Your keys are encrypted and stored only on this device. Kesro never sends your private key to any server."
          color={KESRO_COLORS.gold}
        />
      </View>
    </OnboardingPage>
  )
}

interface ModeButtonProps {
  mode: Mode
  isActive: boolean
  onPress: () => void
}

/**
 * The active button is filled with gold, so its icon and name turn dark to stay readable.
 */
function ModeButton({ mode, isActive, onPress }: ModeButtonProps) {
  const { name, icon } = MODES[mode]
  const color = isActive ? KESRO_COLORS.deepBlack : KESRO_COLORS.textPrimary
  return (
    <Pressable
      role="radio"
      aria-checked={isActive}
      onPress={onPress}
      style={[styles.mode, isActive && styles.active]}
    >
      <Icon name={icon} size={18} color={color} />
      <Text style={[styles.modeName, { color }]}>{name}</Text>
    </Pressable>
  )
}

/**
 * Four lines of 24 give the phrase field 96 points of text, to which the style adds the padding
 * above and below and 2 more. The same count goes to numberOfLines, so the two agree.
 */
const PHRASE_LINES = 4
const LINE_HEIGHT = 24

const styles = StyleSheet.create({
  modes: { flexDirection: 'row', flexWrap: 'wrap', gap: SP[2] },
  mode: {
    flexGrow: 1,
    minHeight: HIT.comfortable,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SP[2],
    paddingHorizontal: SP[3],
    paddingVertical: SP[2],
    borderRadius: RAD.md,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.18)',
  },
  active: { borderColor: KESRO_COLORS.gold, backgroundColor: KESRO_COLORS.gold },
  modeName: { flexShrink: 1, fontFamily: FONT.semiBold, fontSize: 14, lineHeight: 20 },
  phrase: { minHeight: PHRASE_LINES * LINE_HEIGHT + 2 * SP[3] + 2, lineHeight: LINE_HEIGHT },
  promise: {
    padding: SP[4],
    borderRadius: RAD.md,
    backgroundColor: 'rgba(255,255,255,0.06)',
  },
})

/**
 * Has to come after styles, which it reads while the module loads. The screen above may use it all
 * the same, because it reads it only when it renders.
 */
const PHRASE_INPUT = { multiline: true, numberOfLines: PHRASE_LINES, style: styles.phrase }
