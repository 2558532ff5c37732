export interface LoggedRequest {
  method: string
  path: string
  /** The methods of a JSON-RPC request. */
  rpc?: string[]
  /** Milliseconds since the epoch. */
  at: number
  /** Null while the request is open, and for good when no answer was sent. */
  status: number | null
}

const CAPACITY = 2000

export class RequestLog {
  readonly entries: LoggedRequest[] = []

  add(entry: LoggedRequest) {
    this.entries.push(entry)
    if (this.entries.length > CAPACITY) this.entries.shift()
  }
}
