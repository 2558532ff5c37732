// Seals prompts through an outside service before they travel to a cloud model. Off until the person
// switches it on. A prompt that can't be sealed goes out as it is: the Elder answers all the same.
import { getMXEPublicKey } from '@/lib/ai/betEncryption'
import { nameProblem, postJson } from '@/lib/ai/cloud/cloudRequests'
import { inTime } from '@/lib/core/inTime'
import { settings } from '@/lib/core/settings'
import { deleteItemAsync, getItemAsync, setItemAsync } from '@/lib/core/storeInTime'
import { withPatience } from '@/lib/core/withPatience'

export interface ArciumConfig {
  network: string
  serviceUrl: string
  encryptionLevel: string
}

export interface PrivacyStatus {
  enabled: boolean
  network: string
  level: string
  hasSession: boolean
  serviceReachable: boolean
}

interface Sealed {
  ciphertext: string
  nonce?: string
  tag?: string
}

const DEFAULTS: ArciumConfig = {
  network: 'devnet',
  serviceUrl: settings.promptSealingUrl,
  encryptionLevel: 'standard',
}

const ENABLED_ITEM = 'arcium_mpc_enabled'
const SESSION_ITEM = 'arcium_session_id'
const USER_KEY_ITEM = 'arcium_user_pubkey'

/**
 * Tells a sealed text from a plain one at a glance, but isn't proof: `readPayload` must also be
 * able to decode the rest.
 */
const PAYLOAD_MARK = 'ARC:'
const SESSION_CHARACTERS = 'abcdefghijklmnopqrstuvwxyz0123456789'
const SESSION_LENGTH = 24

// An Elder's answer has ten seconds, sealing and opening included.
const SEALING_PATIENCE_MS = 2_500
const REACHING_PATIENCE_MS = 5_000

let config = DEFAULTS
let isEnabled = false
let sessionId: string | null = null
let isReachable = false

/**
 * Draws one random byte at a time until 24 characters are accepted. With 36 characters the limit
 * is 256 - 4 = 252, so bytes 252 to 255 are thrown away and each character stands for exactly
 * seven byte values. Byte 37 gives index 1, which is "b".
 */
function makeSessionId(): string {
  // Bytes from the last, incomplete round of the alphabet would favour its first characters.
  const limit = 256 - (256 % SESSION_CHARACTERS.length)
  let id = ''
  while (id.length < SESSION_LENGTH) {
    // The default equals the limit, so a missing byte is rejected like one that is too high.
    const [byte = limit] = crypto.getRandomValues(new Uint8Array(1))
    if (byte < limit) id += SESSION_CHARACTERS[byte % SESSION_CHARACTERS.length]
  }
  return `arc_${id}`
}

/**
 * Keeps a session that exists, so that switching off and on doesn't change the id. The id is set
 * in memory before it is stored, and a failed write rejects to the caller.
 */
async function openSession(): Promise<void> {
  if (sessionId) return
  sessionId = makeSessionId()
  await setItemAsync(SESSION_ITEM, sessionId)
}

function writePayload({ ciphertext, nonce, tag }: Sealed): string {
  // JSON drops a nonce or tag that is undefined. `btoa` throws on characters beyond Latin-1, which
  // `encryptPrompt` catches like any other failure.
  return PAYLOAD_MARK + btoa(JSON.stringify({ c: ciphertext, n: nonce, t: tag, v: 1 }))
}

/**
 * Null means "not sealed by us", whether the mark, the base64, the JSON or the ciphertext is at
 * fault. Nonce and tag are passed on unchecked.
 */
function readPayload(text: string): Sealed | null {
  if (!text.startsWith(PAYLOAD_MARK)) return null
  try {
    const { c, n, t } = JSON.parse(atob(text.slice(PAYLOAD_MARK.length)))
    return typeof c === 'string' ? { ciphertext: c, nonce: n, tag: t } : null
  } catch {
    return null
  }
}

export function isSealed(text: string): boolean {
  return readPayload(text) !== null
}

/**
 * Gives null when the service refuses or its body isn't JSON, but rejects when the request itself
 * fails, so callers need both a null check and a catch.
 */
function ask(path: string, body: object, headers?: Record<string, string>) {
  return withPatience(SEALING_PATIENCE_MS, async (signal) => {
    const answer = await postJson(config.serviceUrl + path, body, {
      headers: { 'X-Arcium-Network': config.network, ...headers },
      signal,
    })
    return answer.ok ? await answer.json().catch(() => null) : null
  })
}

/**
 * Judges by whether the cluster's key can be had, not by a trial sealing. A late or failed key
 * counts as unreachable, so callers needn't catch it.
 */
