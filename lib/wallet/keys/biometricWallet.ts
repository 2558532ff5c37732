// The wallet without a recovery phrase ("passkey wallet" on screen): its key is derived again from
// two stored secrets after each look at the fingerprint, and kept nowhere.
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, concatBytes, utf8ToBytes } from '@noble/hashes/utils.js'

import { WHEN_UNLOCKED } from '@/lib/core/secureStore'
import { settings } from '@/lib/core/settings'
import { deleteItemAsync, getItemAsync } from '@/lib/core/storeInTime'
import {
  confirmIdentity,
  hasHardware,
  isEnrolled,
  supportedTypes,
} from '@/lib/wallet/keys/biometricSensor'
import { keypairFromSeed, type WalletKeypair } from '@/lib/wallet/keys/keypair'
import { checkStore, inTurn, writeAndCheck } from '@/lib/wallet/keys/keySlot'
import { nacl } from '@/lib/wallet/keys/nacl'

/**
 * Wallets already on phones lie under these names. Rename one and its value reads as missing, so
 * the wallet seems to be gone.
 */
const SALT = 'kesro_passkey_salt_v1'
const DEVICE_ID = 'kesro_passkey_device_id_v1'
const USER_ID = 'kesro_passkey_user_id'
const ADDRESS = 'kesro_passkey_pubkey'
const CREATED_AT = 'kesro_passkey_created_at'

const TO_CREATE = 'Confirm your identity to create your wallet'
const TO_SIGN = 'Confirm to sign this transaction'

export interface PasskeyWalletInfo {
  publicKey: string
  /** Milliseconds since the epoch. */
  createdAt: number
}

export interface BiometricSupport {
  hasHardware: boolean
  isEnrolled: boolean
  biometricTypes: number[]
}

/**
 * Each question waits for a yes to the one before. Without a sensor, enrolment is not looked up
 * and counts as false, and the list of types stays empty.
 */
export async function checkBiometricSupport(): Promise<BiometricSupport> {
  const hasSensor = await hasHardware()
  const hasCredential = hasSensor && (await isEnrolled())
  return {
    hasHardware: hasSensor,
    isEnrolled: hasCredential,
    biometricTypes: hasCredential ? await supportedTypes() : [],
  }
}

/**
 * Both hashes are deterministic: salt and label give a hex text, and that text with the user id
 * and "01" gives the 32 bytes of the seed. Change the label, a colon or the ending and the same
 * secrets lead to another address.
 */
export function deriveKeypairFromSalt(salt: string, userId: string): WalletKeypair {
  const saltHash = bytesToHex(sha256(utf8ToBytes(`${salt}:${settings.passkeyLabel}`)))
  return keypairFromSeed(sha256(utf8ToBytes(`${saltHash}:${userId}:01`)))
}

/**
 * Half a record counts as none, so a creation that stopped before its last write is taken up again
 * by the next one.
 */
async function readInfo(): Promise<PasskeyWalletInfo | null> {
  const publicKey = await getItemAsync(ADDRESS)
  const createdAt = await getItemAsync(CREATED_AT)
  return publicKey && createdAt ? { publicKey, createdAt: Number(createdAt) } : null
}

async function readSecrets(): Promise<[salt: string, userId: string] | null> {
  const salt = await getItemAsync(SALT)
  const userId = await getItemAsync(USER_ID)
  return salt && userId ? [salt, userId] : null
}

/**
 * What is stored wins over anything new. A creation that broke off after the salt was written goes
 * on with that salt and so arrives at the same address.
 */
async function readOrMake(key: string, make: () => Uint8Array): Promise<string> {
  const stored = await getItemAsync(key)
  if (stored) return stored
  const made = bytesToHex(make())
  await writeAndCheck(key, made, { keychainAccessible: WHEN_UNLOCKED })
  return made
}

/**
 * Checks and prompt come before the queue, so a refusal writes nothing. A wallet that is already
 * there is returned as it is, and `hint` then has no effect.
 */
