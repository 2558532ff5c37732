import type { PGlite, Transaction } from '@electric-sql/pglite'

import type { readAnonKey } from './anonKey'

/** Who asks: the claims of the key and the headers of the request, as policies can read them. */
export interface Visitor {
  claims: NonNullable<ReturnType<typeof readAnonKey>>
  headers: Record<string, string>
}

/** Runs in one transaction under the anonymous role, so that grants and policies apply. */
export function asAnon<Result>(
  database: PGlite,
  visitor: Visitor,
  run: (transaction: Transaction) => Promise<Result>,
): Promise<Result> {
  return database.transaction(async (transaction) => {
    await transaction.query(
      `select set_config('request.jwt.claims', $1, true),
              set_config('request.headers', $2, true),
              set_config('role', 'anon', true)`,
      [JSON.stringify(visitor.claims), JSON.stringify(visitor.headers)],
    )
    return run(transaction)
  })
}
