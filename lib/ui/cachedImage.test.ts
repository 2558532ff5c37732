/**
 * Tests the picture cache against a file system that is a map from address to content. The map
 * outlives `startApp`, so one test can play several runs of the app over the same files.
 * `mockTransfer` plays the network: it can write a part, fail or hang, and its calls count the
 * downloads.
 */
type Cache = typeof import('./cachedImage')

const FOLDER = 'file:///cache/img_cache'
/**
 * Jest lifts `jest.mock` above these lines and lets its factory use outer variables only if their
 * names begin with `mock`.
 */
const mockFiles = new Map<string, string>()
const mockTransfer = jest.fn<Promise<void>, [address: string, write: (part: string) => void]>()

jest.mock('expo-file-system', () => {
  class Entry {
    uri: string
    constructor(folder: { uri: string }, name: string) {
      this.uri = `${folder.uri}/${name}`
    }
  }
  class Directory extends Entry {
    create() {}
  }
  class File extends Entry {
    static downloadFileAsync(address: string, { uri }: File) {
      // The file is there before its first byte, so a broken transfer leaves a partial one behind.
      mockFiles.set(uri, '')
      return mockTransfer(address, (part) => mockFiles.set(uri, mockFiles.get(uri) + part))
    }
    get size() {
      return mockFiles.get(this.uri)?.length ?? 0
    }
    get exists() {
      return mockFiles.has(this.uri)
    }
    delete() {
      mockFiles.delete(this.uri)
    }
    async move({ uri }: File) {
      mockFiles.set(uri, mockFiles.get(this.uri)!)
      mockFiles.delete(this.uri)
    }
  }
  return { Directory, File, Paths: { cache: { uri: 'file:///cache' } } }
})

/** A run of the app: its memory is fresh, the files stay. */
function startApp(): Cache {
  let cache!: Cache
  // A registry of its own gives the module empty maps again.
  jest.isolateModules(() => {
    cache = require('./cachedImage')
  })
  return cache
}

async function pictureOf(app: Cache, address: string) {
  const file = await app.getCachedUriDeduped(address)
  return file && mockFiles.get(file)
}

beforeEach(() => {
  mockFiles.clear()
  mockTransfer.mockReset().mockImplementation(async (address, write) => write(`all of ${address}`))
})

it('downloads again what an ended app or a lost connection left unfinished', async () => {
  mockTransfer.mockImplementationOnce((_address, write) => {
    write('a ha')
    return new Promise(() => {})
  })
  // Not awaited, since this transfer never settles: the run ends in the middle of it.
  startApp().getCachedUriDeduped('https://x.y/logo.png')

  const app = startApp()
  mockTransfer.mockImplementationOnce(async (_address, write) => {
    write('a ha')
    throw new Error('unexpected end of stream')
  })
  expect(await pictureOf(app, 'https://x.y/logo.png')).toBeNull()
  expect(await pictureOf(app, 'https://x.y/logo.png')).toBe('all of https://x.y/logo.png')
  expect(await pictureOf(startApp(), 'https://x.y/logo.png')).toBe('all of https://x.y/logo.png')
  // One transfer hung, one failed and one came whole. The last run found the file.
  expect(mockTransfer).toHaveBeenCalledTimes(3)
})

it('tells apart addresses that share a name', async () => {
  const app = startApp()
  // With a factor of 31, "Aa" and "BB" both give 2112, so the shared names are equal. With 37 they
  // give 2502 and 2508.
  for (const address of ['https://x.y/Aa.png', 'https://x.y/BB.png']) {
    expect(await pictureOf(app, address)).toBe(`all of ${address}`)
  }
})

// The names are fixed by the hash: "abc" sums to 96354, which is "22ci" in base 36. An unknown
// ending becomes "img"; a known one is lowercased without its query.
it.each([
  ['abc', '22ci.img'],
  ['a.PNG?v=2', '692pzs.png'],
])('finds the picture of %s that was kept as %s', async (address, name) => {
  mockFiles.set(`${FOLDER}/${name}`, 'kept')
  expect(await pictureOf(startApp(), address)).toBe('kept')
  // The first lookup moved the file to its longer name, and this run must find it there.
  expect(await pictureOf(startApp(), address)).toBe('kept')
  expect(mockTransfer).not.toHaveBeenCalled()
})

it('downloads once for all who ask, and at most twenty ahead of time', async () => {
  const app = startApp()
  const stations = Array.from({ length: 30 }, (_, index) => `https://x.y/${index}.png`)
  app.prefetchImages(['', ...stations])
  // These two join transfers that the prefetch has already begun, so the count stays at twenty.
  // The empty address takes up no place among them.
  await Promise.all(stations.slice(0, 2).map(app.getCachedUriDeduped))
  expect(mockTransfer).toHaveBeenCalledTimes(20)
})
