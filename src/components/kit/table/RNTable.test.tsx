/*
 * Checks when the table mounts the rows it measures ahead: until a width is known, and again once
 * the window has changed.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, Text } from 'react-native';
import { RNTable } from './RNTable';

test.each([
  { what: 'the device is turned', change: { width: 320 } },
  { what: 'the user chooses a larger font', change: { fontScale: 3 } },
])('far labels are measured once, and again when $what', ({ change }) => {
  const rows = [[<Text key="label">Near</Text>, <Text key="value">1</Text>]];
  const measuredAhead = [[<Text key="label">Far</Text>]];
  const isMeasuringFar = () => screen.queryByText('Far', { includeHiddenElements: true }) !== null;
  render(<RNTable rows={rows} measuredAhead={measuredAhead} />);
  // A width of 40 is kept as 41, which ends the measuring and unmounts the far rows.
  fireEvent(screen.getByText('Near'), 'layout', { nativeEvent: { layout: { width: 40 } } });
  expect(isMeasuringFar()).toBe(false);
  const window = Dimensions.get('window');
  act(() => Dimensions.set({ window: { ...window, ...change } }));
  expect(isMeasuringFar()).toBe(true);
  // `Dimensions` is shared by the cases, so the former window is put back.
  act(() => Dimensions.set({ window }));
});
