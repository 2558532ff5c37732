// Reads the small languages of a query string: which columns, which rows, in which order.
// Nothing here touches SQL: names and values come out as data.
import { Problem } from './problem'

/** A column, or a place inside its JSON. */
export interface Field {
  column: string
  path: { key: string; asText: boolean }[]
}

export type Selected =
  | { kind: 'all' }
  | { kind: 'column'; field: Field; alias?: string; cast?: string }
  | {
      kind: 'embed'
      table: string
      alias?: string
      hint?: string
      isInner: boolean
      selected: Selected[]
    }

export interface Comparison {
  kind: 'comparison'
  field: Field
  isNegated: boolean
  operator: string
  /** What stands in brackets after the operator: any, all, or a text search configuration. */
  option?: string
  /**
   * A list for the operator `in`, one text for the others.
   */
  value: string | string[]
}

export interface Group {
  kind: 'group'
  joiner: 'and' | 'or'
  isNegated: boolean
  conditions: Condition[]
}

export type Condition = Comparison | Group

export interface Order {
  field: Field
  /**
   * Direction and nulls stay undefined when the text doesn't state them.
   */
  direction?: 'asc' | 'desc'
  nulls?: 'first' | 'last'
}

/**
 * A cursor over one text. Its methods move forward past what they recognise and leave the position
 * alone when they don't, so a caller can try one form after another.
 */
class Reader {
  private position = 0

  constructor(private readonly text: string) {}

  get isAtEnd() {
    return this.position >= this.text.length
  }

  /** The text that matches here, or null; the pattern must be sticky. */
  match(pattern: RegExp): RegExpExecArray | null {
    // Matching has to start at the cursor. Without the sticky flag a pattern would ignore this
    // index and could match further on.
    pattern.lastIndex = this.position
    const found = pattern.exec(this.text)
    if (found) this.position = pattern.lastIndex
    return found
  }

  take(text: string): boolean {
    const isNext = this.text.startsWith(text, this.position)
    if (isNext) this.position += text.length
    return isNext
  }

  expect(text: string) {
    if (!this.take(text)) this.fail()
  }

  /**
   * Throws with the place where reading stopped, counted from 1.
   */
  fail(): never {
    throw new Problem(
      400,
      'PGRST100',
      `"failed to parse (${this.text})" (line 1, column ${this.position + 1})`,
    )
  }

  /**
   * Moves to the end too, so that `whole` accepts what was read.
   */
  rest(): string {
    const rest = this.text.slice(this.position)
    this.position = this.text.length
    return rest
  }

