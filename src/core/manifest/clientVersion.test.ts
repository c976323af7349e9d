/*
 * Checks that the pre-release mark is dropped, and that build and timestamp are added only when
 * both are given and the build isn't '0'.
 */
import { clientVersion } from './clientVersion';

jest.mock('./packageManifest', () => ({ packageManifest: { version: '2.3.4-beta.1' } }));

test.each([
  { build: '57', timestamp: '2024-04-03 14:05', text: '2.3.4-57 (2024-04-03 14:05)' },
  { build: '0', timestamp: '2024-04-03 14:05', text: '2.3.4' },
  { build: '57', timestamp: '', text: '2.3.4' },
])('build $build of "$timestamp" reads $text', ({ build, timestamp, text }) => {
  // The variables are read on each call, so setting them after the import still takes effect.
  Object.assign(process.env, { EXPO_PUBLIC_BUILD_NUMBER: build, EXPO_PUBLIC_BUILD_TIMESTAMP: timestamp });
  expect(clientVersion.getWithBuildSuffix()).toBe(text);
});
