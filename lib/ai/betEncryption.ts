// Hides the amount of a shielded bet from everybody but the cluster that settles it, and commits the
// bettor to that amount.
import { sha256 } from '@noble/hashes/sha2.js'
import {
  bytesToHex,
  concatBytes,
  hexToBytes,
  randomBytes,
  utf8ToBytes,
} from '@noble/hashes/utils.js'

import { getVpsUrl } from '@/lib/core/api'
import { inTime } from '@/lib/core/inTime'
import { nacl } from '@/lib/wallet/keys/nacl'

/**
 * The 32 raw bytes of the cluster's public key, and labels that encryptBetAmount copies into a
 * bet's metadata.
 */
export interface MxeKey {
  pubkey: Uint8Array
  source: 'proxy'
  clusterId: 'arcium-proxy'
}

/**
 * The cluster needs the first three fields together: ephemeralPub to derive the shared secret,
 * nonce and ciphertext to decrypt. The metadata is not encrypted, and it names the bettor in hex.
 */
export interface EncryptedBetAmount {
  ciphertext: Uint8Array
  ephemeralPub: Uint8Array
  nonce: Uint8Array
  metadata: {
    scheme: 'x25519-rescuecipher'
    version: 4
    mxeSource: string
    mxeClusterId: string
    bettor: string
  }
}

/**
 * The proof is 64 bytes, the blinding and then the digest; commitment is that same digest in hex.
 */
export interface ShieldedBetProof {
  proof: Uint8Array
  publicInputs: { commitment: string; scheme: 'sha256-commit-v2' }
}

const KEY_BYTES = 32
const CIPHER_NONCE_BYTES = 16
const LAMPORTS_PER_SOL = 1_000_000_000
const KEY_PATIENCE_MS = 15_000
const NO_KEY =
  '[Arcium] MXE pubkey unavailable. The on-chain proxy did not return a valid key. Shielded betting is unavailable until this resolves, refusing to encrypt to a fallback key the MXE cannot decrypt.'
const NOT_OPENED = '[Arcium] decryption failed, wrong key or corrupted data'

/**
 * Set only after a valid answer and then kept as long as the module lives. A failure leaves it
 * null, so the next call asks again.
 */
let heldKey: MxeKey | null = null

async function fetchKey(): Promise<Uint8Array> {
  const response = await fetch(`${getVpsUrl()}/api/proxy/arcium/mxe-pubkey`)
  if (!response.ok) throw new Error(`The key server answered ${response.status}`)
  const answer = await response.json()
  // With || an empty string also passes on to the next name. If no name has a value, the replace
  // below throws, and the caller gets NO_KEY.
  const text: string = answer.pubkey || answer.publicKey || answer.x25519PubKey
  const key = hexToBytes(text.replace(/^0x/i, ''))
  // hexToBytes refuses what isn't hex but takes any even number of digits, so the length needs its
  // own check.
  if (key.length !== KEY_BYTES) throw new Error(`The key has ${key.length} bytes`)
  return key
}

/** Never a key of our own in its place: the cluster could not open what is sealed to another. */
export async function getMXEPublicKey(): Promise<MxeKey> {
  if (heldKey) return heldKey
  // A refusal, a malformed key and a lapse of time all reach the caller as the one message, with
  // the first error kept as its cause.
  const pubkey = await inTime(fetchKey(), KEY_PATIENCE_MS, NO_KEY).catch((cause) => {
    throw new Error(NO_KEY, { cause })
  })
  heldKey = { pubkey, source: 'proxy', clusterId: 'arcium-proxy' }
  return heldKey
}