  /**
   * Null when no quoted text starts here. An empty pair of quotes gives an empty text, which the
   * `??` of the callers keeps.
   */
  quoted(): string | null {
    return this.match(/"((?:[^"\\]|\\.)*)"/sy)?.[1]?.replace(/\\(.)/gs, '$1') ?? null
  }

  name(): string {
    // A hyphen belongs to the name unless it starts an arrow: `first-name` is read whole,
    // `data->key` stops after `data`.
    const name = this.quoted() ?? this.match(/(?:[^",.:()!<>=&*\s-]|-(?!>))+/y)?.[0]
    return name ?? this.fail()
  }

  /**
   * `data->a->>b` becomes the column `data` with the keys `a`, as JSON, and `b`, as text.
   */
  field(): Field {
    const column = this.name()
    const path: Field['path'] = []
    for (let arrow; (arrow = this.match(/->>?/y));) {
      path.push({ key: this.name(), asText: arrow[0] === '->>' })
    }
    return { column, path }
  }

  /**
   * Reads at least one item, so a comma at the end calls `readItem` once more.
   */
  listed<Item>(readItem: () => Item): Item[] {
    const items = [readItem()]
    while (this.take(',')) items.push(readItem())
    return items
  }

  /**
   * Leftover text is an error, not something to ignore.
   */
  whole<Result>(read: () => Result): Result {
    const result = read()
    return this.isAtEnd ? result : this.fail()
  }
}

export function parseSelected(text: string): Selected[] {
  const reader = new Reader(text)

  function readSelected(): Selected {
    if (reader.take('*')) return { kind: 'all' }

    let alias: string | undefined
    let field = reader.field()
    // One colon renames, two cast.
    if (field.path.length === 0 && reader.match(/:(?!:)/y)) {
      // What was read first turns out to be the new name: `label:title` selects `title` as
      // `label`, while `title::text` keeps `title` and goes on to the cast.
      alias = field.column
      field = reader.field()
    }

    const modifiers: string[] = []
    // In `authors!author_key!inner(name)` the modifier `inner` sets `isInner`, and `author_key`
    // becomes the hint.
    while (reader.take('!')) modifiers.push(reader.name())
    if (reader.take('(')) {
      // An aggregate reads like an embedded table without columns.
      if (field.column === 'count' && reader.take(')')) return { kind: 'column', field, alias }
      // Embedded tables nest through this recursion, which keeps the commas inside the brackets
      // apart from those outside.
      const selected = reader.listed(readSelected)
      reader.expect(')')
      return {
        kind: 'embed',
        table: field.column,
        alias,
        hint: modifiers.find((modifier) => modifier !== 'inner' && modifier !== 'left'),
        isInner: modifiers.includes('inner'),
        selected,
      }
    }
    // Modifiers describe an embedded table, so a plain column with one is refused.
    if (modifiers.length > 0) reader.fail()

    const cast = reader.take('::') ? reader.match(/[a-z0-9_ ]+(\[\])?/y)?.[0] : undefined
    return { kind: 'column', field, alias, cast }
  }

  return reader.whole(() => reader.listed(readSelected))
}

/** One `column=operator.value` of the query string. */
export function parseComparison(name: string, text: string): Comparison {
  const nameReader = new Reader(name)
  const field = nameReader.whole(() => nameReader.field())
  const reader = new Reader(text)
  // The value takes all that is left, commas and brackets included: `eq.a,b` compares with `a,b`.
  return reader.whole(() => readOperation(reader, field, () => reader.rest()))
}

/** The value of `and=`, `or=`, `not.and=` or `not.or=`. */
export function parseGroup(name: string, text: string): Group {
  // Joining name and text again gives `or(a.eq.1,b.eq.2)`, the form a nested group has, so one
  // function reads both.
  const reader = new Reader(`${name}${text}`)
  return reader.whole(() => readGroup(reader) ?? reader.fail())
}

/** The filter of a change feed: `column=operator.value`, several of them joined by commas. */
export function parseFeedFilter(text: string): Group {
  const reader = new Reader(text)
  // Only the outermost conditions use the equals sign; inside a group the column is followed by a
  // dot, as in `a=eq.1,or(b.eq.2,c.eq.3)`.
  const conditions = reader.whole(() => reader.listed(() => readCondition(reader, '=')))
  return { kind: 'group', joiner: 'and', isNegated: false, conditions }
}

function readGroup(reader: Reader): Group | null {
  // The bracket is part of the pattern, so a column called `order` or `and` isn't taken for a
  // group. Without a match nothing is consumed, and the caller reads a comparison.
  const opening = reader.match(/(not\.)?(and|or)\(/y)
  if (!opening) return null
  const conditions = reader.listed(() => readCondition(reader, '.'))
  reader.expect(')')
  const joiner = opening[2] as 'and' | 'or'
  return { kind: 'group', joiner, isNegated: opening[1] !== undefined, conditions }
}

function readCondition(reader: Reader, separator: '.' | '='): Condition {
  const group = readGroup(reader)
  if (group) return group
  const field = reader.field()
  reader.expect(separator)
  // A bare value ends at a comma or closing bracket. Quotes or braces protect these, so `{1,2}`
  // stays one value.
  return readOperation(
    reader,
    field,
    () => reader.quoted() ?? reader.match(/\{[^{}]*\}|[^,)]*/y)?.[0] ?? reader.fail(),
  )
}

function readOperation(reader: Reader, field: Field, readValue: () => string): Comparison {
  // Reads `not.eq.` or `like(any).` including the last dot. The operator's name isn't checked
  // against a list here.
  const found = reader.match(/(not\.)?([a-z]+)(?:\((\w+)\))?\./y) ?? reader.fail()
  const [, negation, operator = '', option] = found
  const value = operator === 'in' ? readList(reader) : readValue()
  return {
    kind: 'comparison',
    field,
    isNegated: negation !== undefined,
    operator,
    option,
    value,
  }
}

function readList(reader: Reader): string[] {
  reader.expect('(')
  // Without this step `in.()` would give a list with one empty text instead of an empty list.
  if (reader.take(')')) return []
  const list = reader.listed(() => reader.quoted() ?? reader.match(/[^,)]*/y)?.[0] ?? '')
  reader.expect(')')
  return list
}

export function parseOrder(text: string): Order[] {
  const reader = new Reader(text)
  return reader.whole(() =>
    reader.listed(() => {
      const field = reader.field()
      // Each part is optional by itself: `age.nullslast` sets only `nulls`. The field ends before
      // the dot because bare names can't contain one.
      const direction = reader.match(/\.(asc|desc)\b/y)?.[1] as Order['direction']
      const nulls = reader.match(/\.nulls(first|last)\b/y)?.[1] as Order['nulls']
      return { field, direction, nulls }
    }),
  )
}

/** Names joined by commas, as `columns=` and `on_conflict=` hold them. */
export function parseNames(text: string): string[] {
  const reader = new Reader(text)
  return reader.whole(() => reader.listed(() => reader.name()))
}

/** How many rows, from which on. */
export function parseWindow(query: URLSearchParams, range: string | null) {
  // Both ends of the range count: `10-19` means offset 10 and limit 10, and `10-` sets no limit.
  // The `offset` and `limit` of the query take precedence, and a range of another form is ignored.
  const [, first, last] = range?.match(/^(\d+)-(\d*)$/) ?? []
  const offset = readCount(query, 'offset') ?? Number(first ?? 0)
  const limit = readCount(query, 'limit') ?? (last ? Number(last) - Number(first) + 1 : undefined)
  return { offset, limit }
}

function readCount(query: URLSearchParams, name: string): number | undefined {
  const text = query.get(name)
  if (text === null) return undefined
  // Up to 15 digits fit a number exactly; signs and fractions are refused.
  if (!/^\d{1,15}$/.test(text)) {
    throw new Problem(400, 'PGRST100', `"failed to parse ${name} (${text})"`)
  }
  return Number(text)
}
