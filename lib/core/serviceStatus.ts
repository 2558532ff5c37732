import { getVpsUrl, isVpsConfigured } from '@/lib/core/api'

const LIFETIME_MS = 300_000

const NOTHING_AVAILABLE = {
  cohere: false,
  glm5: false,
  lelapa: false,
  gladia: false,
  pinata: false,
  tapestry: false,
  livepeer: false,
}

export type ServiceStatus = typeof NOTHING_AVAILABLE
export type ServiceName = keyof ServiceStatus

let stored: { record: ServiceStatus; at: number } | null = null
let flight: Promise<ServiceStatus> | null = null

async function fetchStatus(): Promise<ServiceStatus> {
  let record: ServiceStatus = { ...NOTHING_AVAILABLE }
  if (isVpsConfigured()) {
    try {
      const reply = await fetch(`${getVpsUrl()}/api/services/status`, {
        headers: { 'Content-Type': 'application/json' },
      })
      if (!reply.ok) throw new Error(`Status ${reply.status}`)
      const body: unknown = await reply.json()
      if (typeof body !== 'object' || body === null) throw new Error('Not a status record')
      record = body as ServiceStatus
    } catch (error) {
      console.warn('[Services] Status unavailable:', error instanceof Error ? error.message : error)
    }
  }
  // A failure is kept as long as an answer: a server in trouble is not asked by every feature.
  stored = { record, at: Date.now() }
  return record
}

export function getServiceStatus(): Promise<ServiceStatus> {
  if (stored && Date.now() - stored.at < LIFETIME_MS) return Promise.resolve(stored.record)
  flight ??= fetchStatus().finally(() => (flight = null))
  return flight
}

export async function isServiceAvailable(name: ServiceName): Promise<boolean> {
  return (await getServiceStatus())[name] ?? false
}

/** What was last heard, however old. For callers that can't wait. */
export function isServiceAvailableSync(name: ServiceName): boolean {
  return stored?.record[name] ?? false
}

// Asked for at once, so that the answer is there before the first feature needs it.
void getServiceStatus()
