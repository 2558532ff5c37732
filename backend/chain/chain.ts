/*
 * Hands out one ledger per cluster and keeps each in a compressed file, if there is a folder. A
 * ledger's change event starts a short timer, and when it ends the whole ledger is written. Writes
 * queue up on one promise, and close() brings the waiting ones forward and waits for them.
 */
import { mkdirSync, readFileSync } from 'node:fs'
import { rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { deserialize, serialize } from 'node:v8'
import { gunzipSync, gzip } from 'node:zlib'

import { Ledger, type SavedLedger } from './ledger'

export const CLUSTERS = ['devnet', 'testnet', 'mainnet-beta'] as const
export type Cluster = (typeof CLUSTERS)[number]

/**
 * Changes within this time share one write.
 */
const SAVE_DELAY_MS = 250
/** Its checksum also tells a damaged file. */
const compress = promisify(gzip)

/** The clusters that clients may reach. Each ledger is made on first use, and saved as it changes. */
export class Chain {
  #dir: string | null
  #ledgers = new Map<Cluster, Ledger>()
  #pending = new Map<Cluster, ReturnType<typeof setTimeout>>()
  #saving: Promise<void> = Promise.resolve()

  /** Without a folder nothing is saved. */
  constructor(dir: string | null) {
    this.#dir = dir
    if (dir) mkdirSync(dir, { recursive: true })
  }

  ledger(cluster: Cluster): Ledger {
    const known = this.#ledgers.get(cluster)
    if (known) return known

    const ledger = this.#load(cluster) ?? new Ledger()
    // Listening starts after loading, so reading a ledger doesn't save it again.
    ledger.on('change', () => this.#saveSoon(cluster))
    this.#ledgers.set(cluster, ledger)
    return ledger
  }

  async close() {
    for (const [cluster, timer] of this.#pending) {
      clearTimeout(timer)
      this.#save(cluster)
    }
    await this.#saving
  }

  #load(cluster: Cluster): Ledger | null {
    if (!this.#dir) return null
    try {
      const saved = deserialize(gunzipSync(readFileSync(this.#file(cluster)))) as SavedLedger
      return new Ledger(saved)
    } catch (error) {
      const { code, message } = error as NodeJS.ErrnoException
      // A missing file is the normal first start. Any other failure is logged, and the next save
      // replaces the unreadable file.
      if (code !== 'ENOENT') {
        console.log(`The saved ${cluster} ledger cannot be read, so a new one starts: ${message}`)
      }
      return null
    }
  }

  #saveSoon(cluster: Cluster) {
    // A running timer isn't restarted, so steady changes can't put off a save forever.
    if (!this.#dir || this.#pending.has(cluster)) return
    this.#pending.set(
      cluster,
      setTimeout(() => this.#save(cluster), SAVE_DELAY_MS),
    )
  }

  #save(cluster: Cluster) {
    // Cleared first, so a change from here on sets a new timer.
    this.#pending.delete(cluster)
    const file = this.#file(cluster)
    // The catch at the end keeps the queue going after a failed write.
    this.#saving = this.#saving
      .then(async () => {
        // The ledger is read when its turn comes, so it includes changes made while waiting.
        // Renaming a finished file means that a crash during writing leaves the old one whole.
        await writeFile(`${file}.new`, await compress(serialize(this.ledger(cluster).save())))
        await rename(`${file}.new`, file)
      })
      .catch((error) => console.error(`The ${cluster} ledger could not be saved:`, error))
  }

  #file(cluster: Cluster) {
    return join(this.#dir ?? '', `${cluster}.ledger`)
  }
}
