import type { Transaction } from '@electric-sql/pglite'

import { quoteName, readLink, readRelation, type Relation } from './catalog'
import type { Comparison, Condition, Field, Order, Selected } from './parseQuery'
import { Problem } from './problem'

/** Values travel beside the statement, as text that the database casts; never inside it. */
export class Values {
  readonly list: string[] = []

  bind(value: string): string {
    this.list.push(value)
    return `$${this.list.length}::text`
  }
}

/** A relation under the name that it has within one statement. */
export interface Source {
  relation: Relation
  alias: string
}

function typeOf({ relation }: Source, column: string): string {
  const type = relation.columns.get(column)
  if (type) return type
  throw new Problem(400, '42703', `column ${relation.name}.${column} does not exist`)
}

function fieldSql(source: Source, field: Field, values: Values): { sql: string; type: string } {
  const type = typeOf(source, field.column)
  const column = `${source.alias}.${quoteName(field.column)}`
  if (field.path.length === 0) return { sql: column, type }

  const steps = field.path.map(({ key, asText }) => {
    const arrow = asText ? '->>' : '->'
    return /^-?\d{1,9}$/.test(key) ? `${arrow} ${key}` : `${arrow} ${values.bind(key)}`
  })
  return {
    sql: `(to_jsonb(${column}) ${steps.join(' ')})`,
    type: field.path.at(-1)?.asText ? 'text' : 'jsonb',
  }
}

const castableTypes = new Set(
  `text varchar int int2 int4 int8 smallint integer bigint numeric real float4 float8 boolean bool
   date time timestamp timestamptz interval uuid json jsonb`.split(/\s+/),
)

export interface SelectedSql {
  columns: string[]
  /** What the rows must fulfil for the tables within them. */
  conditions: string[]
}

/** The output columns of `source`; tables within them are read by their foreign keys. */
export async function selectedSql(
  transaction: Transaction,
  source: Source,
  selected: Selected[],
  values: Values,
): Promise<SelectedSql> {
  const columns: string[] = []
  const conditions: string[] = []

  for (const item of selected) {
    switch (item.kind) {
      case 'all':
        columns.push(`${source.alias}.*`)
        break
      case 'column': {
        const { column, path } = item.field
        const name = quoteName(item.alias ?? path.at(-1)?.key ?? column)
        if (column === 'count' && !source.relation.columns.has('count')) {
          columns.push(`count(*) as ${name}`)
          break
        }
        if (item.cast && !castableTypes.has(item.cast.replace(/\[\]$/, ''))) {
          throw new Problem(400, '42704', `type "${item.cast}" does not exist`)
        }
        const { sql } = fieldSql(source, item.field, values)
        columns.push(`${item.cast ? `cast(${sql} as ${item.cast})` : sql} as ${name}`)
        break
      }
      case 'embed': {
        const relation = await readRelation(transaction, item.table)
        const link = await readLink(transaction, source.relation.name, item.table, item.hint)
        const inner = { relation, alias: `${source.alias}_${columns.length}` }
        const built = await selectedSql(transaction, inner, item.selected, values)
        const matches = link.columns.map(
          ([ours, theirs]) =>
            `${inner.alias}.${quoteName(theirs)} = ${source.alias}.${quoteName(ours)}`,
        )
        const from = `from ${relation.source} ${inner.alias} where ${[...matches, ...built.conditions].join(' and ')}`
        const rows = `(select ${built.columns.join(', ')} ${from}) as found`
        columns.push(
          (link.isToOne
            ? `(select row_to_json(found) from ${rows})`
            : `(select coalesce(json_agg(found), '[]') from ${rows})`) +
            ` as ${quoteName(item.alias ?? item.table)}`,
        )
        if (item.isInner) conditions.push(`exists (select ${from})`)
        break
      }
    }
  }
  return { columns, conditions }
}

