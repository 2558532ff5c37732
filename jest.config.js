// Packages that ship as ES modules and must pass through the transform.
const TRANSFORMED = [
  '(jest-)?react-native',
  '@react-native(-community)?',
  'expo(nent)?',
  '@expo(nent)?/.*',
  '@expo-google-fonts/.*',
  'react-native-svg',
  '@solana/.*',
  '@noble/.*',
  '@scure/.*',
  'micro-key-producer',
  'uuid',
  'rpc-websockets',
  'standard-navigation',
]

const shared = {
  // The chain libraries carry such files, and the preset leaves them as they are.
  transform: { '\\.mjs$': 'babel-jest' },
  transformIgnorePatterns: [`node_modules/(?!(${TRANSFORMED.join('|')}))`],
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/$1',
    '^rpc-websockets$': '<rootDir>/node_modules/rpc-websockets/dist/index.cjs',
  },
  setupFilesAfterEnv: ['<rootDir>/scripts/jest.setup.ts'],
  testPathIgnorePatterns: ['/node_modules/', '/backend/', '/e2e/', '/android/', '/dist/'],
}

module.exports = {
  // The first test of a file also loads what it tests, on machines with much else to do.
  testTimeout: 20_000,
  projects: [
    {
      ...shared,
      displayName: 'phone',
      preset: 'jest-expo/android',
      testPathIgnorePatterns: [...shared.testPathIgnorePatterns, '\\.web\\.test\\.tsx?$'],
    },
    {
      ...shared,
      displayName: 'browser',
      preset: 'jest-expo/web',
      testMatch: ['**/*.web.test.ts', '**/*.web.test.tsx'],
    },
  ],
}
