/*
 * Turns a request into one SQL call of a procedure with named arguments, taken from the JSON body
 * of a POST or otherwise from the query string. Procedures with known columns are read like a
 * table, so the rest of the query can work on their result. The others come back as JSON text, or
 * as nothing when they are void.
 */
import type { Transaction } from '@electric-sql/pglite'

import { Values } from './buildQuery'
import { quoteName, readProcedure, type Relation } from './catalog'
import { parseRecord, readRows, type Rows, type TableRequest } from './tables'

export type ProcedureResult =
  | { kind: 'nothing' }
  | { kind: 'value'; json: string }
  | { kind: 'row'; rows: Rows }
  | { kind: 'rows'; rows: Rows }

/** Calls the procedure `table` of the request with its arguments by name. */
export async function callProcedure(
  transaction: Transaction,
  request: TableRequest,
): Promise<ProcedureResult> {
  const isPosted = request.method === 'POST'
  const offered = isPosted ? parseRecord(request.body || '{}') : Object.fromEntries(request.query)
  const procedure = await readProcedure(transaction, request.table, Object.keys(offered), !isPosted)
  // The query string can also hold names that aren't arguments, so only those the procedure
  // declares are passed.
  const names = Object.keys(offered).filter((name) => procedure.arguments.has(name))

  const values = new Values()
  const typed = names.map((name) => `${quoteName(name)} ${procedure.arguments.get(name)}`)
  const passed = names.map((name) =>
    isPosted
      ? `${quoteName(name)} => given.${quoteName(name)}`
      : `${quoteName(name)} => cast(${values.bind(String(offered[name]))} as ${procedure.arguments.get(name)})`,
  )
  const call = `${procedure.call}(${passed.join(', ')})`
  // A posted body is bound once as a whole, and PostgreSQL turns its fields into the declared
  // types; `lateral` lets the call refer to them. With no arguments there is nothing to unpack,
  // and the call stands alone.
  const source =
    isPosted && names.length > 0
      ? `json_to_record(${values.bind(request.body)}::json) as given (${typed.join(', ')}), lateral ${call}`
      : call

  if (procedure.columns) {
    const relation: Relation = {
      name: request.table,
      source: `(select result.* from ${source} as result)`,
      columns: procedure.columns,
      primaryKey: [],
    }
    // Arguments from the query string have been used up by the call, and must not be read again as
    // filters on columns.
    const query = new URLSearchParams(
      [...request.query].filter(([name]) => isPosted || !names.includes(name)),
    )
    // Counting would call it a second time.
    const rows = await readRows(
      transaction,
      relation,
      { ...request, query, prefer: new Set() },
      values,
    )
    return { kind: procedure.isSet ? 'rows' : 'row', rows }
  }

  const { rows } = await transaction.query<{ json: string | null }>(
    procedure.isVoid
      ? `select null as json from ${source} as result`
      : `select to_json(result)::text as json from ${source} as result`,
    values.list,
  )
  if (procedure.isVoid) return { kind: 'nothing' }
  const found = rows.map(({ json }) => json ?? 'null')
  // A set holding 1 and null becomes `[1,null]`; a single value without a row becomes `null`.
  return { kind: 'value', json: procedure.isSet ? `[${found.join(',')}]` : (found[0] ?? 'null') }
}