export async function checkArciumReachable(): Promise<boolean> {
  const key = inTime(getMXEPublicKey(), REACHING_PATIENCE_MS, 'No key in time')
  isReachable = await key.then(
    () => true,
    () => false,
  )
  return isReachable
}

export async function initArciumClient(options: Partial<ArciumConfig> = {}): Promise<boolean> {
  try {
    // Starts from the defaults each time, so options of an earlier call don't linger.
    config = { ...DEFAULTS, ...options }
    isEnabled = (await getItemAsync(ENABLED_ITEM)) === 'true'
    sessionId = await getItemAsync(SESSION_ITEM)
    // The stored switch can be on without a stored session, as after `clearArciumSession`. A new
    // session is opened then, or nothing would be sealed.
    if (isEnabled) await openSession()
    console.log('[Arcium] Client initialized:', {
      enabled: isEnabled,
      network: config.network,
      hasSession: sessionId !== null,
    })
    if (isEnabled) console.log('[Arcium] MXE reachable:', await checkArciumReachable())
    return true
  } catch (error) {
    console.error('[Arcium] Init failed:', nameProblem(error))
    return false
  }
}

export function isArciumEnabled(): boolean {
  return isEnabled
}

export async function enableArcium(): Promise<void> {
  isEnabled = true
  await setItemAsync(ENABLED_ITEM, 'true')
  await openSession()
  console.log('[Arcium] Encryption enabled, reachable:', await checkArciumReachable())
}

/**
 * The session id stays, in memory and in the store, so that enabling again carries on with it.
 */
export async function disableArcium(): Promise<void> {
  isEnabled = false
  await setItemAsync(ENABLED_ITEM, 'false')
  console.log('[Arcium] Encryption disabled')
}

/** The text unchanged when it is sealed already, and when it can't be. `isSealed` tells. */
export async function encryptPrompt(plaintext: string): Promise<string> {
  // Checking for a sealed text first keeps a prompt that passes through here twice from being
  // wrapped twice.
  if (!isEnabled || !sessionId || isSealed(plaintext)) return plaintext
  try {
    // Read for each prompt, so a key that was registered a moment ago already counts. A failed
    // read ends in the catch, and the prompt goes out plain.
    const pubkey = (await getItemAsync(USER_KEY_ITEM)) ?? undefined
    const answer = await ask(
      '/encrypt',
      { plaintext, sessionId, pubkey },
      { 'X-Arcium-Level': config.encryptionLevel },
    )
    // Without a ciphertext there is nothing to open, and the question would be lost.
    if (answer?.success === true && answer.ciphertext) return writePayload(answer)
    console.warn('[Arcium] Encryption service unavailable, using plaintext')
  } catch (error) {
    console.warn('[Arcium] Encryption failed, using plaintext:', nameProblem(error))
  }
  // Reached after a refusal and after an exception alike. A later success doesn't undo it: only
  // `checkArciumReachable` sets it to true.
  isReachable = false
  return plaintext
}

export async function decryptResponse(text: string): Promise<string> {
  // While sealing is off, or without a session, even a sealed text is handed back as it came.
  const sealed = isEnabled && sessionId ? readPayload(text) : null
  if (!sealed) return text
  try {
    const answer = await ask('/decrypt', { ...sealed, sessionId })
    const opened = answer?.plaintext
    // An empty plaintext counts as a failure, so the caller gets the sealed text instead of a
    // blank answer.
    return typeof opened === 'string' && opened ? opened : text
  } catch (error) {
    console.warn('[Arcium] Decryption failed:', nameProblem(error))
    return text
  }
}

export function getPrivacyStatus(): PrivacyStatus {
  return {
    enabled: isEnabled,
    network: config.network,
    level: config.encryptionLevel,
    hasSession: sessionId !== null,
    serviceReachable: isReachable,
  }
}

export function getArciumConfig(): ArciumConfig {
  // A copy, so that a caller who changes it doesn't change the settings in use.
  return { ...config }
}

export async function registerUserKey(pubkey: string): Promise<boolean> {
  try {
    // Stored before the service is told, so that `encryptPrompt` can send the key along even if
    // telling fails or sealing is still off.
    await setItemAsync(USER_KEY_ITEM, pubkey)
    if (isEnabled && sessionId) await ask('/register-key', { sessionId, pubkey })
    return true
  } catch (error) {
    console.error('[Arcium] Key registration failed:', nameProblem(error))
    return false
  }
}

export async function clearArciumSession(): Promise<void> {
  // Forgotten in memory first, so that no prompt uses the old id while the store is being cleared.
  // The switch stays as it was.
  sessionId = null
  await Promise.all([deleteItemAsync(SESSION_ITEM), deleteItemAsync(USER_KEY_ITEM)])
  console.log('[Arcium] Session cleared')
}
