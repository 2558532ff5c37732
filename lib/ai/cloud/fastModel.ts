// The fast cloud model, and the questions that it gets first.
import { askEdgeFunction, type ChatMessage } from '@/lib/ai/cloud/cloudRequests'

export const GLM_FREE_MODEL = 'glm-4.5-flash'

const LONG_MESSAGE = 160

const REASONING_WORDS = new RegExp(
  `\\b(${[
    'why|how|calculate|compute|estimate|compare|versus|vs|analy[sz]e|explain|reason|prove|derive',
    'trade-?off|pros and cons|step by step|forecast|predict|probability|odds|should i',
    'which is better|what if',
  ].join('|')})\\b`,
  'i',
)
/**
 * A digit and an operator on one line are enough, in either order and however far apart. "12 * 3"
 * matches, and so does "a well-known top 5", since its hyphen counts as an operator. The last
 * branch catches amounts such as "50 usd".
 */
const SUMS = /\d.*[%+\-*/=]|[%+\-*/=].*\d|\d\s*(usd|sol|naira|ngn|kes|percent)\b/i

export function isReasoningHeavy(message: string): boolean {
  return message.length > LONG_MESSAGE || REASONING_WORDS.test(message) || SUMS.test(message)
}

export function routeToGlm(message: string, language = 'en'): boolean {
  // Tags such as "en-GB" and "en_US" count as English, and a message in another language gets here
  // only when it is heavy on reasoning.
  return /^(en|english|en[-_].*)$/i.test(language) || isReasoningHeavy(message)
}

/** Empty when the model gave no answer. */
export async function callGlm(
  messages: readonly ChatMessage[],
  temperature = 0.6,
  maxTokens = 4096,
  isThinking = false,
  signal?: AbortSignal,
): Promise<string> {
  try {
    const body = {
      model: GLM_FREE_MODEL,
      messages,
      temperature,
      max_tokens: maxTokens,
      thinking: { type: isThinking ? 'enabled' : 'disabled' },
    }
    const answer = await askEdgeFunction('glm-proxy', body, signal)
    if (!answer.ok) {
      console.log('[GLM] proxy error', answer.status)
      return ''
    }
    const { text } = await answer.json()
    // Trimming makes a reply of nothing but spaces come out empty, which callers read as no
    // answer.
    return typeof text === 'string' ? text.trim() : ''
  } catch {
    console.log('[GLM] request failed')
    return ''
  }
}
