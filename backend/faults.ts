import { setTimeout as wait } from 'node:timers/promises'

/**
 * What a test can make of a route:
 * - `fail` answers with `status` and `body`, without acting;
 * - `stall` holds the request for `ms`, or for ever, before acting;
 * - `cut` acts, then closes the connection in place of the answer;
 * - `cutBefore` closes the connection without acting;
 * - `twice` acts twice and answers once, as a retrying proxy does.
 */
export type Fault = {
  /** `POST /api/points/award`, `* /rest/v1/*`, or a chain method: `solana:sendTransaction`. */
  route: string
  /** How many requests it strikes; without it, every one until the faults are cleared. */
  times?: number
} & (
  | { kind: 'fail'; status?: number; body?: unknown }
  | { kind: 'stall'; ms?: number }
  | { kind: 'cut' | 'cutBefore' | 'twice' }
)

const KINDS: Fault['kind'][] = ['fail', 'stall', 'cut', 'cutBefore', 'twice']
const FOR_EVER_MS = 2 ** 31 - 1

export class Faults {
  #faults: Fault[] = []
  #held = new AbortController()

  get list(): readonly Fault[] {
    return this.#faults
  }

  add(fault: Fault) {
    if (!/^(\S+ \/|solana:\w)/.test(fault.route ?? '') || !KINDS.includes(fault.kind)) {
      throw new TypeError(
        `A fault needs a route ("POST /path" or "solana:method") and a kind (${KINDS.join(', ')})`,
      )
    }
    this.#faults.push({ ...fault })
  }

  /** Also closes the connections of requests that a `stall` still holds. */
  clear() {
    this.#faults = []
    this.#held.abort()
    this.#held = new AbortController()
  }

  /** The fault that strikes this request, counted as used. */
  take(method: string, path: string, rpcMethods: string[]): Fault | undefined {
    const names = [`${method} ${path}`, ...rpcMethods.map((name) => `solana:${name}`)]
    const fault = this.#faults.find(({ route }) => names.some((name) => matches(route, name)))
    if (fault?.times !== undefined && --fault.times <= 0) {
      this.#faults = this.#faults.filter((other) => other !== fault)
    }
    return fault
  }

  /** Resolves to false when the faults were cleared meanwhile. */
  async hold(ms = FOR_EVER_MS) {
    const { signal } = this.#held
    return wait(ms, true, { signal, ref: false }).catch(() => false)
  }
}

function matches(route: string, name: string) {
  const parts = route.split('*').map((part) => part.replace(/[.+?^${}()|[\]\\]/g, '\\$&'))
  return new RegExp(`^${parts.join('.*')}$`).test(name)
}
