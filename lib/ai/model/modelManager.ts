// The Elder's language model on the phone itself: which one the phone can run, and its file.
import AsyncStorage from '@react-native-async-storage/async-storage'
import { File, Paths } from 'expo-file-system'
import { NativeModules, Platform } from 'react-native'

import { askEdgeFunction } from '@/lib/ai/cloud/cloudRequests'
import {
  DOWNLOADED_ITEM,
  MODEL_BYTES,
  type ModelStatus,
  type ModelVariant,
  notDownloaded,
} from '@/lib/ai/model/modelStatus'

type Model = keyof typeof MODEL_BYTES
type OnProgress = (fraction: number) => void

const ANDROID_12 = { apiLevel: 31, version: 12 }
const ASSUMED_MEMORY_GB = 3
const REPORT_EVERY_MS = 2_000
const BYTES_PER_GB = 1e9

// A phone that is full to the last byte can't store anything else either, a wallet's key included.
const ROOM_TO_LEAVE_BYTES = 500_000_000

async function readMemoryGb(): Promise<number> {
  try {
    // The figure that Android itself gives to apps. It takes no module of its own to read it here.
    const facts = await new File('file:///proc/meminfo').text()
    const kilobytes = Number(/^MemTotal:\s*(\d+) kB/m.exec(facts)?.[1] ?? 0)
    if (kilobytes) return kilobytes / 2 ** 20
    return (await NativeModules.GemmaModule.getDeviceCapability()).totalRamGB || 0
  } catch (error) {
    console.log('[Gemma] Memory unknown:', error)
    return 0
  }
}

export async function detectRecommendedVariant(): Promise<ModelVariant> {
  const apiLevel = Number(Platform.Version) || 0
  const version = Platform.OS === 'android' ? parseInt(Platform.constants.Release, 10) : 0
  console.log('[Gemma] Device check:', { apiLevel, version })
  const isRecent = apiLevel ? apiLevel >= ANDROID_12.apiLevel : version >= ANDROID_12.version
  if (!isRecent) return 'none'

  const memoryGb = (await readMemoryGb()) || ASSUMED_MEMORY_GB
  console.log('[Gemma] Total RAM:', memoryGb, 'GB')
  if (memoryGb < 2.5) return 'none'
  return memoryGb >= 4 ? 'E4B' : 'E2B'
}

function fileOf(variant: Model): File {
  return new File(Paths.cache, `gemma4-${variant}.litertlm`)
}

async function askForAddress(variant: Model, signal: AbortSignal): Promise<string> {
  try {
    const answer = await askEdgeFunction('gemma-proxy', { variant }, signal)
    if (!answer.ok) throw new Error(`${answer.status}: ${await answer.text()}`)
    const { url } = await answer.json()
    if (!url) throw new Error('The answer names no address')
    return url
  } catch (error) {
    console.warn('[Gemma] Failed to get download URL:', error)
    throw new Error(
      'Could not get model download URL. Please check your connection and try again.',
      { cause: error },
    )
  }
}

function remove(file: File) {
  try {
    if (file.exists) file.delete()
  } catch {
    // The next download writes over it.
  }
}

/** What has the model's own name is whole: the bytes come under another one. */
async function fetchFile(address: string, variant: Model, report: OnProgress, signal: AbortSignal) {
  const model = fileOf(variant)
  const part = new File(`${model.uri}.part`)
  const expectedBytes = MODEL_BYTES[variant]
  let promisedBytes = 0

  remove(part)
  remove(model)
  const missingBytes = expectedBytes + ROOM_TO_LEAVE_BYTES - Paths.availableDiskSpace
  if (missingBytes > 0) {
    const missingGb = Math.ceil((10 * missingBytes) / BYTES_PER_GB) / 10
    throw new Error(
      `Download failed: there is too little room on this phone. Free another ${missingGb}GB, then try again.`,
    )
  }

  const ticks = setInterval(() => {
    if (part.size) report(Math.min(part.size / expectedBytes, 0.95))
  }, REPORT_EVERY_MS)
  try {
    await File.downloadFileAsync(address, part, {
      idempotent: true,
      signal,
      // Packed on the way, it would come without its length.
      headers: { 'Accept-Encoding': 'identity' },
      // The first one counts: the last report repeats what has come, whole or not.
      onProgress: ({ totalBytes }) => (promisedBytes ||= Math.max(totalBytes, 0)),
    })
    if (signal.aborted) throw new Error('Stopped')
    if (part.size !== (promisedBytes || expectedBytes)) {
      throw new Error(`${part.size} of ${promisedBytes || expectedBytes} bytes`)
    }
    await part.move(model)
  } catch (error) {
    remove(part)
    console.warn('[Gemma] Download failed:', error)
    throw new Error(
      'Download failed: the model did not arrive whole. Check your connection, then try again.',
      { cause: error },
    )
  } finally {
    clearInterval(ticks)
  }
}

async function isMarked(): Promise<boolean> {
  // Earlier builds stored the file's address there, not "true".
  return Boolean(await AsyncStorage.getItem(DOWNLOADED_ITEM))
}

async function fetchModel(variant: Model, report: OnProgress, signal: AbortSignal) {
  const model = fileOf(variant)
  // Earlier builds wrote under the model's own name, and may have been ended in the middle of it.
  const isHere = model.exists && (model.size === MODEL_BYTES[variant] || (await isMarked()))
  if (!isHere) {
    const address = await askForAddress(variant, signal)
    report(0.1)
    await fetchFile(address, variant, report, signal)
  }
  await AsyncStorage.setItem(DOWNLOADED_ITEM, 'true')
  if (!isHere) report(1)
  return model.uri
}

interface Transfer {
  variant: Model
  /** As last reported. */
  progress: number
  watchers: Set<OnProgress>
  stopper: AbortController
  path: Promise<string>
}

/** The one that runs. It outlives the screen that began it. */
let transfer: Transfer | null = null

function begin(variant: Model): Transfer {
  const stopper = new AbortController()
  const begun: Transfer = {
    variant,
    progress: 0,
    watchers: new Set(),
    stopper,
    path: fetchModel(variant, report, stopper.signal).finally(() => (transfer = null)),
  }
  function report(fraction: number) {
    begun.progress = fraction
    begun.watchers.forEach((tell) => tell(fraction))
  }
  return begun
}

/** Gives the address of the model's file. Asked again meanwhile, it joins the download that runs. */
export async function downloadModel(
  variant: ModelVariant,
  onProgress: OnProgress,
): Promise<string> {
  if (variant === 'none') {
    throw new Error('This device does not meet minimum requirements for Gemma 4.')
  }
  // One that was stopped has the file until it has tidied up.
  while (transfer && (transfer.stopper.signal.aborted || transfer.variant !== variant)) {
    await transfer.path.catch(() => {})
  }
  transfer ??= begin(variant)
  transfer.watchers.add(onProgress)
  if (transfer.progress) onProgress(transfer.progress)
  return transfer.path
}

export function isModelDownloading(): boolean {
  return transfer !== null && !transfer.stopper.signal.aborted
}

/** Leaves nothing of the file behind. Whoever waits for it is told that it failed. */
export function stopModelDownload(): void {
  transfer?.stopper.abort()
}

export async function getModelStatus(): Promise<ModelStatus> {
  const variant = await detectRecommendedVariant()
  const status = notDownloaded(variant)
  if (variant === 'none') return status
  const model = fileOf(variant)
  if (!model.exists || !(await isMarked())) return status
  return { ...status, downloaded: true, progress: 1, modelPath: model.uri }
}
