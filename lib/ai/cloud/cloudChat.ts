// One question to the Elder, answered by a cloud model. Providers are asked one after another, with
// what the world and the community know about the matter beside the question.
import { askApiServer, askEdgeProxy, type ChatBody } from '@/lib/ai/cloud/chatProxies'
import { type ChatMessage, nameProblem } from '@/lib/ai/cloud/cloudRequests'
import {
  addGrounding,
  buildElderPreamble,
  type ElderContext,
  formatElderWisdom,
  getLanguageName,
  type PreambleMode,
} from '@/lib/ai/cloud/elderPreamble'
import { callGlm, isReasoningHeavy, routeToGlm } from '@/lib/ai/cloud/fastModel'
import {
  fetchWebContext,
  formatWebContext,
  type GroundingSummary,
  webContextSources,
} from '@/lib/ai/web/liveWebContext'
import {
  decryptResponse,
  encryptPrompt,
  isArciumEnabled,
  isSealed,
} from '@/lib/ai/cloud/promptEncryption'
import { retrieveElderWisdom } from '@/lib/ai/cloud/wisdomStore'
import { withPatience } from '@/lib/core/withPatience'

export interface AyaChatTurn {
  /** `USER`, or anything else for the Elder. */
  role: string
  message: string
}

export interface AyaChatRequest {
  message: string
  elderContext?: ElderContext
  language?: string
  /** In place of the Elder's own. */
  preamble?: string
  preambleMode?: PreambleMode
  /** Oldest first. */
  chatHistory?: readonly AyaChatTurn[]
  model?: string
  temperature?: number
  maxTokens?: number
  /** The paid Deep Answer. */
  deep?: boolean
}

export interface AyaChatResult {
  text: string
  language: string
  citations?: readonly string[]
  confidence: number
  /** A sealed question went out. */
  encrypted: boolean
  grounding?: GroundingSummary
}

const CHAT_MODEL = 'command-a-03-2025'
const TRANSLATION_MODEL = 'c4ai-aya-expanse-8b'

// As long as the longest wait that an Elder's question can have: nobody hears of a later answer.
const PATIENCE_MS = 30_000
const DEEP_PATIENCE_MS = 60_000

class NobodyAnswers extends Error {
  override message = 'AYA_PROXY_UNAVAILABLE'
}

/** Always: whether a provider answers shows only when it is asked. */
export function isAyaAvailable(): boolean {
  return true
}

async function gatherGrounding({ message, elderContext }: AyaChatRequest) {
  const [webContext, snippets] = await Promise.all([
    fetchWebContext(message, elderContext?.region).catch(() => undefined),
    retrieveElderWisdom(message),
  ])
  return {
    facts: webContext ? formatWebContext(webContext) : '',
    wisdom: formatElderWisdom(snippets),
    summary: webContextSources(webContext),
  }
}

/** The conversation as the models take it, ending with `question`. */
export function makeChatBody(request: AyaChatRequest, question: string): ChatBody {
  const { elderContext, language, preambleMode, chatHistory = [] } = request
  return {
    model: request.model ?? CHAT_MODEL,
    messages: [
      {
        role: 'system',
        content: request.preamble ?? buildElderPreamble(elderContext, language, preambleMode),
      },
      ...chatHistory.map(({ role, message }): ChatMessage => {
        return { role: role === 'USER' ? 'user' : 'assistant', content: message }
      }),
      { role: 'user', content: question },
    ],
    temperature: request.temperature ?? 0.7,
    max_tokens: request.maxTokens ?? (request.deep ? 5000 : 4096),
  }
}

function askProviders(request: AyaChatRequest, body: ChatBody): Promise<string> {
  const { message, language, deep = false } = request
  const isFastFirst = deep || routeToGlm(message, language)
  const isThinking = deep || isReasoningHeavy(message)

  return withPatience(deep ? DEEP_PATIENCE_MS : PATIENCE_MS, async (signal) => {
    const askFastModel = () =>
      callGlm(body.messages, body.temperature, body.max_tokens, isThinking, signal)
    const providers = [
      ...(isFastFirst ? [askFastModel] : []),
      () => askApiServer(body, signal),
      () => askEdgeProxy(body, signal),
      askFastModel,
    ]
    for (const ask of providers) {
      const text = await ask()
      if (text.trim()) return text
    }
    console.warn('[Aya] All providers failed, throwing to caller')
    throw new NobodyAnswers()
  })
}

async function askCloud(request: AyaChatRequest): Promise<AyaChatResult> {
  const { message, elderContext, language, preamble } = request
  // A sealed question means nothing to those who can't open it, and a translation needs no facts.
  const isGrounded = !isSealed(message) && (preamble === undefined || elderContext !== undefined)
  const gathering = isGrounded ? gatherGrounding(request) : null

  const question = isArciumEnabled() ? await encryptPrompt(message) : message
  const encrypted = isSealed(question)
  const grounding = await gathering
  const grounded = grounding ? addGrounding(question, grounding.facts, grounding.wisdom) : question

  const answer = await askProviders(request, makeChatBody(request, grounded))
  const text = encrypted ? await decryptResponse(answer) : answer
  // Sealed still: nobody can read it.
  if (isSealed(text)) throw new NobodyAnswers()
  return {
    text,
    language: language ?? 'en',
    citations: [],
    confidence: 0.9,
    encrypted,
    grounding: grounding?.summary,
  }
}

/** What the Elder says without any model. */
export async function getLocalFallbackResponse(request: AyaChatRequest): Promise<AyaChatResult> {
  const { elderId, elderName } = request.elderContext ?? {}
  const { chatWithElder } = await import('@/lib/ai/offline/offlineElder')
  const reply = await chatWithElder(
    elderId ?? elderName?.toLowerCase().replace(/\s+/g, '-') ?? 'dava-zir',
    request.message,
    request.language,
  )
  return { text: reply.message, language: reply.language, confidence: 0.6, encrypted: false }
}

/** Fails only with `AYA_PROXY_UNAVAILABLE`, when no provider had an answer. */
export async function chatWithAya(request: AyaChatRequest): Promise<AyaChatResult> {
  try {
    return await askCloud(request)
  } catch (error) {
    console.warn('[Aya] Request failed:', nameProblem(error))
    if (error instanceof NobodyAnswers) throw error
    return getLocalFallbackResponse(request)
  }
}

/** Gives the text back when it can't be translated. */
export async function translateWithAya(
  text: string,
  target: string,
  source?: string,
): Promise<string> {
  const from = source ? getLanguageName(source) : 'the source language'
  const to = getLanguageName(target)
  try {
    const { text: translation } = await askCloud({
      message: text,
      preamble:
        `You are a translator. Translate every sentence of the message from ${from} into natural ` +
        `${to}. Return only the translated text and explain nothing.` +
        (to === 'English' ? '' : ' Use no English.'),
      language: target,
      model: TRANSLATION_MODEL,
      temperature: 0.2,
      maxTokens: Math.min(2600, Math.max(900, Math.ceil(1.25 * text.length))),
    })
    return translation || text
  } catch (error) {
    console.warn('[Aya] Translation failed:', nameProblem(error))
    return text
  }
}
