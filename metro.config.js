const { createHash } = require('node:crypto')
const { subscribe } = require('node:diagnostics_channel')
const { readFileSync } = require('node:fs')
const { getDefaultConfig } = require('expo/metro-config')

const { cipherOnly } = require('./scripts/cipherOnly')
const { contentPolicy } = require('./scripts/contentPolicy')
const { splitWeb } = require('./scripts/splitWeb')

const config = getDefaultConfig(__dirname)

// Modules run when something first uses them: fewer of them stand before the first screen.
const getTransformOptions = config.transformer.getTransformOptions
config.transformer.getTransformOptions = async (...given) => {
  const options = await getTransformOptions?.(...given)
  return { ...options, transform: { ...options?.transform, inlineRequires: true } }
}

// The built web app is cut into files by us, so `import()` there has to know them.
config.serializer.customSerializer = splitWeb(config.serializer.customSerializer)
const { asyncRequireModulePath } = config.transformer
config.resolver.resolveRequest = (context, asked, platform) => {
  const isOurs = asked === asyncRequireModulePath && platform === 'web' && !context.dev
  const name = isOurs ? `${__dirname}/lib/core/importLater` : asked
  return context.resolveRequest(context, name, platform)
}

config.resolver.resolveRequest = cipherOnly(config.resolver.resolveRequest)

// Settings and the app's config are written into the modules: others must not meet modules kept
// from before.
const settings = Object.entries(process.env)
  .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  .sort()
config.cacheVersion = createHash('sha256')
  .update(JSON.stringify(settings))
  .update(readFileSync(`${__dirname}/app.config.ts`))
  .digest('hex')

const policy = contentPolicy({
  backend: process.env.EXPO_PUBLIC_LOCAL_BACKEND_URL || 'http://127.0.0.2:4700',
  isDevelopment: true,
})
// The development server answers for the page itself before any middleware of ours is asked.
subscribe('http.server.request.start', ({ response }) => {
  response.setHeader('Content-Security-Policy', policy)
})

module.exports = config
