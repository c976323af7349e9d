/*
 * Plays runs of the app by handing app states to the listener that guardUnsavedWork registers, and
 * then looks at what lostWork keeps for the user. Notes outlast a run, so each test that leaves
 * one has to forget it, or the next would find it.
 */
import { AppState, type AppStateStatus } from 'react-native';
import { type DetailsDialogStore, pageController, rootStore } from '@/core/zucore';
import { userKeyOf } from '@/core/stores/session/userKeyOf';
import { alert } from '@/device/alert';
import { lostWork } from '@/quarl/controllers/pageController/lostWork';
import { Brisvane } from '@/sdk';
import { openDialog } from '@test/app/openDialog';
import { resetDevice } from '@test/app/storesOnDevice';
import { meter } from '@test/fixtures/meterDialogs';
import { settle } from '@test/time/settle';
import { guardUnsavedWork } from './guardUnsavedWork';

afterAll(resetDevice);

const listen = jest.spyOn(AppState, 'addEventListener');
/**
 * No question appears. A test answers by pressing a button of the recorded call.
 */
const show = jest.spyOn(alert, 'show').mockResolvedValue();

/** One run of the app, as the system tells of it. */
function start() {
  const stop = guardUnsavedWork();
  // Has to be read right after the guard has started, since a later subscription would take the
  // place of the last call.
  const tell = listen.mock.lastCall![1];
  // The states follow one another without a pause, so a return may come while the work begun in
  // the background is still going on.
  const goTo = async (...states: AppStateStatus[]) => {
    for (const state of states) tell(state);
    await settle();
  };
  return { stop, goTo };
}

async function edit(note?: string) {
  const opened = await openDialog<DetailsDialogStore>(meter({ mode: 'WRITE' }));
  await opened.store.readRecord();
  if (note) opened.store.setPropertyValue('note', note);
  // Taken while there is a session, because a test may end it before it looks for the note.
  return { ...opened, user: userKeyOf(rootStore.sessionStore.session!) };
}

type Opened = Awaited<ReturnType<typeof edit>>;

const save = ({ page }: Opened) => pageController.performAction({ ...page, actionId: '#save' });
/**
 * The refresh is bound to fail, and that is how the app learns that its session has ended.
 */
const expire = async ({ server, store }: Opened) => {
  server.expireSessions();
  await Brisvane.refreshSession(store.dialog.tenantId, store.dialog.sessionId).catch(() => {});
};
interface Way {
  what: string;
  note?: string;
  before?: AppStateStatus[];
  meanwhile?: (opened: Opened) => Promise<unknown>;
  after?: AppStateStatus[];
  isNoted: boolean;
}

// With "Leaks" entered, going to the background leaves a note. A save that arrives or a plain
// return takes it back, but a return after the session has ended does not, as the entries went
// with it.
test.each<Way>([
  { what: 'behind the camera', note: 'Leaks', isNoted: true },
  { what: 'after the last save has arrived', note: 'Leaks', meanwhile: save, isNoted: false },
  { what: 'with everything saved', isNoted: false },
  { what: 'after the user has come back', note: 'Leaks', after: ['active'], isNoted: false },
  { what: 'after its session, and the return', note: 'Leaks', meanwhile: expire, after: ['active'], isNoted: true },
])('an app that is ended $what leaves its user a note: $isNoted', async ({ note, meanwhile, after = [], isNoted }) => {
  const opened = await edit(note);
  const { stop, goTo } = start();
  await goTo('inactive', 'background');
  await meanwhile?.(opened);
  await settle();
  await goTo(...after);
  stop();
  // The note belongs under the key from userKeyOf, not under the bare name.
  expect(await lostWork.recall('ben')).toBeNull();
  expect(await lostWork.recall(opened.user)).toEqual(isNoted ? expect.stringMatching(/\nNote: Leaks$/) : null);
  await lostWork.forget(opened.user);
});

test('a note that has not been answered comes again at the next start, until it is', async () => {
  const { user } = await edit();
  await lostWork.add(user, 'Note: Tight');
  for (const isAnswered of [false, true]) {
    const { stop, goTo } = start();
    await goTo('active', 'background', 'active');
    expect(show.mock.lastCall![1]).toMatch(/Note: Tight$/);
    // Only the last button settles the note. The first run leaves it unpressed, so the second has
    // to ask again.
    if (isAnswered) show.mock.lastCall![2]!.at(-1)!.onPress!();
    stop();
    // Otherwise the second run could pass on the question of the first.
    show.mockClear();
  }
  expect(await lostWork.recall(user)).toBeNull();
});

test('what an ended session has taken along outlasts a save that is still on its way', async () => {
  const opened = await edit('Leaks');
  const { stop, goTo } = start();
  // Holds the save at the server until the session has ended and the user is back, so its late
  // success meets a note already written.
  const release = opened.server.faults.hold('PUT record');
  const saving = save(opened);
  await settle();
  await expire(opened);
  await goTo('background', 'active');
  release();
  await saving;
  stop();
  expect(await lostWork.recall(opened.user)).toMatch(/\nNote: Leaks$/);
  await lostWork.forget(opened.user);
});

test('a note that has not been answered outlasts the way to the camera and back', async () => {
  const { user, store } = await edit();
  await lostWork.add(user, 'Note: Tight');
  const { stop, goTo } = start();
  store.setPropertyValue('note', 'Leaks');
  await goTo('background', 'active');
  // The return takes back only what this run had added, "Leaks", and leaves the older note as it
  // was.
  expect(await lostWork.recall(user)).toBe('Note: Tight');
  await goTo('background');
  stop();
  // Ended in the background, the app leaves both, the older one first.
  expect(await lostWork.recall(user)).toMatch(/^Note: Tight[^]*\nNote: Leaks$/);
  await lostWork.forget(user);
});
