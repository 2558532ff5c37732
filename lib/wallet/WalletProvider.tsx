/*
 * Keeps the connected wallet and the chosen network, and hands them with the signing operations to
 * the components below through a context. Each of the two lives twice: in React state for drawing,
 * and in a ref for operations that run across awaits. At the start the stored wallet and network
 * are read back. Later changes of wallet go to the device's storage first and reach memory once
 * that has worked. Effects then follow the drawn wallet: one registers or clears the session's
 * signer, the next announces the address.
 */
import type { Transaction, VersionedTransaction } from '@solana/web3.js'
import {
  createContext,
  type ReactNode,
  use,
  useCallback,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react'

import { clearSession, registerSigner } from '@/lib/core/session'
import { announceWallet } from '@/lib/wallet/onWallet'
import {
  getWalletRpcUrl,
  NETWORK_RPC,
  networkOf,
  setWalletRpcUrl,
  type SolanaNetwork,
} from '@/lib/wallet/payments/rpc'
import type { SigningWallet, SignOptions, TransactionBuilder } from '@/lib/wallet/payments/signing'
import {
  type ConnectedWallet,
  forgetWallet,
  readNetwork,
  readStoredWallet,
  storeAuthToken,
  storeNetwork,
  storeWallet,
} from '@/lib/wallet/storedWallet'
import { type TierLimits, type UserTier, useUserTier } from '@/lib/wallet/userTier'
import type { WalletKey } from '@/lib/wallet/WalletKey'

export interface WalletContextValue {
  publicKey: WalletKey | null
  /** True until the stored wallet has been read, whatever came of it. */
  loading: boolean
  /**
   * True for a demo wallet too.
   */
  connected: boolean
  /**
   * Follows connect alone. connectLocal and connectPasskey leave it false while they store.
   */
  connecting: boolean
  isDemoMode: boolean
  isLocalWallet: boolean
  isPasskeyWallet: boolean
  shortAddress: string | null
  network: SolanaNetwork
  /**
   * Looked up from the network in this value, so the two cannot disagree.
   */
  rpcUrl: string
  setNetwork: (network: SolanaNetwork) => Promise<void>
  userTier: UserTier
  tierLimits: TierLimits
  isPro: boolean
  connect: () => Promise<void>
  connectLocal: (publicKey: WalletKey) => Promise<void>
  connectPasskey: (publicKey: WalletKey) => Promise<void>
  disconnect: () => Promise<void>
  /** Resolves with the signature once the payment is confirmed. */
  signAndSendTransaction: (given: Transaction | TransactionBuilder) => Promise<string>
  signTransaction: <T extends Transaction | VersionedTransaction>(
    transaction: T,
    options?: SignOptions,
  ) => Promise<T>
  signAllTransactions: (transactions: Transaction[]) => Promise<Transaction[]>
  signMessage: (message: Uint8Array) => Promise<Uint8Array>
}

/**
 * Null stands for no provider above, which useWallet turns into an error. A provider without a
 * wallet still gives a full value.
 */
const WalletContext = createContext<WalletContextValue | null>(null)

// The chain library comes with the first signature, not with the first screen.
const loadSigning = () => import('@/lib/wallet/payments/signing')
const loadConnecting = () => import('@/lib/wallet/connectWallet')

/**
 * The first four and last four characters: 'ABCDEFGHJKLM' becomes 'ABCD...JKLM'.
 */
function shorten(address: string): string {
  return `${address.slice(0, 4)}...${address.slice(-4)}`
}

export function WalletProvider({ children }: { children: ReactNode }) {
  const [wallet, setWallet] = useState<ConnectedWallet | null>(null)
  const [loading, setLoading] = useState(true)
  const [connecting, setConnecting] = useState(false)
  const [network, showNetwork] = useState(() => networkOf(getWalletRpcUrl()))
  const { tier, limits, isPro } = useUserTier()

  // What the operations work with: the state of this moment, not of the last drawing.
  const current = useRef<ConnectedWallet | null>(null)
  const chain = useRef<SolanaNetwork>(network)
  // In a ref and not in state, since nothing drawn depends on it and a new token needs no redraw.
  const authToken = useRef<string | null>(null)
  // Set at once, while the connecting state waits for the next drawing. A second tap in between is
  // stopped by this one.
  const isConnecting = useRef(false)

  // Ref, token and state change together here. The refs come first, so an operation called before
  // the redraw already works with the new wallet.
  const take = useCallback((taken: ConnectedWallet, token: string | null) => {
    current.current = taken
    authToken.current = token
    setWallet(taken)
  }, [])

  // The ref serves operations, the wallet's RPC address serves code outside React, and the state
  // serves the screen. Changing just one would leave them on different networks.
  const workOn = useCallback((chosen: SolanaNetwork) => {
    chain.current = chosen
    setWalletRpcUrl(NETWORK_RPC[chosen])
    showNetwork(chosen)
  }, [])

  useEffect(() => {
    import('@/lib/rewards/referrals').then(({ captureRef }) => captureRef()).catch(() => {})
  }, [])

  useEffect(() => {
    async function restore() {
      // If this read fails, the network is not read either and the starting one stays. Loading
      // ends in both cases.
      const stored = await readStoredWallet()
      // Whoever connected meanwhile knows better than the device's memory.
      if (stored && !current.current) take(stored, stored.authToken)
      const storedNetwork = await readNetwork()
      if (storedNetwork) workOn(storedNetwork)
    }
    restore()
      .catch((error) => console.warn('[Wallet] Failed to restore:', error))
      .finally(() => setLoading(false))
  }, [take, workOn])

  // Binds a signature to the wallet connected at the moment of the call. The object itself is
  // compared later, not its address, so connecting the same address again also counts as another
  // wallet.
  const signer = useCallback((): SigningWallet => {
    const own = current.current
    if (!own) throw new Error('Wallet not connected')
    return {
      ...own,
      app: {
        authToken: authToken.current,
        chain: chain.current,
        // The person may have left this wallet while its app was open.
        onToken: (token) => {
          if (current.current !== own) return
          authToken.current = token
          // The new token already works from memory. A failed write costs no more than its
          // survival until the next start.
          storeAuthToken(token).catch(() => {})
        },
        onAccount: (publicKey) => {
          if (current.current !== own) return
          const taken: ConnectedWallet = { publicKey, kind: 'external' }
          // The wallet app answered with another account. It replaces the connected one and keeps
          // the token in use, including one that onToken has just set.
          take(taken, authToken.current)
          storeWallet(taken, authToken.current).catch(() => {})
        },
      },
    }
  }, [take])

  // Built from callbacks that keep their identity, so this object does too, and the session's
  // effect runs again for a new wallet and not for each redraw.
  const operations = useMemo(() => {
    // Storage before memory: when the write fails, the refs and the screen still show the earlier
    // wallet, and the caller gets the error.
    async function change(taken: ConnectedWallet, token: string | null) {
      const before = current.current
      try {
        await storeWallet(taken, token)
      } catch (error) {
        // Back to the wallet that stays. A local one has its key in place by now, perhaps over the
        // other's, and is there at the next start.
        if (before && taken.kind !== 'local') {
          // The token ref still belongs to the earlier wallet here, because take has not run. A
          // failure of this second write is dropped in favour of the first error.
          await storeWallet(before, authToken.current).catch(() => {})
        }
        throw error
      }
      take(taken, token)
    }

    async function connectOwn(publicKey: WalletKey, kind: 'local' | 'biometric') {
      await change({ publicKey, kind }, null)
      const name = kind === 'local' ? 'Local' : 'Passkey'
      console.log(`[Wallet] ${name} wallet connected: ${publicKey.toBase58().slice(0, 8)}...`)
    }

    return {
      // The switch holds from the first line. If storing fails, the caller hears of it, but the
      // chosen network stays in use until the app ends.
      async setNetwork(chosen: SolanaNetwork) {
        workOn(chosen)
        await storeNetwork(chosen)
        console.log('[Wallet] Network switched to:', chosen, NETWORK_RPC[chosen])
      },
      async connect() {
        // A call during a running connect resolves at once and connects nothing.
        if (isConnecting.current) return
        isConnecting.current = true
        setConnecting(true)
        try {
          const { connectWallet } = await loadConnecting()
          const found = await connectWallet(chain.current)
          // No wallet came of it, which is no error: the present one stays, and the finally block
          // still ends the connecting state.
          if (!found) return
          await change(found, found.authToken)
        } catch (error) {
          console.warn('[Wallet] Connect failed:', error)
          throw error
        } finally {
          isConnecting.current = false
          setConnecting(false)
        }
      },
      connectLocal: (publicKey: WalletKey) => connectOwn(publicKey, 'local'),
      connectPasskey: (publicKey: WalletKey) => connectOwn(publicKey, 'biometric'),
      async disconnect() {
        if (current.current?.kind === 'external' && authToken.current) {
          const { disconnectWalletApp } = await loadConnecting()
          // The app's refusal or absence must not keep the person connected, so its error is
          // dropped and the wallet is forgotten here regardless.
          await disconnectWalletApp(authToken.current).catch(() => {})
        }
        // Before the refs are cleared: if forgetting fails, the wallet stays connected instead of
        // coming back by surprise at the next start.
        await forgetWallet()
        current.current = null
        authToken.current = null
        setWallet(null)
      },
      async signAndSendTransaction(given: Transaction | TransactionBuilder) {
        // Taken before the library loads. A wallet switched during that wait does not change who
        // signs, and without a wallet the promise rejects before anything is loaded.
        const own = signer()
        return (await loadSigning()).signAndSendTransaction(own, given)
      },
      async signTransaction<T extends Transaction | VersionedTransaction>(
        transaction: T,
        options?: SignOptions,
      ) {
        const own = signer()
        return (await loadSigning()).signTransaction(own, transaction, options)
      },
      async signAllTransactions(transactions: Transaction[]) {
        const own = signer()
        return (await loadSigning()).signAllTransactions(own, transactions)
      },
      async signMessage(message: Uint8Array) {
        const own = signer()
        return (await loadSigning()).signMessage(own, message)
      },
    }
  }, [signer, take, workOn])

  useEffect(() => {
    // A demo wallet gets no signer and is treated like no wallet: the session is cleared. That
    // also happens on the first run, before the stored wallet is read.
    if (wallet && wallet.kind !== 'demo') {
      registerSigner(wallet.publicKey.toBase58(), operations.signMessage)
    } else {
      clearSession()
    }
  }, [wallet, operations])

  // After the session's effect: what begins now asks the server in this wallet's name.
  useEffect(() => {
    if (wallet) announceWallet(wallet.publicKey.toBase58())
  }, [wallet])

  // Kept until one of its parts changes, so that a redraw of the provider alone does not redraw
  // each component that calls useWallet.
  const value = useMemo<WalletContextValue>(
    () => ({
      publicKey: wallet?.publicKey ?? null,
      loading,
      connected: wallet !== null,
      connecting,
      isDemoMode: wallet?.kind === 'demo',
      isLocalWallet: wallet?.kind === 'local',
      isPasskeyWallet: wallet?.kind === 'biometric',
      shortAddress: wallet && shorten(wallet.publicKey.toBase58()),
      network,
      rpcUrl: NETWORK_RPC[network],
      userTier: tier,
      tierLimits: limits,
      isPro,
      ...operations,
    }),
    [wallet, loading, connecting, network, tier, limits, isPro, operations],
  )
  return <WalletContext value={value}>{children}</WalletContext>
}

export function useWallet(): WalletContextValue {
  const value = use(WalletContext)
  if (!value) throw new Error('useWallet must be used within <WalletProvider>')
  return value
}
