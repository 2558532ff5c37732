/*
 * Serves one chat in two forms: as a single JSON answer, or as a stream that gives the text word
 * by word. Both go the same way, from `answerJson` through `readChat` to `complete`, and differ
 * only in how they wrap the text and the reason it ended. `answerCohereChat` takes a plain
 * `Request`, so it can also be called without the route. The text is complete before the first
 * word is streamed; the pace is only acted out.
 */
import { Hono } from 'hono'
import { streamText } from 'hono/streaming'

import type { Family } from '../../world'
import { readChat } from './chatRequest'
import { complete } from './complete'
import { answerJson } from './requestBody'

/**
 * `readChat` refuses any other model with a 404, on both routes.
 */
const MODELS = ['command-a-03-2025', 'c4ai-aya-expanse-8b']

/** Roughly how fast the real model writes. */
const WORD_MS = 15

/** Answers as the multilingual model's maker does. */
export function answerCohereChat(request: Request): Promise<Response> {
  return answerJson(request, (body) => {
    // Both calls may throw a `Refusal`, which leaves this callback and is left to `answerJson`.
    const { text, isCut } = complete(readChat(body, MODELS))
    return Response.json({
      id: crypto.randomUUID(),
      finish_reason: nameEnding(isCut),
      message: { role: 'assistant', content: [{ type: 'text', text }] },
    })
  })
}

export function makeCohereFamily(): Family {
  const routes = new Hono()
  routes.post('/api/proxy/cohere/chat', (c) => answerCohereChat(c.req.raw))

  routes.post('/api/proxy/cohere/stream', (c) =>
    answerJson(c.req.raw, (body) => {
      // This stands before `streamText` on purpose: a refusal thrown here comes before the
      // response has begun, when its status can still be chosen.
      const { text, isCut } = complete(readChat(body, MODELS))
      return streamText(c, async (stream) => {
        // `writeln` adds a second line break to the one in the string. The blank line this makes
        // is what ends an event in a stream of server-sent events.
        const send = (event: unknown) => stream.writeln(`data: ${JSON.stringify(event)}\n`)
        // Each piece keeps the blanks before its word, so the pieces joined give the text again:
        // "Good day" becomes "Good" and " day". `match` gives null for a text without words, and
        // then only the ending is sent.
        for (const word of text.match(/\s*\S+/g) ?? []) {
          await send({ type: 'content-delta', delta: { message: { content: { text: word } } } })
          // At 15 ms a word, an answer of 200 words takes about three seconds.
          await stream.sleep(WORD_MS)
        }
        // Sent last and once, also after an empty text, so that a reader knows the answer is over
        // and whether it was cut.
        await send({ type: 'message-end', delta: { finish_reason: nameEnding(isCut) } })
      })
    }),
  )
  return { routes }
}

function nameEnding(isCut: boolean) {
  return isCut ? 'MAX_TOKENS' : 'COMPLETE'
}
