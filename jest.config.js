const alias = {
  '^@/(.*)$': '<rootDir>/$1',
  '^expo/virtual/env$': '<rootDir>/tools/jest/env.js',
};

// Published as modules only, which the tests cannot load as they are.
const modules = ['@noble', 'uqr', 'jose', 'hono', '@hono'];

// Compiled as for the phone's own engine: as plain old functions, classes would run at half speed.
const engine = { name: 'metro', bundler: 'metro', platform: 'android', engine: 'hermes' };

module.exports = {
  // Only what hangs should fail by it: whole games take their time on a busy machine.
  testTimeout: 300_000,
  projects: [
    {
      displayName: 'rules',
      transform: { '\\.[jt]sx?$': ['babel-jest', { caller: engine }] },
      testMatch: ['<rootDir>/**/*.test.ts'],
      testPathIgnorePatterns: ['/node_modules/', '/e2e/'],
      testEnvironment: 'node',
      moduleNameMapper: {
        '\\.(webp|png|ogg|wav)$': '<rootDir>/tools/jest/file.js',
        ...alias,
      },
      setupFiles: ['<rootDir>/tools/jest/device.js'],
      transformIgnorePatterns: [`/node_modules/(?!(${modules.join('|')})/)`],
    },
    {
      displayName: 'screens',
      preset: 'jest-expo/android',
      testMatch: ['<rootDir>/**/*.test.tsx'],
      moduleNameMapper: alias,
      setupFiles: ['<rootDir>/tools/jest/device.js'],
      setupFilesAfterEnv: ['<rootDir>/tools/jest/patience.js'],
      transformIgnorePatterns: [
        `/node_modules/(?!(react-native|react-native-safe-area-context|@react-native|@react-native-community|expo|@expo|expo-.*|@expo-google-fonts|${modules.join('|')})/)`,
      ],
    },
  ],
};
