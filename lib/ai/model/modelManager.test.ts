/*
 * Runs the real model manager against a phone made of plain variables: a map for the disk, numbers
 * for memory and free space, and one function for what the network does with a download. A test
 * changes these, calls the manager, and then looks at the result, the disk and the stored mark.
 * Files can be tiny, since the manager measures a download by the length first promised.
 */
import AsyncStorage from '@react-native-async-storage/async-storage'
import { Platform } from 'react-native'

import {
  detectRecommendedVariant,
  downloadModel,
  getModelStatus,
  isModelDownloading,
  stopModelDownload,
} from '@/lib/ai/model/modelManager'
import { MODEL_BYTES } from '@/lib/ai/model/modelStatus'

jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
)

// The phone's disk: names and sizes.
const mockDisk = new Map<string, number>()
/**
 * Jest lifts its mocks above these lines and lets them use outer variables only if their names
 * begin with "mock".
 */
const mockPhone = { memoryKb: 3_900_000, freeBytes: 64e9 }

interface Download {
  signal: AbortSignal
  onProgress: (progress: { totalBytes: number }) => void
}
/** What the network does with one download. */
type Transfer = (file: string, options: Download) => Promise<void>
let mockTransfer: Transfer

jest.mock('expo-file-system', () => {
  class File {
    uri: string
    constructor(...parts: string[]) {
      this.uri = parts.join('/')
    }
    get exists() {
      return mockDisk.has(this.uri)
    }
    get size() {
      return mockDisk.get(this.uri) ?? null
    }
    text = async () => `MemTotal:       ${mockPhone.memoryKb} kB\nMemFree: 12 kB`
    delete = () => void mockDisk.delete(this.uri)
    async move(to: File) {
      mockDisk.set(to.uri, mockDisk.get(this.uri)!)
      mockDisk.delete(this.uri)
      this.uri = to.uri
    }
    /**
     * Looks `mockTransfer` up at each call, so a test can swap it between two downloads.
     */
    static downloadFileAsync = (_address: string, to: File, options: Download) =>
      mockTransfer(to.uri, options)
  }
  return {
    File,
    Paths: {
      cache: 'file:///cache',
      get availableDiskSpace() {
        return mockPhone.freeBytes
      },
    },
  }
})

const MODEL = 'file:///cache/gemma4-E2B.litertlm'

const comesWhole: Transfer = async (file, { onProgress }) => {
  onProgress({ totalBytes: 5_000 })
  mockDisk.set(file, 5_000)
}
const breaksOff: Transfer = async (file) => {
  mockDisk.set(file, 1_200)
  throw new Error('java.net.SocketException')
}
/** The library then reports what has come as if it were all. */
const endsEarly: Transfer = async (file, { onProgress }) => {
  // The manager keeps this first length, so 1_200 bytes on disk fail against 5_000 although the
  // last report agrees with them.
  onProgress({ totalBytes: 5_000 })
  mockDisk.set(file, 1_200)
  onProgress({ totalBytes: 1_200 })
}
const goesOnUntilStopped: Transfer = (file, { signal }) => {
  mockDisk.set(file, 1_200)
  return new Promise((_, reject) => signal.addEventListener('abort', () => reject(new Error())))
}

const answer = jest.spyOn(globalThis, 'fetch')
const settle = () => new Promise((resolve) => setTimeout(resolve, 20))

beforeEach(async () => {
  mockDisk.clear()
  mockPhone.freeBytes = 64e9
  mockTransfer = comesWhole
  await AsyncStorage.clear()
  answer.mockReset().mockImplementation(async () => Response.json({ url: 'https://models/E2B' }))
  for (const level of ['log', 'warn'] as const) jest.spyOn(console, level).mockImplementation()
})

