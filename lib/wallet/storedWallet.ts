// Which wallet is connected, as the device remembers it from one start to the next.
import { deleteItemAsync, getItemAsync, setItemAsync } from '@/lib/core/storeInTime'
import type { SolanaNetwork } from '@/lib/wallet/payments/rpc'
import type { WalletKind } from '@/lib/wallet/payments/signing'
import { WalletKey } from '@/lib/wallet/WalletKey'

const ADDRESS = 'kesro_wallet_pubkey'
const DEMO = 'kesro_demo_mode'
const TOKEN = 'kesro_wallet_auth_token'
const LOCAL = 'kesro_local_wallet_active'
const PASSKEY = 'kesro_passkey_wallet_active'
const NETWORK = 'kesro_solana_network'

const PASSKEY_ADDRESS = 'kesro_passkey_pubkey'
const SEALED_ADDRESS = 'kesro_wallet_sealed_pubkey_v1'

export interface ConnectedWallet {
  publicKey: WalletKey
  kind: WalletKind
}

export interface StoredWallet extends ConnectedWallet {
  authToken: string | null
}

async function holdsKey(): Promise<boolean> {
  // The key's own module brings a word list and its cryptography along.
  const { retrieveKeypair } = await import('@/lib/wallet/keys/seedWallet')
  return (await retrieveKeypair()) !== null
}

/**
 * Earlier builds left several kinds marked at once, and a start can follow on a connection that was
 * cut short. The kind whose key this is wins over what is marked.
 */
async function findKind(address: string, marked: readonly WalletKind[]): Promise<WalletKind> {
  const passkeyAddress = await getItemAsync(PASSKEY_ADDRESS)
  const sealedAddress = await getItemAsync(SEALED_ADDRESS)
  const [only, ...others] = marked
  if (others.length === 0) {
    if (only === 'biometric' && passkeyAddress === address) return only
    if (only === 'local' && (sealedAddress === address || !sealedAddress)) return only
    if (!only && sealedAddress !== address) return 'external'
  }
  if (only && passkeyAddress === address) return 'biometric'
  if (await holdsKey()) return 'local'
  return only ?? 'external'
}

/** Null when no wallet was connected, or what is stored is no address. */
export async function readStoredWallet(): Promise<StoredWallet | null> {
  const address = await getItemAsync(ADDRESS)
  const demo = await getItemAsync(DEMO)
  const authToken = await getItemAsync(TOKEN)
  if (!address) return null

  let publicKey: WalletKey
  try {
    publicKey = new WalletKey(address)
  } catch {
    console.warn('[Wallet] Stored key invalid, clearing')
    await deleteItemAsync(ADDRESS)
    await deleteItemAsync(DEMO)
    return null
  }

  const marked: WalletKind[] = []
  if (demo === 'true') marked.push('demo')
  if ((await getItemAsync(PASSKEY)) === 'true') marked.push('biometric')
  if ((await getItemAsync(LOCAL)) === 'true') marked.push('local')
  return { publicKey, kind: await findKind(address, marked), authToken }
}

export async function storeWallet(
  { publicKey, kind }: ConnectedWallet,
  authToken: string | null = null,
): Promise<void> {
  const address = publicKey.toBase58()
  // No address counts until all its marks are there. Should the app end in between, a wallet with
  // money in it would otherwise start as a demo, whose payments only look like some.
  if ((await getItemAsync(ADDRESS)) !== address) await deleteItemAsync(ADDRESS)
  await setItemAsync(DEMO, String(kind === 'demo'))
  for (const [owner, mark] of [
    ['local', LOCAL],
    ['biometric', PASSKEY],
  ]) {
    if (kind === owner) await setItemAsync(mark!, 'true')
    else await deleteItemAsync(mark!)
  }
  // The token of another wallet app would sign with that one's account.
  if (authToken) await setItemAsync(TOKEN, authToken)
  else await deleteItemAsync(TOKEN)
  await setItemAsync(ADDRESS, address)
}

export async function storeAuthToken(token: string): Promise<void> {
  await setItemAsync(TOKEN, token)
}

export async function forgetWallet(): Promise<void> {
  for (const item of [ADDRESS, DEMO, TOKEN, LOCAL, PASSKEY]) await deleteItemAsync(item)
}

export async function readNetwork(): Promise<SolanaNetwork | null> {
  const network = await getItemAsync(NETWORK)
  return network === 'mainnet-beta' || network === 'devnet' ? network : null
}

export async function storeNetwork(network: SolanaNetwork): Promise<void> {
  await setItemAsync(NETWORK, network)
}
