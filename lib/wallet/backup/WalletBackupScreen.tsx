import { router } from 'expo-router'
import { useRef } from 'react'
import { KeyboardAvoidingView, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { alpha } from '@/lib/ui/colors'
import { Icon } from '@/lib/ui/Icon'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { RegionalBackdrop } from '@/lib/ui/RegionalBackdrop'
import { HIT, RAD, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { CopyField } from '@/lib/wallet/backup/CopyField'
import { EncryptedBackup } from '@/lib/wallet/backup/EncryptedBackup'
import { PrivateKey } from '@/lib/wallet/backup/PrivateKey'
import { RestoreBackup } from '@/lib/wallet/backup/RestoreBackup'
import { Section } from '@/lib/wallet/backup/Section'
import { useRevealedKey } from '@/lib/wallet/backup/useRevealedKey'
import { useTask } from '@/lib/wallet/backup/useTask'
import { useWallet } from '@/lib/wallet/WalletProvider'

const WARNING = '#FF6B6B'

/** Shows the wallet's keys, seals one into a backup and opens a backup. It stores nothing. */
export default function WalletBackupScreen() {
  const { publicKey, isPasskeyWallet } = useWallet()
  const { top, bottom } = useSafeAreaInsets()
  const revealed = useRevealedKey()
  const tasks = useTask()
  const page = useRef<ScrollView>(null)
  const privateKeyTop = useRef(0)

  async function showOpened(secretKey: Uint8Array) {
    const isShown = await revealed.show(secretKey)
    if (isShown) page.current?.scrollTo({ y: privateKeyTop.current - SP[4] })
    return isShown
  }

  return (
    <View style={styles.screen}>
      <RegionalBackdrop />
      <KeyboardAvoidingView behavior="padding" style={[styles.fill, { paddingTop: top }]}>
        <Header />
        <ScrollView
          ref={page}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.page, { paddingBottom: bottom + SP[6] }]}
        >
          <View style={styles.warning}>
            <Icon name="warningTriangle" size={22} color={WARNING} />
            <Text style={styles.warningText}>
              Anyone with your private key controls this wallet. Never share it, never type it into
              a website, never store it unencrypted. Kesro cannot recover it for you.
            </Text>
          </View>
          <Section title="Public Key">
            <CopyField label="Public key" text={publicKey?.toBase58() ?? null} lines={1} />
          </Section>
          <Section
            title="Private Key"
            note={isPasskeyWallet ? PASSKEY_NOTE : undefined}
            onLayout={(event) => {
              privateKeyTop.current = event.nativeEvent.layout.y
            }}
          >
            <PrivateKey revealed={revealed} tasks={tasks} />
          </Section>
          <Section title="Encrypted Backup" note={BACKUP_NOTE}>
            <EncryptedBackup privateKey={revealed.privateKey} tasks={tasks} />
          </Section>
          <Section title="Restore From Backup">
            <RestoreBackup onOpened={showOpened} tasks={tasks} />
          </Section>
          <Pressable
            role="link"
            onPress={() => router.push('/settings/social-recovery')}
            style={({ pressed }) => [styles.link, pressed && styles.pressed]}
          >
            <Text style={styles.linkText}>
              Lost-device recovery without handling keys → Social Recovery
            </Text>
          </Pressable>
        </ScrollView>
      </KeyboardAvoidingView>
    </View>
  )
}

const PASSKEY_NOTE =
  'This is a passkey wallet, there is no seed phrase by design. This private key is the only exportable secret. Back it up encrypted below, or rely on Social Recovery.'

const BACKUP_NOTE =
  'Produces an encrypted blob you can keep anywhere, your own cloud drive, a note, a file. It is useless without your passphrase. We never put keys on-chain or in a Kesro cloud.'

function Header() {
  return (
    <View style={styles.header}>
      <Pressable
        role="button"
        aria-label="Back"
        onPress={goBack}
        style={({ pressed }) => [styles.back, pressed && styles.pressed]}
      >
        <Icon name="back" />
      </Pressable>
      <Text role="heading" aria-level={1} style={styles.title}>
        Wallet Backup
      </Text>
    </View>
  )
}

// A screen that was opened by its address has nothing behind it.
function goBack() {
  if (router.canGoBack()) router.back()
  else router.replace('/settings')
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: KESRO_COLORS.deepBlack },
  fill: { flex: 1 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SP[1],
    paddingHorizontal: SP[2],
    paddingVertical: SP[1],
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'rgba(255,255,255,0.15)',
  },
  back: {
    width: HIT.comfortable,
    height: HIT.comfortable,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
  title: {
    flexShrink: 1,
    color: KESRO_COLORS.textPrimary,
    fontFamily: FONT.bold,
    fontSize: 22,
    lineHeight: 28,
  },
  page: { gap: SP[4], paddingHorizontal: SP[4], paddingTop: SP[4] },
  warning: {
    flexDirection: 'row',
    gap: SP[3],
    padding: SP[4],
    borderRadius: RAD.lg,
    borderWidth: 1,
    borderColor: alpha(WARNING, 0.4),
    backgroundColor: alpha(WARNING, 0.1),
  },
  warningText: {
    flex: 1,
    color: WARNING,
    fontFamily: FONT.medium,
    fontSize: 15,
    lineHeight: 21,
  },
  link: { minHeight: HIT.comfortable, justifyContent: 'center', paddingHorizontal: SP[4] },
  linkText: {
    color: KESRO_COLORS.gold,
    fontFamily: FONT.medium,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
})
