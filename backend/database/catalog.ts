// What the database itself says about its tables and procedures. Every name that reaches SQL
// comes from here; a name that isn't here is refused.
import type { Transaction } from '@electric-sql/pglite'

import { Problem } from './problem'

/** Something that rows come from. */
export interface Relation {
  name: string
  /** Stands after FROM. */
  source: string
  /** The SQL type of each column. */
  columns: Map<string, string>
  /**
   * Follows the column order of the table, not that of the key's index. Empty for a view or a
   * table without a primary key.
   */
  primaryKey: string[]
}

/** A foreign key between two tables, seen from the first. */
export interface Link {
  name: string
  /** Pairs of columns that must be equal: ours, theirs. */
  columns: [string, string][]
  /**
   * True when one of our rows can meet at most one of theirs.
   */
  isToOne: boolean
}

export interface Procedure {
  /**
   * The quoted name with its schema, without an argument list.
   */
  call: string
  /** The SQL type of each argument. */
  arguments: Map<string, string>
  isSet: boolean
  isVoid: boolean
  /** Columns of the result; null when it is a single value. */
  columns: Map<string, string> | null
}

export function quoteName(name: string): string {
  // Doubling inner quotes keeps the whole text one identifier: `a"b` becomes `"a""b"`.
  return `"${name.replaceAll('"', '""')}"`
}

export async function readRelation(transaction: Transaction, name: string): Promise<Relation> {
  // `atttypmod` keeps the modifiers in the type, so a varchar(12) column reads `character
  // varying(12)`. Without a primary key the left join yields a null `indkey`, which `coalesce`
  // turns into false.
  const { rows } = await transaction.query<{ name: string; type: string; is_key: boolean }>(
    `select a.attname as name, format_type(a.atttypid, a.atttypmod) as type,
            coalesce(a.attnum = any (i.indkey), false) as is_key
     from pg_class c
     join pg_attribute a on a.attrelid = c.oid and a.attnum > 0 and not a.attisdropped
     left join pg_index i on i.indrelid = c.oid and i.indisprimary
     where c.relnamespace = 'public'::regnamespace and c.relkind in ('r', 'v', 'm', 'p', 'f')
       and c.relname = $1
     order by a.attnum`,
    [name],
  )
  // A table without columns gives no rows either, so it is answered like an unknown one.
  if (rows.length === 0) {
    throw new Problem(
      404,
      'PGRST205',
      `Could not find the table 'public.${name}' in the schema cache`,
    )
  }
  return {
    name,
    source: `public.${quoteName(name)}`,
    columns: new Map(rows.map((row) => [row.name, row.type])),
    primaryKey: rows.filter((row) => row.is_key).map((row) => row.name),
  }
}

/** The one foreign key that joins two tables; `hint` (its name or column) picks among several. */
export async function readLink(
  transaction: Transaction,
  from: string,
  to: string,
  hint?: string,
): Promise<Link> {
  // Each foreign key is laid out twice, once from either side, so one query serves both songs to
  // singers and singers to songs. A unique index counts when its columns all lie within the key's;
  // a partial one is passed over, since it binds only some rows. Both name arrays are sorted by
  // place in the key, so equal positions belong together.
  const { rows } = await transaction.query<{
    name: string
    is_ours: boolean
    is_unique: boolean
    holders: string[]
    targets: string[]
  }>(
    `with keys as (
       select c.*, s.is_ours,
              case when s.is_ours then c.conrelid else c.confrelid end as ours,
              case when s.is_ours then c.confrelid else c.conrelid end as theirs
       from pg_constraint c, (values (true), (false)) as s (is_ours)
       where c.contype = 'f' and c.connamespace = 'public'::regnamespace
     )
     select k.conname as name, k.is_ours,
            exists (
              select from pg_index i
              where i.indrelid = k.conrelid and i.indisunique and i.indpred is null
                and i.indkey::int2[] <@ k.conkey
            ) as is_unique,
            array(
              select a.attname::text from unnest(k.conkey) with ordinality n (number, place)
              join pg_attribute a on a.attrelid = k.conrelid and a.attnum = n.number order by place
            ) as holders,
            array(
              select a.attname::text from unnest(k.confkey) with ordinality n (number, place)
              join pg_attribute a on a.attrelid = k.confrelid and a.attnum = n.number order by place
            ) as targets
     from keys k
     join pg_class o on o.oid = k.ours and o.relname = $1
     join pg_class t on t.oid = k.theirs and t.relname = $2`,
    [from, to],
  )
  // `holders` are columns of the table that holds the key, whichever side that is, so the hint
  // `singer_id` works from songs and from singers alike.
  const links = rows.filter((row) => !hint || row.name === hint || row.holders.includes(hint))
  const [link] = links
  if (!link) {
    throw new Problem(
      400,
      'PGRST200',
      `Could not find a relationship between '${from}' and '${to}' in the schema cache`,
    )
  }
  if (links.length > 1) {
    throw new Problem(
      300,
      'PGRST201',
      `Could not embed because more than one relationship was found for '${from}' and '${to}'`,
      null,
      `Name one of them: ${links.map((found) => `${to}!${found.name}`).join(', ')}`,
    )
  }
  return {
    name: link.name,
    columns: link.holders.map((holder, index) => {
      const target = link.targets[index]!
      // Ours comes first in either direction: for songs.singer_id pointing to singers.id, songs
      // gets [singer_id, id] and singers gets [id, singer_id].
      return link.is_ours ? [holder, target] : [target, holder]
    }),
    isToOne: link.is_ours || link.is_unique,
  }
}

