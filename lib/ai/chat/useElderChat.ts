import { useEffect, useRef, useState } from 'react'

import { firstWords, type FirstWords, translateWelcome } from '@/lib/ai/chat/welcome'
import { nameProblem } from '@/lib/ai/cloud/cloudRequests'
import {
  type AnswerSource,
  chatWithElderAI,
  type ChatTurn,
  initPrivacyAI,
  localizeElderText,
} from '@/lib/ai/elderRouter'
import type { GroundingSummary } from '@/lib/ai/web/liveWebContext'
import { pickRandom } from '@/lib/ai/offline/offlineElder'
import type { Elder } from '@/lib/core/region/elders'
import type { Language } from '@/lib/core/region/languages'
import { useRegion } from '@/lib/core/region/RegionProvider'

export interface ElderChatMessage extends ChatTurn {
  id: string
  /** When it was written, in milliseconds. */
  timestamp: number
  grounding?: GroundingSummary
}

/** What the Elder says before anything is asked. It is no part of what the models hear. */
export type Welcome = ElderChatMessage & FirstWords

/** Whom the person speaks with, and in which language. Another one starts over. */
interface Conversation {
  elder: Elder
  language: Language
}

interface Chat {
  conversation: Conversation
  welcome: Welcome
  messages: readonly ElderChatMessage[]
  isThinking: boolean
  /** Who gave the last answer; before it, who is asked first. */
  source: AnswerSource
}

interface Reply {
  message: string
  source: AnswerSource
  grounding?: GroundingSummary
}

// An answer that is there at once would read as if nobody had thought about the question.
const LEAST_THINKING_MS: Record<AnswerSource, number> = { aya: 600, local: 1400 }

function makeWelcome({ elder, language }: Conversation, words: FirstWords): Welcome {
  return {
    ...words,
    id: `welcome-${elder.id}-${language.code}`,
    role: 'elder',
    text: [words.greeting, words.introduction].filter(Boolean).join('\n\n'),
    timestamp: 0,
  }
}

function begin(elder: Elder, language: Language): Chat {
  const conversation = { elder, language }
  return {
    conversation,
    welcome: makeWelcome(conversation, firstWords(elder, language)),
    messages: [],
    isThinking: false,
    source: 'aya',
  }
}

function write(turn: ChatTurn, grounding?: GroundingSummary): ElderChatMessage {
  const timestamp = Date.now()
  const id = String(turn.role === 'user' ? timestamp : timestamp + 1)
  return { ...turn, id, timestamp, grounding }
}

async function sayWisdom({ elder, language: { code } }: Conversation): Promise<Reply> {
  const line = pickRandom(elder.wisdom)
  const translation = await localizeElderText(line, code, 'en')
  const isUntranslated = code !== 'en' && translation === line
  const greeting = elder.greeting[code] ?? elder.greeting.en
  return { message: isUntranslated ? greeting : translation, source: 'aya' }
}

async function ask(
  conversation: Conversation,
  message: string,
  chatHistory: readonly ChatTurn[],
): Promise<Reply> {
  const { elder, language } = conversation
  const startedAt = Date.now()
  const reply = await chatWithElderAI({
    message,
    elderId: elder.id,
    language: language.code,
    chatHistory,
  }).catch((error) => {
    console.error('[AI] Chat error:', nameProblem(error))
    return sayWisdom(conversation)
  })
  const restMs = startedAt + LEAST_THINKING_MS[reply.source] - Date.now()
  if (restMs > 0) await new Promise((resolve) => setTimeout(resolve, restMs))
  return reply
}

/** The conversation with the Elder of the person's region. It lives as long as its screen. */
export function useElderChat() {
  const { activeElder: elder, activeLanguage: language } = useRegion()
  const [chat, setChat] = useState(() => begin(elder, language))
  // The state comes too late for a second tap in the same frame.
  const asking = useRef<Conversation>(null)
  const { conversation, messages } = chat

  if (conversation.elder !== elder || conversation.language !== language) {
    setChat(begin(elder, language))
  }

  /** What comes after the person has turned to another Elder or language is dropped. */
  function update(change: (chat: Chat) => Partial<Chat>) {
    setChat((now) => (now.conversation === conversation ? { ...now, ...change(now) } : now))
  }

  useEffect(() => {
    initPrivacyAI().catch((error) => console.warn('[AI] Not ready:', nameProblem(error)))
  }, [elder, language])

  useEffect(() => {
    const { elder, language } = conversation
    if (language.code === 'en') return
    let isCurrent = true
    translateWelcome(elder, language).then((words) => {
      if (isCurrent) setChat((now) => ({ ...now, welcome: makeWelcome(conversation, words) }))
    })
    return () => {
      isCurrent = false
    }
  }, [conversation])

  /** Says whether the message went out: the Elder takes one question at a time. */
  function sendMessage(text: string): boolean {
    const message = text.trim()
    if (!message || asking.current === conversation) return false
    asking.current = conversation

    const question = write({ role: 'user', text: message })
    update((now) => ({ messages: [...now.messages, question], isThinking: true }))
    const history = messages.map(({ role, text }) => ({ role, text }))

    ask(conversation, message, history).then(({ message: text, source, grounding }) => {
      if (asking.current === conversation) asking.current = null
      const reply = write({ role: 'elder', text }, grounding)
      update((now) => ({ messages: [...now.messages, reply], isThinking: false, source }))
    })
    return true
  }

  return { ...chat, sendMessage }
}
