// The wallet's own road to the chain: few calls, each with an end, over the network it works on.
import { settings } from '@/lib/core/settings'
import { withPatience } from '@/lib/core/withPatience'

export type SolanaNetwork = 'devnet' | 'mainnet-beta'

export const NETWORK_RPC: Record<SolanaNetwork, string> = {
  devnet: settings.solanaRpc.devnet,
  'mainnet-beta': settings.solanaRpc['mainnet-beta'],
}

// A request that never answers must not leave a person before a spinner for ever.
const TIMEOUT_MS = 15_000

let rpcUrl = settings.solanaRpc.devnet

export function getWalletRpcUrl(): string {
  return rpcUrl
}

export function setWalletRpcUrl(address: string): void {
  rpcUrl = address
}

/** The cluster's name stands in its address. Testnet counts as devnet. */
export function networkOf(address: string): SolanaNetwork {
  return /devnet|testnet/i.test(address) ? 'devnet' : 'mainnet-beta'
}

/** The node answered, and the answer was no. */
export class RpcRefusal extends Error {}

/** No answer came: the request may have been carried out all the same. */
export class RpcSilence extends Error {}

export async function rpcFetch<Result>(
  method: string,
  params: unknown[],
  address = rpcUrl,
): Promise<Result> {
  try {
    return await withPatience(TIMEOUT_MS, async (signal) => {
      const reply = await fetch(address, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ jsonrpc: '2.0', id: 1, method, params }),
        signal,
      })
      const { result, error } = await reply.json()
      if (error) throw new RpcRefusal(`RPC ${method}: ${error.message}`)
      // What is in between may answer in JSON too, and knows nothing of the chain.
      if (result === undefined) throw new Error('An answer without a result')
      return result as Result
    })
  } catch (error) {
    if (error instanceof RpcRefusal) throw error
    throw new RpcSilence('Solana does not answer. Check your connection and try again.', {
      cause: error,
    })
  }
}

const CONFIRMED = { commitment: 'confirmed' }

export interface Blockhash {
  blockhash: string
  lastValidBlockHeight: number
  /** Nothing that carries it lands before this slot. */
  slot: number
}

interface InContext<Value> {
  context: { slot: number }
  value: Value
}

export async function getLatestBlockhash(address?: string): Promise<Blockhash> {
  const { context, value } = await rpcFetch<InContext<Omit<Blockhash, 'slot'>>>(
    'getLatestBlockhash',
    [CONFIRMED],
    address,
  )
  return { ...value, slot: context.slot }
}

export interface SignatureStatus {
  confirmationStatus?: 'processed' | 'confirmed' | 'finalized' | null
  err: unknown
}

type Statuses = InContext<(SignatureStatus | null)[]>

export async function getSignatureStatus(
  signature: string,
  address?: string,
): Promise<SignatureStatus | null> {
  const { value } = await rpcFetch<Statuses>('getSignatureStatuses', [[signature]], address)
  return value[0] ?? null
}

/** Also for payments of long ago. `slot`: how far the node had come that looked. */
export async function searchSignature(signature: string, address: string) {
  const params = [[signature], { searchTransactionHistory: true }]
  const { context, value } = await rpcFetch<Statuses>('getSignatureStatuses', params, address)
  return { status: value[0] ?? null, slot: context.slot }
}

interface Progress {
  absoluteSlot: number
  blockHeight: number
}

export function getProgress(address: string): Promise<Progress> {
  return rpcFetch<Progress>('getEpochInfo', [CONFIRMED], address)
}
