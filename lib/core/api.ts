import { settings } from '@/lib/core/settings'

export function getVpsUrl(): string {
  return settings.apiUrl
}

function isLocal(address: string): boolean {
  return ['http://localhost', 'http://127.', 'http://0.0.0.0'].some((start) =>
    address.startsWith(start),
  )
}

/** False only for a page from a public address that was built against a local server. */
export function isVpsConfigured(): boolean {
  const origin = typeof window === 'undefined' ? undefined : window.location?.origin
  if (!origin) return true
  return !isLocal(getVpsUrl()) || isLocal(origin)
}
