/*
 * Runs short scripts of calls, taps and pauses against a drawer and checks whether its content can
 * be found once all movement has ended.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { Text } from 'react-native';
import { SlideDrawer, type SlideDrawerHandle } from '@/components/kit';

jest.useFakeTimers();

type Step = (drawer: SlideDrawerHandle) => void;
const toggle: Step = (drawer) => drawer.toggleDrawer();
const close: Step = (drawer) => drawer.closeDrawer();
const open: Step = (drawer) => drawer.closeDrawer(true);
const tap: Step = () => fireEvent.press(screen.getByText('Menu'));
/**
 * Outlasts the longest default slide, 800 ms, so the drawer is at rest afterwards.
 */
const wait = () => jest.advanceTimersByTime(1000);

// In the double toggle, the first call leaves `isShown.current` at false until its slide ends, so
// the second one opens again instead of closing.
test.each([
  { what: 'nothing', steps: [], isShown: false },
  { what: 'a double toggle', steps: [toggle, toggle], isShown: true },
  { what: 'two toggles with a rest between', steps: [toggle, wait, toggle], isShown: false },
  { what: 'a tap that the content does not handle', steps: [toggle, wait, tap], isShown: false },
  { what: 'closing while it slides in', steps: [toggle, close], isShown: false },
  { what: 'opening while it slides out', steps: [toggle, wait, toggle, open], isShown: true },
])('after $what, shown is $isShown', ({ steps, isShown }) => {
  const ref = createRef<SlideDrawerHandle>();
  render(
    <SlideDrawer ref={ref}>
      <Text>Menu</Text>
    </SlideDrawer>,
  );
  // The reference is read anew for each step, since a render replaces the handle.
  for (const step of [...steps, wait]) act(() => step(ref.current!));
  expect(screen.queryByText('Menu') !== null).toBe(isShown);
});
