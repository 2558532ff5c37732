// What the requests to models and other outside services have in common.
import { settings } from '@/lib/core/settings'

export interface ChatMessage {
  role: 'system' | 'user' | 'assistant'
  content: string
}

export function postJson(
  address: string,
  body: unknown,
  options: { headers?: Record<string, string>; signal?: AbortSignal } = {},
): Promise<Response> {
  return fetch(address, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...options.headers },
    body: JSON.stringify(body),
    signal: options.signal,
  })
}

/** A function of the hosted database that wants to see the app's key. */
export function askEdgeFunction(
  name: string,
  body: unknown,
  signal?: AbortSignal,
): Promise<Response> {
  return postJson(`${settings.databaseUrl}/functions/v1/${name}`, body, {
    headers: { Authorization: `Bearer ${settings.databaseAnonKey}` },
    signal,
  })
}

/** For the log. An answer that can't be parsed is quoted in its error, and it holds what was said. */
export function nameProblem(error: unknown): string {
  if (error instanceof SyntaxError) return 'unreadable answer'
  return error instanceof Error ? error.message : 'unknown'
}
