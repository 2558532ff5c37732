import { confirmIdentity } from '@/lib/wallet/keys/biometricSensor'
import { checkBiometricSupport, getPasskeyKeypair } from '@/lib/wallet/keys/biometricWallet'
import { keypairFromPrivateKey, retrieveKeypair } from '@/lib/wallet/keys/seedWallet'

/** `declined`: the person turned the fingerprint prompt away. `missing`: no key came of it. */
type Reading = Uint8Array | 'declined' | 'missing'

/** A device without a fingerprint on record has nothing to ask for, and gives the key at once. */
export async function readPrivateKey(isPasskeyWallet: boolean): Promise<Reading> {
  if (isPasskeyWallet) return (await getPasskeyKeypair())?.secretKey ?? 'missing'

  const { isEnrolled } = await checkBiometricSupport()
  if (isEnrolled && !(await confirmIdentity('Verify to reveal your private key'))) return 'declined'
  return (await retrieveKeypair())?.secretKey ?? 'missing'
}

/** Empty for what is no wallet's key. */
export function addressOfKey(privateKey: string): string {
  try {
    return keypairFromPrivateKey(privateKey).publicKey.toBase58()
  } catch {
    return ''
  }
}
