// Reads an Elder's words aloud with the device's own voice, one text at a time.
import { speak, stop } from 'expo-speech'

const LONGEST = 1400

// A device says that a voice was cut off after the next one has begun. Only the latest one counts.
let speaking: symbol | null = null

/** The words as one would say them: without markup, addresses and pictographs. */
export function clean(text = ''): string {
  return text
    .replace(/```[\s\S]*?```/g, ' ')
    .replace(/\[([^\]]*)\]\([^)]*\)/g, '$1')
    .replace(/https?:\/\/\S*/g, '')
    .replace(/[*_#>`~|]/g, '')
    .replace(/[\u2190-\u21FF\u2600-\u27BF\u2B00-\u2BFF\u{1F000}-\u{1FAFF}]/gu, '')
    .replace(/\s+/g, ' ')
    .trim()
}

/** `onDone` hears of every ending but `stopElder`. */
export async function speakElder(
  text: string,
  language = 'en',
  onDone?: () => void,
): Promise<void> {
  const words = clean(text).slice(0, LONGEST)
  if (!words) {
    onDone?.()
    return
  }
  const own = Symbol(language)
  speaking = own

  function end(isDone: boolean) {
    if (speaking !== own) return
    speaking = null
    if (isDone) onDone?.()
  }
  try {
    // A browser without a voice fails here. `speak` would keep that to itself.
    await stop()
    if (speaking !== own) return
    speak(words, {
      language,
      rate: 0.92,
      pitch: 0.96,
      onDone: () => end(true),
      onStopped: () => end(false),
      onError: () => end(true),
    })
  } catch {
    end(true)
  }
}

export function stopElder(): void {
  speaking = null
  stop().catch(() => {})
}

export function isElderSpeaking(): boolean {
  return speaking !== null
}
