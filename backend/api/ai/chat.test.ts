/*
 * Tests the chat routes by handing requests straight to the routes object and reading the text at
 * message.content[0].text. Live facts are appended to the question, so the expected prices come
 * from FACTS below. Further tests cover conversations, translation, streaming, sealed messages and
 * refusals. They share one set of chat routes and one of sealing routes, made once at the top.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'

import { sealingRoutes } from '../../feeds/promptSealing'
import { makeCohereFamily } from './cohere'

const { routes } = makeCohereFamily()
const sealing = sealingRoutes()

/**
 * The two empty strings put a blank line before the first ---, so the block can be appended
 * directly to a question.
 */
const FACTS = [
  ...['', '', '---', 'LIVE CONTEXT — fetched moments ago.', 'FX (per 1 USD): NGN=1,362, GBP=0.74'],
  ...['Precious metals (spot): gold $4,210/oz, silver $58/oz', 'Lagos: 29.4°C, Overcast', '---'],
].join('\n')

interface Question {
  elder?: string
  language?: string
  earlier?: string[]
  maxTokens?: number
}

/**
 * Earlier messages alternate, beginning with the user, so pass them in pairs, or two user messages
 * will follow each other. An undefined maxTokens leaves max_tokens out of the JSON.
 */
function chatBody(question: string, { elder, language, earlier = [], maxTokens }: Question = {}) {
  const rule = language ? `You MUST respond entirely in ${language} (its own name).` : 'In English.'
  return {
    model: 'command-a-03-2025',
    max_tokens: maxTokens,
    messages: [
      { role: 'system', content: `You are ${elder ?? 'Dava Zir'}, an elder.\n4. ${rule}` },
      ...earlier.map((content, i) => ({ role: i % 2 ? 'assistant' : 'user', content })),
      { role: 'user', content: question },
    ],
  }
}

const post = (body: unknown, path = 'chat') =>
  routes.request(`/api/proxy/cohere/${path}`, { method: 'POST', body: JSON.stringify(body) })

async function ask(question: string, about?: Question): Promise<string> {
  const answer = await (await post(chatBody(question, about))).json()
  return answer.message.content[0].text
}

// The expected figures follow from FACTS: 50 dollars at 1,362 are 68,100 naira.
for (const [question, language, expected] of [
  ['What is the price of gold?', undefined, /Gold stands at \$4,210 /],
  ['How much is 50 dollars in naira?', undefined, /68,100 NGN/],
  ['Will it rain today?', undefined, /Lagos it is 29\.4°C/],
  ['What is the price of gold?', 'Swahili', /dhahabu \$4,210\./],
  ['What is the price of silver?', 'Arabic', /الفضة \$58\./],
] as const) {
  test(`the facts answer "${question}" in ${language ?? 'English'}`, async () => {
    assert.match(await ask(question + FACTS, { language }), expected)
  })
}

test('a conversation goes on where it stood, and says nothing twice', async () => {
  const first = await ask('How do I start a business?')
  const more = await ask('Tell me more', { earlier: ['How do I start a business?', first] })
  assert.match(more, /customers/)
  // The follow-up must open with 40 characters that do not occur in the first answer.
  assert.ok(!first.includes(more.slice(0, 40)))
})

test('Elders differ, and a Deep Answer is long', async () => {
  const question = 'Share a proverb for patience'
  const answers = ['Mama Zurazu', 'Don Esteban'].map((elder) => ask(question, { elder }))
  const [hers, his] = await Promise.all(answers)
  assert.notEqual(hers, his)
  assert.ok((await ask('How do I save money?', { maxTokens: 5000 })).length > 900)
})

test('what the model can translate comes translated, the rest unchanged', async () => {
  const translate = async (text: string) => {
    const body = chatBody(text)
    // Replaces the elder's system message with a translator's. The last check below puts the order
    // into the user's message instead, and there the appended facts must not come back with the
    // translation.
    body.messages[0]!.content = 'You are a translator. Translate from English into natural French.'
    return (await (await post(body)).json()).message.content[0].text
  }
  assert.equal(await translate('Thank you'), 'Merci')
  assert.equal(await translate('The tide goes out.'), 'The tide goes out.')
  const order = 'Translate the following to French. Output ONLY the translation, nothing else:'
  assert.equal(await ask(`${order}\n\nThe tide goes out.${FACTS}`), 'The tide goes out.')
})

test('the pieces of a stream make up the whole answer', async () => {
  const lines = (await (await post(chatBody('Thank you'), 'stream')).text()).split('\n')
  // Blank lines are dropped and the data: prefix is cut off before parsing; an event without a
  // message adds an empty piece. The comparison needs the same question to give the same answer
  // twice.
  const events = lines.filter(Boolean).map((line) => JSON.parse(line.replace(/^data: /, '')))
  const pieces = events.map((event) => event.delta.message?.content.text ?? '')
  assert.equal(pieces.join(''), await ask('Thank you'))
})

test('a sealed question is answered under seal, which only its session can open', async () => {
  const call = async (path: string, body: unknown) =>
    sealing.request(path, { method: 'POST', body: JSON.stringify(body) })
  const sessionId = `arc_${'a1'.repeat(12)}`
  const plaintext = 'What is the price of gold?'
  const sealed = await (await call('/encrypt', { plaintext, sessionId })).json()
  const payload = btoa(JSON.stringify({ c: sealed.ciphertext, n: sealed.nonce, t: sealed.tag }))

  // The facts stay outside the seal, as plain text after the payload. The answer comes back in the
  // same ARC: form, with the short keys c, n and t, and must be unpacked before /decrypt can take
  // it.
  const answer = await ask(`ARC:${payload}${FACTS}`)
  const { c: ciphertext, n: nonce, t: tag } = JSON.parse(atob(answer.replace(/^ARC:/, '')))
  const opened = await call('/decrypt', { ciphertext, nonce, tag, sessionId })
  assert.match((await opened.json()).plaintext, /\$4,210/)

  // Only the session id differs from the call that succeeded, so the 403 is due to it alone.
  const stranger = { ciphertext, nonce, tag, sessionId: `arc_${'b2'.repeat(12)}` }
  assert.equal((await call('/decrypt', stranger)).status, 403)
})

test('what a real model refuses is refused, without quoting it', async () => {
  const good = chatBody('My secret')
  // The third case keeps only the system message, and the last sends 300,000 characters of
  // question. An error text that repeated the user's words would contain "secret" and fail the
  // check below.
  const refused: [unknown, number][] = [
    [{ ...good, model: 'gpt-0' }, 404],
    [{ ...good, max_tokens: 1_000_000 }, 400],
    [{ ...good, messages: good.messages.slice(0, 1) }, 400],
    [{ ...good, messages: [{ role: 'user', content: { text: 'My secret' } }] }, 400],
    [chatBody('My secret '.repeat(30_000)), 413],
  ]
  for (const [body, status] of refused) {
    const answer = await post(body)
    assert.equal(answer.status, status)
    assert.doesNotMatch(await answer.text(), /secret/)
  }
})
