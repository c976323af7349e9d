/*
 * Shows that upper and lower case count and that `joroNative` overrules `ruk`.
 */
import { editionOf } from './editionOf';

test.each([
  ['com.example.ruk', 'ruk'],
  ['com.ruk.joroNative', 'vek'],
  ['com.example.RUK', 'vek'],
])('the application %s is of the edition %s', (applicationId, edition) => {
  expect(editionOf(applicationId)).toBe(edition);
});