/**
 * The procedure of this name that takes the given arguments, defaults aside. `isLoose` lets it
 * take only some of them: in a query string, filters stand beside the arguments.
 */
export async function readProcedure(
  transaction: Transaction,
  name: string,
  given: string[],
  isLoose: boolean,
): Promise<Procedure> {
  // Postgres leaves `proallargtypes` and `proargmodes` null when all arguments are plain inputs;
  // the fallbacks then supply the input types and an 'i' for each. Names, types and modes can thus
  // be matched by index below.
  const { rows } = await transaction.query<{
    argument_names: string[]
    argument_types: string[]
    argument_modes: string[]
    default_count: number
    is_set: boolean
    result: string
    result_kind: string
    columns: { name: string; type: string }[]
  }>(
    `select coalesce(p.proargnames, '{}') as argument_names,
            array(
              select format_type(type, null)
              from unnest(coalesce(p.proallargtypes, p.proargtypes::oid[])) with ordinality n (type, place)
              order by place
            ) as argument_types,
            coalesce(
              p.proargmodes::text[],
              array_fill('i'::text, array[p.pronargs::int])
            ) as argument_modes,
            p.pronargdefaults as default_count, p.proretset as is_set,
            format_type(p.prorettype, null) as result, r.typtype::text as result_kind,
            array(
              select json_build_object(
                'name', a.attname, 'type', format_type(a.atttypid, a.atttypmod)
              )
              from pg_attribute a
              where a.attrelid = r.typrelid and a.attnum > 0 and not a.attisdropped
              order by a.attnum
            ) as columns
     from pg_proc p
     join pg_type r on r.oid = p.prorettype
     where p.pronamespace = 'public'::regnamespace and p.prokind = 'f' and p.proname = $1`,
    [name],
  )

  // Overloads share a name, so each row is a candidate, and an unfit one maps to nothing.
  const fitting = rows.flatMap((row) => {
    const all = row.argument_types.map((type, index) => ({
      name: row.argument_names[index] ?? '',
      type,
      mode: row.argument_modes[index] ?? 'i',
    }))
    // Modes are i for in, b for inout, v for variadic, o for out and t for a column of a returned
    // table. An inout argument therefore counts among both inputs and outputs.
    const inputs = all.filter(({ mode }) => 'ibv'.includes(mode))
    // Postgres allows defaults only on the last inputs, so cutting that many off the end leaves
    // the required ones. For add(a, b default 10) that is 2 - 1 = 1, just `a`: giving `a` fits,
    // giving only `b` doesn't.
    const required = inputs.slice(0, inputs.length - row.default_count)
    const isFitting =
      (isLoose || given.every((argument) => inputs.some((input) => input.name === argument))) &&
      required.every((input) => given.includes(input.name))
    if (!isFitting) return []

    const outputs = all.filter(({ mode }) => 'obt'.includes(mode))
    // A composite result, such as a table's row type, brings its own columns; a plain record is
    // described by its output arguments. With a single output argument Postgres reports that
    // argument's type instead of record, so `columns` ends up null.
    const columns = row.result_kind === 'c' ? row.columns : outputs
    return [
      {
        call: `public.${quoteName(name)}`,
        arguments: new Map(inputs.map((input) => [input.name, input.type])),
        isSet: row.is_set,
        isVoid: row.result === 'void',
        columns:
          row.result_kind === 'c' || row.result === 'record'
            ? new Map(columns.map((column) => [column.name, column.type]))
            : null,
      },
    ]
  })

  const signature = `public.${name}(${given.join(', ')})`
  const [procedure] = fitting
  if (!procedure) {
    throw new Problem(
      404,
      'PGRST202',
      `Could not find the function ${signature} in the schema cache`,
      `Searched for the function public.${name} with ${
        given.length > 0 ? `parameters ${given.join(', ')}` : 'no parameters'
      }, but no matches were found in the schema cache.`,
    )
  }
  // Only names are compared, so overloads that differ just in argument types all fit and can't be
  // told apart.
  if (fitting.length > 1) {
    throw new Problem(300, 'PGRST203', `More than one function fits ${signature}`)
  }
  return procedure
}
