/*
 * Tests the region state through its hook, over a small store held in memory. Time zone detection
 * and `fetch` are replaced, so the device's suggestion and the server's answer are set by each
 * test. Most cases fill the store, start the provider, make one change, and then compare the
 * hook's state with what the store holds.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native'

import * as detection from '@/lib/core/region/regionDetection'
import { RegionProvider, useRegion } from '@/lib/core/region/RegionProvider'

const mockStored = new Map<string, string>()
/**
 * Switches that make the store fail. The mocked functions look at them on each call, so a test can
 * start with a working store and break it later.
 */
const mockDevice = { canRead: true, canWrite: true }

jest.mock('@/lib/core/secureStore', () => ({
  getItemAsync: async (key: string) => {
    if (!mockDevice.canRead) throw new Error('The key was lost')
    return mockStored.get(key) ?? null
  },
  setItemAsync: async (key: string, value: string) => {
    // Throws before the map is touched, so a failed write leaves the old value in place.
    if (!mockDevice.canWrite) throw new Error('The storage is full')
    mockStored.set(key, value)
  },
  // `void` drops the boolean that `Map.delete` returns, so the promise resolves with nothing.
  deleteItemAsync: async (key: string) => void mockStored.delete(key),
}))

let detectRegion: jest.SpyInstance

beforeEach(() => {
  mockStored.clear()
  // Resets the fields of the same object, since the mocked store holds on to it.
  Object.assign(mockDevice, { canRead: true, canWrite: true })
  // The usual suggestion is East Africa, which is why Mama Zurazu appears wherever no region is
  // stored.
  detectRegion = jest.spyOn(detection, 'detectRegionFromTimezone').mockReturnValue('eastAfrica')
  // Fails by default, so no test reaches the network. It is a plain assignment that
  // `restoreAllMocks` does not undo, and is therefore made anew before each test.
  globalThis.fetch = jest.fn().mockRejectedValue(new TypeError('Network request failed'))
})

afterEach(() => jest.restoreAllMocks())

/**
 * The store is filled before rendering, because the provider reads it when it starts. `result` is
 * returned rather than `result.current`, which is replaced with every draw and would soon be out
 * of date.
 */
async function start(stored: Record<string, string> = {}) {
  for (const [key, value] of Object.entries(stored)) mockStored.set(key, value)
  const { result } = await renderHook(useRegion, { wrapper: RegionProvider })
  await waitFor(() => expect(result.current.loading).toBe(false))
  return result
}

// A language without a region counts for nothing. A damaged region still counts as set, but is
// shown with the first Elder and English; `constructor` is a hard case, as plain objects inherit a
// property of that name.
it.each([
  ['nothing', {}, false, 'Mama Zurazu', 'en', 'UTC', 0],
  ['a language alone', { kesro_language: 'yo' }, false, 'Mama Zurazu', 'en', 'UTC', 0],
  ['a region alone', { kesro_region: 'mena' }, true, 'Siti Fatima', 'en', 'Asia/Riyadh', 5],
  [
    'both',
    { kesro_region: 'pacific', kesro_language: 'fr' },
    true,
    'Aunty Leilani',
    'fr',
    'Pacific/Auckland',
    5,
  ],
  [
    'damaged texts',
    { kesro_region: 'constructor', kesro_language: '\u0000' },
    true,
    'Dava Zir',
    'en',
    undefined,
    1,
  ],
])('starts with %s stored', async (_case, stored, isSet, elder, language, timezone, languages) => {
  const region = await start(stored)
  expect(region.current.isRegionSet).toBe(isSet)
  expect(region.current.activeElder.name).toBe(elder)
  expect(region.current.elderColors.primary).toMatch(/^#/)
  expect(region.current.activeLanguage.code).toBe(language)
  expect(region.current.timezone).toBe(timezone)
  expect(region.current.regionLanguages).toHaveLength(languages)
  // Starting only reads: even damaged values stay in the store as they were.
  expect(Object.fromEntries(mockStored)).toEqual(stored)
})

it('starts without a choice when the storage cannot be read', async () => {
  mockDevice.canRead = false
  // A region is in the store, so the false below comes from the failed read and not from an empty
  // store.
  const region = await start({ kesro_region: 'mena' })
  expect(region.current.isRegionSet).toBe(false)
})

// French moves the choice from West Africa to the Caribbean, while English and an unknown code
// leave the region alone. Both keys are written, so the store and the state agree.
it.each([
  ['fr', 'caribbean'],
  ['en', 'westAfrica'],
  ['xx', 'westAfrica'],
])('choosing the language "%s" in West Africa leads to %s', async (languageCode, home) => {
  const region = await start({ kesro_region: 'westAfrica', kesro_language: 'yo' })
  await act(() => region.current.setLanguage(languageCode))
  expect(region.current.config).toEqual({ region: home, languageCode })
  expect(Object.fromEntries(mockStored)).toEqual({
    kesro_region: home,
    kesro_language: languageCode,
  })
})

it('writes no language before a region is chosen', async () => {
  const region = await start()
  await act(() => region.current.setLanguage('yo'))
  expect(mockStored.size).toBe(0)
})

it('keeps the old choice when the new one cannot be stored', async () => {
  const region = await start({ kesro_region: 'mena', kesro_language: 'ar' })
  mockDevice.canWrite = false
  // The rejection must reach the caller, since the reveal screen relies on it to show its alert.
  // The state may change only once the write has succeeded.
  await act(() => expect(region.current.setRegion('pacific', 'sm')).rejects.toThrow('full'))
  expect(region.current.config).toEqual({ region: 'mena', languageCode: 'ar' })
})

it('forgets the choice and falls back to what the device suggests', async () => {
  const region = await start({ kesro_region: 'mena', kesro_language: 'ar' })
  await act(() => region.current.clearRegion())
  expect(mockStored.size).toBe(0)
  expect(region.current.activeElder.name).toBe('Mama Zurazu')
})

describe('on a device that does not know its zone', () => {
  // Without a zone from the device, the provider turns to the server for its suggestion.
  beforeEach(() => detectRegion.mockReturnValue(null))

  // The body decides, not the status: a 500 with a known region is accepted. An unknown key such
  // as `south-asia` or a body that is not JSON gives null.
  it.each([
    ['a region', new Response('{"region":"southAsia"}'), 'southAsia'],
    ['a region and an error', new Response('{"region":"mena"}', { status: 500 }), 'mena'],
    ['a region it does not have', new Response('{"region":"south-asia"}'), null],
    ['nothing readable', new Response('<html>'), null],
  ])('the server answers with %s', async (_case, answer, suggested) => {
    jest.mocked(fetch).mockResolvedValue(answer)
    const region = await start()
    expect(region.current.detectedRegion).toBe(suggested)
    expect(fetch).toHaveBeenCalledWith(expect.stringMatching(/\/api\/geo$/))
  })

  it('drops an answer that comes after the person has chosen', async () => {
    let answer: (response: Response) => void = () => {}
    // Keeps the resolver so that the test can answer later. `start` returns while the request is
    // still open, which shows that `loading` does not wait for the server.
    jest.mocked(fetch).mockReturnValue(new Promise((resolve) => (answer = resolve)))
    const region = await start()
    await act(() => region.current.setRegion('pacific', 'mi'))
    // Arrives after `setRegion`, so the person's choice stands and no suggestion is recorded.
    await act(async () => answer(new Response('{"region":"southAsia"}')))
    expect(region.current.detectedRegion).toBeNull()
  })
})
