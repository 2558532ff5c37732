import { mkdir, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

const OWNER_FILE = 'backend.pid'

/**
 * Makes the folder ready for this process alone: two of them would destroy each other's database.
 * Only a folder that a backend made is ever emptied. Returns what gives it back.
 */
export async function claimDataFolder(dir: string, isFresh: boolean): Promise<() => Promise<void>> {
  await mkdir(dir, { recursive: true })
  const names = await readdir(dir)
  const ownerFile = join(dir, OWNER_FILE)

  if (names.includes(OWNER_FILE)) {
    const owner = Number(await readFile(ownerFile, 'utf8'))
    if (owner && owner !== process.pid && isRunning(owner)) {
      throw new Error(
        `${dir} is in use by process ${owner}. Stop it, or choose another folder with --data.` +
          ` If that is no Kesro backend, delete ${ownerFile}.`,
      )
    }
    if (isFresh) {
      for (const name of names) await rm(join(dir, name), { recursive: true, force: true })
    }
  } else if (names.length > 0) {
    throw new Error(`${dir} holds files of something else. Choose an empty folder with --data.`)
  }

  await writeFile(ownerFile, String(process.pid))
  return () => writeFile(ownerFile, '')
}

function isRunning(pid: number) {
  try {
    process.kill(pid, 0)
    return true
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'EPERM'
  }
}
