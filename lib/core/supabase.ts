import { createClient, type SupabaseClient } from '@supabase/supabase-js'

import { settings } from '@/lib/core/settings'

let client: SupabaseClient | null = null

/** The one client of the hosted database. It weighs 62 kB: import this module when you use it. */
export function getSupabase(): SupabaseClient {
  client ??= createClient(settings.databaseUrl, settings.databaseAnonKey, {
    auth: {
      persistSession: true,
      autoRefreshToken: true,
      storageKey: `sb-${new URL(settings.databaseUrl).hostname.split('.')[0]}-auth-token`,
    },
  })
  return client
}

export function resetSupabaseClient(): void {
  client = null
}
