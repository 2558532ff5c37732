import AsyncStorage from '@react-native-async-storage/async-storage'
import { create } from 'zustand'

const STORED_LIST = '@kesro/creator-library'

export interface RegisteredMaster {
  masterIdHex: string
  creatorWallet: string
}

interface CreatorLibrary {
  /** Newest first, of every wallet that registered on this device. */
  masters: readonly RegisteredMaster[]
  hydrated: boolean
  /** The stored list could not be read: there may be more masters than these. */
  isIncomplete: boolean
  hydrate: () => Promise<void>
}

let hydration: Promise<void> | null = null

export const useCreatorLibrary = create<CreatorLibrary>()((set) => {
  async function readStored() {
    try {
      const stored: RegisteredMaster[] = JSON.parse(
        (await AsyncStorage.getItem(STORED_LIST)) ?? '[]',
      )
      set(({ masters }) => {
        const known = new Set(masters.map((master) => master.masterIdHex))
        const added = stored.filter((master) => !known.has(master.masterIdHex))
        return { masters: [...masters, ...added], hydrated: true }
      })
    } catch {
      set({ hydrated: true, isIncomplete: true })
    }
  }

  return {
    masters: [],
    hydrated: false,
    isIncomplete: false,
    hydrate: () => (hydration ??= readStored()),
  }
})
