/*
 * Serves uploaded files over HTTP, keeping a row for each in `storage.objects` and its bytes in
 * `files`, joined by the row's `version`. Public downloads query the database directly; the other
 * routes first need a visitor from `readVisitor` and do their reading or changing of objects
 * through `asAnon`. Uploads and deletions keep an order between the two stores: bytes are written
 * before the row and removed after it. Downloads end in `sendPart`, which handles `Range`.
 * Refusals are thrown, and the `onError` handler words them.
 */
import { Hono, type Context } from 'hono'
import { randomUUID } from 'node:crypto'

import type { World } from '../world'
import { readAnonKey } from './anonKey'
import { asAnon, type Visitor } from './asAnon'
import { toProblem } from './problem'
import { openStoredFiles } from './storedFiles'

interface Bucket {
  id: string
  public: boolean
  file_size_limit: number | null
  allowed_mime_types: string[] | null
}

interface StoredObject {
  name: string
  id: string
  version: string
  created_at: Date
  updated_at: Date
  last_accessed_at: Date
  metadata: { size: number; mimetype: string; cacheControl: string; eTag: string }
}

/**
 * Thrown by routes and their helpers; `statusCode` and `error` end up in the body, while the HTTP
 * status stays 400.
 */
class StorageProblem extends Error {
  constructor(
    readonly statusCode: number,
    readonly error: string,
    message: string,
  ) {
    super(message)
  }
}

const missingObject = () => new StorageProblem(404, 'not_found', 'Object not found')

