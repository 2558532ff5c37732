/*
 * Takes logged row changes out of the database and decides which listener may hear of them. A
 * notification sets off a drain, which empties the log table, cuts each row down to the columns
 * that the anon role may select, and passes it to the callback. A subscription is checked once
 * against the publication and the table's columns, and each change is then weighed against each
 * wanted filter. Both checks run as the anon role and build their conditions with the same code,
 * so a filter that passes the first is understood by the second.
 */
import type { PGlite } from '@electric-sql/pglite'

import { asAnon } from './asAnon'
import { conditionSql, Values } from './buildQuery'
import { quoteName, readRelation } from './catalog'
import { parseFeedFilter } from './parseQuery'

/** What a client asked to be told of. */
export interface ChangeFilter {
  /**
   * Compared in upper case, so `insert` matches INSERT; `*` matches each type.
   */
  event: string
  schema: string
  table?: string
  filter?: string
}

export interface Change {
  schema: 'public'
  table: string
  type: 'INSERT' | 'UPDATE' | 'DELETE'
  commit_timestamp: string
  columns: { name: string; type: string }[]
  record?: Record<string, unknown>
  old_record?: Record<string, unknown>
  errors: null
}

/**
 * Listeners are judged without request headers, so a policy that asks for one finds nothing.
 */
const anybody = { claims: { role: 'anon' as const }, headers: {} }

/** Hands over each change of a published table once its transaction has ended, in order. */
export async function watchChanges(
  database: PGlite,
  onChange: (change: Change) => Promise<void>,
): Promise<void> {
  // The tail of a chain of drains. Each notification appends to it, so two drains never overlap
  // and changes keep their order.
  let draining = Promise.resolve()
  const drain = async () => {
    // Rows leave the log before they are handed over, so each goes out at most once. `returning`
    // promises no order, hence the sort by id. For a table dropped meanwhile `to_regclass` gives
    // null, and the column list is empty instead of the query failing.
    const { rows } = await database.query<LoggedChange>(
      `with taken as (delete from realtime.changes returning *)
       select t.*, array(
         select json_build_object('name', a.attname, 'type', y.typname)
         from pg_attribute a join pg_type y on y.oid = a.atttypid
         where a.attrelid = to_regclass('public.' || quote_ident(t.table_name))
           and a.attnum > 0 and not a.attisdropped
           and has_column_privilege('anon', a.attrelid, a.attnum, 'select')
         order by a.attnum
       ) as columns
       from taken t order by t.id`,
    )
    // Waiting for each keeps the order, and catching inside the loop lets the rest go on when one
    // is rejected.
    for (const row of rows) await onChange(toChange(row)).catch(report)
  }
  const report = (error: unknown) => {
    if (!database.closed) console.error('A change could not be handed over', error)
  }
  await database.listen('realtime_changes', () => {
    // Catching here keeps the chain fulfilled; after one rejection, later drains would never run.
    draining = draining.then(drain).catch(report)
  })
}

interface LoggedChange {
  committed_at: Date
  table_name: string
  type: Change['type']
  record: Record<string, unknown> | null
  old_record: Record<string, unknown> | null
  columns: Change['columns']
}

function toChange(row: LoggedChange): Change {
  // An old record may hold only the key, so columns absent from it are skipped and not sent as
  // undefined.
  const readable = (record: Record<string, unknown>) =>
    Object.fromEntries(
      row.columns.filter(({ name }) => name in record).map(({ name }) => [name, record[name]]),
    )
  return {
    schema: 'public',
    table: row.table_name,
    type: row.type,
    commit_timestamp: row.committed_at.toISOString(),
    columns: row.columns,
    ...(row.record && { record: readable(row.record) }),
    ...(row.old_record && { old_record: readable(row.old_record) }),
    errors: null,
  }
}

/** Throws when the table isn't published, or the filter names what it doesn't have. */
export async function checkFilter(database: PGlite, { schema, table, filter }: ChangeFilter) {
  await asAnon(database, anybody, async (transaction) => {
    const { rows } = await transaction.query(
      `select from pg_publication_tables
       where pubname = 'supabase_realtime' and $1::text in ('*', schemaname) and $2::text in ('*', tablename)`,
      [schema, table ?? '*'],
    )
    if (rows.length === 0) throw new Error(`${schema}.${table ?? '*'} is not published`)
    if (!table || !filter) return
    const relation = await readRelation(transaction, table)
    // The SQL is discarded; building it is what tests the filter's names.
    conditionSql({ relation, alias: 't' }, parseFeedFilter(filter), new Values())
  })
}

/** Whether the anonymous role may see the changed row, and the row passes the filter. */
export async function isMeant(
  database: PGlite,
  change: Change,
  wanted: ChangeFilter,
): Promise<boolean> {
  const { event, schema, table = '*', filter } = wanted
  // Settled in memory first, so an unrelated change costs no transaction.
  const isAbout =
    ['*', change.type].includes(event.toUpperCase()) &&
    ['*', change.schema].includes(schema) &&
    ['*', change.table].includes(table)
  if (!isAbout) return false

  return asAnon(database, anybody, async (transaction) => {
    const relation = await readRelation(transaction, change.table)
    const values = new Values()
    const record = values.bind(JSON.stringify(change.record ?? change.old_record))
    const condition = filter
      ? conditionSql({ relation, alias: 't' }, parseFeedFilter(filter), values)
      : 'true'
    // A function, so that the name is bound only in the branches that mention it. Postgres can't
    // infer the type of a parameter that no part of the statement uses.
    const relationSql = () => `${values.bind(relation.source)}::regclass`
    // With a key, the row is looked up under the role's own policies. Without one it can't be
    // found again, so it counts as visible only where no row security applies.
    const isVisible =
      change.type === 'DELETE'
        ? // The row can't be looked up any more; only its key travels.
          `has_table_privilege(${relationSql()}, 'select')`
        : relation.primaryKey.length === 0
          ? `has_table_privilege(${relationSql()}, 'select') and not row_security_active(${relationSql()})`
          : `exists (select from ${relation.source} seen where ${relation.primaryKey
              .map((column) => `seen.${quoteName(column)} = t.${quoteName(column)}`)
              .join(' and ')})`
    // The logged JSON becomes one typed row, so the filter compares real column types, and the
    // answer is one row or none. Columns missing from the JSON are null.
    const { rows } = await transaction.query(
      `select from json_populate_record(null::${relation.source}, ${record}::json) t
       where ${condition} and ${isVisible}`,
      values.list,
    )
    return rows.length > 0
  }).catch((error: { code?: string }) => {
    // 42501 is Postgres' code for insufficient privilege, which here just means no.
    if (error.code === '42501') return false
    throw error
  })
}
