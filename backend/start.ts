/*
 * Puts the backend together: ports, data folder, database, chain, and last the families, which
 * receive them all as one `World`. Requests that arrive meanwhile wait in the server until `open`.
 * What has been opened is remembered, so a failed start and a normal `stop` clean up in the same
 * way.
 */
import { join } from 'node:path'

import { Chain } from './chain/chain'
import { openDatabase } from './database/open'
import { claimDataFolder } from './dataFolder'
import { families } from './families'
import type { Faults } from './faults'
import type { RequestLog } from './requestLog'
import { BackendServer } from './server'
import type { World } from './world'

export interface BackendOptions {
  /** 0, the default, takes any free port. */
  port?: number
  hosts?: string[]
  /** Without a folder everything stays in memory. */
  dataDir?: string | null
  /** Empties the folder first. */
  isFresh?: boolean
}

export interface Backend {
  url: string
  world: World
  faults: Faults
  requests: RequestLog
  stop(): Promise<void>
}

export async function startBackend(options: BackendOptions = {}): Promise<Backend> {
  const { port = 0, dataDir = null, isFresh = false } = options
  const server = new BackendServer()
  const opened: (() => Promise<void>)[] = []
  // Closes in reverse order, so the claim on the folder is given up after the database and the
  // chain are closed. `splice` empties the list, so a second call does not close them again.
  const stop = async () => {
    await server.close()
    for (const close of opened.splice(0).reverse()) await close()
  }

  // Listening comes first: the address must be known, and a second backend fails here already.
  const baseUrl = await listen(server, port, options.hosts)
  try {
    // Each closer is added right after its resource opens; if the database fails to open, the
    // claim is still released.
    if (dataDir) opened.push(await claimDataFolder(dataDir, isFresh))
    const database = await openDatabase(dataDir)
    opened.push(() => database.close())
    const chain = new Chain(dataDir && join(dataDir, 'chain'))
    opened.push(() => chain.close())

    const world: World = { database, chain, dataDir, baseUrl }
    server.open(await Promise.all(families.map((make) => make(world))))
    return { url: baseUrl, world, faults: server.faults, requests: server.requests, stop }
  } catch (error) {
    await stop()
    throw error
  }
}

async function listen(server: BackendServer, port: number, hosts?: string[]) {
  const open = async (list: string[]) => `http://${list[0]}:${await server.listen(list, port)}`
  if (hosts?.length) return open(hosts)
  try {
    return await open(['127.0.0.2'])
  } catch (error) {
    // Only a missing address leads to 127.0.0.1. Other errors, such as a busy port, go to the
    // caller, and hosts given by name get no fallback.
    if ((error as NodeJS.ErrnoException).code !== 'EADDRNOTAVAIL') throw error
    console.log(
      'This machine has no address 127.0.0.2, so the backend takes 127.0.0.1, which some features' +
        ' of the app count as unreachable. On macOS, `sudo ifconfig lo0 alias 127.0.0.2` adds it.',
    )
    return open(['127.0.0.1'])
  }
}
