import { createContext, type ReactNode, use } from 'react'

interface Markets {
  /** Null until they have been read from the chain. */
  markets: readonly unknown[] | null
}

const MarketsContext = createContext<Markets | null>(null)

const UNREAD: Markets = { markets: null }

/** Holds the on-chain markets for every screen. The app can't read them yet, so none are known. */
export function MarketsProvider({ children }: { children: ReactNode }) {
  return <MarketsContext value={UNREAD}>{children}</MarketsContext>
}

export function useMarkets(): Markets {
  const markets = use(MarketsContext)
  if (!markets) throw new Error('useMarkets must be used within <MarketsProvider>')
  return markets
}
