// Reads and writes of tables, as the client library asks for them.
import type { Transaction } from '@electric-sql/pglite'

import { conditionSql, orderSql, readColumns, selectedSql, Values, type Source } from './buildQuery'
import { quoteName, readRelation, type Relation } from './catalog'
import {
  parseComparison,
  parseGroup,
  parseNames,
  parseOrder,
  parseSelected,
  parseWindow,
  type Condition,
} from './parseQuery'
import { Problem } from './problem'

/** A hosted project hands out no more rows than this at once. */
const maxRows = 1000

/**
 * `table` is the name from the path, which may also be a procedure's, and `body` is the raw text,
 * still to be parsed.
 */
export interface TableRequest {
  method: string
  table: string
  query: URLSearchParams
  body: string
  /** The parts of the header `Prefer`, such as `count=exact`. */
  prefer: Set<string>
  range: string | null
  /** Exactly one row is wanted; anything else is an error, and undoes a write. */
  isSingle: boolean
}

export interface Rows {
  /** Each row as JSON; null when none were asked for. */
  rows: string[] | null
  offset: number
  /** How many there are in all; null when nobody asked. */
  total: number | null
}

export async function answerTable(transaction: Transaction, request: TableRequest): Promise<Rows> {
  const relation = await readRelation(transaction, request.table)
  switch (request.method) {
    case 'GET':
    case 'HEAD':
      return readRows(transaction, relation, request)
    case 'POST':
      return insertRows(transaction, relation, request)
    case 'PATCH':
      return updateRows(transaction, relation, request)
    case 'DELETE':
      return deleteRows(transaction, relation, request)
    default:
      throw new Problem(405, 'PGRST117', `Unsupported HTTP method: ${request.method}`)
  }
}

/**
 * Parameters with a meaning of their own. A name missing here is parsed as a condition on a
 * column.
 */
const otherParameters = new Set(['select', 'order', 'limit', 'offset', 'columns', 'on_conflict'])

/**
 * Repeated names stay separate: `age=gte.18&age=lt.65` gives two conditions, which `whereSql`
 * joins with `and`. Names such as `or` and `not.and` open a group instead of naming a column.
 */
function readConditions(query: URLSearchParams): Condition[] {
  return [...query]
    .filter(([name]) => !otherParameters.has(name))
    .map(([name, value]) =>
      /^(not\.)?(and|or)$/.test(name) ? parseGroup(name, value) : parseComparison(name, value),
    )
}

function whereSql(conditions: string[]) {
  return conditions.length > 0 ? `where ${conditions.join(' and ')}` : ''
}

/** `relation` may also be what a procedure returned; `values` then holds its arguments. */
export async function readRows(
  transaction: Transaction,
  relation: Relation,
  request: Pick<TableRequest, 'query' | 'prefer' | 'range' | 'isSingle'>,
  values = new Values(),
): Promise<Rows> {
  const { query, prefer, range, isSingle } = request
  const source: Source = { relation, alias: 't' }
  // An explicit limit is capped too, by the `Math.min` below: 5000 becomes 1000.
  const { limit = maxRows, offset } = parseWindow(query, range)
  const isCounted = [...prefer].some((preference) => preference.startsWith('count='))

  // The conditions come first, so that the count can take their values and no others.
  const conditions = readConditions(query).map((condition) =>
    conditionSql(source, condition, values),
  )
  // A copy, because `selectedSql` and `orderSql` get the same `values` and may add to it, while
  // Postgres refuses a statement that is given more parameters than it mentions. Arguments of a
  // procedure, already in `values` at the start, are part of the copy.
  const conditionValues = [...values.list]
  const selected = parseSelected(query.get('select') || '*')
  const built = await selectedSql(transaction, source, selected, values)
  const rest = `from ${relation.source} ${source.alias} ${whereSql([...conditions, ...built.conditions])}`
  const order = orderSql(source, parseOrderOf(query), values)

  // Postgres writes each row as JSON text, which can go into the response unparsed. The subselect
  // gives `row_to_json` the chosen columns as its keys.
  const found = await transaction.query<{ row: string }>(
    `select row_to_json(found)::text as row
     from (select ${built.columns.join(', ')} ${rest} ${order}
           limit ${Math.min(limit, maxRows)} offset ${offset}) as found`,
    values.list,
  )
  const rows = found.rows.map(({ row }) => row)
  // Counts after the limit, so `limit=1` turns several matches into one and passes.
  if (isSingle) requireOne(rows.length)
  if (!isCounted) return { rows, offset, total: null }

  const counted = await transaction.query<{ total: number }>(
    `select count(*)::int as total ${rest}`,
    conditionValues,
  )
  const total = counted.rows[0]!.total
  // With 30 rows, offset 30 gives an empty page and 31 an error. Without a count the total is
  // unknown, and a large offset just gives no rows.
  if (offset > total) {
    throw new Problem(
      416,
      'PGRST103',
      'Requested range not satisfiable',
      `An offset of ${offset} was requested, but there are only ${total} rows.`,
    )
  }
  return { rows, offset, total }
}

