// The chain library and the build's cluster. It weighs 113 kB, so it is never imported at the head of
// a module: `const { PublicKey } = await import('@/lib/wallet/cluster')` where something is read or
// built. Only types may come from the library itself.
import { Connection, PublicKey } from '@solana/web3.js'

import { settings } from '@/lib/core/settings'

export * from '@solana/web3.js'

export type SolanaCluster = keyof typeof settings.solanaRpc

export const SOLANA_CLUSTER: SolanaCluster = 'devnet'
export const SOLANA_NETWORK = SOLANA_CLUSTER
export const IS_MAINNET = false
export const PROGRAM_ID = new PublicKey(settings.programId)

let connection: Connection | null = null

export function getRpcUrl(): string {
  return settings.solanaRpc[SOLANA_CLUSTER]
}

/** Reads the build's cluster, whichever network the wallet has switched to. */
export function getConnection(): Connection {
  connection ??= new Connection(getRpcUrl(), 'confirmed')
  return connection
}

export function setCustomRPC(address: string): void {
  connection = new Connection(address, 'confirmed')
}
