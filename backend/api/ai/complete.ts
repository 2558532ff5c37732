/*
 * Stands between the chat routes and the model, so that the model only sees plain text. A message
 * that begins with a sealed payload is opened, answered and sealed again; any other goes straight
 * to `answer`.
 */
import type { ChatRequest } from './chatRequest'
import { answer } from './model/answer'
import { Refusal } from './requestBody'
import { readPayload, seal, unseal, writePayload } from './sealedPrompts'

/** The model's answer; sealed for whoever asked under seal. */
export function complete({ messages, maxTokens }: ChatRequest): { text: string; isCut: boolean } {
  // The `!` rests on `readChat`, which refuses a list without a last message from the user.
  const last = messages.at(-1)!
  // The payload must open the message and runs to the first blank or line break. `ARC:` further
  // inside a text is ordinary text.
  const payload = last.content.match(/^ARC:\S+/)?.[0]
  if (!payload) return answer(messages, maxTokens)

  const sealed = readPayload(payload)
  // A payload that cannot be read skips `unseal`, and both failures end in the same refusal, as
  // does an opened prompt that is empty.
  const prompt = sealed && unseal(sealed)
  if (!prompt) throw new Refusal(400, 'The sealed message cannot be opened')
  // What follows the payload is kept. For "ARC:x", a line of "---" and then facts, the opened
  // prompt takes the place of "ARC:x" alone, and the model still finds the facts below the
  // divider.
  const content = prompt.text + last.content.slice(payload.length)
  const { text, isCut } = answer([...messages.slice(0, -1), { ...last, content }], maxTokens)
  // The other fields of the opened prompt go back into `seal`, and only its text is replaced.
  // `maxTokens` has limited the plain answer; the sealed form may be longer.
  return { text: writePayload(seal({ ...prompt, text })), isCut }
}
