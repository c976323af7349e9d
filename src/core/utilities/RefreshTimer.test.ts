/*
 * Runs `RefreshTimer` on Jest's fake clock, so that intervals pass at once and running timers can
 * be counted. `startTimer` starts a timer on a minimal store and returns a list in which the
 * store's flag and the refresh leave their entries in order.
 */
import { RefreshTimer } from './RefreshTimer';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function startTimer(refreshTimerInMillis?: number) {
  const events: string[] = [];
  const store = { isDestroyed: false, setRefreshTriggerByTimer: (flag: boolean) => events.push(`flag ${flag}`) };
  const timer = new RefreshTimer({ dialog: { view: { refreshTimerInMillis } } });
  // Has to be set before `start`, which does nothing without it.
  timer.onRefresh = () => events.push('refresh');
  timer.start(store);
  return { timer, store, events };
}

test('flags the store before each refresh, and skips a destroyed store', () => {
  const { store, events } = startTimer(1000);
  jest.advanceTimersByTime(2000);
  // The interval itself goes on; each tick returns early once the store is destroyed.
  store.isDestroyed = true;
  jest.advanceTimersByTime(2000);
  expect(events).toEqual(['flag true', 'refresh', 'flag true', 'refresh']);
});

test('an interval of months is no endless stream of reads', () => {
  // 90 days are 7,776,000,000 ms, more than the 2,147,483,647 that a timer can take. Unless
  // capped, the delay would overflow and fire almost without pause.
  const { events } = startTimer(90 * 24 * 60 * 60 * 1000);
  jest.advanceTimersByTime(60 * 1000);
  expect(events).toEqual([]);
});

test('a view without an interval is never refreshed', () => {
  startTimer();
  // The missing interval becomes 0, and `start` returns before it sets a timer.
  expect(jest.getTimerCount()).toBe(0);
});

test('one timer runs however often it is resumed, and none after its end', () => {
  const { timer } = startTimer(1000);
  timer.disposer = jest.fn();
  timer.pause();
  expect(jest.getTimerCount()).toBe(0);
  timer.pause(false);
  // Resuming goes through `start`, which clears the running interval first, so the count stays at
  // 1.
  timer.pause(false);
  expect(jest.getTimerCount()).toBe(1);
  timer.destroy();
  expect(jest.getTimerCount()).toBe(0);
  expect(timer.disposer).toHaveBeenCalledTimes(1);
});
