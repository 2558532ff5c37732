/*
 * Loads fonts and first pictures without holding anything up: nothing is awaited, and failures are
 * ignored.
 */
import { Asset } from 'expo-asset'
import { loadAsync } from 'expo-font'
import { Image } from 'react-native'

import { FIRST_PICTURES, FONT_FILES } from '@/lib/core/shell/firstAssets'

export function registerFonts(): void {
  loadAsync(FONT_FILES).catch(() => {})
}

/** Fetches what people are likely to see next. */
export function preload(): void {
  for (const picture of FIRST_PICTURES) {
    // A string is an address for the image cache; anything else is a bundled module.
    const isRemote = typeof picture === 'string'
    const loading = isRemote ? Image.prefetch(picture) : Asset.fromModule(picture).downloadAsync()
    loading.catch(() => {})
  }
}
