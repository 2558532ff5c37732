/*
 * Starts the backend from the command line, prints its address and stops it on a signal. Errors in
 * the options, the start or the stop end in `fail`, with exit code 1.
 */
import { resolve } from 'node:path'
import { parseArgs } from 'node:util'

import { startBackend } from './start'

async function main() {
  const { values } = parseArgs({
    options: {
      fresh: { type: 'boolean', default: false },
      port: { type: 'string', default: '4700' },
      host: { type: 'string', multiple: true },
      data: { type: 'string', default: resolve(__dirname, '../.local/backend') },
      memory: { type: 'boolean', default: false },
    },
  })

  const backend = await startBackend({
    port: Number(values.port),
    hosts: values.host,
    dataDir: values.memory ? null : resolve(values.data),
    isFresh: values.fresh,
  })
  console.log(`Kesro backend ready: ${backend.url}`)

  const stop = () => backend.stop().then(() => process.exit(0), fail)
  // `once` lets a second Ctrl-C end the process at once if stopping hangs.
  process.once('SIGINT', stop)
  process.once('SIGTERM', stop)
}

function fail(error: Error) {
  console.error(error.message)
  process.exit(1)
}

main().catch(fail)
