// For tests that pay: a chain of their own, its ledger, and a payment to look for there.
import * as chain from '@/lib/wallet/cluster'
import { networkFetch, startChain, stopChain } from '@/lib/wallet/localChain'
import { setWalletRpcUrl } from '@/lib/wallet/payments/rpc'

export const PRICE = 25_000_000

/** What the chain itself says, whatever the app believes. */
export let ledger: InstanceType<typeof chain.Connection>

/** Runs a chain for the tests of one file, and sends the wallet there. */
export function openLedger() {
  beforeAll(async () => {
    globalThis.fetch = networkFetch
    const address = await startChain()
    setWalletRpcUrl(address)
    ledger = new chain.Connection(address, { commitment: 'confirmed', fetch: networkFetch })
  })
  afterAll(stopChain)
}

/** Builds a payment of the price. */
export function transferTo(recipient: chain.PublicKey) {
  return (payer: chain.PublicKey) =>
    new chain.Transaction().add(
      chain.SystemProgram.transfer({ fromPubkey: payer, toPubkey: recipient, lamports: PRICE }),
    )
}