function parseOrderOf(query: URLSearchParams) {
  const order = query.get('order')
  return order ? parseOrder(order) : []
}

/**
 * Throwing inside the transaction is what undoes a write that touched several rows or none.
 */
function requireOne(count: number) {
  if (count === 1) return
  throw new Problem(
    406,
    'PGRST116',
    'Cannot coerce the result to a single JSON object',
    `The result contains ${count} rows`,
  )
}

type Json = Record<string, unknown>

/**
 * Takes one object or an array of objects, an empty array included. Empty text, `5`, `null` and
 * `[1]` are refused alike.
 */
function parseBody(body: string): Json | Json[] {
  const isRow = (value: unknown) =>
    typeof value === 'object' && value !== null && !Array.isArray(value)
  try {
    const parsed: unknown = JSON.parse(body)
    if (Array.isArray(parsed) ? parsed.every(isRow) : isRow(parsed)) return parsed as Json | Json[]
  } catch {
    // Said below, in the words that the client expects.
  }
  throw new Problem(400, 'PGRST102', 'Empty or invalid json')
}

export function parseRecord(text: string): Json {
  const body = parseBody(text)
  if (Array.isArray(body)) throw new Problem(400, 'PGRST102', 'Empty or invalid json')
  return body
}

/** A record type for the JSON functions; refuses columns that the table lacks. */
function recordType(relation: Relation, columns: string[]) {
  return columns
    .map((column) => {
      // The type is taken from the catalog, not from the request. A column without one stops the
      // request before the statement that would name it is sent.
      const type = relation.columns.get(column)
      if (type) return `${quoteName(column)} ${type}`
      throw new Problem(
        400,
        'PGRST204',
        `Could not find the '${column}' column of '${relation.name}' in the schema cache`,
      )
    })
    .join(', ')
}

async function insertRows(
  transaction: Transaction,
  relation: Relation,
  request: TableRequest,
): Promise<Rows> {
  const { query, prefer } = request
  const body = parseBody(request.body)
  const records = Array.isArray(body) ? body : [body]
  const named = query.get('columns')
  // Without `columns`, the first record decides which columns are written; the check below refuses
  // records whose other keys would then be dropped. Sorting makes `{a, b}` and `{b, a}` count as
  // equal.
  const allowed = named ? parseNames(named) : Object.keys(records[0] ?? {})
  const keysOf = (record: Json) => Object.keys(record).sort().join()
  if (!named && records.some((record) => keysOf(record) !== keysOf(records[0]!))) {
    throw new Problem(400, 'PGRST102', 'All object keys must match')
  }

  const conflict = conflictSql(relation, allowed, request)
  const written: Rows = { rows: null, offset: 0, total: 0 }
  // A key that a record lacks becomes null in `json_to_recordset`. Only `missing=default` calls
  // for the split, as a column takes its default only if the insert does not name it.
  const batches = prefer.has('missing=default')
    ? batchesByColumns(records, allowed)
    : [{ columns: allowed, batch: records }]
  for (const { columns, batch } of batches) {
    // Without this, an empty array, which names no columns, would reach `default values` and
    // insert a row.
    if (batch.length === 0) continue
    const values = new Values()
    const names = columns.map(quoteName).join(', ')
    const rows =
      columns.length > 0
        ? `(${names}) select ${names} from json_to_recordset(${values.bind(JSON.stringify(batch))}::json)
           as body (${recordType(relation, columns)})`
        : 'default values'
    const result = await write(
      transaction,
      relation,
      request,
      `insert into ${relation.source} as t ${rows} ${conflict}`,
      values,
    )
    written.total! += result.total!
    if (result.rows) written.rows = [...(written.rows ?? []), ...result.rows]
  }
  // Rows were wanted but no batch ran: an empty list is answered as `[]`, while null would give no
  // body.
  if (wantsRows(request)) written.rows ??= []
  if (request.isSingle) requireOne(written.total!)
  return written
}

/** Neighbouring records that name the same columns, so that the others take their defaults. */
function batchesByColumns(records: Json[], allowed: string[]) {
  const batches: { columns: string[]; batch: Json[] }[] = []
  for (const record of records) {
    const columns = allowed.filter((column) => Object.hasOwn(record, column))
    const last = batches.at(-1)
    // `default values` inserts a single row, so records without columns are never merged.
    // Otherwise `{a}`, `{a}`, `{a, b}`, `{a}` make three batches; joining only neighbours keeps
    // the rows in the order they were sent.
    if (columns.length > 0 && last?.columns.join() === columns.join()) last.batch.push(record)
    else batches.push({ columns, batch: [record] })
  }
  return batches
}

