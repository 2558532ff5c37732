// Payment requests as they come out of a QR code or the clipboard: a bare address or a Solana Pay
// link. Anyone can print one, so a value that could be taken for another one counts for nothing.
import { WalletKey } from '@/lib/wallet/WalletKey'

const SCHEME = 'solana:'
const LONGEST_ADDRESS = 44
const PLAIN_DECIMAL = /^(\d+\.?\d*|\.\d+)$/

export interface SolanaPayRequest {
  /** The recipient. */
  address: string
  /** In SOL, or in whole units of the token. `NaN` where the link's amount is of no use. */
  amount?: number
  /** The mint of the token to send. Without one it is SOL. */
  splToken?: string
  label?: string
  message?: string
}

export function isValidSolanaAddress(text: string): boolean {
  // Decoding takes the square of the length, and a clipboard can hold a whole book.
  if (text.length > LONGEST_ADDRESS) return false
  try {
    new WalletKey(text)
    return true
  } catch {
    return false
  }
}

/**
 * Only what reads the same in the link and in the field that it fills: "1e5", "1,000" and what
 * JavaScript itself would write as "1e-7" are left to the person.
 */
function readAmount(text: string): number {
  const digits = text.trim()
  const amount = PLAIN_DECIMAL.test(digits) ? Number(digits) : NaN
  return PLAIN_DECIMAL.test(String(amount)) ? amount : NaN
}

export function parseSolanaPayURI(text: string): SolanaPayRequest | null {
  if (!text.startsWith(SCHEME)) {
    const address = text.trim()
    return isValidSolanaAddress(address) ? { address } : null
  }
  const [address = '', query] = text.slice(SCHEME.length).split('?')
  if (!isValidSolanaAddress(address)) return null

  const values = new URLSearchParams(query)
  const splToken = values.get('spl-token')
  // Without its token, an amount in some coin of little worth would be taken for one in SOL.
  if (splToken && !isValidSolanaAddress(splToken)) return null
  const amount = values.get('amount')
  const label = values.get('label')
  const message = values.get('message')
  return {
    address,
    ...(amount && { amount: readAmount(amount) }),
    ...(splToken && { splToken }),
    ...(label && { label }),
    ...(message && { message }),
  }
}