export async function createPasskeyWallet(hint = ''): Promise<PasskeyWalletInfo> {
  const support = await checkBiometricSupport()
  if (!support.hasHardware) {
    throw new Error(
      'This device does not have biometric hardware. Please use a device with Face ID or fingerprint support.',
    )
  }
  if (!support.isEnrolled) {
    throw new Error(
      'No biometric credentials enrolled on this device. Set up Face ID or fingerprint in your device settings, then return here to create your wallet.',
    )
  }
  if (!(await confirmIdentity(TO_CREATE))) {
    throw new Error('Authentication cancelled. Your wallet was not created.')
  }

  // In turn: a second creation at the same time would put another salt under the first one's wallet.
  return inTurn(async () => {
    // Has to come before the reads below: if a stored salt only seemed to be missing, `readOrMake`
    // would write a new one over it.
    await checkStore()
    const existing = await readInfo()
    if (existing) return existing

    // The 32 random bytes make the salt differ even for equal hints. An empty hint adds no bytes.
    const salt = await readOrMake(SALT, () =>
      sha256(concatBytes(nacl.randomBytes(32), utf8ToBytes(hint))),
    )
    // 16 bytes, kept as 32 hex digits. The same text is written under `USER_ID` below, and that
    // copy is the one `readSecrets` uses for signing.
    const deviceId = await readOrMake(DEVICE_ID, () => nacl.randomBytes(16))
    const publicKey = deriveKeypairFromSalt(salt, deviceId).publicKey.toBase58()
    const createdAt = Date.now()
    // The user id first: once address and time are there, the wallet counts as complete.
    await writeAndCheck(USER_ID, deviceId)
    await writeAndCheck(ADDRESS, publicKey)
    await writeAndCheck(CREATED_AT, String(createdAt))
    return { publicKey, createdAt }
  })
}

/**
 * The prompt appears only if there is a wallet to reconnect. Null stands for both cases, no wallet
 * and no confirmation.
 */
export async function reconnectPasskeyWallet(): Promise<PasskeyWalletInfo | null> {
  const info = await readInfo()
  return info && (await confirmIdentity(TO_SIGN)) ? info : null
}

/**
 * Secrets are looked up first, so a device without them shows no prompt. The key pair is derived
 * only after the confirmation.
 */
export async function getPasskeyKeypair(): Promise<WalletKeypair | null> {
  const secrets = await readSecrets()
  return secrets && (await confirmIdentity(TO_SIGN)) ? deriveKeypairFromSalt(...secrets) : null
}

/**
 * Unlike `getPasskeyKeypair` this asks first and throws instead of returning null, with one
 * message for a declined prompt and another for missing secrets. The result is the 64 bytes of the
 * signature without the message.
 */
export async function signWithPasskey(message: Uint8Array): Promise<Uint8Array> {
  if (!(await confirmIdentity(TO_SIGN))) {
    throw new Error('Authentication required to sign transactions.')
  }
  const secrets = await readSecrets()
  if (!secrets) {
    throw new Error(
      'Wallet data missing from this device. Use your recovery contacts to restore access.',
    )
  }
  return nacl.sign.detached(message, deriveKeypairFromSalt(...secrets).secretKey)
}

export function getPasskeyPublicKey(): Promise<string | null> {
  return getItemAsync(ADDRESS)
}

export async function hasPasskeyWallet(): Promise<boolean> {
  return !!(await getPasskeyPublicKey())
}

/**
 * If this stops midway, the salt is still there and a new creation leads back to the same address.
 * After a full run the device id remains, but a fresh salt gives another address.
 */
export function clearPasskeyWallet(): Promise<void> {
  return inTurn(async () => {
    // The salt last: an address whose salt is gone would take money that nobody can move.
    for (const key of [ADDRESS, CREATED_AT, USER_ID, SALT]) await deleteItemAsync(key)
  })
}
