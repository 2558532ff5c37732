import assert from 'node:assert/strict'
import { mkdtemp, readdir, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { test } from 'node:test'

import { claimDataFolder } from './dataFolder'

test('a fresh start empties its own folder and nobody else’s', async (t) => {
  const dir = await mkdtemp(join(tmpdir(), 'kesro-data-'))
  t.after(() => rm(dir, { recursive: true }))

  await writeFile(join(dir, 'thesis.txt'), 'years of work')
  await assert.rejects(claimDataFolder(dir, true), /something else/)
  assert.deepEqual(await readdir(dir), ['thesis.txt'])

  await rm(join(dir, 'thesis.txt'))
  const release = await claimDataFolder(dir, false)
  await writeFile(join(dir, 'devnet.ledger'), 'old')
  await release()
  await claimDataFolder(dir, true)
  assert.deepEqual(await readdir(dir), ['backend.pid'])
})

test('a folder in use by a running process is refused', async (t) => {
  const dir = await mkdtemp(join(tmpdir(), 'kesro-data-'))
  t.after(() => rm(dir, { recursive: true }))

  await writeFile(join(dir, 'backend.pid'), String(process.ppid))
  await assert.rejects(claimDataFolder(dir, true), /in use/)
})
