// A private key under a passphrase, as a line of text that people keep wherever they like.
// Keystores of every build before this one must open.
import { utf8ToBytes } from '@noble/hashes/utils.js'
import { Buffer } from 'buffer'

import { nacl } from '@/lib/wallet/keys/nacl'
import { scrypt, type ScryptCost } from '@/lib/wallet/keys/platformCrypto'

const VERSION = 1
const COST: ScryptCost = { N: 32768, r: 8, p: 1 }
const SALT_BYTES = 16
export const MIN_PASSPHRASE = 8

// What a pasted text may ask of this device: 8 times the work of our own keystores, in 256 MB.
const MOST_WORK = 8 * COST.N * COST.r * COST.p
const MOST_WIDTH = 1024

const DAMAGED = 'This backup is damaged. Copy the whole text again and paste it here.'

interface EncryptedKeystore {
  v: number
  kdf: string
  n: number
  r: number
  p: number
  salt: string
  nonce: string
  ct: string
  /** The wallet's address, for people to tell their backups apart. */
  pub: string
}

function toBase64(bytes: Uint8Array): string {
  return Buffer.from(bytes).toString('base64')
}

function fromBase64(text: string): Uint8Array {
  const bytes = Buffer.from(text, 'base64')
  // What is no base64 gets skipped in silence.
  if (bytes.toString('base64') !== text) throw new Error(DAMAGED)
  return Uint8Array.from(bytes)
}

function deriveKey(passphrase: string, salt: Uint8Array, cost: ScryptCost): Promise<Uint8Array> {
  // One keyboard writes "é" as one sign, another as two.
  const password = utf8ToBytes(passphrase.normalize('NFKC'))
  return scrypt(password, salt, cost, nacl.secretbox.keyLength)
}

export async function exportEncryptedKeystore(
  secretKey: Uint8Array,
  publicKey: string,
  passphrase: string,
): Promise<string> {
  if (passphrase.length < MIN_PASSPHRASE) {
    throw new Error(`Passphrase must be at least ${MIN_PASSPHRASE} characters.`)
  }
  const salt = nacl.randomBytes(SALT_BYTES)
  const nonce = nacl.randomBytes(nacl.secretbox.nonceLength)
  const key = await deriveKey(passphrase, salt, COST)
  const keystore: EncryptedKeystore = {
    v: VERSION,
    kdf: 'scrypt',
    n: COST.N,
    r: COST.r,
    p: COST.p,
    salt: toBase64(salt),
    nonce: toBase64(nonce),
    ct: toBase64(nacl.secretbox(secretKey, nonce, key)),
    pub: publicKey,
  }
  return JSON.stringify(keystore)
}

function parseKeystore(text: string): EncryptedKeystore {
  let parsed: Partial<EncryptedKeystore> | null
  try {
    // Mail programs break long lines. None of the values holds a blank.
    parsed = JSON.parse(text.replace(/\s/g, ''))
  } catch {
    throw new Error('Not a valid Kesro keystore (bad JSON).')
  }
  const isFilled = (value: unknown) => typeof value === 'string' && value !== ''
  if (
    parsed?.v !== VERSION ||
    parsed.kdf !== 'scrypt' ||
    ![parsed.salt, parsed.nonce, parsed.ct].every(isFilled)
  ) {
    throw new Error('Unrecognised keystore format.')
  }
  return parsed as EncryptedKeystore
}

function readCost({ n: N, r, p }: EncryptedKeystore): ScryptCost {
  const isCount = [N, r, p].every((figure) => Number.isSafeInteger(figure) && figure > 0)
  if (!isCount || N < 2 || !Number.isInteger(Math.log2(N))) throw new Error(DAMAGED)
  if (N * r * p > MOST_WORK || r * p > MOST_WIDTH) {
    throw new Error(
      'This backup asks for more memory and time than a phone can give. Kesro did not make it.',
    )
  }
  return { N, r, p }
}

/** The secret key as it was sealed. */
export async function importEncryptedKeystore(
  text: string,
  passphrase: string,
): Promise<Uint8Array> {
  const keystore = parseKeystore(text)
  const cost = readCost(keystore)
  const salt = fromBase64(keystore.salt)
  const nonce = fromBase64(keystore.nonce)
  const box = fromBase64(keystore.ct)
  if (nonce.length !== nacl.secretbox.nonceLength) throw new Error(DAMAGED)

  const key = await deriveKey(passphrase, salt, cost)
  const secretKey = nacl.secretbox.open(box, nonce, key)
  if (!secretKey) throw new Error('Wrong passphrase, or the backup is corrupted.')
  return secretKey
}
