import { chatWithAya } from '@/lib/ai/cloud/cloudChat'
import { localizeElderText } from '@/lib/ai/elderRouter'
import type { Elder } from '@/lib/core/region/elders'
import type { Language } from '@/lib/core/region/languages'

export interface FirstWords {
  greeting: string
  introduction: string
}

function introduce({ name, title }: Elder): string {
  return `I am ${name}, ${title}. Ask me anything about markets, predictions, or seek wisdom from the ancestors.`
}

/** What the Elder can say at once: all of it in English, elsewhere the greeting that they know. */
export function firstWords(elder: Elder, { code }: Language): FirstWords {
  return {
    greeting: elder.greeting[code] ?? '',
    introduction: code === 'en' ? introduce(elder) : '',
  }
}

/** Nothing, where the text can't be translated. */
async function translate(text: string, code: string): Promise<string> {
  const translation = await localizeElderText(text, code, 'en')
  return translation === text ? '' : translation
}

async function inventGreeting(elder: Elder, { code, name }: Language): Promise<string> {
  const message =
    `Generate a short, warm greeting in ${name} for ${elder.name}, ${elder.title}. ` +
    `Only output the greeting in ${name}, nothing else.`
  const request = { message, language: code, preambleMode: 'elder', temperature: 0.8 } as const
  try {
    return (await chatWithAya({ ...request, maxTokens: 80 })).text.trim()
  } catch {
    return elder.greeting.en
  }
}

/** The whole welcome in the person's language, as far as it can be had. */
export async function translateWelcome(elder: Elder, language: Language): Promise<FirstWords> {
  const { code } = language
  const english = introduce(elder)
  try {
    const [greeting, introduction] = await Promise.all([
      elder.greeting[code] ??
        translate(elder.greeting.en, code).then((text) => text || inventGreeting(elder, language)),
      translate(english, code),
    ])
    return { greeting, introduction: introduction || english }
  } catch {
    return { greeting: elder.greeting[code] ?? elder.greeting.en, introduction: '' }
  }
}
