// Of the library that seals bets, the app takes the cipher alone. The rest is for people who write
// programs for its network: it wants Node, weighs 240 kB gzipped and freezes a phone while it loads.
const { dirname, join } = require('node:path')

const LIBRARY = '@arcium-hq/client'
const source = join(dirname(require.resolve(LIBRARY)), '..', 'src')

/** @param resolve how the bundler finds a module otherwise. */
exports.cipherOnly = (resolve) => (context, asked, platform) => {
  if (asked === LIBRARY) {
    return resolve(context, join(source, 'cryptography', 'rescueCipher'), platform)
  }
  if (!context.originModulePath.startsWith(source)) return resolve(context, asked, platform)
  // Only parts that the cipher never calls use Node's own.
  if (asked === 'crypto') return { type: 'empty' }
  // TypeScript's way to name a source file is by what it will be compiled to.
  const name = asked.startsWith('.') ? asked.replace(/\.js$/, '') : asked
  return resolve(context, name, platform)
}