it.each([
  [30, 8, 'none'],
  [31, 2.4, 'none'],
  [31, 2.5, 'E2B'],
  [31, 3.99, 'E2B'],
  [31, 4, 'E4B'],
  [31, 0, 'E2B'],
])('on API level %i with %d GB recommends %s', async (apiLevel, memoryGb, variant) => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(apiLevel)
  // Rounded up because the manager's pattern takes whole digits only: 2.4 GB becomes 2_516_583 kB.
  // With 0 the memory counts as unknown, 3 GB are assumed, and E2B comes out.
  mockPhone.memoryKb = Math.ceil(memoryGb * 2 ** 20)
  expect(await detectRecommendedVariant()).toBe(variant)
})

it('counts a model as there once it is whole, and fetches it once', async () => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(34)
  mockPhone.memoryKb = 3_000_000
  expect(await getModelStatus()).toMatchObject({ variant: 'E2B', downloaded: false })

  const seen: number[] = []
  // The second call joins the first, so one address is asked for and both get the same path.
  const both = [downloadModel('E2B', (share) => seen.push(share)), downloadModel('E2B', () => {})]
  expect(await Promise.all(both)).toEqual([MODEL, MODEL])
  // 0.1 comes with the address and 1 at the end; the transfer is over before the first two-second
  // tick.
  expect(seen).toEqual([0.1, 1])
  expect([...mockDisk]).toEqual([[MODEL, 5_000]])
  expect(await getModelStatus()).toMatchObject({ downloaded: true, modelPath: MODEL })

  // Without the mark, the exact size alone shows the file to be whole. Nothing is fetched or
  // reported, and the mark is set again.
  await AsyncStorage.clear()
  mockDisk.set(MODEL, MODEL_BYTES.E2B)
  expect(await downloadModel('E2B', (share) => seen.push(share))).toBe(MODEL)
  expect(await getModelStatus()).toMatchObject({ downloaded: true })
  expect(seen).toHaveLength(2)
  expect(answer).toHaveBeenCalledTimes(1)
})

// On the full phone exactly the model's size is free, so the 500_000_000 bytes to be left over are
// missing: 0.5GB.
it.each([
  ['the connection breaks', () => (mockTransfer = breaksOff), 'did not arrive whole'],
  ['the server ends too early', () => (mockTransfer = endsEarly), 'did not arrive whole'],
  ['the phone is full', () => (mockPhone.freeBytes = MODEL_BYTES.E2B), 'Free another 0.5GB'],
  [
    'no address can be had',
    () => answer.mockImplementation(async () => new Response('Closed', { status: 500 })),
    'Could not get model download URL',
  ],
])('leaves nothing torn behind when %s', async (_case, arrange, problem) => {
  arrange()
  await expect(downloadModel('E2B', () => {})).rejects.toThrow(problem)
  expect(mockDisk.size).toBe(0)
  expect(await AsyncStorage.getAllKeys()).toEqual([])
  expect(isModelDownloading()).toBe(false)
})

it('does not take for a model what an earlier build left of one', async () => {
  // Neither the size nor a mark vouches for these 1_200 bytes, so they are removed and the model
  // is fetched anew.
  mockDisk.set(MODEL, 1_200)
  await downloadModel('E2B', () => {})
  expect([...mockDisk]).toEqual([[MODEL, 5_000]])
})

it('stops when told to, and starts anew after it has tidied up', async () => {
  mockTransfer = goesOnUntilStopped
  const stopped = downloadModel('E2B', () => {})
  await settle()
  expect(isModelDownloading()).toBe(true)
  // The bytes so far lie under the name ending in `.part`.
  expect(mockDisk.has(MODEL)).toBe(false)

  mockTransfer = comesWhole
  stopModelDownload()
  // Asked for before the stopped one has tidied up: this call waits for that, or the two would use
  // the same `.part` file.
  const again = downloadModel('E2B', () => {})
  await expect(stopped).rejects.toThrow()
  expect(await again).toBe(MODEL)
  expect([...mockDisk.keys()]).toEqual([MODEL])
})
