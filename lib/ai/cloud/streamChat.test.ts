/*
 * Checks `streamChatWithAya` at its two ends: an answer that arrives in awkward cuts, and no
 * answer at all. A fake `fetch` plays the server, the pieces are collected in order, and the
 * promise resolves through the result callback, so a result that isn't delivered shows as a
 * timeout.
 */
import { streamChatWithAya } from '@/lib/ai/cloud/streamChat'

beforeEach(() => {
  jest.spyOn(console, 'warn').mockImplementation()
  jest.spyOn(console, 'log').mockImplementation()
})

it('passes an answer on as it comes, wherever the network cuts it', async () => {
  // Holds both event shapes, a blank line and an end mark that isn't JSON. The last line has no
  // line break, so it can be read only once the stream closes.
  const bytes = new TextEncoder().encode(
    [
      'data: {"type":"content-delta","delta":{"message":{"content":{"text":"Káàbọ̀"}}}}',
      '',
      'data: [DONE]',
      '{"event_type":"text-generation","text":", ọmọ mi."}',
    ].join('\n'),
  )
  // 0xc3 is the first of the two UTF-8 bytes of "á", so the cut falls inside a letter as well as
  // inside a line.
  const cut = bytes.indexOf(0xc3) + 1
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address) => {
    if (!String(address).endsWith('/stream')) return new Response('', { status: 503 })
    return new Response(
      new ReadableStream({
        start(stream) {
          stream.enqueue(bytes.slice(0, cut))
          stream.enqueue(bytes.slice(cut))
          stream.close()
        },
      }),
    )
  })

  const pieces: string[] = []
  const result = await new Promise((resolve) => {
    const request = { message: 'Ẹ káàárọ̀', language: 'yo' }
    void streamChatWithAya(request, (piece) => pieces.push(piece), resolve)
  })
  expect(pieces).toEqual(['Káàbọ̀', ', ọmọ mi.'])
  expect(result).toMatchObject({ text: 'Káàbọ̀, ọmọ mi.', language: 'yo', encrypted: false })
})

it('gives the word to the Elder alone when no answer comes', async () => {
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('', { status: 503 }))
  const pieces: string[] = []
  const result = await new Promise((resolve) => {
    const elderContext = { elderName: 'Mama  Zurazu', region: 'eastAfrica' }
    const request = { message: 'Give me wisdom', elderContext }
    void streamChatWithAya(request, (piece) => pieces.push(piece), resolve)
  })
  expect(pieces).toEqual([expect.stringMatching(/\w/)])
  // A confidence of 0.6 marks the fallback, since a streamed answer carries 0.9.
  expect(result).toMatchObject({ text: pieces[0], language: 'en', confidence: 0.6 })
})
