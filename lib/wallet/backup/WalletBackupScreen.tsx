/*
 * Puts together the sections for the public key, the private key, making a backup and restoring
 * one. They share a single revealed key: the private key section shows it, the backup section
 * seals it, and restoring replaces it with the key from the opened backup. That key disappears
 * when the screen loses focus or the app goes to the background. The sections also share one set
 * of tasks, in which each names its own: 'reveal', 'seal' and 'open'.
 */
import { router } from 'expo-router'
import { useRef } from 'react'
import { Pressable, type ScrollView, StyleSheet, Text } from 'react-native'

import { Notice } from '@/lib/ui/Notice'
import { Page } from '@/lib/ui/Page'
import { KESRO_COLORS } from '@/lib/ui/palette'
import { TitleBar } from '@/lib/ui/TitleBar'
import { HIT, SP } from '@/lib/ui/tokens'
import { FONT } from '@/lib/ui/type'
import { CopyField } from '@/lib/wallet/backup/CopyField'
import { EncryptedBackup } from '@/lib/wallet/backup/EncryptedBackup'
import { PrivateKey } from '@/lib/wallet/backup/PrivateKey'
import { RestoreBackup } from '@/lib/wallet/backup/RestoreBackup'
import { Section } from '@/lib/wallet/backup/Section'
import { useRevealedKey } from '@/lib/wallet/backup/useRevealedKey'
import { useTask } from '@/lib/wallet/backup/useTask'
import { useWallet } from '@/lib/wallet/WalletProvider'

/** Shows the wallet's keys, seals one into a backup and opens a backup. It stores nothing. */
export default function WalletBackupScreen() {
  const { publicKey, isPasskeyWallet } = useWallet()
  const revealed = useRevealedKey()
  const tasks = useTask()
  const page = useRef<ScrollView>(null)
  // A ref, because a new position matters to the next scroll and not to the drawing. It is 0 until
  // the first layout.
  const privateKeyTop = useRef(0)

  // Restoring happens at the lower end of the page, while the key appears further up. Without the
  // scroll the person might not see that anything came of it.
  async function showOpened(secretKey: Uint8Array) {
    const isShown = await revealed.show(secretKey)
    // Stops SP[4] above the section: with its top at 400, the page scrolls to 400 less that space.
    if (isShown) page.current?.scrollTo({ y: privateKeyTop.current - SP[4] })
    // RestoreBackup reports success only on true, so a key that stayed hidden is not announced as
    // shown.
    return isShown
  }

  return (
    <Page
      ref={page}
      header={<TitleBar title="Wallet Backup" home="/settings" />}
      style={styles.sections}
    >
      <Notice
        kind="warning"
        text="Anyone with your private key controls this wallet. Never share it, never type it into a website, never store it unencrypted. Kesro cannot recover it for you."
      />
      <Section title="Public Key">
        <CopyField label="Public key" text={publicKey?.toBase58() ?? null} lines={1} />
      </Section>
      <Section
        title="Private Key"
        note={isPasskeyWallet ? PASSKEY_NOTE : undefined}
        onLayout={(event) => {
          // Measured again whenever the layout changes, for instance when the text above wraps
          // differently. The value counts from the parent's top, so it fits scrollTo as long as
          // the section lies directly in the scrolled content.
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
    </Page>
  )
}

/**
 * Declared below the component that uses it, which works because the component runs after the
 * whole module has been evaluated.
 */
const PASSKEY_NOTE =
  'This is a passkey wallet, there is no seed phrase by design. This private key is the only exportable secret. Back it up encrypted below, or rely on Social Recovery.'

const BACKUP_NOTE =
  'Produces an encrypted blob you can keep anywhere, your own cloud drive, a note, a file. It is useless without your passphrase. We never put keys on-chain or in a Kesro cloud.'

const styles = StyleSheet.create({
  sections: { gap: SP[4] },
  pressed: { opacity: 0.6 },
  link: { minHeight: HIT.comfortable, justifyContent: 'center', paddingHorizontal: SP[4] },
  linkText: {
    color: KESRO_COLORS.gold,
    fontFamily: FONT.medium,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
})
