/*
 * Leads the component through a row of wallet and region pairs and compares its database calls, in
 * order, with the expected ones. The mocked hooks read one shared object, so each rerender sees
 * what the loop has just put there.
 */
import { render, screen } from '@testing-library/react-native'

import { RegionSync } from '@/lib/core/shell/RegionSync'

const mockState = { wallet: null as string | null, region: null as string | null }
const mockRpc = jest.fn()

jest.mock('@/lib/core/region/RegionProvider', () => ({
  useRegion: () => ({ config: mockState.region && { region: mockState.region } }),
}))
jest.mock('@/lib/wallet/WalletProvider', () => ({
  useWallet: () => ({ publicKey: mockState.wallet && { toBase58: () => mockState.wallet } }),
}))
jest.mock('@/lib/core/supabase', () => ({ getSupabase: () => ({ rpc: mockRpc }) }))

test('each new pair of wallet and region is told once, whatever comes of it', async () => {
  // Every call fails, which shows that a failure neither surfaces nor leads to a second try.
  mockRpc.mockRejectedValue(new Error('Network request failed'))
  await render(<RegionSync />)
  for (const [wallet, region] of [
    ['Ada', null],
    [null, 'mena'],
    ['Ada', 'mena'],
    [null, 'mena'],
    ['Ada', 'mena'],
    ['Ada', 'pacific'],
    ['Ada', 'mena'],
    ['Bo', 'mena'],
  ]) {
    Object.assign(mockState, { wallet, region })
    await screen.rerender(<RegionSync />)
  }

  const told = (wallet: string, region: string) => [
    'set_account_region',
    { p_wallet: wallet, p_region: region },
  ]
  // Eight steps make four calls: half a pair is passed over, and so is Ada's return to the pair
  // told last.
  expect(mockRpc.mock.calls).toEqual([
    told('Ada', 'mena'),
    told('Ada', 'pacific'),
    told('Ada', 'mena'),
    told('Bo', 'mena'),
  ])
})
