/*
 * Checks two entries of a passphrase, encrypts the private key in sight with it and offers the
 * result for copying. The key comes from the parent and is null until it is revealed. A press on
 * the button runs the checks first, and only a complete input starts the task 'seal', whose result
 * appears below the button.
 */
import { useState } from 'react'

import { b58decode } from '@/lib/core/base58'
import { globalAlert } from '@/lib/ui/alert'
import { Button } from '@/lib/ui/Button'
import { Field } from '@/lib/ui/Field'
import { CopyField } from '@/lib/wallet/backup/CopyField'
import { addressOfKey } from '@/lib/wallet/backup/readPrivateKey'
import type { Tasks } from '@/lib/wallet/backup/useTask'
import { exportEncryptedKeystore, MIN_PASSPHRASE } from '@/lib/wallet/keys/keystore'
import { MASKED, SECRET_INPUT } from '@/lib/wallet/secretInput'

interface Props {
  privateKey: string | null
  tasks: Tasks
}

/** Seals the key in sight under a passphrase. */
export function EncryptedBackup({ privateKey, tasks }: Props) {
  const [passphrase, setPassphrase] = useState('')
  const [confirmation, setConfirmation] = useState('')
  const [keystore, setKeystore] = useState<string | null>(null)

  function create() {
    // The first failing check answers alone. Without a key the passphrase is not even looked at,
    // and a short one is reported before a mismatch.
    if (!privateKey) {
      warn('Reveal first', 'Unlock your key before creating a backup.')
    } else if (passphrase.length < MIN_PASSPHRASE) {
      warn('Weak passphrase', 'Use at least 8 characters. Longer is stronger.')
    } else if (passphrase !== confirmation) {
      warn('Mismatch', 'The two passphrases do not match.')
    } else {
      // The key is handed over as it is now, so hiding it during the work does not take it from
      // the running seal.
      tasks.start('seal', () => seal(privateKey))
    }
  }

  async function seal(key: string) {
    try {
      // The address is worked out from the key itself, not taken from the connected wallet: the
      // key in sight may come from an opened backup of another wallet.
      setKeystore(await exportEncryptedKeystore(b58decode(key), addressOfKey(key), passphrase))
    } catch (error) {
      globalAlert('Backup failed', (error as Error).message || 'Unexpected error.')
    }
  }

  return (
    <>
      <Field
        label="Backup passphrase (8+ chars, longer = safer)"
        value={passphrase}
        onChangeText={setPassphrase}
        {...SECRET_INPUT}
        {...MASKED}
      />
      <Field
        label="Confirm passphrase"
        value={confirmation}
        onChangeText={setConfirmation}
        {...SECRET_INPUT}
        {...MASKED}
      />
      <Button
        label="Create Encrypted Backup"
        icon="padlock"
        {...tasks.stateOf('seal')}
        onPress={create}
      />
      {keystore && <CopyField label="Encrypted backup" text={keystore} lines={4} />}
    </>
  )
}

function warn(title: string, message: string) {
  globalAlert(title, message, undefined, 'warning')
}
