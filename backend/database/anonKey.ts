// Local development only. The process listens on this machine, so the key guards nothing; it is
// signed (HS256) with the text "kesro-local-development-only-secret". A hosted project has its own.
export const localAnonKey =
  'eyJhbGciOiJIUzI1NiIsInR5cCI6IkpXVCJ9.eyJpc3MiOiJrZXNyby1sb2NhbCIsInJlZiI6Imtlc3JvLWRldmVsb3BtZW50Iiwicm9sZSI6ImFub24iLCJpYXQiOjE3MzU2ODk2MDAsImV4cCI6MjA1MTIyMjQwMH0.ED45MIhj6KL2gt6ZKLGkQk8fUU6jEwv-pJKuDmdSiRg'

/** What the key says about its holder; null when it isn't a key for the app's anonymous role. */
export function readAnonKey(key: string | null | undefined): { role: 'anon' } | null {
  const [header, payload, signature, ...rest] = (key ?? '').split('.')
  if (!header || !payload || !signature || rest.length > 0) return null
  try {
    const claims = JSON.parse(Buffer.from(payload, 'base64url').toString())
    return claims?.role === 'anon' ? claims : null
  } catch {
    return null
  }
}

/** The refusal of a function's caller who does not show the key; null for the others. */
export function refuseStranger(request: Request): Response | null {
  const key = request.headers.get('authorization')?.replace(/^Bearer /i, '')
  if (readAnonKey(key)) return null
  return Response.json({ message: 'No valid API key found in request' }, { status: 401 })
}
