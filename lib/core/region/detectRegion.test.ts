/*
 * Checks the order of detectRegion's sources: a valid answer from the server wins, and otherwise
 * the device's zone decides, which may give null. Fetch and the zone are mocked, and fake timers
 * measure how long a silent server is waited for.
 */
import { detectRegion } from '@/lib/core/region/detectRegion'

function deviceIn(timeZone: string | undefined) {
  jest
    .spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions')
    .mockReturnValue({ timeZone } as Intl.ResolvedDateTimeFormatOptions)
}

const answer = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status })
const serverThat = (answers: typeof fetch) =>
  jest.spyOn(global, 'fetch').mockImplementation(answers)
const unreachable = () => Promise.reject(new TypeError('Network request failed'))

afterEach(() => {
  jest.restoreAllMocks()
  jest.useRealTimers()
})

it.each([
  ['knows the region', async () => answer({ region: 'mena' }), 'mena'],
  ['names it in the form of the wire', async () => answer({ region: 'west-africa' }), 'eastAfrica'],
  ['answers null', async () => answer(null), 'eastAfrica'],
  ['fails', async () => answer({ region: 'mena' }, 500), 'eastAfrica'],
  ['sends a page', async () => new Response('<html>'), 'eastAfrica'],
  ['cannot be reached', unreachable, 'eastAfrica'],
])('when the server %s', async (_case, server, region) => {
  // Nairobi is listed under `eastAfrica`, so that result shows that the timezone took over, while
  // `mena` can only have come from the server.
  deviceIn('Africa/Nairobi')
  serverThat(server)
  expect(await detectRegion()).toBe(region)
})

// Kinshasa is not listed by name and falls to `westAfrica` through its area; `Indian` and `Europe`
// have no area entry, so an unlisted zone there ends in null.
it.each([
  ['Asia/Jerusalem', 'mena'],
  ['Asia/Tokyo', 'southAsia'],
  ['Africa/Kinshasa', 'westAfrica'],
  ['America/New_York', 'latinAmerica'],
  ['Australia/Sydney', 'pacific'],
  ['Indian/Maldives', null],
  ['Europe/Paris', null],
  [undefined, null],
])('without a server a device in %s suggests %s', async (zone, region) => {
  deviceIn(zone)
  serverThat(unreachable)
  expect(await detectRegion()).toBe(region)
})

it('gives a silent server four seconds', async () => {
  jest.useFakeTimers()
  deviceIn('Asia/Manila')
  serverThat(
    (_address, options) =>
      new Promise((_resolve, reject) => {
        // The mock settles only through the signal: without an abort the promise would stay
        // pending for good.
        options?.signal?.addEventListener('abort', () => reject(new Error('Aborted')))
      }),
  )
  const settled = jest.fn()
  detectRegion().then(settled)

  await jest.advanceTimersByTimeAsync(3_999)
  expect(settled).not.toHaveBeenCalled()
  await jest.advanceTimersByTimeAsync(1)
  expect(settled).toHaveBeenCalledWith('southeastAsia')
})