/** The columns that `selected` reads from the table itself. */
export async function readColumns(
  transaction: Transaction,
  relation: Relation,
  selected: Selected[],
): Promise<string[]> {
  const names = new Set<string>()
  for (const item of selected) {
    if (item.kind === 'all') relation.columns.forEach((_type, name) => names.add(name))
    if (item.kind === 'column' && relation.columns.has(item.field.column)) {
      names.add(item.field.column)
    }
    if (item.kind === 'embed') {
      const link = await readLink(transaction, relation.name, item.table, item.hint)
      link.columns.forEach(([ours]) => names.add(ours))
    }
  }
  return [...names]
}

const plainOperators = new Map([
  ['eq', '='],
  ['neq', '<>'],
  ['gt', '>'],
  ['gte', '>='],
  ['lt', '<'],
  ['lte', '<='],
  ['isdistinct', 'is distinct from'],
  ['cs', '@>'],
  ['cd', '<@'],
  ['ov', '&&'],
  ['sl', '<<'],
  ['sr', '>>'],
  ['nxr', '&<'],
  ['nxl', '&>'],
  ['adj', '-|-'],
])

const patternOperators = new Map([
  ['like', 'like'],
  ['ilike', 'ilike'],
  ['match', '~'],
  ['imatch', '~*'],
])

const searchFunctions = new Map([
  ['fts', 'to_tsquery'],
  ['plfts', 'plainto_tsquery'],
  ['phfts', 'phraseto_tsquery'],
  ['wfts', 'websearch_to_tsquery'],
])

const isValues = new Map([
  ['null', 'null'],
  ['not_null', 'not null'],
  ['true', 'true'],
  ['false', 'false'],
  ['unknown', 'unknown'],
])

export function conditionSql(source: Source, condition: Condition, values: Values): string {
  const sql =
    condition.kind === 'group'
      ? condition.conditions
          .map((part) => conditionSql(source, part, values))
          .join(` ${condition.joiner} `)
      : comparisonSql(source, condition, values)
  return condition.isNegated ? `not (${sql})` : `(${sql})`
}

function comparisonSql(source: Source, comparison: Comparison, values: Values): string {
  const { operator, option, value } = comparison
  const { sql, type: declaredType } = fieldSql(source, comparison.field, values)
  // A cast to varchar(3) would shorten the value and so find what wasn't asked for.
  const type = declaredType.replace(/\(\d+(,\d+)?\)/, '')

  if (Array.isArray(value)) {
    const list = value.map((item) => `cast(${values.bind(item)} as ${type})`)
    return list.length > 0 ? `${sql} in (${list.join(', ')})` : 'false'
  }
  if (operator === 'is') {
    const state = isValues.get(value.toLowerCase())
    if (state) return `${sql} is ${state}`
  }

  const search = searchFunctions.get(operator)
  if (search) {
    const configuration = option ? `${values.bind(option)}::regconfig, ` : ''
    const document = type === 'tsvector' ? sql : `to_tsvector(${configuration}${sql})`
    return `${document} @@ ${search}(${configuration}${values.bind(value)})`
  }

  const pattern = patternOperators.get(operator)
  const symbol = pattern ?? plainOperators.get(operator)
  if (symbol && (!option || option === 'any' || option === 'all')) {
    // In a query string, where % begins an escape, * may stand for it.
    const bound = values.bind(operator.endsWith('like') ? value.replaceAll('*', '%') : value)
    const operandType = pattern ? 'text' : type
    return option
      ? `${sql} ${symbol} ${option} (cast(${bound} as ${operandType}[]))`
      : `${sql} ${symbol} cast(${bound} as ${operandType})`
  }
  throw new Problem(400, 'PGRST100', `"failed to parse filter (${operator}.${value})"`)
}

export function orderSql(source: Source, order: Order[], values: Values): string {
  const terms = order.map(({ field, direction, nulls }) =>
    [fieldSql(source, field, values).sql, direction, nulls && `nulls ${nulls}`]
      .filter(Boolean)
      .join(' '),
  )
  return terms.length > 0 ? `order by ${terms.join(', ')}` : ''
}
