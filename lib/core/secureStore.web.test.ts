import 'fake-indexeddb/auto'
import { webcrypto } from 'node:crypto'
import { TextDecoder, TextEncoder } from 'node:util'

type Store = typeof import('./secureStore.web')

/** A tab of its own: the module's memory is fresh, what the browser keeps is shared. */
function openTab(): Store {
  let store!: Store
  jest.isolateModules(() => {
    store = require('./secureStore.web')
  })
  return store
}

beforeAll(() => {
  Object.defineProperty(globalThis, 'crypto', { value: webcrypto, configurable: true })
  Object.assign(globalThis, {
    TextDecoder,
    TextEncoder,
    structuredClone: (value: unknown) => value,
  })
})

beforeEach(() => {
  localStorage.clear()
  indexedDB.deleteDatabase('kesro-secure')
})

it('gives back what was kept, in any script, until it is deleted', async () => {
  const store = openTab()
  await store.setItemAsync('kesro_region', 'Yorùbá 🌍 አማርኛ')
  expect(localStorage.getItem('kesro.sec.kesro_region')).not.toContain('Yor')
  expect(await openTab().getItemAsync('kesro_region')).toBe('Yorùbá 🌍 አማርኛ')
  await store.deleteItemAsync('kesro_region')
  await store.deleteItemAsync('kesro_region')
  expect(await store.getItemAsync('kesro_region')).toBeNull()
})

it('lets two tabs that open a fresh profile together read each other', async () => {
  const [one, other] = [openTab(), openTab()]
  await Promise.all([one.setItemAsync('kesro_a', 'first'), other.setItemAsync('kesro_b', 'second')])
  expect(await one.getItemAsync('kesro_b')).toBe('second')
  expect(await other.getItemAsync('kesro_a')).toBe('first')
  expect(await openTab().getItemAsync('kesro_a')).toBe('first')
})

it.each([
  ['has no separator', () => 'abc'],
  ['lacks the sealed part', (entry: string) => entry.split('.')[0] + '.'],
  [
    'was altered',
    (entry: string) => entry.slice(0, -6) + (entry.at(-6) === 'A' ? 'B' : 'A') + entry.slice(-5),
  ],
  ['is no base64', () => '%%%.%%%'],
])('reads an entry that %s as absent', async (_case, damage) => {
  const store = openTab()
  await store.setItemAsync('kesro_region', 'mena')
  const entry = localStorage.getItem('kesro.sec.kesro_region')!
  localStorage.setItem('kesro.sec.kesro_region', damage(entry))
  expect(await store.getItemAsync('kesro_region')).toBeNull()
})

it.each([
  [
    'cannot be read',
    () => {
      throw new Error('The database is busy')
    },
  ],
  ['never arrives', () => ({}) as IDBOpenDBRequest],
])('makes no second key when the first %s', async (_case, answer) => {
  await openTab().setItemAsync('kesro_region', 'mena')
  const open = jest.spyOn(indexedDB, 'open').mockImplementationOnce(answer)
  const tab = openTab()
  expect(await tab.getItemAsync('kesro_region')).toBeNull()
  open.mockRestore()
  expect(await tab.getItemAsync('kesro_region')).toBe('mena')
})
