// Pictures from the network, kept as files of the phone: each is paid for once.
import { Directory, File, Paths } from 'expo-file-system'

const ENDINGS = ['png', 'jpg', 'jpeg', 'webp', 'gif', 'ico', 'svg']
const PREFETCHED_AT_ONCE = 20

const resolved = new Map<string, string>()
const inFlight = new Map<string, Promise<string | null>>()
let hasTriedFolder = false

function hash(text: string, factor: number): string {
  let sum = 0
  for (let index = 0; index < text.length; index += 1) {
    sum = (Math.imul(sum, factor) + text.charCodeAt(index)) | 0
  }
  return Math.abs(sum).toString(36)
}

export function hashUri(address: string): string {
  const ending = address.split('?', 1)[0]!.split('.').pop()!.toLowerCase()
  return `${hash(address, 31)}.${ENDINGS.includes(ending) ? ending : 'img'}`
}

function ensureCacheDir(): Directory {
  const folder = new Directory(Paths.cache, 'img_cache')
  if (!hasTriedFolder) {
    hasTriedFolder = true
    folder.create({ intermediates: true, idempotent: true })
  }
  return folder
}

/** Blanks and letters of other scripts, which directories of stations leave in their addresses. */
function escapeAddress(address: string): string {
  return address.replace(/[^!-~]|["<>\\^`{|}]/gu, encodeURIComponent)
}

/** Fails unless the whole picture has come, with a status that means success. */
async function download(address: string, target: File): Promise<File> {
  try {
    await File.downloadFileAsync(escapeAddress(address), target, { idempotent: true })
    if (!target.size) throw new Error('An empty picture')
    return target
  } catch (error) {
    if (target.exists) target.delete()
    throw error
  }
}

async function getCachedUri(address: string): Promise<string | null> {
  try {
    const folder = ensureCacheDir()
    const sharedName = hashUri(address)
    // Some addresses share that name. A second number tells their pictures apart.
    const ownName = `${hash(address, 37)}-${sharedName}`
    const picture = new File(folder, ownName)
    if (!picture.size) {
      const earlier = new File(folder, sharedName)
      // It gets its name when it is whole: what has the name is never asked for again.
      const whole = earlier.size
        ? earlier
        : await download(address, new File(folder, `${ownName}.part`))
      await whole.move(picture, { overwrite: true })
    }
    resolved.set(address, picture.uri)
    return picture.uri
  } catch {
    return null
  }
}

/** The picture's file, if this run of the app has used it before. */
export function getResolvedUri(address: string): string | undefined {
  return resolved.get(address)
}

/** The picture's file, downloaded if need be; null if it can't be had now. */
export function getCachedUriDeduped(address: string): Promise<string | null> {
  const running = inFlight.get(address)
  if (running) return running
  const lookup = getCachedUri(address).finally(() => inFlight.delete(address))
  inFlight.set(address, lookup)
  return lookup
}

/** Starts to fetch pictures that are likely to be shown soon. */
export function prefetchImages(addresses: readonly (string | null | undefined)[]): void {
  const missing = addresses.filter((address) => address && !resolved.has(address)) as string[]
  for (const address of missing.slice(0, PREFETCHED_AT_ONCE)) getCachedUriDeduped(address)
}
