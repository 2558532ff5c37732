// The app's own bundler settings, with the kit page in the place of the screens.
const config = require('../metro.config')

const { resolveRequest } = config.resolver
config.resolver.resolveRequest = (context, asked, platform) => {
  const name = asked === 'expo-router/entry' ? '@/lib/ui/kit/main' : asked
  return resolveRequest(context, name, platform)
}

module.exports = config
