import { type ModelStatus, type ModelVariant, notDownloaded } from '@/lib/ai/model/modelStatus'

/** A browser has no room for a model of some gigabytes, and nothing that could run it. */
export async function detectRecommendedVariant(): Promise<ModelVariant> {
  return 'none'
}

export async function downloadModel(
  _variant: ModelVariant,
  _onProgress: (fraction: number) => void,
): Promise<string> {
  throw new Error('This device does not meet minimum requirements for Gemma 4.')
}

export function isModelDownloading(): boolean {
  return false
}

export function stopModelDownload(): void {}

export async function getModelStatus(): Promise<ModelStatus> {
  return notDownloaded('none')
}
