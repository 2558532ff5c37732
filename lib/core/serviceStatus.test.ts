import type * as Status from '@/lib/core/serviceStatus'

const UP = { cohere: true, gladia: true }
const reply = (status: number, body: string) => () =>
  Promise.resolve(new Response(body, { status }))

/** The module as the app finds it at start: loading it sends the first request. */
function start(answer: () => Promise<Response>): typeof Status {
  jest.useFakeTimers()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  global.fetch = jest.fn(answer)
  jest.resetModules()
  return require('@/lib/core/serviceStatus')
}

it.each([
  ['an answer', reply(200, JSON.stringify(UP)), true],
  ['an error', reply(500, JSON.stringify(UP)), false],
  ['a page in place of the record', reply(200, '<html>'), false],
  ['silence', () => Promise.reject(new Error('offline')), false],
])('%s is shared by all who ask, and holds for five minutes', async (_case, answer, isUp) => {
  const status = start(answer)
  expect(status.isServiceAvailableSync('gladia')).toBe(false)
  const [first, second] = await Promise.all([status.getServiceStatus(), status.getServiceStatus()])
  expect(first).toBe(second)
  expect(status.isServiceAvailableSync('gladia')).toBe(isUp)
  expect(await status.isServiceAvailable('pinata')).toBe(false)

  jest.advanceTimersByTime(299_000)
  expect(await status.isServiceAvailable('cohere')).toBe(isUp)
  expect(fetch).toHaveBeenCalledTimes(1)
  jest.advanceTimersByTime(1_000)
  await status.getServiceStatus()
  expect(fetch).toHaveBeenCalledTimes(2)
})
