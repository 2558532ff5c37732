// One world of prices: whoever is asked, the answers agree.

export const COINS = {
  solana: { usd: 138.42, usd_24h_change: 1.24 },
  bitcoin: { usd: 91_250, usd_24h_change: -0.41 },
  ethereum: { usd: 3085.6, usd_24h_change: 0.87 },
  binancecoin: { usd: 884.1, usd_24h_change: 0.32 },
  ripple: { usd: 2.07, usd_24h_change: -1.63 },
  cardano: { usd: 0.43, usd_24h_change: 2.05 },
  tron: { usd: 0.28, usd_24h_change: 0.12 },
  dogecoin: { usd: 0.146, usd_24h_change: -2.2 },
}

/** US dollars per troy ounce. */
export const METALS = {
  XAU: { name: 'Gold', price: 4210.3 },
  XAG: { name: 'Silver', price: 58.42 },
}

/** By their addresses on the chain. */
export const TOKENS: Record<string, { usdPrice: number; decimals: number; liquidity: number }> = {
  So11111111111111111111111111111111111111112: {
    usdPrice: COINS.solana.usd,
    decimals: 9,
    liquidity: 621_400_000,
  },
  EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v: {
    usdPrice: 1,
    decimals: 6,
    liquidity: 402_700_000,
  },
  Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB: {
    usdPrice: 0.9997,
    decimals: 6,
    liquidity: 118_900_000,
  },
}

/** Units per US dollar. */
export const RATES = {
  USD: 1,
  NGN: 1362.4,
  ZAR: 16.02,
  KES: 129.3,
  GHS: 11.4,
  UGX: 3594,
  TZS: 2471,
  ETB: 154.6,
  EGP: 47.6,
  MAD: 9.2,
  SAR: 3.75,
  AED: 3.67,
  INR: 89.9,
  PKR: 280.4,
  BDT: 122.1,
  IDR: 16_680,
  PHP: 58.8,
  VND: 26_280,
  THB: 31.6,
  MYR: 4.07,
  LKR: 309.5,
  BRL: 5.48,
  MXN: 17.9,
  COP: 3772,
  ARS: 1451,
  PEN: 3.36,
  JMD: 159.8,
  TTD: 6.78,
  EUR: 0.85,
  GBP: 0.74,
  JPY: 156.4,
  CAD: 1.37,
  AUD: 1.5,
  FJD: 2.27,
  CHF: 0.79,
  CNY: 7,
}
