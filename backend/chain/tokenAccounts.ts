import { address, getAddressDecoder, type Address, type EncodedAccount } from '@solana/kit'

export const TOKEN_PROGRAMS = new Map<Address, string>([
  [address('TokenkegQfeZyiNwAJbNbGKPFXCWuBvf9Ss623VQ5DA'), 'spl-token'],
  [address('TokenzQdBNbLqP5VEhdkAS6EPFLC1PHnBqCXEpPxuEb'), 'spl-token-2022'],
])

const ACCOUNT_SIZE = 165
const STATES = ['uninitialized', 'initialized', 'frozen']

export interface TokenAmount {
  amount: string
  decimals: number
  uiAmount: number
  uiAmountString: string
}

export interface TokenAccount {
  mint: Address
  owner: Address
  state: string
  isNative: boolean
  tokenAmount: TokenAmount
}

/** The token account that `account` holds, if it is one. */
export function readTokenAccount(
  account: EncodedAccount,
  find: (address: Address) => EncodedAccount | null,
): TokenAccount | null {
  const data = Buffer.from(account.data)
  const isExtendedAccount = data.length > ACCOUNT_SIZE && data[ACCOUNT_SIZE] === 2
  if (!TOKEN_PROGRAMS.has(account.programAddress)) return null
  if (data.length !== ACCOUNT_SIZE && !isExtendedAccount) return null

  const mint = getAddressDecoder().decode(data, 0)
  const decimals = find(mint)?.data[44] ?? 0
  return {
    mint,
    owner: getAddressDecoder().decode(data, 32),
    state: STATES[data.readUInt8(108)] ?? 'uninitialized',
    isNative: data.readUInt32LE(109) === 1,
    tokenAmount: tokenAmount(data.readBigUInt64LE(64), decimals),
  }
}

function tokenAmount(amount: bigint, decimals: number): TokenAmount {
  const digits = amount.toString().padStart(decimals + 1, '0')
  const whole = digits.slice(0, digits.length - decimals)
  const fraction = digits.slice(digits.length - decimals).replace(/0+$/, '')
  const uiAmountString = fraction ? `${whole}.${fraction}` : whole
  return { amount: `${amount}`, decimals, uiAmount: Number(uiAmountString), uiAmountString }
}
