// The multilingual cloud model, through the API server or through the hosted database.
import {
  askEdgeFunction,
  type ChatMessage,
  nameProblem,
  postJson,
} from '@/lib/ai/cloud/cloudRequests'
import { getVpsUrl } from '@/lib/core/api'
import { inTime } from '@/lib/core/inTime'
import { isServiceAvailable } from '@/lib/core/serviceStatus'

/**
 * Goes out as JSON just as it stands, so the field names, `max_tokens` included, are part of the
 * request.
 */
export interface ChatBody {
  model: string
  messages: readonly ChatMessage[]
  temperature: number
  max_tokens: number
}

const STATUS_PATIENCE_MS = 3_000
const EDGE_ATTEMPTS = 2
const EDGE_PAUSE_MS = 900

/** The hosted database has no such function: asking again in this run is a waste. */
let isEdgeProxyMissing = false

/**
 * Takes the words from the first element of `message.content` when that is a list with something
 * in it, and from `text` otherwise. Anything but a string becomes '', which the callers hand on as
 * no answer.
 */
async function readText(answer: Response): Promise<string> {
  const { message, text, finish_reason: ending } = await answer.json()
  if (ending === 'MAX_TOKENS') console.warn('[Aya] Response may be truncated (hit max_tokens)')
  const content = message?.content
  const said = Array.isArray(content) && content.length > 0 ? content[0]?.text : text
  return typeof said === 'string' ? said : ''
}

/** Empty when no answer came, like `askEdgeProxy`. */
export async function askApiServer(body: ChatBody, signal?: AbortSignal): Promise<string> {
  const status = inTime(isServiceAvailable('cohere'), STATUS_PATIENCE_MS, 'No status in time')
  // A status check that rejects counts as a no: the server is skipped and the question lives on.
  if (!(await status.catch(() => false))) return ''

  const length = body.messages.at(-1)?.content.length
  console.log(`[Aya] Sending to ${body.model} via VPS proxy | msg length: ${length}`)
  try {
    const answer = await postJson(`${getVpsUrl()}/api/proxy/cohere/chat`, body, { signal })
    // The `await` keeps a body that can't be parsed inside this `try`; without it the error would
    // reach the caller.
    if (answer.ok) return await readText(answer)
    console.warn('[Aya] VPS proxy error:', answer.status)
  } catch (error) {
    console.warn('[Aya] VPS proxy request failed:', nameProblem(error))
  }
  return ''
}

export async function askEdgeProxy(body: ChatBody, signal?: AbortSignal): Promise<string> {
  for (let attempt = 1; attempt <= EDGE_ATTEMPTS && !isEdgeProxyMissing; attempt++) {
    if (attempt > 1) await new Promise((resolve) => setTimeout(resolve, EDGE_PAUSE_MS))
    try {
      const answer = await askEdgeFunction('cohere-proxy', body, signal)
      if (answer.ok) return await readText(answer)
      // A 404 ends the loop through its condition and bars later calls too, while another failed
      // status, such as 503, leaves room for the second attempt.
      isEdgeProxyMissing ||= answer.status === 404
    } catch {
      // The next attempt, or the next provider.
    }
  }
  return ''
}
