/*
 * Decimal commas and other scripts' digits must be read, while grouped, signed, exponent, hex and
 * empty input gives null.
 */
import { parseDecimal } from '@/lib/ui/parseDecimal'

it.each([
  ['1.5', 1.5],
  ['1,5', 1.5],
  [' ,25 ', 0.25],
  ['3.', 3],
  ['٣٫٥', 3.5],
  ['۱۲', 12],
  ['०,५', 0.5],
  ['1,234.56', null],
  ['1.000.000', null],
  ['-1', null],
  ['1e3', null],
  ['0x10', null],
  ['', null],
  ['.', null],
])('reads %j as %j', (typed, amount) => {
  expect(parseDecimal(typed)).toBe(amount)
})