function conflictSql(relation: Relation, columns: string[], { query, prefer }: TableRequest) {
  const isMerging = prefer.has('resolution=merge-duplicates')
  if (!isMerging && !prefer.has('resolution=ignore-duplicates')) return ''

  const named = query.get('on_conflict')
  const target = named ? parseNames(named) : relation.primaryKey
  // With no columns to compare there is no clause, and a duplicate then fails as in a plain
  // insert.
  if (target.length === 0) return ''
  // Called only for its check that the table has these columns; the text it returns is dropped.
  recordType(relation, target)
  // `excluded` is the row that the insert proposed, so merging overwrites the columns that were
  // sent and leaves the others as they were.
  const updates = columns.map((column) => `${quoteName(column)} = excluded.${quoteName(column)}`)
  const action = isMerging && updates.length > 0 ? `update set ${updates.join(', ')}` : 'nothing'
  return `on conflict (${target.map(quoteName).join(', ')}) do ${action}`
}

async function updateRows(
  transaction: Transaction,
  relation: Relation,
  request: TableRequest,
): Promise<Rows> {
  const columns = Object.keys(parseRecord(request.body))
  // An update that sets nothing is not valid SQL, so `{}` is answered without running one.
  if (columns.length === 0) return { rows: wantsRows(request) ? [] : null, offset: 0, total: 0 }

  const values = new Values()
  const updates = columns.map((column) => `${quoteName(column)} = body.${quoteName(column)}`)
  // The body is bound as the text it came as; parsing it above served to learn its keys.
  // `json_to_record` yields one row, so each chosen row of `t` joins it once.
  const record = `json_to_record(${values.bind(request.body)}::json) as body (${recordType(relation, columns)})`
  return write(
    transaction,
    relation,
    request,
    `update ${relation.source} as t set ${updates.join(', ')}
     from ${record} ${chosenSql(relation, request, values)}`,
    values,
  )
}

async function deleteRows(
  transaction: Transaction,
  relation: Relation,
  request: TableRequest,
): Promise<Rows> {
  const values = new Values()
  const where = chosenSql(relation, request, values)
  return write(
    transaction,
    relation,
    request,
    `delete from ${relation.source} as t ${where}`,
    values,
  )
}

/** A hosted project refuses a change to every row at once, which is nearly always a mistake. */
function chosenSql(relation: Relation, { query, method }: TableRequest, values: Values) {
  // Only conditions count: `limit=1` or `select=id` alone leaves the list empty and is refused.
  const conditions = readConditions(query)
  if (conditions.length === 0) {
    const statement = method === 'DELETE' ? 'DELETE' : 'UPDATE'
    throw new Problem(400, '21000', `${statement} requires a WHERE clause`)
  }
  // The alias must match the `as t` in the statements of `updateRows` and `deleteRows`.
  return whereSql(
    conditions.map((condition) => conditionSql({ relation, alias: 't' }, condition, values)),
  )
}

function wantsRows({ prefer }: TableRequest) {
  return prefer.has('return=representation')
}

/** Runs the change and reads back what was asked for, and nothing that needs a right to read. */
async function write(
  transaction: Transaction,
  relation: Relation,
  request: TableRequest,
  statement: string,
  values: Values,
): Promise<Rows> {
  if (!wantsRows(request)) {
    const { affectedRows } = await transaction.query(statement, values.list)
    return { rows: null, offset: 0, total: affectedRows ?? 0 }
  }

  const selected = parseSelected(request.query.get('select') || '*')
  // The change hands on only the columns that `readColumns` names for the selection, or `1` when
  // there are none, since `returning` cannot be empty.
  const returned = await readColumns(transaction, relation, selected)
  const source: Source = { relation, alias: 'changed' }
  const built = await selectedSql(transaction, source, selected, values)
  const order = orderSql(source, parseOrderOf(request.query), values)
  // The request's own filters are not repeated on `changed`: an update that finds rows by
  // `status=eq.open` and closes them still returns them.
  const { rows } = await transaction.query<{ row: string }>(
    `with changed as (
       ${statement} returning ${returned.map((column) => `t.${quoteName(column)}`).join(', ') || '1'}
     )
     select row_to_json(found)::text as row
     from (select ${built.columns.join(', ')} from changed ${whereSql(built.conditions)} ${order}) as found`,
    values.list,
  )
  // An insert may take several calls of `write`, so `insertRows` checks the sum itself.
  if (request.isSingle && request.method !== 'POST') requireOne(rows.length)
  return { rows: rows.map(({ row }) => row), offset: 0, total: rows.length }
}
