/*
 * Tests `leaving` without a real change of the app's state. The spy on `addEventListener` holds
 * the listener that `watch` has registered, and each test calls it with the states a phone would
 * report, then reads the notes back.
 */
import { AppState, type AppStateStatus } from 'react-native';
import { leaving } from '.';
import type { UnsavedWork } from './types';

const listen = jest.spyOn(AppState, 'addEventListener');

const isNever = async () => false;
const work = { user: 'ann', text: 'Note: Tight' };

interface Way {
  what: string;
  states: AppStateStatus[];
  unsaved?: UnsavedWork;
  isSaved?: boolean;
  noted: string | null;
}

test.each<Way>([
  { what: 'behind the camera', states: ['inactive', 'background'], unsaved: work, noted: work.text },
  { what: 'after the last save has arrived', states: ['background'], unsaved: work, isSaved: true, noted: null },
  { what: 'with everything saved', states: ['background'], noted: null },
  { what: 'after the user has come back', states: ['background', 'active'], unsaved: work, noted: null },
])('an app that is ended $what leaves its user $noted', async ({ states, unsaved, isSaved = false, noted }) => {
  const stop = leaving.watch(
    () => unsaved,
    async () => isSaved,
  );
  // The last call belongs to the `watch` just above, so its listener alone hears the states, in
  // the order of the row.
  for (const state of states) listen.mock.lastCall![1](state);
  expect(await leaving.recall('ben')).toBeNull();
  expect(await leaving.recall('ann')).toBe(noted);
  stop();
  // Storage outlives a row, so the note is cleared for the next one.
  await leaving.forget('ann');
  expect(await leaving.recall('ann')).toBeNull();
});

test('a start takes no note that has not been read yet', async () => {
  const end = leaving.watch(() => work, isNever);
  listen.mock.lastCall![1]('background');
  end();
  // From here on `lastCall` is the listener of this second `watch`.
  const stop = leaving.watch(() => undefined, isNever);
  for (const state of ['active', 'background', 'active'] as const) listen.mock.lastCall![1](state);
  expect(await leaving.recall('ann')).toBe(work.text);
  stop();
});

test('what has ended with its session in the background outlasts the return', async () => {
  const stop = leaving.watch(() => work, isNever);
  listen.mock.lastCall![1]('background');
  // A recall waits for the steps queued before it, so the return comes after them.
  await leaving.recall('ann');
  listen.mock.lastCall![1]('active');
  expect(await leaving.recall('ann')).toBe(work.text);
  stop();
  await leaving.forget('ann');
});
