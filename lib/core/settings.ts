// Every address, key, label, switch and wallet of a build. Each is read by its full name, because
// the bundler puts the values in only where it sees `process.env.EXPO_PUBLIC_...` spelled out.

const LOCAL_BACKEND = process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL || 'http://127.0.0.2:4700'

// Outside services stand there under their own host names, with their real paths behind.
const LOCAL_FEEDS = `${LOCAL_BACKEND}/feeds`

// The local backend's own key. It opens nothing anywhere else.
const LOCAL_ANON_KEY =
  'eyJhbGciOiJIUzI1NiIsInR5cCI6IkpXVCJ9.eyJpc3MiOiJrZXNyby1sb2NhbCIsInJlZiI6Imtlc3JvLWRldmVsb3BtZW50Iiwicm9sZSI6ImFub24iLCJpYXQiOjE3MzU2ODk2MDAsImV4cCI6MjA1MTIyMjQwMH0.ED45MIhj6KL2gt6ZKLGkQk8fUU6jEwv-pJKuDmdSiRg'

// The system program's neighbour on a fresh ledger: an address of the right form with no program.
const LOCAL_PROGRAM_ID = 'KesroLoca1Program11111111111111111111111111'

function list(text: string | undefined): readonly string[] {
  return (text ?? '')
    .split(',')
    .map((entry) => entry.trim())
    .filter(Boolean)
}

export const settings = {
  /** The app's API server, without a trailing slash. */
  apiUrl: process.env.EXPO_PUBLIC_API_URL || LOCAL_BACKEND,
  databaseUrl: process.env.EXPO_PUBLIC_DATABASE_URL || LOCAL_BACKEND,
  databaseAnonKey: process.env.EXPO_PUBLIC_DATABASE_ANON_KEY || LOCAL_ANON_KEY,
  /** Each address names its cluster: the wallet reads the network's name out of it. */
  solanaRpc: {
    devnet: process.env.EXPO_PUBLIC_SOLANA_DEVNET_URL || `${LOCAL_BACKEND}/solana/devnet`,
    testnet: process.env.EXPO_PUBLIC_SOLANA_TESTNET_URL || `${LOCAL_BACKEND}/solana/testnet`,
    'mainnet-beta':
      process.env.EXPO_PUBLIC_SOLANA_MAINNET_URL || `${LOCAL_BACKEND}/solana/mainnet-beta`,
  },
  /** Public sources that the app asks itself, without a key and without a trailing slash. */
  feeds: {
    exchangeRates: process.env.EXPO_PUBLIC_EXCHANGE_RATES_URL || `${LOCAL_FEEDS}/open.er-api.com`,
    metalPrices: process.env.EXPO_PUBLIC_METAL_PRICES_URL || `${LOCAL_FEEDS}/api.gold-api.com`,
    coinGecko: process.env.EXPO_PUBLIC_COINGECKO_URL || `${LOCAL_FEEDS}/api.coingecko.com`,
    wikipedia: process.env.EXPO_PUBLIC_WIKIPEDIA_URL || `${LOCAL_FEEDS}/en.wikipedia.org`,
    duckDuckGo: process.env.EXPO_PUBLIC_DUCKDUCKGO_URL || `${LOCAL_FEEDS}/api.duckduckgo.com`,
    gdelt: process.env.EXPO_PUBLIC_GDELT_URL || `${LOCAL_FEEDS}/api.gdeltproject.org`,
    reddit: process.env.EXPO_PUBLIC_REDDIT_URL || `${LOCAL_FEEDS}/www.reddit.com`,
    hackerNews:
      process.env.EXPO_PUBLIC_HACKER_NEWS_URL || `${LOCAL_FEEDS}/hacker-news.firebaseio.com`,
    openMeteo: process.env.EXPO_PUBLIC_OPEN_METEO_URL || `${LOCAL_FEEDS}/api.open-meteo.com`,
    jupiter: process.env.EXPO_PUBLIC_JUPITER_URL || `${LOCAL_FEEDS}/lite-api.jup.ag`,
  },
  /** Seals prompts for the people who want that. */
  promptSealingUrl:
    process.env.EXPO_PUBLIC_PROMPT_SEALING_URL || `${LOCAL_FEEDS}/api.arcium.com/v1`,
  programId: process.env.EXPO_PUBLIC_PROGRAM_ID || LOCAL_PROGRAM_ID,
  /** Sealed keys open only under the labels they were sealed with: these never change. */
  solanaSealLabel: process.env.EXPO_PUBLIC_SOLANA_SEAL_LABEL || 'tavik-ledger-1987',
  evmSealLabel: process.env.EXPO_PUBLIC_EVM_SEAL_LABEL || 'pumex-fir-1984',
  /** Biometric wallets are derived from it at every use: it never changes either. */
  passkeyLabel: process.env.EXPO_PUBLIC_PASSKEY_LABEL || 'sumbe-barrow-q7',
  /** The app-wide media player over the stack. */
  isMediaPlayerEnabled: process.env.EXPO_PUBLIC_AV_V2_ENABLED === 'true',
  ownerWallets: list(process.env.EXPO_PUBLIC_OWNER_WALLETS),
  trustedWallets: list(process.env.EXPO_PUBLIC_TRUSTED_WALLETS),
  /** Empty: no fee is taken. */
  platformFeeWallet: process.env.EXPO_PUBLIC_PLATFORM_FEE_WALLET || '',
} as const
