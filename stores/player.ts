import { create } from 'zustand'

/** What the radio is playing. The shell redraws on these three and on nothing else of the store. */
interface Player {
  isPlaying: boolean
  title: string | null
  artist: string | null
}

export const usePlayerStore = create<Player>()(() => ({
  isPlaying: false,
  title: null,
  artist: null,
}))
