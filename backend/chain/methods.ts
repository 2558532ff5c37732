/*
 * Answers Solana's JSON-RPC methods from a Ledger. Each entry of the table takes the ledger and
 * the positional parameters, checks or decodes them through the helpers below, and shapes the
 * result as a node would. Bad input is thrown as an RpcError or invalid params, while things that
 * don't exist are mostly answered with null or 0. Many answers go through inContext, which adds
 * the slot they were read at. Only sendTransaction and requestAirdrop change the ledger.
 */
import { getBase58Encoder, isAddress, type Address, type EncodedAccount } from '@solana/kit'

import { passes, writeAccount, type AccountFilter, type AccountOptions } from './accountForms'
import { SLOTS_PER_EPOCH, type LandedTransaction, type Ledger } from './ledger'
import { describeError } from './outcome'
import { invalidParams, RpcError } from './rpcError'
import { readTokenAccount, TOKEN_PROGRAMS } from './tokenAccounts'
import { readTransaction } from './transaction'
import { writeTransaction } from './transactionForm'

const VERSION = { 'solana-core': '3.0.0', 'feature-set': 0 }
/** After this many slots a block can no longer be undone. */
const FINAL_AFTER_SLOTS = 32

// Each method states what it reads of the parameters.
type Method = (ledger: Ledger, ...params: any[]) => unknown

