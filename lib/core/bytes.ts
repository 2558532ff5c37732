/**
 * Whether a value serves as bytes. Libraries bundle byte types of their own and objects cross from
 * one JavaScript realm to another, so `instanceof` alone refuses bytes that are perfectly good.
 */
export function isUint8ArrayLike(value: unknown): value is Uint8Array {
  if (value === null || value === undefined) return false
  if (value instanceof Uint8Array) return true
  const like = value as Partial<Uint8Array>
  const typeName = like.constructor?.name
  if (typeName === 'Uint8Array' || typeName === 'Buffer') return true
  return (
    typeof like.length === 'number' &&
    typeof like.byteLength === 'number' &&
    typeof like.byteOffset === 'number' &&
    like.BYTES_PER_ELEMENT === 1 &&
    typeof like.slice === 'function'
  )
}
