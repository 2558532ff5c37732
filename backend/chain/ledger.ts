/*
 * Plays one Solana cluster in memory: litesvm runs the transactions, while slots, blockhashes,
 * duplicates and history are kept here. Slots follow the clock, and blockhashes are computed from
 * them, so neither has to be stored. A transaction passes #refuse, then runs with the clock set,
 * and if it lands it enters the history with the holdings before and after. Changes are announced
 * by the change event, which Chain uses to save. simulate takes the same path but records and
 * announces nothing.
 */
import {
  address,
  getAddressDecoder,
  lamports,
  type Address,
  type EncodedAccount,
  type Lamports,
} from '@solana/kit'
import { Keypair, PublicKey, SystemProgram, Transaction } from '@solana/web3.js'
import { Clock, FailedTransactionMetadata, LiteSVM } from 'litesvm'
import { createHash, randomBytes } from 'node:crypto'
import { EventEmitter } from 'node:events'

import { readError, readOutcome, refusal, type Outcome } from './outcome'
import { readTokenAccount, type TokenAccount } from './tokenAccounts'
import { readTransaction, type ReadTransaction } from './transaction'

export const SLOTS_PER_EPOCH = 432_000
/** How many blocks a blockhash stays good for. */
const BLOCKHASH_LIFE = 150
/**
 * At this pace an epoch of 432,000 slots lasts 172,800 seconds, or two days.
 */
export const SLOT_MS = 400

/** The height of a cluster some years old; litesvm deploys its built-in programs at this slot. */
const FIRST_SLOT = 447_552_000
/**
 * Beyond this the oldest transactions are forgotten, and lookups no longer find them.
 */
const HISTORY_CAPACITY = 5000
const SYSTEM_PROGRAM = address(SystemProgram.programId.toBase58())

/**
 * The lists before and after run parallel to accounts: the same index means the same account.
 */
export interface LandedTransaction extends Outcome {
  signature: string
  wire: Uint8Array
  slot: number
  /** Seconds since the epoch. */
  blockTime: number
  /** Those of the message, then those it loaded from lookup tables. */
  accounts: Address[]
  loadedAddresses: { writable: Address[]; readonly: Address[] }
  before: Holding[]
  after: Holding[]
}

/** What one account held before or after a transaction. */
export interface Holding {
  lamports: number
  programId: Address
  token: TokenAccount | null
}

/**
 * Slots are not saved themselves. With startedAt kept, a reloaded ledger also counts the time it
 * was closed.
 */
export interface SavedLedger {
  genesisHash: string
  startedAt: number
  skippedSlots: number
  accounts: Uint8Array
  history: LandedTransaction[]
}

interface LedgerEvents {
  /** Accounts that may have changed, and the transaction that did it. */
  change: [addresses: Address[], transaction: LandedTransaction | null]
}

/** One cluster: its accounts and history over a real transaction processor. */
export class Ledger extends EventEmitter<LedgerEvents> {
  readonly genesisHash: string
  #svm: LiteSVM
  #startedAt: number
  #skippedSlots: number
  #history: Map<string, LandedTransaction>

  constructor(saved?: SavedLedger) {
    super()
    // Zero lifts Node's warning about more than ten listeners for one event.
    this.setMaxListeners(0)
    this.#svm = saved ? LiteSVM.fromBytes(saved.accounts) : new LiteSVM().withNativeMints()
    // litesvm knows one blockhash at a time, so their age and duplicates are judged here.
    this.#svm.withBlockhashCheck(false).withTransactionHistory(0n)
    // It also goes into every blockhash, so a transaction made for one cluster finds no recent
    // blockhash on another.
    this.genesisHash = saved?.genesisHash ?? getAddressDecoder().decode(randomBytes(32))
    this.#startedAt = saved?.startedAt ?? Date.now()
    this.#skippedSlots = saved?.skippedSlots ?? 0
    // The saved list runs from oldest to newest, and the Map keeps that order; dropping old
    // entries and listing new ones rely on it.
    this.#history = new Map(saved?.history.map((landed) => [landed.signature, landed]))
  }

