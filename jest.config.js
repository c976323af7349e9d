const [othersThanNative, ...ignored] = require('jest-expo/jest-preset').transformIgnorePatterns;

const shared = {
  roots: ['<rootDir>/src', '<rootDir>/sample-server'],
  setupFilesAfterEnv: ['<rootDir>/jest.setup.js'],
  testEnvironment: '<rootDir>/test-support/Environment.js',
  // These come only as ES modules.
  transformIgnorePatterns: [othersThanNative.replace('(?!(', '(?!(three/|echarts/|zrender/|@wuba/|'), ...ignored],
  moduleNameMapper: {
    '^three$': '<rootDir>/node_modules/three/build/three.module.js',
    '^@/(.*)$': '<rootDir>/src/$1',
    '^@test/(.*)$': '<rootDir>/test-support/$1',
  },
};

module.exports = {
  // The first test of a file also pays for loading React Native, which takes seconds on a new or busy machine.
  testTimeout: 60_000,
  // A worker grows with each file.
  workerIdleMemoryLimit: '400MB',
  projects: [
    { ...shared, preset: 'jest-expo', displayName: 'iOS', testPathIgnorePatterns: ['\\.android\\.test\\.'] },
    {
      ...shared,
      preset: 'jest-expo/android',
      testMatch: ['**/AppRoot.test.tsx', '**/*.phones.test.ts?(x)', '**/*.android.test.ts?(x)'],
    },
  ],
};
