/*
 * Keeps the person's region and language in React state, mirrored in device storage, and hands
 * screens what follows from them. On mount the stored choice is read; while there is no choice and
 * the timezone gives no region, the server is asked for a suggestion. The setters write storage
 * before state. One memoised value then turns the state into elder, colours, language and
 * timezone, with the first table entries standing in when a lookup fails.
 */
import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react'

import { getVpsUrl } from '@/lib/core/api'
import { type Elder, ELDERS, getElderByRegion } from '@/lib/core/region/elders'
import {
  getLanguageByCode,
  getLanguagesByRegion,
  type Language,
  LANGUAGES,
} from '@/lib/core/region/languages'
import { detectRegionFromTimezone } from '@/lib/core/region/regionDetection'
import { getHomeTimezone, isRegionKey, type RegionKey } from '@/lib/core/region/regions'
import { deleteItemAsync, getItemAsync, setItemAsync } from '@/lib/core/storeInTime'
import { type ElderColors, KESRO_COLORS } from '@/lib/ui/palette'

const REGION_ITEM = 'kesro_region'
const LANGUAGE_ITEM = 'kesro_language'
const NO_LANGUAGES: readonly Language[] = []

export interface RegionConfig {
  /** As stored. A damaged or foreign text stays what it is until the person chooses again. */
  region: string
  languageCode: string
}

export interface RegionContext {
  /**
   * True until the storage read settles, whether it succeeds or fails; the server request is not
   * counted.
   */
  loading: boolean
  config: RegionConfig | null
  detectedRegion: RegionKey | null
  activeElder: Elder
  elderColors: ElderColors
  activeLanguage: Language
  timezone: string | undefined
  regionLanguages: readonly Language[]
  setRegion: (region: RegionKey, languageCode: string) => Promise<void>
  setLanguage: (languageCode: string) => Promise<void>
  clearRegion: () => Promise<void>
  isRegionSet: boolean
}

const Context = createContext<RegionContext | null>(null)

async function readStoredChoice(): Promise<RegionConfig | null> {
  const region = await getItemAsync(REGION_ITEM)
  const languageCode = await getItemAsync(LANGUAGE_ITEM)
  // The region decides whether there is a choice: a language stored alone gives null, while a
  // region stored alone, say `mena`, comes back with `en`.
  return region ? { region, languageCode: languageCode || 'en' } : null
}

async function askServerForRegion(): Promise<RegionKey | null> {
  const answer = await fetch(`${getVpsUrl()}/api/geo`)
  const body = await answer.json()
  return isRegionKey(body?.region) ? body.region : null
}

export function RegionProvider({ children }: { children: ReactNode }) {
  const [isLoading, setIsLoading] = useState(true)
  const [config, setConfig] = useState<RegionConfig | null>(null)
  const [detectedRegion, setDetectedRegion] = useState(detectRegionFromTimezone)

  useEffect(() => {
    // The read may end after the person has already chosen, so the stored pair is taken only while
    // the state is still null.
    readStoredChoice()
      .then((stored) => setConfig((chosen) => chosen ?? stored))
      .catch(() => {})
      .finally(() => setIsLoading(false))
  }, [])

  useEffect(() => {
    // Config is also null while storage is being read, so a request can start early; once a choice
    // arrives, the cleanup makes its answer void.
    if (config || detectRegionFromTimezone()) return
    let isCurrent = true
    askServerForRegion().then(
      (region) => {
        if (isCurrent && region) setDetectedRegion(region)
      },
      () => {},
    )
    return () => {
      isCurrent = false
    }
  }, [config])

  const setRegion = useCallback(async (region: RegionKey, languageCode: string) => {
    await setItemAsync(REGION_ITEM, region)
    await setItemAsync(LANGUAGE_ITEM, languageCode)
    // Reached only when both writes succeed; a failed one rejects to the caller and leaves the
    // state as it was.
    setConfig({ region, languageCode })
  }, [])

  const setLanguage = useCallback(
    async (languageCode: string) => {
      if (!config) return
      // A language at home in another region takes the person there: from `westAfrica`, `sw` leads
      // to `eastAfrica`. English is `global` and an unknown code has no home, so both keep the
      // region.
      const home = getLanguageByCode(languageCode)?.region
      const region = home && home !== 'global' ? home : config.region
      await setItemAsync(LANGUAGE_ITEM, languageCode)
      await setItemAsync(REGION_ITEM, region)
      setConfig({ region, languageCode })
    },
    [config],
  )

  const clearRegion = useCallback(async () => {
    await deleteItemAsync(REGION_ITEM)
    await deleteItemAsync(LANGUAGE_ITEM)
    setConfig(null)
  }, [])

  const value = useMemo<RegionContext>(() => {
    // A stored text wins over the detected region even when it is no region key; elder and colours
    // then both come from the first elder, so they still match.
    const region = config?.region ?? detectedRegion ?? ELDERS[0].region
    return {
      loading: isLoading,
      config,
      detectedRegion,
      activeElder: getElderByRegion(region) ?? ELDERS[0],
      elderColors: KESRO_COLORS.elders[isRegionKey(region) ? region : ELDERS[0].region],
      activeLanguage: (config && getLanguageByCode(config.languageCode)) ?? LANGUAGES[0],
      timezone: config ? getHomeTimezone(config.region) : 'UTC',
      regionLanguages: config ? getLanguagesByRegion(config.region) : NO_LANGUAGES,
      setRegion,
      setLanguage,
      clearRegion,
      isRegionSet: config !== null,
    }
  }, [isLoading, config, detectedRegion, setRegion, setLanguage, clearRegion])

  return <Context.Provider value={value}>{children}</Context.Provider>
}

export function useRegion(): RegionContext {
  const region = useContext(Context)
  if (!region) throw new Error('useRegion must be used within <RegionProvider>')
  return region
}
