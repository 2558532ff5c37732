/*
 * Writes an answer from fixed sentences by matching patterns in the messages. `compose` takes the
 * first case that fits: a translation, a greeting on request, a speech in another language, and
 * English when nothing else does. For the last two, `readTalk` gathers everything once and the
 * speakers only choose and join sentences. Nothing is kept between calls: what was already said is
 * read from the assistant's messages, so repeats are avoided only as far as the caller sends the
 * conversation along. The length is cut at the very end.
 */
import type { Message } from '../chatRequest'
import { type Fact, findFigures, findReport, findWisdom } from './facts'
import { type Persona, PERSONAS } from './personas'
import { GROUPS, type Speech, SPEECHES } from './speeches'
import { OTHER, type Topic, TOPICS } from './topics'
import { translate } from './translate'

/** What the model takes from the messages. */
interface Talk {
  /** In lower case, without the facts that came with it. */
  question: string
  /**
   * The text below the divider, with its line breaks, because the patterns that search it are
   * anchored to the starts of lines.
   */
  facts: string
  /**
   * Empty when the question asks for none of the figures in the facts.
   */
  figures: Fact[]
  persona: Persona
  topic: Topic
  /**
   * Set by a high token limit or by the wording of the question; either is enough.
   */
  isLong: boolean
  /** Its own earlier words. */
  said: string
  /** By whom it speaks with, if they gave it. */
  name?: string
}

// The text of a token, as the makers of such models reckon.
const CHARS_PER_TOKEN = 4
/**
 * From this limit on, answers are long without being asked to be. The default of 4096 in
 * `readChat` lies below it, so a caller has to ask for more.
 */
const DEEP_TOKENS = 5000

const LONG =
  /in (more )?detail|in depth|at length|\blong\b|thousand|essay|everything about|step by step/
/**
 * The first group must open the question, and no letter may follow it, so "and?" goes on with the
 * last topic but "android" does not. `\p{L}` does this for Arabic and Hindi too, where `\b` knows
 * only Latin letters.
 */
const MORE =
  /^(and|why|how so|how come|go on|more|continue|explain|really|what else|endelea|kwa nini|pourquoi|sigue|por qué|por quê|لماذا|क्यों|और)(?!\p{L})|tell me more|say more|what do you mean/u

const COURTESIES = ['hello', 'thanks', 'self']
/**
 * The empty one means no opening at all; `speakEnglish` drops it when it joins the parts.
 */
const OPENINGS = ['{Address}, listen.', 'Ah, {address}.', 'Come closer, {address}.', '']
const ASK_ON = 'Ask me what it means for you, and we take it apart together.'
const EXHAUSTED = 'That is all I know of it. Ask me from another side.'
const CLOSING = [
  'This is how it looks from {city} today, and tomorrow I may know more.',
  'My people say: “{saying}” {meaning}.',
  'Tell me which part touches you most, {address}, and I go deeper there.',
].join(' ')

/**
 * Stands in for a language model. It reads the same instructions as a real one (who it is, which
 * language, the facts below the question, the conversation so far) and answers from few sentences.
 */
export function answer(messages: Message[], maxTokens: number): { text: string; isCut: boolean } {
  // A limit of 50 tokens leaves room for 200 characters. A text of exactly 200 is whole, and one
  // of 201 loses its last character and counts as cut.
  const text = compose(messages, maxTokens)
  const room = maxTokens * CHARS_PER_TOKEN
  return { text: text.slice(0, room), isCut: text.length > room }
}

