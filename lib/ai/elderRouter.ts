// The one way in for a question to an Elder. Every question gets an answer, and gets it in time.
import { chatWithAya, isAyaAvailable, translateWithAya } from '@/lib/ai/cloud/cloudChat'
import { nameProblem } from '@/lib/ai/cloud/cloudRequests'
import type { PreambleMode } from '@/lib/ai/cloud/elderPreamble'
import type { GroundingSummary } from '@/lib/ai/web/liveWebContext'
import { getModelStatus } from '@/lib/ai/model/modelManager'
import { chatWithElder } from '@/lib/ai/offline/offlineElder'
import { encryptPrompt, initArciumClient, isArciumEnabled } from '@/lib/ai/cloud/promptEncryption'
import { getSuggestionsForTopic, isWisdomQuery, needsReasoning } from '@/lib/ai/questionKinds'
import { getElderById } from '@/lib/core/region/elders'
import { inTime } from '@/lib/core/inTime'

export interface ChatTurn {
  role: 'user' | 'elder'
  text: string
}

export interface ElderChatRequest {
  message: string
  elderId: string
  /** English when absent. */
  language?: string
  /** What was said before this message, oldest first. */
  chatHistory?: readonly ChatTurn[]
  /** The paid Deep Answer. */
  deep?: boolean
}

/** `local` stands for the Elder's own wisdom, also when a cloud model put it into words. */
export type AnswerSource = 'aya' | 'local'

export interface ElderChatResponse {
  message: string
  language: string
  suggestions: readonly string[]
  /** A sealed question went out. */
  wasEncrypted: boolean
  source: AnswerSource
  /** From 0 to 1. */
  confidence: number
  grounding?: GroundingSummary
}

interface Question extends ElderChatRequest {
  language: string
  isWisdom: boolean
  isReasoning: boolean
}

const ANSWER_MS = 10_000
const REASONING_MS = 30_000
const DEEP_MS = 60_000

// An answer without a network comes after the cloud has failed: it must not wait for that again.
const LAST_TRANSLATION_MS = 5_000

let isInitialised = false

/** Again whenever the person's settings may have changed. `chatWithElderAI` does it where needed. */
export async function initPrivacyAI(): Promise<void> {
  await initArciumClient()
  isInitialised = true
}

/** Gives the text back when it can't be translated. */
export async function localizeElderText(
  text: string,
  target: string,
  source = 'en',
): Promise<string> {
  if (!text.trim() || target === source) return text
  return translateWithAya(text, target, source)
}

export const translateMessage = localizeElderText

async function askCloud(question: Question, mode: PreambleMode): Promise<ElderChatResponse> {
  const { message, elderId, language, chatHistory = [], deep } = question
  const elder = getElderById(elderId)
  const english = await localizeElderText(message, 'en', language)
  const answer = await chatWithAya({
    // Sealed before the cloud client sees it, so that no public source is asked about it either.
    message: await encryptPrompt(english),
    elderContext: elder && {
      elderId,
      elderName: elder.name,
      elderTitle: elder.title,
      region: elder.region,
    },
    language,
    temperature: mode === 'elder' ? 0.8 : 0.7,
    preambleMode: mode,
    chatHistory: chatHistory.map(({ role, text }) => {
      return { role: role === 'user' ? 'USER' : 'CHATBOT', message: text }
    }),
    deep,
  })
  return {
    message: answer.text,
    language,
    suggestions: getSuggestionsForTopic(message),
    wasEncrypted: answer.encrypted,
    source: mode === 'elder' ? 'local' : 'aya',
    confidence: answer.confidence,
    grounding: answer.grounding,
  }
}

async function askOfflineElder(question: Question): Promise<ElderChatResponse> {
  const { elderId, message, language } = question
  const ending = { language, wasEncrypted: false, source: 'local' } as const
  try {
    const reply = await chatWithElder(elderId, message, language)
    const translation = localizeElderText(reply.message, language)
    return {
      ...ending,
      message: await inTime(translation, LAST_TRANSLATION_MS, 'Late').catch(() => reply.message),
      suggestions: reply.suggestions,
      confidence: 0.6,
    }
  } catch (error) {
    console.warn('[PrivacyAI] Offline Elder failed:', nameProblem(error))
    return {
      ...ending,
      message: 'The ancestors are quiet right now. Please ask again.',
      suggestions: ['Try again', 'Ask about markets', 'Get wisdom'],
      confidence: 0.3,
    }
  }
}

function apologise({ elderId, language }: Question, problem: string): ElderChatResponse {
  const name = getElderById(elderId)?.name ?? 'The Elder'
  return {
    message: `${name} ${problem} right now. Please try again in a moment.`,
    language,
    suggestions: ['Try again', 'Ask about wisdom', 'Get a proverb'],
    wasEncrypted: false,
    source: 'aya',
    confidence: 0.3,
  }
}

/** The roads to an answer: the first one that suits the question is taken. */
async function takeRoad(question: Question): Promise<ElderChatResponse> {
  if (!isInitialised) await initPrivacyAI()
  const { isWisdom, isReasoning } = question
  if (isWisdom && !isReasoning) return askCloud(question, 'elder')
  return askCloud(question, 'reasoning')
}

async function answerAnyway(question: Question): Promise<ElderChatResponse> {
  if (question.isReasoning) {
    const problem = 'wanted to give you a deep answer, but the reasoning service is unavailable'
    return apologise(question, problem)
  }
  if (question.isWisdom) return askOfflineElder(question)
  return apologise(question, 'is having trouble connecting')
}

function chooseBudgetMs({ deep, isReasoning }: Question): number {
  if (deep) return DEEP_MS
  return isReasoning ? REASONING_MS : ANSWER_MS
}

/** Never fails. An answer that comes too late is dropped. */
export async function chatWithElderAI(request: ElderChatRequest): Promise<ElderChatResponse> {
  const question: Question = {
    ...request,
    language: request.language ?? 'en',
    isWisdom: isWisdomQuery(request.message),
    isReasoning: needsReasoning(request.message),
  }
  const budgetMs = chooseBudgetMs(question)
  try {
    return await inTime(takeRoad(question), budgetMs, `No answer after ${budgetMs} ms`)
  } catch (error) {
    console.warn('[PrivacyAI] Chat failed:', nameProblem(error))
    return answerAnyway(question)
  }
}

export interface AIServiceStatus {
  aya: { available: boolean; enabled: boolean }
  arcium: { available: boolean; enabled: boolean }
  gemma4: { available: boolean; variant: string; downloaded: boolean }
}

export async function getAIServiceStatus(): Promise<AIServiceStatus> {
  const { variant, downloaded } = await getModelStatus()
  return {
    aya: { available: isAyaAvailable(), enabled: true },
    arcium: { available: true, enabled: isArciumEnabled() },
    gemma4: { available: variant !== 'none', variant, downloaded },
  }
}
