import { b58decode, b58encode } from '@/lib/core/base58'

const KEY_BYTES = 32

/**
 * A Solana address, without the chain library behind it: the providers know whose wallet this is
 * long before anything is read from the chain or signed. `new PublicKey(key.toBytes())` makes the
 * library's own kind of it.
 */
export class WalletKey {
  private readonly bytes: Uint8Array
  private readonly text: string

  constructor(value: string | ArrayLike<number>) {
    this.bytes = Uint8Array.from(typeof value === 'string' ? b58decode(value) : value)
    if (this.bytes.length !== KEY_BYTES) throw new Error('Not a public key')
    this.text = b58encode(this.bytes)
  }

  toBase58(): string {
    return this.text
  }

  toString(): string {
    return this.text
  }

  toBytes(): Uint8Array {
    return Uint8Array.from(this.bytes)
  }

  equals(other: { toBase58(): string } | null | undefined): boolean {
    return other?.toBase58() === this.text
  }
}
