/*
 * Runs tables of link texts, amounts and byte lengths through parseSolanaPayURI and
 * isValidSolanaAddress, with addresses encoded from fixed bytes. A text that cannot be relied on
 * must come back as null. An amount that cannot be relied on must come back as NaN, with the
 * address kept.
 */
import { b58encode } from '@/lib/core/base58'
import { isValidSolanaAddress, parseSolanaPayURI } from '@/lib/wallet/payments/paymentLink'

const address = b58encode(new Uint8Array(32).fill(7))
const mint = b58encode(new Uint8Array(32).fill(8))

it.each([
  ['a bare address', ` ${address}\n`, { address }],
  [
    'a full request',
    `solana:${address}?amount=1.5&label=Shop+One&message=Caf%C3%A9&spl-token=${mint}&memo=7`,
    { address, amount: 1.5, splToken: mint, label: 'Shop One', message: 'Café' },
  ],
  ['empty values', `solana:${address}?amount=&label=&spl-token=`, { address }],
  ['an amount in words', `solana:${address}?amount=abc`, { address, amount: NaN }],
  ['another scheme', `bitcoin:${address}?amount=1`, null],
  ['a link to a web page', 'solana:https%3A%2F%2Fshop.example%2Fpay', null],
  ['a blank in the address', `solana: ${address}`, null],
  ['a token by its name', `solana:${address}?amount=100&spl-token=USDC`, null],
])('reads %s', (_case, text, request) => {
  expect(parseSolanaPayURI(text)).toEqual(request)
})

// What the field would show, or the wallet send, differs from what stands in the link.
it.each(['1e5', '-5', '1,000', '0x10', 'Infinity', '0.0000001', '9'.repeat(400)])(
  'leaves the amount %s to the person',
  (amount) => {
    expect(parseSolanaPayURI(`solana:${address}?amount=${amount}`)).toEqual({
      address,
      amount: NaN,
    })
  },
)

it.each([
  [31, false],
  [32, true],
  [33, false],
])('takes %i bytes for an address: %s', (length, isValid) => {
  // Bytes of 255 give the longest text for their count. 32 of them take 44 characters, exactly
  // what the length check lets through; 31 take 43, so there the decoding has to refuse.
  expect(isValidSolanaAddress(b58encode(new Uint8Array(length).fill(255)))).toBe(isValid)
})

it('refuses a whole book at once', () => {
  const started = performance.now()
  expect(isValidSolanaAddress('z'.repeat(1_000_000))).toBe(false)
  expect(performance.now() - started).toBeLessThan(50)
})