/** The characters that a hosted project takes in the name of a file. */
const validName = /^[\w/!\-.*'() &$@=;:+,?]+$/

/** Buckets and their files. The policies on `storage.objects` decide who may do what. */
export function storageRoutes({ database, dataDir }: World): Hono {
  const files = openStoredFiles(dataDir)
  const routes = new Hono()

  // A hosted project answers 400 to nearly every refusal, and says in the body what it was.
  routes.onError((error, c) => {
    if (error instanceof StorageProblem) {
      const { statusCode, error: name, message } = error
      return c.json({ statusCode: String(statusCode), error: name, message }, 400)
    }
    const { code, message } = toProblem(error)
    // Postgres reports a broken unique constraint as 23505, and a missing right or a refusing
    // policy as 42501. So a second POST of the same name without `x-upsert` gets HTTP 400 with a
    // body that says 409 and `Duplicate`.
    const [statusCode, name] =
      code === '23505'
        ? ['409', 'Duplicate']
        : code === '42501'
          ? ['403', 'Unauthorized']
          : ['500', 'DatabaseError']
    return c.json(
      {
        statusCode,
        error: name,
        message: code === '23505' ? 'The resource already exists' : message,
      },
      400,
    )
  })

  async function readBucket(id: string): Promise<Bucket> {
    const { rows } = await database.query<Bucket>('select * from storage.buckets where id = $1', [
      id,
    ])
    if (!rows[0]) throw new StorageProblem(404, 'Bucket not found', 'Bucket not found')
    return rows[0]
  }

  function send(c: Context, object: StoredObject | undefined) {
    if (!object) throw missingObject()
    const { size, mimetype, cacheControl, eTag } = object.metadata
    const headers = {
      'cache-control': cacheControl,
      'content-type': mimetype,
      etag: eTag,
      'last-modified': object.updated_at.toUTCString(),
    }
    return sendPart(c.req.header('range'), size, headers, (start, end) =>
      files.read(object.version, start, end),
    )
  }

  // Hono tries routes in the order they were added, so this one must stay above the next, which
  // would take `public` for the name of a bucket.
  routes.get('/storage/v1/object/public/:bucket/:name{.+}', async (c) => {
    const { bucket, name } = c.req.param()
    // A private bucket is answered just like a missing one, so the reply does not tell them apart.
    if (!(await readBucket(bucket)).public) {
      throw new StorageProblem(404, 'Bucket not found', 'Bucket not found')
    }
    const { rows } = await database.query<StoredObject>(
      'select * from storage.objects where bucket_id = $1 and name = $2',
      [bucket, name],
    )
    return send(c, rows[0])
  })

  routes.get('/storage/v1/object/:bucket/:name{.+}', async (c) => {
    const { bucket, name } = c.req.param()
    const { rows } = await asAnon(database, readVisitor(c), (transaction) =>
      transaction.query<StoredObject>(
        'select * from storage.objects where bucket_id = $1 and name = $2',
        [bucket, name],
      ),
    )
    return send(c, rows[0])
  })

  routes.post('/storage/v1/object/list/:bucket', async (c) => {
    const { prefix = '', limit = 100, offset = 0, sortBy, search = '' } = await c.req.json()
    const folder = String(prefix).replace(/^\/+|\/+$/g, '')
    // A column name cannot be a bound parameter, so it goes into the SQL as text; only these three
    // names can come out, whatever was asked.
    const column = ['created_at', 'updated_at'].find((known) => known === sortBy?.column) ?? 'name'
    // `starts_with` takes `%` and `_` literally, unlike `like`. The slash after the folder keeps
    // `a` from matching `ab/c`, and an empty folder matches every name. The limit waits until the
    // end, because it counts entries, not rows.
    const { rows } = await asAnon(database, readVisitor(c), (transaction) =>
      transaction.query<StoredObject>(
        `select * from storage.objects where bucket_id = $1 and starts_with(name, $2)
         order by ${column} ${sortBy?.order === 'desc' ? 'desc' : 'asc'}`,
        [c.req.param('bucket'), folder && `${folder}/`],
      ),
    )

    // One level at a time: what lies deeper shows as its folder.
    const entries = new Map<string, ReturnType<typeof fileEntry> | ReturnType<typeof folderEntry>>()
    for (const object of rows) {
      // With folder `a`, the object `a/b/c.txt` is cut to `b/c.txt`: name `b` with more below it,
      // so a folder. `a/d.txt` leaves only `d.txt`, a file.
      const [name = '', ...deeper] = object.name.slice(folder ? folder.length + 1 : 0).split('/')
      const entry = deeper.length > 0 ? folderEntry(name) : { ...fileEntry(object), name }
      // Keyed by name, so a hundred files under `b` make one entry, at the place where the first
      // of them was sorted.
      if (name.includes(search)) entries.set(name, entry)
    }
    return c.json([...entries.values()].slice(offset, offset + limit))
  })

  routes.on(['POST', 'PUT'], '/storage/v1/object/:bucket/:name{.+}', async (c) => {
    const visitor = readVisitor(c)
    const { bucket: bucketId, name } = c.req.param()
    const bucket = await readBucket(bucketId)
    if (!validName.test(name)) {
      throw new StorageProblem(400, 'InvalidKey', `Invalid key: ${name}`)
    }
    const { bytes, mimetype, cacheControl } = await readUpload(c)
    if (bucket.file_size_limit !== null && bytes.length > bucket.file_size_limit) {
      throw new StorageProblem(
        413,
        'Payload too large',
        'The object exceeded the maximum allowed size',
      )
    }
    if (bucket.allowed_mime_types?.every((allowed) => !isOfType(mimetype, allowed))) {
      throw new StorageProblem(415, 'invalid_mime_type', `mime type ${mimetype} is not supported`)
    }

    const isReplacing = c.req.method === 'PUT' || c.req.header('x-upsert') === 'true'
    const id = randomUUID()
    // A fresh version for each upload names its bytes in `files` and, in the quotes that HTTP
    // wants, serves as its ETag. The old bytes thus stay untouched while the new ones are written.
    const version = randomUUID()
    const metadata = { size: bytes.length, mimetype, cacheControl, eTag: `"${version}"` }
    // Has to be read before the upsert, which overwrites the version and with it the pointer to
    // the old bytes.
    const previous = await database.query<{ version: string }>(
      'select version from storage.objects where bucket_id = $1 and name = $2',
      [bucketId, name],
    )
    // Bytes first, row second, so that a new row does not point at contents still to come. If the
    // insert is refused, the catch takes the bytes away again.
    await files.write(version, bytes)
    try {
      await asAnon(database, visitor, (transaction) =>
        transaction.query(
          `insert into storage.objects (id, bucket_id, name, version, metadata)
           values ($1, $2, $3, $4, $5) ${
             isReplacing
               ? `on conflict (bucket_id, name) do update
                  set version = excluded.version, metadata = excluded.metadata, updated_at = now()`
               : ''
           }`,
          [id, bucketId, name, version, metadata],
        ),
      )
    } catch (error) {
      await files.remove(version)
      throw error
    }
    // Reached only when the row was written. Without `isReplacing`, a name already taken fails
    // above, so the existing file keeps its bytes.
    for (const old of previous.rows) await files.remove(old.version)
    return c.json({ Id: id, Key: `${bucketId}/${name}` })
  })

  routes.delete('/storage/v1/object/:bucket', async (c) => {
    const { prefixes } = await c.req.json<{ prefixes: string[] }>()
    const { rows } = await asAnon(database, readVisitor(c), (transaction) =>
      transaction.query<StoredObject>(
        'delete from storage.objects where bucket_id = $1 and name = any ($2) returning *',
        [c.req.param('bucket'), prefixes],
      ),
    )
    // `returning` lists just the rows that went, so a name that is unknown or that the policies
    // withhold keeps its bytes and is absent from the reply.
    for (const object of rows) await files.remove(object.version)
    return c.json(rows.map(fileEntry))
  })

  return routes
}

function readVisitor(c: Context): Visitor {
  const headers = c.req.header()
  // The key may come in either header; the word `Bearer` is cut off the second, in whatever case
  // it was written.
  const claims = readAnonKey(headers.apikey ?? headers.authorization?.replace(/^Bearer /i, ''))
  if (claims) return { claims, headers }
  throw new StorageProblem(401, 'Unauthorized', 'No valid API key found in request')
}

/** The client sends a form for what the platform calls a file, and the bare bytes for the rest. */
async function readUpload(c: Context) {
  const type = c.req.header('content-type') ?? 'application/octet-stream'
  if (!type.startsWith('multipart/form-data')) {
    return {
      bytes: new Uint8Array(await c.req.arrayBuffer()),
      mimetype: type,
      cacheControl: c.req.header('cache-control') ?? 'no-cache',
    }
  }
  const form = await c.req.formData()
  const file = [...form.values()].find((value): value is File => typeof value !== 'string')
  if (!file) throw new StorageProblem(400, 'InvalidRequest', 'The form holds no file')
  const seconds = form.get('cacheControl')
  return {
    bytes: new Uint8Array(await file.arrayBuffer()),
    mimetype: file.type || 'application/octet-stream',
    cacheControl: seconds ? `max-age=${seconds}` : 'no-cache',
  }
}

function isOfType(mimetype: string, allowed: string) {
  const type = mimetype.split(';')[0]!.trim()
  return allowed.endsWith('/*') ? type.startsWith(allowed.slice(0, -1)) : type === allowed
}

/** Answers with all of a file, or with the part that the header `Range` asks for. */
export async function sendPart(
  asked: string | null | undefined,
  size: number,
  ownHeaders: Record<string, string>,
  read: (start: number, end: number) => BodyInit | Promise<BodyInit>,
): Promise<Response> {
  const headers = { 'accept-ranges': 'bytes', ...ownHeaders }
  const range = readRange(asked, size)
  if (range === 'unsatisfiable') {
    return new Response(null, {
      status: 416,
      headers: { ...headers, 'content-range': `bytes */${size}` },
    })
  }
  const { start, end } = range ?? { start: 0, end: size }
  return new Response(await read(start, end), {
    status: range ? 206 : 200,
    headers: {
      ...headers,
      'content-length': String(end - start),
      ...(range && { 'content-range': `bytes ${start}-${end - 1}/${size}` }),
    },
  })
}

function readRange(header: string | null | undefined, size: number) {
  // For a file of 100 bytes, `bytes=0-9` gives 0 up to 10, `bytes=90-` gives 90 up to 100, and
  // `bytes=-20` gives the last twenty, 80 up to 100. `bytes=200-` starts past the end and is
  // unsatisfiable. A header in another form, such as one with several ranges, leads to null and so
  // to the whole file.
  const [, first, last] = header?.match(/^bytes=(\d*)-(\d*)$/) ?? []
  if (!first && !last) return null
  const start = first ? Number(first) : Math.max(0, size - Number(last))
  const end = first && last ? Math.min(size, Number(last) + 1) : size
  return start < end ? { start, end } : ('unsatisfiable' as const)
}

function fileEntry({ id, name, created_at, updated_at, last_accessed_at, metadata }: StoredObject) {
  return { id, name, created_at, updated_at, last_accessed_at, metadata }
}

function folderEntry(name: string) {
  const nothing = { created_at: null, updated_at: null, last_accessed_at: null, metadata: null }
  return { id: null, name, ...nothing }
}
