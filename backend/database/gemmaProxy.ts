import type { World } from '../world'
import { refuseStranger } from './anonKey'
import { sendPart } from './storage'

const VARIANTS = ['E2B', 'E4B']

// The real ones take gigabytes. What comes over the wire is all that the app looks at.
const MODEL = new Uint8Array(4 * 2 ** 20).fill(0x4b)

/** Says where a model for phones can be had, and gives it out at that address. */
export async function gemmaProxy(request: Request, { baseUrl }: World): Promise<Response> {
  const isDownload = request.method !== 'POST'
  const refusal = isDownload ? null : refuseStranger(request)
  if (refusal) return refusal
  const url = new URL(request.url)
  const variant = isDownload
    ? url.searchParams.get('variant')
    : (await request.json().catch(() => null))?.variant
  if (!VARIANTS.includes(variant)) {
    return Response.json({ error: `No model is called ${variant}` }, { status: 400 })
  }
  if (isDownload) {
    const headers = { 'content-type': 'application/octet-stream' }
    return sendPart(request.headers.get('range'), MODEL.length, headers, (start, end) =>
      MODEL.subarray(start, end),
    )
  }
  return Response.json({ url: `${baseUrl}${url.pathname}?variant=${variant}` })
}
