/*
 * Turns bytes into base58 text and back. Leading zeros add nothing to a number's value and would
 * be lost, so both directions count them first, let `convert` change the base of the rest, and put
 * them back in front, one '1' for each zero byte.
 */
import { Buffer } from 'buffer'

const ALPHABET = '123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz'
/**
 * Can't be mistaken for a digit, as those end at 57.
 */
const NOT_A_DIGIT = 255

const valueOf = new Uint8Array(256).fill(NOT_A_DIGIT)
for (let i = 0; i < ALPHABET.length; i++) valueOf[ALPHABET.charCodeAt(i)] = i

export type Bytes = ArrayLike<number>

/**
 * Changes the base of a number, digit by digit. `digits` is filled from its end; the result is
 * its part from the first digit that is not zero.
 */
function convert(input: Bytes, from: number, inputBase: number, outputBase: number, size: number) {
  const digits = new Uint8Array(size)
  let used = 0
  for (let i = from; i < input.length; i++) {
    let carry = input[i]!
    let visited = 0
    // Even when nothing is left to carry, each place already in use must still be multiplied by
    // the input base.
    for (let at = size - 1; (carry !== 0 || visited < used) && at >= 0; at--, visited++) {
      carry += inputBase * digits[at]!
      digits[at] = carry % outputBase
      carry = Math.floor(carry / outputBase)
    }
    used = visited
  }
  let start = size - used
  while (start < size && digits[start] === 0) start++
  return digits.subarray(start)
}

export function b58encode(bytes: Bytes | null | undefined): string {
  if (!bytes || bytes.length === 0) return ''
  let zeros = 0
  while (zeros < bytes.length && bytes[zeros] === 0) zeros++
  // 138/100 lies just above log 256 / log 58, so the digits always fit: two bytes get 3 places, as
  // many as 'LUv' needs.
  const size = Math.floor(((bytes.length - zeros) * 138) / 100) + 1
  let text = '1'.repeat(zeros)
  for (const digit of convert(bytes, zeros, 256, 58, size)) text += ALPHABET[digit]
  return text
}

export function b58decode(text: string | null | undefined): Buffer {
  if (!text) return Buffer.alloc(0)
  const values = new Uint8Array(text.length)
  for (let i = 0; i < text.length; i++) {
    // Characters beyond the table's 256 entries read as undefined and are refused too.
    const value = valueOf[text.charCodeAt(i)] ?? NOT_A_DIGIT
    if (value === NOT_A_DIGIT) throw new Error('Non-base58 character')
    values[i] = value
  }
  let ones = 0
  while (ones < values.length && values[ones] === 0) ones++
  const size = Math.floor(((values.length - ones) * 733) / 1000) + 1
  return Buffer.concat([Buffer.alloc(ones), convert(values, ones, 58, 256, size)])
}
