import { readChat } from '../api/ai/chatRequest'
import { answerCohereChat } from '../api/ai/cohere'
import { complete } from '../api/ai/complete'
import { answerJson } from '../api/ai/requestBody'
import { refuseStranger } from './anonKey'

/** The multilingual model, for an app whose API server cannot reach it. */
export function cohereProxy(request: Request) {
  return refuseStranger(request) ?? answerCohereChat(request)
}

/** The fast model. */
export function glmProxy(request: Request) {
  const refusal = refuseStranger(request)
  if (refusal) return refusal
  return answerJson(request, (body) => {
    const { text } = complete(readChat(body, ['glm-4.5-flash']))
    return Response.json({ text })
  })
}
