/** Requests that take the signal end with the work, and at the latest after `patienceMs`. */
export async function withPatience<T>(
  patienceMs: number,
  work: (signal: AbortSignal) => Promise<T>,
): Promise<T> {
  const patience = new AbortController()
  const timer = setTimeout(() => patience.abort(), patienceMs)
  try {
    return await work(patience.signal)
  } finally {
    clearTimeout(timer)
  }
}
