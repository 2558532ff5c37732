/*
 * Checks the body of a chat request and narrows it to the messages and the token limit that an
 * answer is made from. `readChat` goes through the model, the temperature, the token limit, the
 * list and its last speaker in that order, and the first one that fails throws a `Refusal`, so a
 * body with several mistakes is told only of the first. The two guards below it turn unknown
 * values into typed ones, so nothing has to be cast after them. The temperature is checked but not
 * handed on.
 */
import { type Body, Refusal } from './requestBody'

export interface Message {
  role: 'system' | 'user' | 'assistant'
  content: string
}

export interface ChatRequest {
  messages: Message[]
  maxTokens: number
}

const ROLES = ['system', 'user', 'assistant']
/**
 * A list of exactly 500 messages still passes.
 */
const MAX_MESSAGES = 500
const MAX_TOKENS = 8192

/** What the cloud models take, refused in the cases in which they refuse it. */
export function readChat(body: Body, models: string[]): ChatRequest {
  // The defaults stand in only for fields that are absent. A `max_tokens` of null stays null and
  // is refused further down.
  const { model, messages, temperature = 0.7, max_tokens: maxTokens = 4096 } = body
  // `String` turns a missing model into 'undefined', which is in no list of models, so it ends in
  // the same 404 as an unknown one.
  if (!models.includes(String(model))) throw new Refusal(404, 'There is no such model')
  if (!isBetween(temperature, 0, 1)) throw new Refusal(400, '"temperature" is not from 0 to 1')
  // The range alone would let 1.5 through. A number written as text, such as "100", fails in
  // `isBetween` already.
  if (!isBetween(maxTokens, 1, MAX_TOKENS) || !Number.isInteger(maxTokens)) {
    throw new Refusal(400, `"max_tokens" is not from 1 to ${MAX_TOKENS}`)
  }
  // The order matters: `length` and `every` are only touched once the value is known to be an
  // array, and a list that is too long is refused before its messages are looked at.
  if (!Array.isArray(messages) || messages.length > MAX_MESSAGES || !messages.every(isMessage)) {
    throw new Refusal(400, '"messages" must be a list of roles and texts')
  }
  // An empty list passes the check above and is caught here, because `at(-1)` is then undefined.
  // Whoever receives the result can count on a last message from the user.
  if (messages.at(-1)?.role !== 'user') throw new Refusal(400, 'The last message is not the user’s')
  return { messages, maxTokens }
}

function isBetween(value: unknown, min: number, max: number): value is number {
  // NaN fails both comparisons, so it is out of every range.
  return typeof value === 'number' && value >= min && value <= max
}

function isMessage(value: unknown): value is Message {
  // Destructuring null or undefined would throw a TypeError, so an empty object takes their place
  // and the entry fails the next line instead.
  const { role, content } = (value ?? {}) as Partial<Message>
  // A missing role becomes the empty string, which is not among the roles. A text of nothing but
  // blanks counts as no text.
  return ROLES.includes(role ?? '') && typeof content === 'string' && content.trim() !== ''
}