function compose(messages: Message[], maxTokens: number): string {
  const instructions = textOf(messages, 'system')
  const message = splitMessage(messages).typed
  const translation = translate(instructions, message)
  // Only null means that no translation was asked for; any other result ends the matter, even an
  // empty text.
  if (translation !== null) return translation

  // Takes the language out of the request, as in "Generate a short, warm greeting in Swahili for
  // ...". A language without a speech gives an empty text.
  const greeting = message.match(/^Generate a short, warm greeting in (.+?) for /)?.[1]
  if (greeting) return SPEECHES[greeting]?.hello ?? ''

  // Instructions that say "entirely in Swahili (" give "Swahili". The name has to be a key of
  // `SPEECHES`; without a match the answer is in English.
  const language = instructions.match(/entirely in ([^(\n]+?) \(/)?.[1]
  const speech = language && SPEECHES[language]
  const talk = readTalk(messages, maxTokens)
  return speech ? speak(speech, talk) : speakEnglish(talk)
}

function readTalk(messages: Message[], maxTokens: number): Talk {
  const { typed, facts } = splitMessage(messages)
  // The patterns for topics, figures and reports are written in lower case, so the question has to
  // be lowered before any of them sees it.
  const question = typed.toLowerCase()
  const instructions = textOf(messages, 'system')
  // Holds the current message as its last entry. `findTopic` gets the list without it, since that
  // message is already the question, while the name is looked for in all of them.
  const asked = messages.filter(({ role }) => role === 'user').map(({ content }) => content)
  return {
    question,
    facts,
    figures: findFigures(question, facts),
    persona: PERSONAS.find(({ name }) => instructions.includes(name)) ?? PERSONAS[0],
    topic: findTopic(question, asked.slice(0, -1)),
    isLong: maxTokens >= DEEP_TOKENS || LONG.test(question),
    said: textOf(messages, 'assistant'),
    name: asked.join('\n').match(/my name is (\p{L}+)/iu)?.[1],
  }
}

/** The last message, parted from the facts that stand below it. */
function splitMessage(messages: Message[]) {
  // Only the part above the first divider counts as typed by the user. The facts may themselves
  // consist of several blocks, which are joined again.
  const [typed = '', ...blocks] = messages.at(-1)!.content.split(/\n\s*---\n/)
  return { typed: typed.trim(), facts: blocks.join('\n') }
}

/**
 * Gives an empty text when that speaker has not spoken, which is how the model knows its first
 * turn.
 */
function textOf(messages: Message[], speaker: Message['role']): string {
  return messages
    .filter(({ role }) => role === speaker)
    .map(({ content }) => content)
    .join('\n')
}

/** "Why?" and "tell me more" go on with what was spoken about last. */
function findTopic(question: string, asked: string[]): Topic {
  // The first topic whose words match wins, so the order of `TOPICS` decides between several.
  const find = (text: string) => TOPICS.find(({ words }) => words.test(text))
  const own = find(question)
  // A topic named in the question itself goes before the conversation: "tell me more" with a topic
  // in it does not look back.
  if (own || !MORE.test(question)) return own ?? OTHER
  // Looks back from the latest message. One that matches no topic gives undefined here, not
  // `OTHER`, so that `findLast` passes over it and a row of short questions still reaches the
  // topic they began with.
  return asked.map((text) => find(text.toLowerCase())).findLast(Boolean) ?? OTHER
}

function speakEnglish({ question, facts, figures, persona, topic, isLong, said, name }: Talk) {
  if (/what(’|'| i)s my name/.test(question)) {
    return name ? `You told me that you are ${name}.` : 'You have not told me yet.'
  }
  const report = findReport(question, facts)
  // The facts have answered a question that has no topic of its own. Its general sentences would
  // add nothing then, and an invitation to ask on takes their place.
  const isTold = topic === OTHER && (figures.length > 0 || report !== '')
  // The slots are filled before the comparison, because `said` holds sentences as they were
  // spoken. With the slots still open, such a sentence would never be found there and would come
  // again.
  const unsaid = (isTold ? [ASK_ON] : topic.sentences)
    .map((sentence) => fill(sentence, persona))
    .filter((sentence) => !said.includes(sentence))
  // Short answers take three sentences at a time. Of five sentences, the first answer gives three,
  // the next the remaining two, and the one after that says that all is told. A story is not
  // broken up like this.
  const isWhole = isLong || topic.id === 'story'
  return [
    !said && !COURTESIES.includes(topic.id) && opening(question, persona),
    ...figures.map(({ sentence }) => sentence),
    report,
    ...(isWhole ? unsaid : unsaid.slice(0, 3)),
    unsaid.length === 0 && EXHAUSTED,
    isLong && findWisdom(facts),
    isLong && fill(CLOSING, persona),
  ]
    .filter(Boolean)
    .join(' ')
}

function speak(speech: Speech, { figures, persona, topic, isLong, said }: Talk): string {
  const { id } = topic
  // Courtesies are returned whole, without figures and even if they were said before.
  if (id === 'hello' || id === 'thanks') return speech[id]
  if (id === 'self') return speech.intro.replace('{name}', persona.name)

  const [gold, silver] = speech.metals
  // Figures carry English names, so "gold $2,400" becomes "oro $2,400" in Spanish. Names of coins
  // and currency codes stay as they are.
  const list = figures.map(({ figure }) => figure.replace('gold', gold).replace('silver', silver))
  const group = speech[GROUPS[id] ?? 'other']
  // The set keeps a sentence from coming twice when the topic's own group is already `wisdom` or
  // `other`.
  const sentences = isLong ? new Set([...group, ...speech.wisdom, ...speech.other]) : group
  // When everything has been said, the general sentences are repeated, so that the answer is not
  // left empty.
  const unsaid = [...sentences].filter((sentence) => !said.includes(sentence))
  return [
    ...(list.length > 0 ? [speech.now.replace('{facts}', list.join(', '))] : []),
    ...(unsaid.length > 0 ? unsaid : speech.other),
  ].join(' ')
}

function opening(question: string, persona: Persona): string {
  // The same question gets the same opening each time, without any chance in it. The code points
  // of "why?" add up to 407, which leaves 3 when divided by 4 and picks the empty opening.
  const sum = [...question].reduce((total, char) => total + char.codePointAt(0)!, 0)
  return fill(OPENINGS[sum % OPENINGS.length]!, persona)
}

function fill(sentence: string, persona: Persona): string {
  const [[saying, meaning], [otherSaying, otherMeaning]] = persona.sayings
  const { name, address, city, land, currency, sport } = persona
  // For slots at the start of a sentence: "my child" becomes "My child". The keys are
  // case-sensitive, so `{Address}` and `{address}` are two slots.
  const Address = address[0]!.toUpperCase() + address.slice(1)
  const own = { name, address, Address, city, land, currency, sport }
  const values = new Map(Object.entries({ ...own, saying, meaning, otherSaying, otherMeaning }))
  // A slot with an unknown name stays in the text as it was written.
  return sentence.replace(/\{(\w+)\}/g, (slot, key) => values.get(key) ?? slot)
}
