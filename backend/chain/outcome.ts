import { getAddressDecoder, getBase58Decoder, getBase64Decoder } from '@solana/kit'
import type { FailedTransactionMetadata, TransactionMetadata } from 'litesvm'

/** As a node writes it: `"BlockhashNotFound"` or `{"InstructionError":[0,{"Custom":1}]}`. */
export type TransactionError = string | { [name: string]: unknown }

/** How one execution ended, in the forms that a node's answers use. */
export interface Outcome {
  err: TransactionError | null
  fee: number
  logs: string[]
  unitsConsumed: number
  returnData: { programId: string; data: [string, 'base64'] } | null
  innerInstructions: { index: number; instructions: object[] }[]
}

export function refusal(err: TransactionError): Outcome {
  return { err, fee: 0, logs: [], unitsConsumed: 0, returnData: null, innerInstructions: [] }
}

export function readOutcome(meta: TransactionMetadata, err: TransactionError | null): Outcome {
  const returned = meta.returnData()
  const data = getBase64Decoder().decode(returned.data())
  const programId = getAddressDecoder().decode(returned.programId())

  return {
    err,
    // litesvm tells the fee in its text form only.
    fee: Number(/\bfee: (\d+)/.exec(meta.toString())?.[1] ?? 0),
    logs: meta.logs(),
    unitsConsumed: Number(meta.computeUnitsConsumed()),
    returnData: data ? { programId, data: [data, 'base64'] } : null,
    innerInstructions: meta
      .innerInstructions()
      .map((list, index) => ({
        index,
        instructions: list.map((inner) => ({
          programIdIndex: inner.instruction().programIdIndex(),
          accounts: [...inner.instruction().accounts()],
          data: getBase58Decoder().decode(inner.instruction().data()),
          stackHeight: inner.stackHeight(),
        })),
      }))
      .filter(({ instructions }) => instructions.length > 0),
  }
}

/** Reads litesvm's text form: its values give most errors as bare numbers, the text names them. */
export function readError(failure: FailedTransactionMetadata): TransactionError {
  const text = /err: (.*?), meta: /s.exec(failure.toString())?.[1] ?? 'ClusterMaintenance'

  const instruction = /^InstructionError\((\d+), (\w+)(?:\((\d+)\))?/.exec(text)
  if (instruction) {
    const [, index, name = '', code] = instruction
    return { InstructionError: [Number(index), code ? { [name]: Number(code) } : name] }
  }
  const [, name = text, field, value] = /^(\w+) ?[({] ?(?:(\w+): )?(\d+)/.exec(text) ?? []
  if (!value) return name
  return { [name]: field ? { [field]: Number(value) } : Number(value) }
}

const MESSAGES: Record<string, string> = {
  AccountNotFound: 'Attempt to debit an account but found no record of a prior credit.',
  AlreadyProcessed: 'This transaction has already been processed',
  BlockhashNotFound: 'Blockhash not found',
  InsufficientFundsForFee: 'Insufficient funds for fee',
  InvalidAccountForFee: 'This account may not be used to pay transaction fees',
  InvalidProgramForExecution: 'This program may not be used for executing instructions',
  ProgramAccountNotFound: 'Attempt to load a program that does not exist',
  SignatureFailure: 'Transaction did not pass signature verification',
}

const INSTRUCTION_MESSAGES: Record<string, string> = {
  AccountAlreadyInitialized: 'instruction requires an uninitialized account',
  IncorrectProgramId: 'incorrect program id for instruction',
  InsufficientFunds: 'insufficient funds for instruction',
  InvalidAccountData: 'invalid account data for instruction',
  InvalidArgument: 'invalid program argument',
  InvalidInstructionData: 'invalid instruction data',
  MissingRequiredSignature: 'missing required signature for instruction',
  UninitializedAccount: 'instruction requires an initialized account',
}

/** The sentence that a node puts into its error answers. */
export function describeError(err: TransactionError): string {
  if (typeof err === 'string') return MESSAGES[err] ?? inWords(err)
  if ('InsufficientFundsForRent' in err) {
    const { account_index: index } = err.InsufficientFundsForRent as { account_index: number }
    return `Transaction results in an account (${index}) with insufficient funds for rent`
  }
  if ('InstructionError' in err) {
    const [index, cause] = err.InstructionError as [number, string | { Custom?: number }]
    const reason =
      typeof cause === 'string'
        ? (INSTRUCTION_MESSAGES[cause] ?? inWords(cause))
        : `custom program error: 0x${cause.Custom?.toString(16)}`
    return `Error processing Instruction ${index}: ${reason}`
  }
  return inWords(Object.keys(err)[0] ?? '')
}

function inWords(name: string) {
  return name.replace(/\B[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`)
}
