/*
 * Checks that a new subscriber replaces the old one, and that redirections pass through once
 * nobody subscribes.
 */
import '@test/app/strings';
import { Log, type Redirection } from '@/sdk';
import { onTransitionRegistry } from './onTransitionRegistry';

test('only the latest subscriber may take a redirection, until it unsubscribes', () => {
  // The second subscribe has another name and so logs a warning, which is kept out of the test
  // output.
  jest.spyOn(Log, 'warn').mockImplementation(() => {});
  const redirection = { id: 'r1' } as Redirection;
  const replaced = jest.fn();
  onTransitionRegistry.subscribe('list', replaced);
  onTransitionRegistry.subscribe('map', () => null);
  expect(onTransitionRegistry.notify(redirection)).toBeNull();

  onTransitionRegistry.unsubscribe();
  expect(onTransitionRegistry.notify(redirection)).toBe(redirection);
  expect(replaced).not.toHaveBeenCalled();
});
