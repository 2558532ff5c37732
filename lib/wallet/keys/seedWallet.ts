// The wallet whose key lives on this device, made from a recovery phrase or imported.
import { hmac } from '@noble/hashes/hmac.js'
import { sha256, sha512 } from '@noble/hashes/sha2.js'
import { bytesToHex, concatBytes, utf8ToBytes } from '@noble/hashes/utils.js'
import { entropyToMnemonic, validateMnemonic as isMnemonic } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'

import { b58decode } from '@/lib/core/base58'
import { settings } from '@/lib/core/settings'
import { deleteItemAsync, getItemAsync, setItemAsync } from '@/lib/core/storeInTime'
import {
  keypairFromSecretKey,
  keypairFromSeed,
  type WalletKeypair,
} from '@/lib/wallet/keys/keypair'
import {
  checkStore,
  giveUpKeys,
  type HeldKey,
  inTurn,
  type KeySlot,
  openHeldKey,
  putKey,
  readHeldKeys,
  writeAndCheck,
} from '@/lib/wallet/keys/keySlot'
import { nacl } from '@/lib/wallet/keys/nacl'
import { ed25519PublicKey, pbkdf2Sha512 } from '@/lib/wallet/keys/platformCrypto'

const CONNECTED_ADDRESS = 'kesro_wallet_pubkey'
const MNEMONIC_HASH = 'kesro_wallet_mnemonic_hash'
const HAS_LOCAL_WALLET = 'kesro_has_local_wallet'
const WALLET_TYPE = 'kesro_wallet_type'

const SLOT: KeySlot = {
  sealed: 'kesro_wallet_encrypted_sk',
  address: 'kesro_wallet_sealed_pubkey_v1',
  earlier: 'kesro_wallet_earlier_keys_v1',
  lockFor: (address) => settings.solanaSealLabel + address,
}

const SOLANA_PATH = [44, 501, 0, 0]
const HARDENED = 0x80000000

export type WalletType = 'generated' | 'imported'

/** Storing would have cost the key of another wallet, and nobody has agreed to that. */
export class OtherWalletStoredError extends Error {
  constructor(readonly address: string) {
    super(
      `This device holds the key of another wallet, ${address}. Back that wallet up before a new one takes its place.`,
    )
    this.name = 'OtherWalletStoredError'
  }
}

/** People paste phrases with line breaks and double blanks between the words. */
function normalizeMnemonic(phrase: string): string {
  return phrase.trim().toLowerCase().replace(/\s+/g, ' ')
}

export function generateMnemonic(strength = 128): string {
  return entropyToMnemonic(nacl.randomBytes(strength / 8), wordlist)
}

export function validateMnemonic(phrase: string): boolean {
  return isMnemonic(normalizeMnemonic(phrase), wordlist)
}

export function mnemonicToSeed(phrase: string, passphrase = ''): Promise<Uint8Array> {
  const password = utf8ToBytes(normalizeMnemonic(phrase).normalize('NFKD'))
  const salt = utf8ToBytes(`mnemonic${passphrase}`.normalize('NFKD'))
  return pbkdf2Sha512(password, salt, 2048, 64)
}

/** SLIP-0010 for Ed25519, where every step is a hardened one. */
export function deriveEd25519Seed(seed: Uint8Array, path: readonly number[]): Uint8Array {
  let node = hmac(sha512, utf8ToBytes('ed25519 seed'), seed)
  for (const index of path) {
    const step = new Uint8Array(37)
    step.set(node.subarray(0, 32), 1)
    new DataView(step.buffer).setUint32(33, HARDENED + index)
    node = hmac(sha512, node.subarray(32), step)
  }
  return node.subarray(0, 32)
}

export async function deriveKeypair(seed: Uint8Array): Promise<WalletKeypair> {
  const walletSeed = deriveEd25519Seed(seed, SOLANA_PATH)
  const publicKey = await ed25519PublicKey(walletSeed)
  return keypairFromSecretKey(concatBytes(walletSeed, publicKey))
}

export async function keypairFromMnemonic(
  phrase: string,
  passphrase?: string,
): Promise<WalletKeypair> {
  const seed = await mnemonicToSeed(phrase, passphrase)
  const keypair = await deriveKeypair(seed)
  seed.fill(0)
  return keypair
}