  save(): SavedLedger {
    return {
      genesisHash: this.genesisHash,
      startedAt: this.#startedAt,
      skippedSlots: this.#skippedSlots,
      accounts: this.#svm.toBytes(),
      history: [...this.#history.values()],
    }
  }

  /** Follows the wall clock; a block stands in every slot. */
  get slot(): number {
    // After 1000 ms two slots have passed, since 2.5 is rounded down. A clock set back to before
    // the start counts as 0.
    const elapsed = Math.max(0, Math.floor((Date.now() - this.#startedAt) / SLOT_MS))
    return FIRST_SLOT + elapsed + this.#skippedSlots
  }

  /** Lets `count` blocks pass at once, so that blockhashes grow old without waiting. */
  skipSlots(count: number) {
    this.#skippedSlots += count
    // No account changed, but the event gets the new count saved.
    this.emit('change', [], null)
  }

  blockhash(slot = this.slot): string {
    // The same slot gives the same hash, also after a restart, so old blockhashes can be
    // recomputed instead of remembered.
    const hash = createHash('sha256').update(`${this.genesisHash} ${slot}`).digest()
    return getAddressDecoder().decode(hash)
  }

  latestBlockhash() {
    return { blockhash: this.blockhash(), lastValidBlockHeight: this.slot + BLOCKHASH_LIFE }
  }

  isRecentBlockhash(blockhash: string): boolean {
    const { slot } = this
    // Tries the current slot and the 150 before it, 151 hashes at most. A hash from 151 slots back
    // is refused.
    for (let age = 0; age <= BLOCKHASH_LIFE; age++) {
      if (this.blockhash(slot - age) === blockhash) return true
    }
    return false
  }

  account(address: Address): EncodedAccount | null {
    const account = this.#svm.getAccount(address)
    // An account without lamports doesn't exist for the chain, even if litesvm still returns it.
    return account.exists && account.lamports > 0n ? account : null
  }

  accountsOf(program: Address): EncodedAccount[] {
    return this.#svm.getProgramAccounts(program).filter(({ lamports }) => lamports > 0n)
  }

  /** Writes an account as it is, past every rule of the chain. */
  setAccount(account: EncodedAccount) {
    this.#svm.setAccount(account)
    this.emit('change', [account.address], null)
  }

  rentExemptLamports(size: number): Lamports {
    return lamports(this.#svm.minimumBalanceForRentExemption(BigInt(size)))
  }

  transaction(signature: string): LandedTransaction | null {
    return this.#history.get(signature) ?? null
  }

  /** Newest first. */
  transactionsOf(address: Address): LandedTransaction[] {
    // Accounts loaded from lookup tables count too, because the recorded list includes them.
    return [...this.#history.values()]
      .filter(({ accounts }) => accounts.includes(address))
      .reverse()
  }

  /** Runs a transaction and keeps nothing of it. */
  simulate(
    read: ReadTransaction,
    { verifiesSignatures = true, checksBlockhash = true } = {},
  ): Outcome & { accounts: EncodedAccount[] } {
    const refused = this.#refuse(read, { verifiesSignatures, checksBlockhash })
    // A refusal has the form of an outcome, so callers read err in either case.
    if (refused) return { ...refusal(refused), accounts: [] }

    this.#setClock()
    // The setting belongs to the processor that send also uses, so it is put back below even when
    // the simulation throws.
    this.#svm.withSigverify(verifiesSignatures)
    try {
      const result = this.#svm.simulateTransaction(read.transaction)
      if (result instanceof FailedTransactionMetadata) {
        return { ...readOutcome(result.meta(), readError(result)), accounts: [] }
      }
      return { ...readOutcome(result.meta(), null), accounts: result.postAccounts() }
    } finally {
      this.#svm.withSigverify(true)
    }
  }

  /**
   * Runs a transaction for good. One that fails in its instructions lands all the same and pays
   * its fee; one that is refused before leaves no trace, as on a real cluster.
   */
  send(read: ReadTransaction): Outcome {
    const refused = this.#refuse(read)
    if (refused) return refusal(refused)

    // Read before the run, because the transaction itself may change a lookup table.
    const loadedAddresses = this.#loadedAddresses(read.message)
    const accounts = [
      ...read.message.staticAccounts,
      ...loadedAddresses.writable,
      ...loadedAddresses.readonly,
    ]
    // Must be taken before sendTransaction, which changes the accounts for good.
    const before = accounts.map((address) => this.#holding(address))
    // The getter moves on with the clock, so the slot is read once for the record.
    const { slot } = this
    this.#setClock()
    const result = this.#svm.sendTransaction(read.transaction)
    const isFailed = result instanceof FailedTransactionMetadata
    // A failure wraps its metadata, while a success is the metadata itself.
    const meta = isFailed ? result.meta() : result
    const outcome = readOutcome(meta, isFailed ? readError(result) : null)
    // Metadata with a signature of zeros is taken as a refusal: the transaction is neither
    // recorded nor announced.
    if (meta.signature().every((byte) => byte === 0)) return outcome

    const landed: LandedTransaction = {
      ...outcome,
      signature: read.signature,
      wire: read.wire,
      slot,
      blockTime: Math.floor(Date.now() / 1000),
      accounts,
      loadedAddresses,
      before,
      after: accounts.map((address) => this.#holding(address)),
    }
    this.#history.set(landed.signature, landed)
    if (this.#history.size > HISTORY_CAPACITY) {
      // The first key of a Map is the one added first, so the oldest transaction goes.
      this.#history.delete(this.#history.keys().next().value as string)
    }
    // Comes after the history is updated, so listeners can already look the transaction up.
    this.emit('change', accounts, landed)
    return outcome
  }

  /** Gives new lamports through an ordinary transfer, and returns its signature. */
  airdrop(recipient: Address, amount: number): string {
    // A new payer each time gives each airdrop its own signature. Two equal ones in the same slot
    // would otherwise count as duplicates.
    const faucet = Keypair.generate()
    const faucetAddress = address(faucet.publicKey.toBase58())
    const transfer = new Transaction({
      feePayer: faucet.publicKey,
      ...this.latestBlockhash(),
    }).add(
      SystemProgram.transfer({
        fromPubkey: faucet.publicKey,
        toPubkey: new PublicKey(recipient),
        lamports: amount,
      }),
    )
    transfer.sign(faucet)
    // The payer gets the amount plus the fee of 5000 lamports for one signature: 1,005,000 for an
    // airdrop of 1,000,000. It ends at 0 and so no longer exists.
    this.setAccount({
      address: faucetAddress,
      data: new Uint8Array(),
      executable: false,
      lamports: lamports(BigInt(amount) + 5000n),
      programAddress: SYSTEM_PROGRAM,
      space: 0n,
    })
    const read = readTransaction(transfer.serialize())
    const { err } = this.send(read)
    if (err) throw new Error(`The airdrop failed: ${JSON.stringify(err)}`)
    return read.signature
  }

  /**
   * Names the first reason to refuse, or returns null: a missing signature, then an old blockhash,
   * then a signature already in the history.
   */
  #refuse(
    { transaction, message, signature }: ReadTransaction,
    { verifiesSignatures = true, checksBlockhash = true } = {},
  ) {
    // Only absent signatures are noticed here; whether a present one is right is for the processor
    // to check.
    const isUnsigned = Object.values(transaction.signatures).some((bytes) => !bytes)
    if (verifiesSignatures && isUnsigned) return 'SignatureFailure'
    if (checksBlockhash && !this.isRecentBlockhash(message.lifetimeToken))
      return 'BlockhashNotFound'
    return this.#history.has(signature) ? 'AlreadyProcessed' : null
  }

  #setClock() {
    // Programs read slot, epoch and time from this clock, so it is set before each run. The first
    // slot, 447,552,000, opens epoch 1036.
    const { slot } = this
    const epoch = BigInt(Math.floor(slot / SLOTS_PER_EPOCH))
    const now = BigInt(Math.floor(Date.now() / 1000))
    this.#svm.setClock(new Clock(BigInt(slot), now, epoch, epoch + 1n, now))
  }

  #holding(address: Address): Holding {
    const account = this.account(address)
    // An account that doesn't exist is written as an empty one of the system program, so that one
    // created by the transaction has a state before it.
    return {
      lamports: Number(account?.lamports ?? 0),
      programId: account?.programAddress ?? SYSTEM_PROGRAM,
      token: account && readTokenAccount(account, (other) => this.account(other)),
    }
  }

  #loadedAddresses(message: ReadTransaction['message']) {
    // Legacy messages have no lookups at all.
    const lookups = ('addressTableLookups' in message && message.addressTableLookups) || []
    const load = (table: Address, indexes: readonly number[]) => {
      const data = this.account(table)?.data ?? new Uint8Array()
      // A table holds a header of 56 bytes, then addresses of 32 bytes each: index 2 is at bytes
      // 120 to 151. Indexes beyond the data are dropped, and a missing table yields nothing.
      const starts = indexes.map((index) => 56 + 32 * index).filter((at) => at + 32 <= data.length)
      return starts.map((at) => getAddressDecoder().decode(data, at))
    }
    // All writable addresses come before the readonly ones, across all tables, which is the order
    // in which instructions number them.
    return {
      writable: lookups.flatMap((one) => load(one.lookupTableAddress, one.writableIndexes)),
      readonly: lookups.flatMap((one) => load(one.lookupTableAddress, one.readonlyIndexes)),
    }
  }
}
