import { deriveAndStoreEvmKey } from '@/lib/wallet/keys/evmKey'
import {
  generateMnemonic,
  keypairFromMnemonic,
  storeMnemonicHash,
} from '@/lib/wallet/keys/seedWallet'
import type { StoreKey } from '@/lib/wallet/onboarding/useStoreKey'
import type { WalletKey } from '@/lib/wallet/WalletKey'

const PHRASE_BITS = 128

// The phrase of a try that failed. Its wallet may be stored already, so the next try goes on with
// it: another phrase would leave a wallet behind whose words nobody has seen.
let unfinished: string | null = null

interface Steps {
  storeKey: StoreKey
  connectLocal: (publicKey: WalletKey) => Promise<void>
  /** Hears the name of each step before it runs. */
  onStep: (name: string) => void
}

/** The phrase of the new wallet; null when the person keeps the one that is already here. */
export async function createSeedWallet({ storeKey, connectLocal, onStep }: Steps) {
  onStep('generateMnemonic')
  const phrase = (unfinished ??= generateMnemonic(PHRASE_BITS))

  onStep('keypairFromMnemonic')
  const keypair = await keypairFromMnemonic(phrase)

  onStep('storeKeypair')
  if (!(await storeKey(keypair, 'generated'))) {
    unfinished = null
    return null
  }

  onStep('storeMnemonicHash')
  await storeMnemonicHash(phrase)

  onStep('deriveAndStoreEvmKey')
  try {
    const { address } = await deriveAndStoreEvmKey(phrase)
    console.log('[CreateSeedWallet] EVM address:', address)
  } catch (error) {
    console.warn('[CreateSeedWallet] EVM derivation failed:', (error as Error).message)
  }

  onStep('connectLocal')
  await connectLocal(keypair.publicKey)
  unfinished = null
  return phrase
}
