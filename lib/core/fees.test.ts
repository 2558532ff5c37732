/*
 * Checks that a split loses nothing, how rates are written, and that no fee wallet is set by
 * default.
 */
import { FEE_WALLET_CONFIGURED, feeLabel, splitFee } from '@/lib/core/fees'

const SOL = 1_000_000_000

// 7 × 1500 / 10,000 is 1.05 and gives 1; with 6 it is 0.9 and gives 0.
it.each([
  ['a ticket of 1 SOL', SOL, 350, 35_000_000],
  ['a fee rounded down', 7, 1500, 1],
  ['an amount too small for a fee', 6, 1500, 0],
  ['more than a number can multiply exactly', 9_007_199_254_740_991, 1500, 1_351_079_888_211_148],
])('%s is split without loss', (_case, amount, bps, fee) => {
  expect(splitFee(amount, bps)).toEqual({ recipientLamports: amount - fee, feeLamports: fee })
})

it('names a rate as people write it', () => {
  expect([500, 350, 333].map(feeLabel)).toEqual(['5%', '3.5%', '3.3%'])
})

it('takes no fee until a build names a wallet for it', () => {
  expect(FEE_WALLET_CONFIGURED).toBe(false)
})
