/*
 * Plays presses against a fake clock, which moves `Date.now()` along with the timers, so that each
 * gap is exact. `presses` keeps the latest press between calls, and the tests depend on their
 * order: press, change, wait, press.
 */
import { openLayers } from '@/device/layers/openLayers';
import { presses } from './presses';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const wait = (millis: number) => jest.advanceTimersByTime(millis);
function setBackByHour() {
  jest.setSystemTime(Date.now() - 3_600_000);
}

test.each([
  { what: 'at once', later: 100, isStray: true },
  { what: 'after a look at it', later: 500, isStray: false },
  { what: 'beside it', later: 100, x: 30, isStray: false },
  { what: 'after "back"', later: 100, meanwhile: openLayers.closeTop, isStray: false },
  { what: 'after the clock was set back', later: 100, meanwhile: setBackByHour, isStray: false },
])('on what a slow device has uncovered a press $what is stray: $isStray', ({ later, x = 10, meanwhile, isStray }) => {
  // The change comes at 1000 ms and counts from there: a press at 1100 is 100 ms after it and
  // stray, one at 1500 is past the limit of 400. At x = 30 it lies 20 points away, and a finger's
  // reach is 10.
  presses.begin(10, 10, 'finger');
  wait(1000);
  presses.noteWindowChange();
  meanwhile?.();
  wait(later);
  expect(presses.begin(x, 10, 'finger')).toBe(isStray);
});

test.each([
  { what: 'that press itself', later: 100, isStray: true },
  { what: 'a screen reader or a key, without another one', later: 3000, isStray: false },
])('after a second press on what has just come, $what is stray: $isStray', ({ later, isStray }) => {
  // The module still holds the last press of the test before.
  presses.interrupt();
  presses.begin(10, 10, 'finger');
  wait(1000);
  const shownAt = Date.now();
  wait(100);
  presses.begin(10, 10, 'finger');
  wait(later);
  // The first press began before the thing was shown and the second 100 ms after, which is under
  // 400. After 3000 ms that press is too old to say anything.
  expect(presses.isMeantForFormer(shownAt)).toBe(isStray);
});

test('no press is stray on what had come before the clock was set back', () => {
  const shownAt = Date.now();
  setBackByHour();
  presses.begin(10, 10, 'finger');
  // Without the look at the clock, the press would seem to have begun before the thing came, and
  // `unasked` would make it stray.
  expect(presses.isMeantForFormer(shownAt, true)).toBe(false);
});
