/*
 * Drives the tabbed form by presses, swipes and layout events, and checks which tab is selected
 * and what its page keeps. Scroll and layout events are fired by hand with their sizes, as no real
 * layout takes place here.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, StyleSheet, Text, TextInput } from 'react-native';
import { TabsFormLayout } from './TabsFormLayout';

const tabs = [
  { title: 'A', childElement: <TextInput aria-label="Note" /> },
  { title: 'B', childElement: <Text>Second</Text> },
];
const choose = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));

test('a page is drawn when its tab is first chosen, and stays as it was left', () => {
  const onChangeTab = jest.fn();
  render(<TabsFormLayout labeledFormElements={tabs} onChangeTab={onChangeTab} />);
  expect(screen.queryByText('Second', { includeHiddenElements: true })).toBeNull();
  fireEvent.changeText(screen.getByLabelText('Note'), 'Leaks');

  choose('B');
  expect(onChangeTab.mock.calls).toEqual([[{ i: 1 }]]);
  screen.getByText('Second');
  // The note is hidden now, not gone: this query passes over hidden elements.
  expect(screen.queryByLabelText('Note')).toBeNull();

  choose('A');
  // The input has no `value` from outside, so its text would be lost if the page had been
  // unmounted.
  screen.getByDisplayValue('Leaks');
});

test.each([
  { event: 'momentumScrollEnd', x: 400, name: 'B' },
  { event: 'scrollEndDrag', x: 400, name: 'B' },
  { event: 'scrollEndDrag', x: 300, name: 'A' },
])('a swipe that has come to $x of 400 points with a $event chooses $name', ({ event, x, name }) => {
  render(<TabsFormLayout labeledFormElements={tabs} />);
  // At 400 of 400 the second page is fully in view; at 300 the scroll is still between two pages,
  // and the tab must not change yet.
  const nativeEvent = { contentOffset: { x }, layoutMeasurement: { width: 400 } };
  // `fireEvent` climbs from the note to the nearest ancestor that handles the event.
  fireEvent(screen.getByLabelText('Note'), event, { nativeEvent });
  screen.getByRole('tab', { name, selected: true });
});

test.each([
  { activeIndex: 1, name: 'B' },
  { activeIndex: 7, name: 'A' },
])('the remembered tab $activeIndex opens $name', ({ activeIndex, name }) => {
  // There is no tab 7, so the first one opens.
  render(<TabsFormLayout labeledFormElements={tabs} activeIndex={activeIndex} />);
  screen.getByRole('tab', { name, selected: true });
});

test('however long the titles are, a third tab shows its edge', () => {
  render(<TabsFormLayout labeledFormElements={[...tabs, { title: 'C', childElement: <Text>Third</Text> }]} />);
  fireEvent(screen.UNSAFE_getAllByType(ScrollView)[0]!, 'layout', { nativeEvent: { layout: { width: 360 } } });
  const { maxWidth } = StyleSheet.flatten(screen.getByRole('tab', { name: 'A' }).props.style);
  // 360 / 2.2 is about 163.6, so two tabs take at most some 327 points and over 20 are left for
  // the third.
  expect(maxWidth * 2).toBeLessThan(340);
});
