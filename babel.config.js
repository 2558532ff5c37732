// Jest runs no `import()`: in tests, a module that is loaded later is a promise of `require`.
const importByRequire = ({ template }) => ({
  visitor: {
    Import({ parentPath: call }) {
      call.replaceWith(
        template.expression.ast`Promise.resolve().then(() => require(${call.node.arguments[0]}))`,
      )
    },
  },
})

module.exports = (api) => {
  api.cache(true)
  return { presets: ['babel-preset-expo'], env: { test: { plugins: [importByRequire] } } }
}
