/*
 * Checks when Navigator tells its listeners of a move, where MemoryHistory stops, and how paths
 * are read back into their parts.
 */
import { MemoryHistory } from './MemoryHistory';
import { Navigator, type NavigationEvent } from './Navigator';
import { paramsOf, pathTo } from './paths';

test('a listener hears each move once, while the path is still the one being left', () => {
  const navigator = new Navigator(new MemoryHistory('/first'));
  const heard: unknown[] = [];
  const listener = (event: NavigationEvent) => heard.push([navigator.match.params.route, event]);
  navigator.addNavigationListener(listener);
  // Listeners are kept in a set, so adding the same one again must not make it hear a move twice.
  navigator.addNavigationListener(listener);

  navigator.push('/second', { newDialogId: '2' });
  navigator.replace('/third', { dialogId: '2' });
  navigator.goBack();

  expect(heard).toEqual([
    ['first', { type: 'EVENT_FORWARD', newDialogId: '2' }],
    ['second', { type: 'EVENT_REPLACE', dialogId: '2' }],
    ['third', { type: 'EVENT_BACK' }],
  ]);
  expect(navigator.location.pathname).toBe('/first');
});

test('the history drops what lay ahead of a push, and ends at its first entry', () => {
  const history = new MemoryHistory('/first');
  history.push('/dropped');
  history.goBack();
  history.push('/second');
  // The push cut off "/dropped" and left two entries, so index 1 + 1 is clamped back to 1. Below,
  // 1 - 5 is clamped to 0.
  history.go(1);
  expect(history.location.pathname).toBe('/second');
  history.go(-5);
  expect(history.location.pathname).toBe('/first');
});

// Slashes and percent signs in ids survive the round trip, further segments are ignored, and a
// stray "%" is kept as it stands instead of failing.
test.each([
  [pathTo('Dialog', 'a/b', '100%'), { route: 'Dialog', workbenchId: 'a/b', dialogId: '100%' }],
  ['/Dialog/w/d/more', { route: 'Dialog', workbenchId: 'w', dialogId: 'd' }],
  ['/Workbench/50%', { route: 'Workbench', workbenchId: '50%' }],
])('reads the path %s', (path, params) => {
  expect(paramsOf(path)).toEqual(params);
});
