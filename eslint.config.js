/**
 * Builds the lint rules from Expo's set and adds the project's own borders: which modules may be
 * imported, and which folders may not know each other. Later entries loosen or tighten the rules
 * for certain folders.
 */
const { defineConfig } = require('eslint/config')
const expo = require('eslint-config-expo/flat')
const globals = require('globals')

/**
 * Without importNames the whole module is barred. The react-native entry names Alert, so the rest
 * of that package stays allowed.
 */
const byNameOnly = (name, message) => ({ name, message })

module.exports = defineConfig([
  ...expo,
  { ignores: ['dist/**', 'android/**', '.local/**', '.expo/**', '**/*.json'] },
  {
    files: ['scripts/**', 'assets/source/**', '*.config.js'],
    languageOptions: { globals: globals.node },
  },
  {
    settings: {
      'import/resolver': { typescript: { project: './tsconfig.json' } },
      'import/ignore': ['node_modules'],
    },
    rules: {
      // Pictures and native halves are required where they are used.
      '@typescript-eslint/no-require-imports': 'off',
      // The type checker knows better, and without reading every package's source.
      'import/namespace': 'off',
      'import/no-unresolved': 'off',
      'import/no-cycle': ['error', { ignoreExternal: true }],
      'no-restricted-imports': [
        'error',
        {
          paths: [
            byNameOnly(
              'expo-secure-store',
              'Use lib/core/secureStore: it has a side for the browser.',
            ),
            {
              name: 'react-native',
              importNames: ['Alert'],
              message: 'Use lib/ui/alert: Alert does nothing in the browser.',
            },
          ],
        },
      ],
    },
  },
  { files: ['e2e/**'], rules: { 'react-hooks/rules-of-hooks': 'off' } },
  {
    files: ['lib/core/secureStore.ts', 'lib/ui/systemDialog.ts'],
    rules: { 'no-restricted-imports': 'off' },
  },
  {
    files: ['lib/**', 'stores/**'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'ImportDeclaration[source.value=/^@\\u002F(app|backend)\\u002F/]',
          message:
            'Screens know nothing of the route table, and share only the wire with the backend.',
        },
      ],
    },
  },
  {
    files: ['backend/**'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector:
            'ImportDeclaration[source.value=/^(@\\u002F|(\\.\\.\\u002F)+(app|lib|stores)\\u002F)/]',
          message: 'The app and the backend share only the wire.',
        },
      ],
    },
  },
])