export const methods: Record<string, Method> = {
  getHealth: () => 'ok',
  getVersion: () => VERSION,
  getGenesisHash: (ledger) => ledger.genesisHash,
  getSlot: (ledger) => ledger.slot,
  // A block stands in every slot, so height and slot are the same number.
  getBlockHeight: (ledger) => ledger.slot,

  getEpochInfo: ({ slot }) => ({
    absoluteSlot: slot,
    blockHeight: slot,
    epoch: Math.floor(slot / SLOTS_PER_EPOCH),
    slotIndex: slot % SLOTS_PER_EPOCH,
    slotsInEpoch: SLOTS_PER_EPOCH,
  }),

  getLatestBlockhash: (ledger) => inContext(ledger, ledger.latestBlockhash()),

  isBlockhashValid: (ledger, blockhash: string) =>
    inContext(ledger, ledger.isRecentBlockhash(blockhash)),

  // An unknown account has a balance of 0; only a malformed address is an error.
  getBalance: (ledger, address: string) =>
    inContext(ledger, Number(ledger.account(toAddress(address))?.lamports ?? 0)),

  getAccountInfo: (ledger, address: string, options?: AccountOptions) =>
    inContext(ledger, found(ledger, address, options)),

  getMultipleAccounts: (ledger, addresses: string[], options?: AccountOptions) =>
    inContext(
      ledger,
      addresses.map((address) => found(ledger, address, options)),
    ),

  getProgramAccounts: (
    ledger,
    program: string,
    options: AccountOptions & { filters?: AccountFilter[]; withContext?: boolean } = {},
  ) => {
    // An account must pass all the filters; without filters every account of the program is
    // listed.
    const accounts = ledger
      .accountsOf(toAddress(program))
      .filter((account) => (options.filters ?? []).every((filter) => passes(account, filter)))
    const list = keyed(ledger, accounts, options)
    return options.withContext ? inContext(ledger, list) : list
  },

  getTokenAccountsByOwner: (
    ledger,
    owner: string,
    filter: { mint?: string; programId?: string },
    options?: AccountOptions,
  ) => {
    // Without a program the accounts of all known token programs are searched.
    const programs = filter.programId ? [toAddress(filter.programId)] : [...TOKEN_PROGRAMS.keys()]
    const accounts = programs
      .flatMap((program) => ledger.accountsOf(program))
      .filter((account) => {
        // Only owner and mint are compared here, so no other account is looked up. keyed reads the
        // remaining accounts again when it writes them.
        const token = readTokenAccount(account, () => null)
        return token?.owner === owner && (!filter.mint || token.mint === filter.mint)
      })
    return inContext(ledger, keyed(ledger, accounts, options))
  },

  getTokenAccountBalance: (ledger, address: string) => {
    const account = ledger.account(toAddress(address))
    const token = account && readTokenAccount(account, (other) => ledger.account(other))
    // Thrown for an address without an account as well as for one that holds no tokens.
    if (!token) throw invalidParams('Invalid param: could not find account')
    return inContext(ledger, token.tokenAmount)
  },

  getMinimumBalanceForRentExemption: (ledger, size: number) =>
    Number(ledger.rentExemptLamports(size)),

  getFeeForMessage: (ledger, message: string) => {
    const bytes = Buffer.from(message, 'base64')
    // A versioned message opens with its version; the number of signers follows.
    const signers = ((bytes[0] ?? 0) & 0x80 ? bytes[1] : bytes[0]) ?? 0
    // Only whole transactions can be read, so the message gets a signature count and empty
    // signatures of 64 bytes in front: 65 bytes for one signer.
    const wire = Buffer.concat([Buffer.from([signers]), Buffer.alloc(64 * signers), bytes])
    const read = parsed(wire)
    const isRecent = ledger.isRecentBlockhash(read.message.lifetimeToken)
    return inContext(
      ledger,
      isRecent ? ledger.simulate(read, { verifiesSignatures: false }).fee : null,
    )
  },

  simulateTransaction: (
    ledger,
    text: string,
    options: {
      encoding?: string
      sigVerify?: boolean
      replaceRecentBlockhash?: boolean
      accounts?: { addresses: string[]; encoding?: string }
    } = {},
  ) => {
    if (options.sigVerify && options.replaceRecentBlockhash) {
      throw invalidParams('sigVerify may not be used with replaceRecentBlockhash')
    }
    // Unlike in sendTransaction, signatures are checked only on request. With
    // replaceRecentBlockhash the transaction keeps its blockhash, whose age then goes unchecked.
    const { accounts, ...outcome } = ledger.simulate(parsed(toBytes(text, options.encoding)), {
      verifiesSignatures: options.sigVerify ?? false,
      checksBlockhash: !options.replaceRecentBlockhash,
    })
    const wanted = options.accounts?.addresses.map((address) => {
      // The state after the simulated run comes first; accounts it doesn't return are read from
      // the ledger. One found in neither place stays null.
      const account =
        accounts.find((one) => one.address === address) ?? ledger.account(toAddress(address))
      return account && writeAccount(ledger, account, { encoding: 'base64' })
    })
    return inContext(ledger, {
      err: outcome.err,
      logs: outcome.logs,
      accounts: wanted ?? null,
      unitsConsumed: outcome.unitsConsumed,
      returnData: outcome.returnData,
      ...(options.replaceRecentBlockhash && { replacementBlockhash: ledger.latestBlockhash() }),
    })
  },

  sendTransaction: (
    ledger,
    text: string,
    options: { encoding?: string; skipPreflight?: boolean } = {},
  ) => {
    const read = parsed(toBytes(text, options.encoding))
    if (!options.skipPreflight) {
      // The simulation keeps nothing, so the real run below starts from the same accounts.
      const { err, logs, unitsConsumed, returnData } = ledger.simulate(read)
      // A missing signature has an error code of its own; other failures carry the logs, so that
      // the client can show them.
      if (err === 'SignatureFailure') {
        throw new RpcError(-32003, 'Transaction signature verification failure')
      }
      if (err) {
        throw new RpcError(-32002, `Transaction simulation failed: ${describeError(err)}`, {
          err,
          logs,
          accounts: null,
          unitsConsumed,
          returnData,
        })
      }
    }
    // Whether it landed is for the client to find out, as with a node that only passes it on.
    ledger.send(read)
    return read.signature
  },

  getSignatureStatuses: (ledger, signatures: string[]) =>
    inContext(
      ledger,
      signatures.map((signature) => {
        // Answers stand in the order of the question, with null for a signature the ledger doesn't
        // know.
        const landed = ledger.transaction(signature)
        return landed && status(ledger, landed)
      }),
    ),

  getSignaturesForAddress: (
    ledger,
    address: string,
    { limit = 1000, before, until }: { limit?: number; before?: string; until?: string } = {},
  ) => {
    // Newest first, so "before" cuts off the start of the list and "until" its end. Neither of the
    // two named transactions is included.
    const all = ledger.transactionsOf(toAddress(address))
    // If "before" is at index 2, the page starts at 3. If it is missing or unknown, the page
    // starts at 0.
    const start = before ? all.findIndex(({ signature }) => signature === before) + 1 : 0
    const end = until ? all.findIndex(({ signature }) => signature === until) : -1
    return all
      .slice(start, end < 0 ? undefined : end)
      .slice(0, limit)
      .map((landed) => ({
        signature: landed.signature,
        slot: landed.slot,
        err: landed.err,
        memo: null,
        blockTime: landed.blockTime,
        confirmationStatus: status(ledger, landed).confirmationStatus,
      }))
  },

  getTransaction: (
    ledger,
    signature: string,
    options?: string | { encoding?: string; maxSupportedTransactionVersion?: number },
  ) => {
    const landed = ledger.transaction(signature)
    // The second parameter may be the bare name of an encoding instead of an object.
    const { encoding, maxSupportedTransactionVersion } =
      typeof options === 'string' ? { encoding: options } : (options ?? {})
    return landed && writeTransaction(landed, encoding, maxSupportedTransactionVersion)
  },

  requestAirdrop: (ledger, address: string, lamports: number) => {
    // Beyond the safe integers a number can't hold every lamport exactly, so such amounts are
    // refused too.
    if (!Number.isSafeInteger(lamports) || lamports <= 0) {
      throw invalidParams('Invalid params: lamports must be a positive whole number')
    }
    return ledger.airdrop(toAddress(address), lamports)
  },
}

