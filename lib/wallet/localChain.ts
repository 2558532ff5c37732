// A real ledger for tests: the local backend, in a process of its own.
import { type ChildProcess, spawn } from 'node:child_process'
import { request } from 'node:http'

let backend: ChildProcess | null = null

export function startChain(): Promise<string> {
  const args = ['--import', 'tsx', 'backend/chain/main.ts']
  // Only the output is piped, because the ready line is read from it. Errors go straight to the
  // terminal of the tests.
  backend = spawn(process.execPath, args, { stdio: ['ignore', 'pipe', 'inherit'] })
  return new Promise((resolve) => {
    backend!.stdout!.on('data', (text) => {
      // `ready: X` resolves to `X/solana/devnet`. Output before that line is passed over.
      const ready = /ready: (\S+)/.exec(String(text))
      if (ready) resolve(`${ready[1]}/solana/devnet`)
    })
  })
}

export function stopChain(): void {
  backend?.kill()
}

/** The test environment has no network of its own. */
export function networkFetch(address: RequestInfo | URL, options: RequestInit = {}) {
  return new Promise<Response>((resolve, reject) => {
    // The casts hold only for headers given as a plain object and a body given as a string.
    const headers = options.headers as Record<string, string>
    const asked = request(String(address), { method: options.method, headers }, (reply) => {
      // The body arrives in pieces, which are joined once the reply has ended.
      const parts: Buffer[] = []
      reply.on('data', (part) => parts.push(part))
      reply.on('end', () => {
        resolve(new Response(Buffer.concat(parts), { status: reply.statusCode }))
      })
    })
    asked.on('error', reject)
    asked.end(options.body as string)
  })
}
