/*
 * Checks base58 in both directions on the same pairs, empty input and leading zeros included, and
 * that decoding throws on characters outside the alphabet.
 */
import { b58decode, b58encode } from '@/lib/core/base58'

it.each([
  [[], ''],
  [[0], '1'],
  [[0, 0, 1], '112'],
  [[255, 255], 'LUv'],
  [Array.from('Hello World!', (c) => c.charCodeAt(0)), '2NEpo7TZRRrLZSi2U'],
  [new Array(32).fill(0), '1'.repeat(32)],
])('writes %j as %s and reads it back', (bytes, text) => {
  expect(b58encode(bytes)).toBe(text)
  expect([...b58decode(text)]).toEqual(bytes)
})

it.each(['1O0l', 'abc ', 'añb', 'я'])('refuses %s', (text) => {
  expect(() => b58decode(text)).toThrow('Non-base58 character')
})
