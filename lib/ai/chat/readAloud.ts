/*
 * Keeps the id of the one text being read, or null, and ties it to the voice, so starting a text
 * replaces the one before.
 */
import { create } from 'zustand'

import { speakElder, stopElder } from '@/lib/ai/chat/elderSpeech'

const useReadingStore = create<{ id: string | null }>()(() => ({ id: null }))

/** Whether this text is being read aloud now. */
export function useIsBeingRead(id: string): boolean {
  return useReadingStore((reading) => reading.id === id)
}

export function stopReading(): void {
  if (!useReadingStore.getState().id) return
  stopElder()
  useReadingStore.setState({ id: null })
}

export function toggleSpeak(id: string, text: string, language: string): void {
  if (useReadingStore.getState().id === id) {
    stopReading()
    return
  }
  // Set before speaking: a text with nothing to say calls back at once, and the id would otherwise
  // stay.
  useReadingStore.setState({ id })
  speakElder(text, language, () => useReadingStore.setState({ id: null }))
}
