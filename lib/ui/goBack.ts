import { type Href, router } from 'expo-router'

/** A screen that was opened by its address has nothing behind it, and leaves for `home`. */
export function goBack(home: Href) {
  if (router.canGoBack()) router.back()
  else router.replace(home)
}
