/*
 * Opens a PGlite database and brings its schema up to date. A table of applied file names
 * remembers what has run, so opening the same directory again skips those files. The project's
 * base script goes first, then the migrations one after another.
 */
import { PGlite } from '@electric-sql/pglite'
import { mkdir, readdir, readFile } from 'node:fs/promises'
import path from 'node:path'

const migrationsDir = path.join(__dirname, 'migrations')

/** Opens the database of `dataDir`, or a new one in memory, with every migration applied. */
export async function openDatabase(dataDir: string | null): Promise<PGlite> {
  if (dataDir) await mkdir(dataDir, { recursive: true })
  const database = await PGlite.create(dataDir ? path.join(dataDir, 'postgres') : undefined)

  await database.exec(`
    create schema if not exists kesro_local;
    create table if not exists kesro_local.applied (
      name text primary key,
      applied_at timestamptz not null default now()
    );
  `)
  await applyOnce(database, path.join(__dirname, 'hostedProject.sql'))
  // Names decide the order, compared as text, so 10.sql would run before 9.sql.
  const migrations = (await readdir(migrationsDir)).filter((name) => name.endsWith('.sql')).sort()
  for (const name of migrations) await applyOnce(database, path.join(migrationsDir, name))

  return database
}

async function applyOnce(database: PGlite, file: string) {
  const name = path.basename(file)
  const sql = await readFile(file, 'utf8')

  // The name and the file's statements share a transaction: throwing below undoes both, and the
  // file is tried again at the next opening.
  await database.transaction(async (transaction) => {
    const { rows } = await transaction.query(
      'insert into kesro_local.applied (name) values ($1) on conflict do nothing returning name',
      [name],
    )
    // No returned row means the name was there already; a file edited later is not run again.
    if (rows.length === 0) return
    try {
      await transaction.exec(sql)
    } catch (error) {
      throw new Error(`${name} could not be applied: ${(error as Error).message}`, { cause: error })
    }
  })
}
