import { autorun } from 'mobx';
import { constants } from '@/core/constants';
import { FollowUpState } from './FollowUp';
import { resetDevice, startStores } from '@test/app/storesOnDevice';

const { APPLICATION_UI_ID, NOTIFICATION_ACTION } = constants.ui;

beforeEach(resetDevice);

test('a reader wakes for its own value and its members, and for nothing else', async () => {
  const { uiStore } = await startStores();
  const holder = () => uiStore.getValueForUIObject<{ status: string }>('page', 'busy');
  const seen: unknown[] = [];
  const stop = autorun(() => seen.push(holder()?.status));

  uiStore.setValueForUIObject('page', 'title', 'Orders');
  uiStore.setValueForUIObject('other', 'busy', { status: 'elsewhere' });
  uiStore.addErrorForUIObject('page', { title: 'Failed' });
  uiStore.setValueForUIObject('page', 'busy', { status: 'loading' });
  uiStore.asTransaction(() => (holder()!.status = 'opening'));
  uiStore.removeValueForUIObject('page', 'title');
  uiStore.clearValuesForUIObject('pag');
  uiStore.clearValuesForUIObject('page');
  stop();

  expect(seen).toEqual([undefined, 'loading', 'opening', undefined]);
  expect(uiStore.getErrorsForUIObject('page')).toEqual([{ title: 'Failed' }]);
});

test('only persisted plain values outlast a restart', async () => {
  const { uiStore } = await startStores();
  const circle: Record<string, unknown> = {};
  circle.self = circle;
  uiStore.setValueForUIObject('page', 'circle', circle);
  uiStore.setValueForUIObject('page', 'kept', { a: 1 });
  uiStore.setValueForUIObject('page', 'transient', 1);
  uiStore.setValueForUIObject('page', 'transient', 2, false);
  uiStore.setValueForUIObject('page', 'removed', 3);
  uiStore.removeValueForUIObject('page', 'removed');

  const restarted = (await startStores()).uiStore;
  const values = ['circle', 'kept', 'transient', 'removed'].map((key) => restarted.getValueForUIObject('page', key));
  expect(values).toEqual([undefined, { a: 1 }, undefined, undefined]);
});

test.each([
  { state: FollowUpState.PENDING, left: FollowUpState.PENDING },
  { state: FollowUpState.RUNNING, left: undefined },
])('clearAll leaves $left of a notification in state $state, and nothing else', async ({ state, left }) => {
  const { uiStore } = await startStores();
  uiStore.setValueForUIObject(APPLICATION_UI_ID, NOTIFICATION_ACTION, state);
  uiStore.setValueForUIObject('page', 'count', 3);
  uiStore.addErrorForUIObject('page', { title: 'Failed' });
  uiStore.clearAll();

  expect(uiStore.getValueForUIObject(APPLICATION_UI_ID, NOTIFICATION_ACTION)).toBe(left);
  expect(uiStore.getValueForUIObject('page', 'count')).toBeUndefined();
  expect(uiStore.getErrorsForUIObject('page')).toEqual([]);
});
