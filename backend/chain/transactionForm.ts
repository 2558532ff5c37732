import { getBase58Decoder, getBase64Decoder } from '@solana/kit'

import type { Holding, LandedTransaction } from './ledger'
import { invalidParams, RpcError } from './rpcError'
import { readTransaction, type ReadTransaction } from './transaction'

/** A transaction as `getTransaction` writes it. */
export function writeTransaction(
  landed: LandedTransaction,
  encoding = 'json',
  maxVersion: number | undefined,
) {
  const read = readTransaction(landed.wire)
  const { message } = read
  if (message.version !== 'legacy' && maxVersion === undefined) {
    throw new RpcError(
      -32015,
      `Transaction version (${message.version}) is not supported by the requesting client.` +
        ' Please try the request again with the following configuration parameter:' +
        ` "maxSupportedTransactionVersion": ${message.version}`,
    )
  }

  return {
    slot: landed.slot,
    blockTime: landed.blockTime,
    ...(maxVersion !== undefined && { version: message.version }),
    meta: {
      err: landed.err,
      status: landed.err ? { Err: landed.err } : { Ok: null },
      fee: landed.fee,
      preBalances: landed.before.map(({ lamports }) => lamports),
      postBalances: landed.after.map(({ lamports }) => lamports),
      preTokenBalances: tokenBalances(landed.before),
      postTokenBalances: tokenBalances(landed.after),
      innerInstructions: landed.innerInstructions,
      logMessages: landed.logs,
      loadedAddresses: landed.loadedAddresses,
      computeUnitsConsumed: landed.unitsConsumed,
      rewards: [],
    },
    transaction: writeWire(read, encoding),
  }
}

function writeWire({ wire, message, transaction }: ReadTransaction, encoding: string) {
  if (encoding === 'base64') return [getBase64Decoder().decode(wire), encoding]
  if (encoding === 'base58') return [getBase58Decoder().decode(wire), encoding]
  if (encoding !== 'json') throw invalidParams(`Invalid params: unknown encoding ${encoding}`)

  const { header } = message
  return {
    signatures: Object.values(transaction.signatures).map((bytes) =>
      getBase58Decoder().decode(bytes ?? new Uint8Array(64)),
    ),
    message: {
      accountKeys: message.staticAccounts,
      header: {
        numRequiredSignatures: header.numSignerAccounts,
        numReadonlySignedAccounts: header.numReadonlySignerAccounts,
        numReadonlyUnsignedAccounts: header.numReadonlyNonSignerAccounts,
      },
      recentBlockhash: message.lifetimeToken,
      instructions: message.instructions.map((instruction) => ({
        programIdIndex: instruction.programAddressIndex,
        accounts: instruction.accountIndices ?? [],
        data: getBase58Decoder().decode(instruction.data ?? new Uint8Array()),
        stackHeight: 1,
      })),
      ...(message.version === 0 && {
        addressTableLookups: (message.addressTableLookups ?? []).map((lookup) => ({
          accountKey: lookup.lookupTableAddress,
          writableIndexes: lookup.writableIndexes,
          readonlyIndexes: lookup.readonlyIndexes,
        })),
      }),
    },
  }
}

function tokenBalances(holdings: Holding[]) {
  return holdings.flatMap(({ token, programId }, accountIndex) =>
    token
      ? [
          {
            accountIndex,
            mint: token.mint,
            owner: token.owner,
            programId,
            uiTokenAmount: token.tokenAmount,
          },
        ]
      : [],
  )
}