function decodePrivateKey(text: string): Uint8Array {
  try {
    return Uint8Array.from(b58decode(text.trim()))
  } catch {
    throw new Error('Invalid base58 character')
  }
}

export function keypairFromPrivateKey(text: string): WalletKeypair {
  const bytes = decodePrivateKey(text)
  if (bytes.length !== 32 && bytes.length !== 64) {
    throw new Error(`Invalid private key length: ${bytes.length} bytes (expected 32 or 64)`)
  }
  const keypair = keypairFromSeed(bytes.subarray(0, 32))
  // With another address in its second half, the key would show a wallet that it cannot sign for.
  if (bytes.length === 64 && !nacl.verify(bytes, keypair.secretKey)) {
    throw new Error('This private key is damaged: its two halves do not match. Copy it again.')
  }
  return keypair
}

function addressAtStake(held: readonly HeldKey[], connected: string | null): string | null {
  const addresses = held.map((key) => key.address).filter((address) => address !== null)
  return addresses.find((address) => address === connected) ?? addresses[0] ?? null
}

/** Whose key a new wallet would take the place of, connected or not. */
export async function storedWalletAddress(): Promise<string | null> {
  const connected = await getItemAsync(CONNECTED_ADDRESS)
  return addressAtStake(await readHeldKeys(SLOT, [connected]), connected)
}

/**
 * `replaces` is the address of the wallet whose key may go, once the person has agreed. Without it
 * another wallet's key stays, and this fails with an `OtherWalletStoredError`.
 */
export function storeKeypair(
  keypair: WalletKeypair,
  type: WalletType = 'generated',
  { replaces }: { replaces?: string | null } = {},
): Promise<void> {
  return inTurn(async () => {
    await checkStore()
    const address = keypair.publicKey.toBase58()
    const connected = await getItemAsync(CONNECTED_ADDRESS)
    const held = await readHeldKeys(SLOT, [connected, address])
    const atStake = addressAtStake(held, connected)
    if (atStake && atStake !== address && atStake !== replaces) {
      throw new OtherWalletStoredError(atStake)
    }

    await putKey(SLOT, held, address, keypair.secretKey)
    await setItemAsync(HAS_LOCAL_WALLET, 'true')
    await setItemAsync(WALLET_TYPE, type)
    // Last: until this write the wallet from before is the one that opens, after it the new one.
    await writeAndCheck(CONNECTED_ADDRESS, address)

    // The new wallet is in place. An old key that would not go does no harm.
    await giveUpKeys(SLOT, held, [address, replaces]).catch(() => {})
  })
}

/** The key of the connected address. Null when the device has none for it. */
export async function retrieveKeypair(): Promise<WalletKeypair | null> {
  try {
    const address = await getItemAsync(CONNECTED_ADDRESS)
    const secretKey = address ? await openHeldKey(SLOT, address) : null
    return secretKey && keypairFromSecretKey(secretKey)
  } catch {
    return null
  }
}

function hashMnemonic(phrase: string): string {
  return bytesToHex(sha256(utf8ToBytes(normalizeMnemonic(phrase))))
}

export async function storeMnemonicHash(phrase: string): Promise<void> {
  await setItemAsync(MNEMONIC_HASH, hashMnemonic(phrase))
}

export async function verifyMnemonicHash(phrase: string): Promise<boolean> {
  return (await getItemAsync(MNEMONIC_HASH)) === hashMnemonic(phrase)
}

export async function hasLocalWallet(): Promise<boolean> {
  return (await getItemAsync(HAS_LOCAL_WALLET)) === 'true'
}

export function getWalletType(): Promise<string | null> {
  return getItemAsync(WALLET_TYPE)
}

/** Forgets every key of this kind for good, also those that a newer one took the place of. */
export function clearStoredWallet(): Promise<void> {
  return inTurn(async () => {
    await deleteItemAsync(SLOT.sealed)
    await deleteItemAsync(CONNECTED_ADDRESS)
    await deleteItemAsync(MNEMONIC_HASH)
    await deleteItemAsync(HAS_LOCAL_WALLET)
    await deleteItemAsync(WALLET_TYPE)
    await deleteItemAsync(SLOT.address)
    await deleteItemAsync(SLOT.earlier)
  })
}
