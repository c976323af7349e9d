/*
 * Checks which texts a busy status ends up with, and when two statuses count as different.
 */
import { SdkBusyStatus } from './SdkBusyStatus';

const earlier = new SdkBusyStatus('7', { loadingText: 'Opening', detailText: '3 of 5' });
const menu = { label: 'Save' };

// The cases go down the order of precedence: own text, menu label, previous status, default. The
// detail text is not inherited: `earlier` has "3 of 5", yet the new status says "Please wait".
test.each([
  { texts: { loadingText: 'Sending', menu }, previous: earlier, loadingText: 'Sending' },
  { texts: { menu }, previous: earlier, loadingText: 'Performing: Save' },
  { texts: {}, previous: earlier, loadingText: 'Opening' },
  { texts: {}, previous: null, loadingText: 'Loading...' },
])('shows "$loadingText"', ({ texts, previous, loadingText }) => {
  expect(new SdkBusyStatus('7', texts, previous)).toMatchObject({ loadingText, detailText: 'Please wait' });
});

test('statuses differ by their texts alone', () => {
  // The dialog ids differ, but "Opening" is inherited and the detail is the same.
  expect(new SdkBusyStatus('8', { detailText: '3 of 5' }, earlier).differsFrom(earlier)).toBe(false);
  expect(new SdkBusyStatus('7', { detailText: '4 of 5' }, earlier).differsFrom(earlier)).toBe(true);
  expect(earlier.differsFrom(undefined)).toBe(true);
});
