/*
 * Takes a pasted keystore and its passphrase, decrypts them and passes the secret key to the
 * parent, which shows it. The button checks that both fields are filled before the task 'open'
 * starts. Nothing here keeps the decrypted key.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { globalAlert } from '@/lib/ui/alert'
import { Button } from '@/lib/ui/Button'
import { Field } from '@/lib/ui/Field'
import type { Tasks } from '@/lib/wallet/backup/useTask'
import { importEncryptedKeystore } from '@/lib/wallet/keys/keystore'
import { MASKED, SECRET_INPUT } from '@/lib/wallet/secretInput'

interface Props {
  /** Shows the key that was inside. False when nobody is there to see it. */
  onOpened: (secretKey: Uint8Array) => Promise<boolean>
  tasks: Tasks
}

export function RestoreBackup({ onOpened, tasks }: Props) {
  const [keystore, setKeystore] = useState('')
  const [passphrase, setPassphrase] = useState('')

  function decrypt() {
    // Trimming serves this check alone. The keystore goes on as pasted, and a passphrase of spaces
    // counts as one, since spaces may belong to it.
    if (keystore.trim() && passphrase) {
      tasks.start('open', open)
    } else {
      globalAlert('Missing input', 'Paste the keystore and its passphrase.', undefined, 'warning')
    }
  }

  async function open() {
    try {
      // Decrypts first, then shows. On false the key is not in sight, so the message below, which
      // says it is shown above, must not appear.
      if (!(await onOpened(await importEncryptedKeystore(keystore, passphrase)))) return
      globalAlert(
        'Backup decrypted',
        'Key material recovered and shown above. Import this private key into your wallet to use it.',
        undefined,
        'success',
      )
    } catch (error) {
      // Catches a failed decryption as well as a failure to show the key. The error's own message
      // goes first, the fixed text fills in for an empty one.
      globalAlert(
        'Restore failed',
        (error as Error).message || 'Wrong passphrase or corrupt backup.',
      )
    }
  }

  return (
    <>
      <Field
        label="Paste your encrypted keystore here"
        value={keystore}
        onChangeText={setKeystore}
        multiline
        numberOfLines={4}
        {...SECRET_INPUT}
        style={styles.keystore}
      />
      <Field
        label="Backup passphrase"
        value={passphrase}
        onChangeText={setPassphrase}
        {...SECRET_INPUT}
        {...MASKED}
      />
      <Button
        label="Decrypt Backup"
        kind="secondary"
        icon="openPadlock"
        {...tasks.stateOf('open')}
        onPress={decrypt}
      />
    </>
  )
}

const styles = StyleSheet.create({
  keystore: { height: 112, fontFamily: 'monospace', fontSize: 16, lineHeight: 21 },
})
