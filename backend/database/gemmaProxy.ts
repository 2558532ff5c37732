import type { World } from '../world'
import { readAnonKey } from './anonKey'
import { readRange } from './storage'

const VARIANTS = ['E2B', 'E4B']

// The real ones take gigabytes. What comes over the wire is all that the app looks at.
const MODEL = new Uint8Array(4 * 2 ** 20).fill(0x4b)

/** Says where a model for phones can be had, and gives it out at that address. */
export async function gemmaProxy(request: Request, { baseUrl }: World): Promise<Response> {
  const isDownload = request.method !== 'POST'
  const url = new URL(request.url)
  const variant = isDownload
    ? url.searchParams.get('variant')
    : (await request.json().catch(() => null))?.variant
  if (!isDownload && !readAnonKey(request.headers.get('authorization')?.replace(/^Bearer /i, ''))) {
    return Response.json({ error: 'No valid API key found in request' }, { status: 401 })
  }
  if (!VARIANTS.includes(variant)) {
    return Response.json({ error: `No model is called ${variant}` }, { status: 400 })
  }
  if (isDownload) return sendModel(request.headers.get('range'))
  return Response.json({ url: `${baseUrl}${url.pathname}?variant=${variant}` })
}

function sendModel(asked: string | null): Response {
  const size = MODEL.length
  const headers = { 'accept-ranges': 'bytes', 'content-type': 'application/octet-stream' }
  const range = readRange(asked ?? undefined, size)
  if (range === 'unsatisfiable') {
    return new Response(null, {
      status: 416,
      headers: { ...headers, 'content-range': `bytes */${size}` },
    })
  }
  const { start, end } = range ?? { start: 0, end: size }
  return new Response(MODEL.subarray(start, end), {
    status: range ? 206 : 200,
    headers: {
      ...headers,
      'content-length': String(end - start),
      ...(range && { 'content-range': `bytes ${start}-${end - 1}/${size}` }),
    },
  })
}
