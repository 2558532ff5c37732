/*
 * Turns HTTP requests under `/rest/v1` into database work, and the outcome back into HTTP. Both
 * routes go through `answer`, which checks the key, packs method, path, query, body and headers
 * into one `TableRequest`, and runs the route's callback in the transaction that `asAnon` hands
 * over. The callback gets rows or JSON text from `callProcedure` or `answerTable` and shapes them
 * with `rowsResponse` or `jsonResponse`. What is thrown after the key check becomes a response in
 * the catch of `answer`.
 */
import type { PGlite } from '@electric-sql/pglite'
import { Hono, type Context } from 'hono'

import { readAnonKey } from './anonKey'
import { asAnon } from './asAnon'
import { Problem, toProblem } from './problem'
import { callProcedure } from './procedures'
import { answerTable, type Rows, type TableRequest } from './tables'

/** Tables and procedures, under the address that the client library asks. */
export function restRoutes(database: PGlite): Hono {
  const routes = new Hono()

  routes.all('/rest/v1/rpc/:name', (c) =>
    answer(c, database, async (transaction, request) => {
      if (!['GET', 'HEAD', 'POST'].includes(request.method)) {
        throw new Problem(405, 'PGRST101', `Cannot use the ${request.method} method on RPC`)
      }
      const result = await callProcedure(transaction, request)
      switch (result.kind) {
        case 'nothing':
          return new Response(null, { status: 204 })
        case 'value':
          return jsonResponse(result.json)
        case 'row':
          return jsonResponse(result.rows.rows?.[0] ?? 'null')
        case 'rows':
          // Posing as a GET gives the rows a read's range and status: 200 or 206, not the 201 that
          // a POST would get.
          return rowsResponse(result.rows, { ...request, method: 'GET' })
      }
    }),
  )

  routes.all('/rest/v1/:name', (c) =>
    answer(c, database, async (transaction, request) =>
      rowsResponse(await answerTable(transaction, request), request),
    ),
  )

  return routes
}

async function answer(
  c: Context,
  database: PGlite,
  run: (
    transaction: Parameters<Parameters<typeof asAnon>[2]>[0],
    request: TableRequest,
  ) => Promise<Response>,
): Promise<Response> {
  const headers = c.req.header()
  const claims = readAnonKey(headers.apikey ?? c.req.query('apikey'))
  if (!claims) {
    const message = headers.apikey ? 'Invalid API key' : 'No API key found in request'
    return Response.json({ message }, { status: 401 })
  }

  try {
    const profile = headers['accept-profile'] ?? headers['content-profile'] ?? 'public'
    if (profile !== 'public') throw new Problem(406, 'PGRST106', `Invalid schema: ${profile}`)
    const request: TableRequest = {
      method: c.req.method,
      table: c.req.param('name')!,
      query: new URL(c.req.url).searchParams,
      body: await c.req.text(),
      prefer: new Set((headers.prefer ?? '').split(',').map((part) => part.trim())),
      range: headers.range ?? null,
      isSingle: (headers.accept ?? '').includes('application/vnd.pgrst.object+json'),
    }
    // `readConditions` takes a parameter it does not know for a filter on a column, so the key
    // must be gone before `run`.
    request.query.delete('apikey')
    return await asAnon(database, { claims, headers }, async (transaction) => {
      const isRead = request.method === 'GET' || request.method === 'HEAD'
      // Must precede the statements of `run`: from here on Postgres refuses writes to tables, so a
      // procedure called with GET cannot change them.
      if (isRead) await transaction.query('set transaction read only')
      return run(transaction, request)
    })
  } catch (error) {
    return toProblem(error).toResponse()
  }
}

function jsonResponse(json: string, status = 200, headers: Record<string, string> = {}) {
  return new Response(json, {
    status,
    headers: { 'content-type': 'application/json; charset=utf-8', ...headers },
  })
}

function rowsResponse({ rows, offset, total }: Rows, request: TableRequest): Response {
  const isRead = request.method === 'GET' || request.method === 'HEAD'
  const isCounted = [...request.prefer].some((preference) => preference.startsWith('count='))
  // Ten rows from offset 20 give `20-29`; with a counted total of 57 the header reads `20-29/57`
  // and the status is 206. An empty page or a write gives `*`.
  const span = isRead && rows?.length ? `${offset}-${offset + rows.length - 1}` : '*'
  const headers = { 'content-range': `${span}/${isCounted ? total : '*'}` }

  const done = request.method === 'POST' ? 201 : 200
  if (!rows) return new Response(null, { status: done === 201 ? 201 : 204, headers })

  const isPartial = isRead && total !== null && rows.length < total
  const json = request.isSingle ? rows[0]! : `[${rows.join(',')}]`
  return jsonResponse(json, isPartial ? 206 : done, headers)
}
