import { FIRST_PICTURES, FONT_FILES } from '@/lib/core/shell/firstAssets'

/** The browser fetches a face when a text on screen first wears it. */
export function registerFonts(): void {
  for (const [family, file] of Object.entries(FONT_FILES)) {
    document.fonts.add(new FontFace(family, `url(${file})`, { display: 'swap' }))
  }
}

// On a slow link, what comes next would take its share from the first screen's own picture.
const FIRST_SCREEN_MS = 2000

const nextScreens = [
  () => import('@/lib/core/shell/TabLayout'),
  () => import('@/lib/ui/ComingScreen'),
]

function fetchPicture(picture: { uri: string } | string) {
  const image = new Image()
  image.fetchPriority = 'low'
  image.src = typeof picture === 'string' ? picture : picture.uri
}

/** Fetches what people are likely to see next, once the first screen stands. */
export function preload(): void {
  const { connection } = navigator as { connection?: { saveData: boolean } }
  if (connection?.saveData) return
  const whenIdle = window.requestIdleCallback ?? setTimeout
  function fetchNext() {
    for (const load of nextScreens) load().catch(() => {})
    FIRST_PICTURES.forEach(fetchPicture)
  }
  setTimeout(() => whenIdle(fetchNext), FIRST_SCREEN_MS)
}