function inContext<Value>(ledger: Ledger, value: Value) {
  return { context: { slot: ledger.slot, apiVersion: VERSION['solana-core'] }, value }
}

function found(ledger: Ledger, address: string, options?: AccountOptions) {
  // Null for an account that doesn't exist, so lists keep the positions of their addresses.
  const account = ledger.account(toAddress(address))
  return account && writeAccount(ledger, account, options)
}

function keyed(ledger: Ledger, accounts: EncodedAccount[], options?: AccountOptions) {
  return accounts.map((account) => ({
    pubkey: account.address,
    account: writeAccount(ledger, account, options),
  }))
}

function status(ledger: Ledger, { slot, err }: LandedTransaction) {
  // Counts the slots since it landed: after 31 it is confirmed with 31 confirmations, and from 32
  // on it is finalized, with null as the number.
  const confirmations = ledger.slot - slot
  const isFinal = confirmations >= FINAL_AFTER_SLOTS
  return {
    slot,
    confirmations: isFinal ? null : confirmations,
    err,
    status: err ? { Err: err } : { Ok: null },
    confirmationStatus: isFinal ? 'finalized' : 'confirmed',
  }
}

function toAddress(text: string): Address {
  // The check also narrows the text to the Address type that the ledger takes.
  if (!isAddress(text)) throw invalidParams('Invalid param: Invalid')
  return text
}

function toBytes(text: string, encoding = 'base58'): Uint8Array {
  // Buffer skips characters that aren't base64 instead of throwing, so broken text shows up only
  // when the transaction is parsed. Any other encoding is read as base58.
  if (encoding === 'base64') return Buffer.from(text, 'base64')
  try {
    return Uint8Array.from(getBase58Encoder().encode(text))
  } catch {
    throw invalidParams('invalid base58 encoding')
  }
}

function parsed(wire: Uint8Array) {
  try {
    return readTransaction(wire)
  } catch (error) {
    // Bytes that can't be decoded are the client's mistake, so the failure is passed on as invalid
    // params together with its reason.
    throw invalidParams(`failed to deserialize transaction: ${(error as Error).message}`)
  }
}
