import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto'

/** What the sealing service gives out; each text is base64. */
export interface Sealed {
  ciphertext: string
  nonce: string
  tag: string
}

interface Prompt {
  /** Only this session may have it opened. */
  sessionId: string
  text: string
}

const MARK = 'ARC:'

// Made at every start: nothing sealed is kept anywhere.
const key = randomBytes(32)

export function seal(prompt: Prompt): Sealed {
  const nonce = randomBytes(12)
  const cipher = createCipheriv('aes-256-gcm', key, nonce)
  const ciphertext =
    cipher.update(JSON.stringify(prompt), 'utf8', 'base64') + cipher.final('base64')
  return {
    ciphertext,
    nonce: nonce.toString('base64'),
    tag: cipher.getAuthTag().toString('base64'),
  }
}

/** Null for what this service did not seal. */
export function unseal({ ciphertext, nonce, tag }: Sealed): Prompt | null {
  try {
    const cipher = createDecipheriv('aes-256-gcm', key, Buffer.from(nonce, 'base64'), {
      authTagLength: 16,
    })
    cipher.setAuthTag(Buffer.from(tag, 'base64'))
    return JSON.parse(cipher.update(ciphertext, 'base64', 'utf8') + cipher.final('utf8'))
  } catch {
    return null
  }
}

/** The form in which something sealed travels to a model and back. */
export function writePayload({ ciphertext: c, nonce: n, tag: t }: Sealed): string {
  return MARK + btoa(JSON.stringify({ c, n, t, v: 1 }))
}

export function readPayload(payload: string): Sealed | null {
  try {
    const { c, n, t } = JSON.parse(atob(payload.slice(MARK.length)))
    return { ciphertext: c, nonce: n, tag: t }
  } catch {
    return null
  }
}
