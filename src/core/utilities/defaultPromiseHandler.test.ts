/*
 * Checks that the handler returns a resolved value and turns a rejection into undefined, with a
 * log entry.
 */
import { Log } from '@/sdk';
import { defaultPromiseHandler } from './defaultPromiseHandler';

test('passes a value on, and logs a failure instead of passing it on', async () => {
  const logged = jest.spyOn(Log, 'error').mockImplementation(() => {});
  const error = new Error('No connection');

  expect(await defaultPromiseHandler(Promise.resolve(7))).toBe(7);
  // A rejection without a reason returns before the logging, so the calls counted below stem from
  // `error` alone.
  expect(await defaultPromiseHandler(Promise.reject())).toBeUndefined();
  expect(await defaultPromiseHandler(Promise.reject(error))).toBeUndefined();
  expect(logged.mock.calls.flat()).toEqual([
    'defaultPromiseHandler::Caught unhandled error:',
    error.message,
    error.stack,
  ]);
});
