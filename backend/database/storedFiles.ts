import { mkdir, open, rm, writeFile } from 'node:fs/promises'
import path from 'node:path'

/**
 * The contents of uploaded files. Each is kept under an id of our own, never under the name that
 * the uploader chose, so no name can reach outside the folder.
 */
export interface StoredFiles {
  write(id: string, bytes: Uint8Array): Promise<void>
  /** The bytes from `start` up to, not including, `end`. */
  read(id: string, start: number, end: number): Promise<Uint8Array<ArrayBuffer>>
  remove(id: string): Promise<void>
}

export function openStoredFiles(dataDir: string | null): StoredFiles {
  return dataDir ? filesOnDisk(path.join(dataDir, 'storage')) : filesInMemory()
}

function filesInMemory(): StoredFiles {
  const files = new Map<string, Uint8Array>()
  return {
    write: async (id, bytes) => void files.set(id, bytes),
    read: async (id, start, end) => new Uint8Array(files.get(id)!.subarray(start, end)),
    remove: async (id) => void files.delete(id),
  }
}

function filesOnDisk(folder: string): StoredFiles {
  return {
    async write(id, bytes) {
      await mkdir(folder, { recursive: true })
      await writeFile(path.join(folder, id), bytes)
    },
    async read(id, start, end) {
      const file = await open(path.join(folder, id))
      try {
        const bytes = new Uint8Array(end - start)
        await file.read(bytes, 0, bytes.length, start)
        return bytes
      } finally {
        await file.close()
      }
    },
    remove: (id) => rm(path.join(folder, id), { force: true }),
  }
}
