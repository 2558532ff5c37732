/*
 * Two routes that turn text into a sealed prompt and back. The session id is sealed together with
 * the text, and `/decrypt` compares it with the one in the request before it answers.
 */
import { Hono } from 'hono'

import { answerJson, type Body, readText, Refusal } from '../api/ai/requestBody'
import { seal, unseal } from '../api/ai/sealedPrompts'

const MAX_CHARS = 100_000

/** Seals prompts for a session, and opens for it what was sealed for it. */
export function sealingRoutes(): Hono {
  const routes = new Hono()

  routes.post('/encrypt', (c) =>
    answerJson(c.req.raw, (body) => {
      const text = readText(body, 'plaintext', MAX_CHARS)
      return Response.json({ success: true, ...seal({ sessionId: readSession(body), text }) })
    }),
  )

  routes.post('/decrypt', (c) =>
    answerJson(c.req.raw, (body) => {
      const prompt = unseal({
        ciphertext: readText(body, 'ciphertext', 2 * MAX_CHARS),
        nonce: readText(body, 'nonce', 100),
        tag: readText(body, 'tag', 100),
      })
      // A prompt that could not be unsealed has no session id here and gets the same 403 as one of
      // another session.
      if (prompt?.sessionId !== readSession(body)) {
        throw new Refusal(403, 'This was not sealed for the session')
      }
      return Response.json({ plaintext: prompt.text })
    }),
  )
  return routes
}

function readSession(body: Body): string {
  // 28 is the full length: `arc_` and 24 characters.
  const sessionId = readText(body, 'sessionId', 28)
  if (!/^arc_[a-z0-9]{24}$/.test(sessionId)) throw new Refusal(401, 'There is no such session')
  return sessionId
}
