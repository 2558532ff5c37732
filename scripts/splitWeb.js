// Cuts the built web app into files, so that a screen loads what it needs and nothing else. By
// itself the bundler puts all that any two screens share into one file, which every page loads first.
const { createHash } = require('node:crypto')

// What one more file costs a screen, in characters that would have loaded in the same time.
const FILE_COST = 8000

const isLibrary = (path) => path.includes('/node_modules/')

/** All that has to be there before one of the modules can run, themselves included. */
function neededBy(paths, graph) {
  const needed = new Set(paths)
  for (const path of needed) {
    for (const { absolutePath, data } of graph.dependencies.get(path).dependencies.values()) {
      if (absolutePath && !data.data.asyncType) needed.add(absolutePath)
    }
  }
  return needed
}

function importedLater(graph) {
  const targets = new Set()
  for (const module of graph.dependencies.values()) {
    for (const { absolutePath, data } of module.dependencies.values()) {
      if (!absolutePath || !data.data.asyncType) continue
      if (data.data.asyncType !== 'async') {
        throw new Error(`scripts/splitWeb.js knows only import(). ${module.path} loads otherwise.`)
      }
      targets.add(absolutePath)
    }
  }
  return targets
}

/** Modules that the same targets need, as groups. Libraries stay apart: they change less often. */
function groupModules(needs, graph) {
  const users = new Map()
  for (const [target, paths] of needs) {
    for (const path of paths) users.set(path, [...(users.get(path) ?? []), target])
  }
  const groups = new Map()
  for (const [path, targets] of users) {
    const key = [isLibrary(path), ...targets].join('\n')
    const group = groups.get(key) ?? { paths: [], size: 0, targets: new Set(targets) }
    group.paths.push(path)
    group.size += graph.dependencies.get(path).output[0].data.code.length
    groups.set(key, group)
  }
  const all = [...groups.values()]
  return [true, false].flatMap((kind) => merge(all.filter((g) => isLibrary(g.paths[0]) === kind)))
}

/** Joins groups, the smallest first, where a file less outweighs what some load for nothing. */
function merge(groups) {
  const merged = []
  const open = [...groups]
  while (open.length > 0) {
    open.sort((a, b) => b.size - a.size)
    const smallest = open.pop()
    const gains = open.map((other) => gainOf(smallest, other))
    const best = gains.indexOf(Math.max(...gains))
    if (!(gains[best] > 0)) {
      merged.push(smallest)
      continue
    }
    const { paths, size, targets } = open[best]
    open[best] = {
      paths: [...paths, ...smallest.paths],
      size: size + smallest.size,
      targets: new Set([...targets, ...smallest.targets]),
    }
  }
  return merged
}

function gainOf(a, b) {
  const shared = [...a.targets].filter((target) => b.targets.has(target)).length
  return (
    shared * FILE_COST - (b.targets.size - shared) * a.size - (a.targets.size - shared) * b.size
  )
}

/** @param serialize the bundler's own serializer. It is asked for one file at a time. */
exports.splitWeb = (serialize) => async (entry, preModules, graph, options) => {
  const isExport = options.serializerOptions?.output === 'static' && !options.dev
  if (graph.transformOptions.platform !== 'web' || !isExport) {
    return serialize(entry, preModules, graph, options)
  }

  // Numbered in this order, a library's file stays the same while only the app's own code changes.
  const all = [...graph.dependencies.keys()].sort()
  for (const path of [...all.filter(isLibrary), ...all]) options.createModuleId(path)

  async function fileOf(paths, settings) {
    const members = new Set(paths)
    const isWanted = ({ path }) => members.has(path) || !graph.dependencies.has(path)
    const { artifacts, assets } = await serialize(entry, preModules, graph, {
      ...options,
      ...settings,
      processModuleFilter: (module) => isWanted(module) && options.processModuleFilter(module),
      serializerOptions: { ...options.serializerOptions, splitChunks: false },
    })
    return { artifacts, assets, script: artifacts.find(({ type }) => type === 'js') }
  }

  const runBefore = options.runBeforeMainModule.filter((path) => graph.dependencies.has(path))
  const first = neededBy([entry, ...runBefore], graph)
  const needs = new Map()
  for (const target of importedLater(graph)) {
    const paths = [...neededBy([target], graph)].filter((path) => !first.has(path))
    if (paths.length > 0) needs.set(target, paths)
  }
  const groups = groupModules(needs, graph)

  const libraries = await fileOf([...first].filter(isLibrary), { runModule: false })
  const own = await fileOf(
    [...first].filter((path) => !isLibrary(path)),
    { modulesOnly: true },
  )
  const later = []
  for (const { paths } of groups) {
    const file = await fileOf(paths, { modulesOnly: true, runModule: false })
    file.script.metadata.isAsync = true
    later.push(file)
  }

  const list = listOf(later, groups, needs, options.createModuleId)
  own.script.metadata.requires = [libraries.script.filename, list.filename]
  const files = [libraries, own, ...later]
  // By name, because each of them came with all style sheets.
  const artifacts = new Map(
    files.flatMap((file) => file.artifacts).map((one) => [one.filename, one]),
  )
  return {
    artifacts: [list, ...artifacts.values()],
    assets: files.flatMap(({ assets }) => assets),
  }
}

/** A script of its own, because it changes with every file that it names. */
function listOf(files, groups, needs, createModuleId) {
  const needed = [...needs.keys()].map((target) => [
    createModuleId(target),
    groups.flatMap(({ targets }, index) => (targets.has(target) ? [index] : [])),
  ])
  const laterFiles = {
    names: files.map(({ script }) => script.filename),
    neededBy: Object.fromEntries(needed),
  }
  const source = `laterFiles=${JSON.stringify(laterFiles)}`
  const hash = createHash('md5').update(source).digest('hex')
  return {
    type: 'js',
    filename: `_expo/static/js/web/later-${hash}.js`,
    originFilename: 'later.js',
    metadata: { isAsync: false, requires: [], modulePaths: [], paths: {} },
    source,
  }
}
