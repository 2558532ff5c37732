// What `import()` is in the built web app: it fetches the files that the module needs, all at once,
// and runs the module when every one of them is there.

/** Written by scripts/splitWeb.js: the files, and for each module's number those that it needs. */
declare const laterFiles: { names: string[]; neededBy: Record<number, number[]> }

const fetched = new Map<string, Promise<void>>()

function fetchScript(name: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = document.createElement('script')
    script.src = `/${name}`
    script.onload = () => resolve()
    script.onerror = () => {
      // The next try asks for it again.
      fetched.delete(name)
      reject(new Error(`Could not load ${name}`))
    }
    document.head.append(script)
  })
}

async function importLater(moduleId: number): Promise<unknown> {
  const files = (laterFiles.neededBy[moduleId] ?? []).map((index) => laterFiles.names[index]!)
  for (const name of files) if (!fetched.has(name)) fetched.set(name, fetchScript(name))
  await Promise.all(files.map((name) => fetched.get(name)))
  return (require as unknown as { importAll: (id: number) => unknown }).importAll(moduleId)
}

module.exports = importLater
