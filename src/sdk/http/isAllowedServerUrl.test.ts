/*
 * Checks each address in both modes: plain http is allowed for the local machine in production and
 * for other hosts only in development.
 */
import { isAllowedServerUrl } from './isAllowedServerUrl';

test.each([
  ['https://example.com:8443/dialogs', true, true],
  ['http://localhost:8080', true, true],
  ['http://127.0.0.1:8080/', true, true],
  ['http://[::1]:8080', true, true],
  ['http://192.168.1.4', false, true],
  ['http://localhost.example.com', false, true],
  ['http://127.0.0.1.example.com', false, true],
  ['http://localhost:80@example.com', false, false],
  ['ftp://localhost', false, false],
  ['example.com', false, false],
  ['https://', false, false],
])('%s in production: %s, in development: %s', (url, inProduction, inDevelopment) => {
  expect([isAllowedServerUrl(url, false), isAllowedServerUrl(url, true)]).toEqual([inProduction, inDevelopment]);
});
