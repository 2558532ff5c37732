const NOT_FOUND =
  'Kesro found no wallet app on this phone. Install Phantom or Solflare, or make a wallet here.'
const REFUSED = 'Your wallet app did not allow the connection. Nothing has changed.'
const SILENT = 'Your wallet app did not answer. Open it, then try again here.'

/** Why a wallet app could not be connected, in words for the person who wanted to. */
export function connectProblem(error: unknown): string {
  const { name, code, message } = error as Error & { code?: unknown }
  if (code === 'ERROR_WALLET_NOT_FOUND') return NOT_FOUND
  // The messages behind these come from inside the phone's system.
  if (name === 'SolanaMobileWalletAdapterProtocolError') return REFUSED
  if (name === 'SolanaMobileWalletAdapterError') return SILENT
  return message || 'Could not connect wallet.'
}
