/** The two sizes of the Elder's language model for phones; "none" where a phone can run neither. */
export type ModelVariant = 'none' | 'E2B' | 'E4B'

export interface ModelStatus {
  variant: ModelVariant
  downloaded: boolean
  downloading: boolean
  /** From 0 to 1. */
  progress: number
  error: string | null
  /** The address of the model's file on this phone. */
  modelPath: string | null
}

export const MODEL_BYTES = { E2B: 2_583_085_056, E4B: 3_654_467_584 } as const

/** Plain key-value storage: set once the model's file is whole. */
export const DOWNLOADED_ITEM = '@kesro/gemma-downloaded'

export function notDownloaded(variant: ModelVariant): ModelStatus {
  return {
    variant,
    downloaded: false,
    downloading: false,
    progress: 0,
    error: null,
    modelPath: null,
  }
}