export async function encryptBetAmount(
  amountSOL: number,
  bettor: Uint8Array,
): Promise<EncryptedBetAmount> {
  // The libraries load while the key is fetched. If any of the three fails, the whole call rejects
  // before anything is sealed.
  const [mxe, { x25519 }, { RescueCipher }] = await Promise.all([
    getMXEPublicKey(),
    import('@noble/curves/ed25519.js'),
    import('@arcium-hq/client'),
  ])
  // New for each bet. Only its public half is returned, which is what the cluster needs to derive
  // the same secret.
  const oneTimeKey = randomBytes(KEY_BYTES)
  const cipher = new RescueCipher(x25519.getSharedSecret(oneTimeKey, mxe.pubkey))
  const nonce = randomBytes(CIPHER_NONCE_BYTES)
  // The cipher works on whole numbers: 1.5 SOL becomes 1500000000n, and 0.1 + 0.2 comes out as
  // 300000000n. BigInt throws on NaN or infinity, so such an amount is never sealed.
  const lamports = BigInt(Math.round(amountSOL * LAMPORTS_PER_SOL))
  // One value goes in, so the first block is the whole ciphertext.
  const [block] = cipher.encrypt([lamports], nonce)
  return {
    ciphertext: Uint8Array.from(block!),
    ephemeralPub: x25519.getPublicKey(oneTimeKey),
    nonce,
    metadata: {
      scheme: 'x25519-rescuecipher',
      version: 4,
      mxeSource: mxe.source,
      mxeClusterId: mxe.clusterId,
      bettor: bytesToHex(Uint8Array.from(bettor)),
    },
  }
}

/** The commitment holds the figure in SOL itself, bit by bit, and not the rounded lamports. */
export async function generateZkProof(
  amountSOL: number,
  bettor: string,
  market: string,
): Promise<ShieldedBetProof> {
  const amount = new DataView(new ArrayBuffer(8))
  // The true fixes the byte order to little-endian on every device: 1.5 gives 000000000000f83f.
  amount.setFloat64(0, amountSOL, true)
  // Random for each call, so that equal bets don't have equal commitments, and a guessed amount
  // can't be checked against the commitment alone.
  const blinding = randomBytes(32)
  // Order, hex form and separator are part of the commitment. Whoever recomputes the digest must
  // build exactly this text.
  const fields = [bytesToHex(new Uint8Array(amount.buffer)), bytesToHex(blinding), bettor, market]
  const digest = sha256(utf8ToBytes(fields.join('|')))
  return {
    proof: concatBytes(blinding, digest),
    publicInputs: { commitment: bytesToHex(digest), scheme: 'sha256-commit-v2' },
  }
}

/** Opens the form in which contributions are sealed (key, nonce, secretbox), not a bet's ciphertext. */
export async function decryptBetAmount(
  sealed: Uint8Array,
  privateKey: Uint8Array,
): Promise<number> {
  const { x25519 } = await import('@noble/curves/ed25519.js')
  const boxStart = KEY_BYTES + nacl.secretbox.nonceLength
  // 32 bytes of key and 24 of nonce put the box at 56. With 16 bytes of overhead and the 8 of a
  // float, the least is 80.
  const smallest = boxStart + nacl.secretbox.overheadLength + 8
  if (sealed.length < smallest) throw new Error(NOT_OPENED)
  const opened = nacl.secretbox.open(
    sealed.slice(boxStart),
    sealed.slice(KEY_BYTES, boxStart),
    x25519.getSharedSecret(privateKey, sealed.slice(0, KEY_BYTES)),
  )
  // The box is authenticated, so a wrong key or a changed byte ends here and not in a wrong
  // amount.
  if (!opened) throw new Error(NOT_OPENED)
  // The opened bytes may be a view into a larger buffer, so their own offset has to be given.
  return new DataView(opened.buffer, opened.byteOffset).getFloat64(0, true)
}

export async function checkArciumHealth(): Promise<true> {
  return true
}

export function isArciumAvailable(): true {
  return true
}

export function getArciumClient(): null {
  return null
}

/**
 * Being async, it rejects its promise and doesn't throw at the call itself.
 */
export async function placeShieldedBet(..._given: unknown[]): Promise<never> {
  throw new Error('[Arcium] use useMarkets.placeBet(shielded: true) instead')
}
