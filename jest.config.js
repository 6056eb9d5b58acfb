const alias = {
  '^@/(.*)$': '<rootDir>/$1',
  '^expo/virtual/env$': '<rootDir>/tools/jest/env.js',
};

// Packages that are compiled like the project's own code: the tests cannot load ES modules, and
// some of these packages contain nothing else.
const modules = ['@noble', 'uqr', 'jose', 'hono', '@hono'];

// Compiles as for Hermes, the engine that runs the app on phones. Without `engine`, classes would
// become functions, which run at half the speed.
const caller = { name: 'metro', bundler: 'metro', platform: 'android', engine: 'hermes' };
const transform = { '\\.[jt]sx?$': ['babel-jest', { caller }] };

module.exports = {
  // Long enough that only a test that hangs runs out of time: whole games take long on a busy
  // machine.
  testTimeout: 300_000,
  projects: [
    {
      displayName: 'rules',
      transform,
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
      transform,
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
