// The account on EVM chains that belongs to a recovery phrase made on this device.
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { keccak_256 } from '@noble/hashes/sha3.js'
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js'
import { HDKey } from '@scure/bip32'

import { settings } from '@/lib/core/settings'
import { deleteItemAsync, getItemAsync } from '@/lib/core/storeInTime'
import {
  checkStore,
  giveUpKeys,
  inTurn,
  type KeySlot,
  openHeldKey,
  putKey,
  readHeldKeys,
} from '@/lib/wallet/keys/keySlot'
import { mnemonicToSeed } from '@/lib/wallet/keys/seedWallet'

const SLOT: KeySlot = {
  sealed: 'kesro_evm_encrypted_sk',
  address: 'kesro_evm_address',
  earlier: 'kesro_evm_earlier_keys_v1',
  // The lock differs by address, so a key opens only for its own. Lower case lets every spelling
  // of the address open it. With another label, keys that are already sealed would stay shut.
  lockFor: (address) => settings.evmSealLabel + address.toLowerCase(),
}

export interface EvmAccount {
  address: string
  privateKey: `0x${string}`
}

/**
 * The usual path of Ethereum wallets. Another path gives another address for the same phrase.
 */
const EVM_PATH = "m/44'/60'/0'/0/0"

/** Capital letters carry a checksum: a mistyped address no longer matches its own spelling. */
function toAddress(publicKey: Uint8Array): string {
  // The first of the 65 bytes only marks the format and is left out. The last 20 bytes of the hash
  // become 40 digits.
  const digits = bytesToHex(keccak_256(publicKey.subarray(1)).subarray(-20))
  const checksum = bytesToHex(keccak_256(utf8ToBytes(digits)))
  // A letter turns into a capital where the hash of the small spelling has 8 to f at the same
  // place. In 0xf39F the first f met a lower digit and stays small, the second met 8 or more.
  const spelt = [...digits].map((digit, i) => (checksum[i]! >= '8' ? digit.toUpperCase() : digit))
  return `0x${spelt.join('')}`
}

export async function deriveEvmFromMnemonic(phrase: string): Promise<EvmAccount> {
  const seed = await mnemonicToSeed(phrase)
  const { privateKey } = HDKey.fromMasterSeed(seed).derive(EVM_PATH)
  // The key is derived by now, so the seed need not stay in memory.
  seed.fill(0)
  if (!privateKey) throw new Error('The recovery phrase gave no EVM private key')
  // `false` asks for the uncompressed form, which `toAddress` relies on.
  const address = toAddress(secp256k1.getPublicKey(privateKey, false))
  return { address, privateKey: `0x${bytesToHex(privateKey)}` }
}

export async function deriveAndStoreEvmKey(phrase: string): Promise<EvmAccount> {
  const account = await deriveEvmFromMnemonic(phrase)
  await storeEvmKey(account.privateKey, account.address)
  return account
}

/** The key of an earlier account stays beside the new one: coins may still arrive there. */
export function storeEvmKey(privateKey: string, address: string): Promise<void> {
  return inTurn(async () => {
    const digits = privateKey.replace(/^0x/i, '')
    // Checked before the store is touched, so malformed text leaves the present key alone.
    if (!/^[0-9a-f]{64}$/i.test(digits)) throw new Error('An EVM private key has 64 hex digits')
    await checkStore()
    // Read before `putKey` overwrites the place: this list is what saves the present key.
    const held = await readHeldKeys(SLOT)
    await putKey(SLOT, held, address, hexToBytes(digits))
    // Matters when the same address is stored again: its older copy is then superfluous. A failure
    // is ignored because the new key is already in place and only a spare copy remains.
    await giveUpKeys(SLOT, held, [address]).catch(() => {})
  })
}

/**
 * Null covers no address, no key that opens for it, and a store that throws.
 */
export async function retrieveEvmKey(): Promise<`0x${string}` | null> {
  try {
    const address = await getItemAsync(SLOT.address)
    const privateKey = address ? await openHeldKey(SLOT, address) : null
    return privateKey && `0x${bytesToHex(privateKey)}`
  } catch {
    return null
  }
}

export function retrieveEvmAddress(): Promise<string | null> {
  return getItemAsync(SLOT.address)
}

export async function hasEvmKey(): Promise<boolean> {
  return !!(await retrieveEvmAddress())
}

/**
 * Takes the earlier keys as well. The queue keeps a `storeEvmKey` from writing between the
 * deletions.
 */
export function clearEvmKey(): Promise<void> {
  return inTurn(async () => {
    await deleteItemAsync(SLOT.sealed)
    await deleteItemAsync(SLOT.address)
    await deleteItemAsync(SLOT.earlier)
  })
}
