// An Elder's answer piece by piece, where the platform can read an answer while it comes.
import {
  type AyaChatRequest,
  type AyaChatResult,
  getLocalFallbackResponse,
  makeChatBody,
} from '@/lib/ai/cloud/cloudChat'
import { nameProblem, postJson } from '@/lib/ai/cloud/cloudRequests'
import { fetchWebContext, formatWebContext } from '@/lib/ai/web/liveWebContext'
import { getVpsUrl } from '@/lib/core/api'

type OnPiece = (piece: string) => void

async function addFacts({ message, elderContext, preamble }: AyaChatRequest): Promise<string> {
  // A caller with a preamble of its own and no Elder gets the message untouched, and no facts are
  // fetched.
  if (preamble !== undefined && !elderContext) return message
  const facts = formatWebContext(await fetchWebContext(message, elderContext?.region))
  const header = 'REAL-TIME CONTEXT (use these exact figures):'
  return facts.trim() ? `${message}\n\n---\n${header}\n${facts}\n---` : message
}

/**
 * Knows two event shapes, one with nested text and one with flat text. Blank lines, end marks,
 * other events and a missing nested field all give an empty string, which `readPieces` filters
 * out.
 */
function readPiece(line: string): string {
  try {
    const event = JSON.parse(line.replace(/^data: /, ''))
    if (event.type === 'content-delta') return event.delta.message.content.text ?? ''
    return event.event_type === 'text-generation' ? (event.text ?? '') : ''
  } catch {
    return ''
  }
}

async function readPieces(body: ReadableStream<Uint8Array>, onPiece: OnPiece): Promise<string> {
  const reader = body.getReader()
  const decoder = new TextDecoder()
  let text = ''
  let unread = ''
  for (let isDone = false; !isDone;) {
    const chunk = await reader.read()
    isDone = chunk.done
    // With `stream` set, the decoder holds back the bytes of an unfinished letter until the next
    // chunk. The last call clears it and so lets out what is left.
    const lines = (unread + decoder.decode(chunk.value, { stream: !isDone })).split('\n')
    // The last part may be half a line: of "ab\ncd", "ab" is read now and "cd" waits for the next
    // chunk. At the end nothing more can come, so the rest is read as a line.
    unread = isDone ? '' : lines.pop()!
    for (const piece of lines.map(readPiece).filter(Boolean)) {
      text += piece
      onPiece(piece)
    }
  }
  return text
}

/** Never fails: without an answer, the Elder's own words come as the one piece. */
export async function streamChatWithAya(
  request: AyaChatRequest,
  onPiece: OnPiece,
  onResult: (result: AyaChatResult) => void,
): Promise<void> {
  let text = ''
  try {
    // Facts are gathered inside the try, so a failure there also leads to the Elder's own words.
    const body = makeChatBody({ ...request, deep: false }, await addFacts(request))
    const answer = await postJson(`${getVpsUrl()}/api/proxy/cohere/stream`, body)
    if (answer.ok && answer.body) text = await readPieces(answer.body, onPiece)
  } catch (error) {
    console.warn('[Aya] Stream failed:', nameProblem(error))
  }
  if (text) {
    onResult({ text, language: request.language ?? 'en', confidence: 0.9, encrypted: false })
    return
  }
  // Reached after a refusal, a missing body, an exception or a stream without any text.
  const reply = await getLocalFallbackResponse(request)
  onPiece(reply.text)
  onResult(reply)
}
