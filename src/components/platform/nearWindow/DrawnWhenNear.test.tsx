/*
 * Tests that a long column draws its far children late, and what makes it draw or drop them.
 * Layout is faked: every View reports the same place object, so changing that object moves or
 * resizes the whole page at once. The columns have more than the 64 children up to which
 * DrawnWhenNear draws everything, and CanDrawLater must be true around them.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useLayoutEffect } from 'react';
import { Text, View } from 'react-native';
import { pause } from '@/device/basics';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { TextNode } from '@/quarl/nodes/TextNode';
import { WhenNode } from '@/quarl/nodes/WhenNode';
import { DrawnWhenNear } from './DrawnWhenNear';
import { CanDrawLater, nearWindow } from './nearWindow';

test('however many long columns a document has, a phone draws only so much ahead of the user', async () => {
  const place = { top: 0, width: 400, height: 800 };
  Object.assign(View.prototype, { getBoundingClientRect: () => place });
  // Each WhenNode shows a single text, so counting those texts counts the parts drawn, out of 160
  // in both columns.
  jest.spyOn(WhenNode.prototype, 'render').mockReturnValue(<Text>Part</Text>);
  const texts = Array.from({ length: 99 }, (_, index) => <TextNode key={index} />);
  const column = Array.from({ length: 80 }, (_, index) => <WhenNode key={index}>{texts}</WhenNode>);

  render(
    <CanDrawLater value>
      <DrawnWhenNear>{column}</DrawnWhenNear>
      <DrawnWhenNear>{column}</DrawnWhenNear>
    </CanDrawLater>,
  );
  const countParts = () => screen.getAllByText('Part').length;
  await waitFor(() => expect(countParts()).toBeGreaterThanOrEqual(50), { timeout: 20_000 });
  // Drawing ahead goes on by itself, so the upper limit means something only after a pause in
  // which more parts could have come.
  await act(() => pause(500));
  expect(countParts()).toBeLessThan(60);
});

test('a field that turning the device moves away stays while its signature pad is open', () => {
  const place = { top: 0, width: 400, height: 800 };
  Object.assign(View.prototype, { getBoundingClientRect: () => place });
  const fields = Array.from({ length: 99 }, (_, index) => <Text key={index}>Field {index}</Text>);
  render(
    <CanDrawLater value>
      <DrawnWhenNear>{fields}</DrawnWhenNear>
    </CanDrawLater>,
  );
  // take returns the function that gives the hold back. Until that is called, a check must not
  // drop the fields, however far off they are.
  const closePad = layoutHold.take();
  place.top = -20_000;
  act(nearWindow.check);
  expect(screen.getByText('Field 0')).toBeOnTheScreen();

  closePad();
  act(nearWindow.check);
  expect(screen.queryByText('Field 0')).not.toBeOnTheScreen();
});

test('a part that takes the column away from the window, and gives it back when it goes, leaves the page alive', () => {
  const place = { top: 0, width: 400, height: 800 };
  Object.assign(View.prototype, { getBoundingClientRect: () => place });
  function Card() {
    // Drawing the card moves the column far away, and dropping it moves the column back. Following
    // both blindly would draw and drop it without end.
    useLayoutEffect(() => {
      place.top = -20_000;
      return () => void (place.top = 0);
    }, []);
    return <Text>Card</Text>;
  }
  const fields = Array.from({ length: 99 }, (_, index) => <Text key={index}>Field {index}</Text>);
  render(
    <CanDrawLater value>
      <DrawnWhenNear>{[<Card key="card" />, ...fields]}</DrawnWhenNear>
    </CanDrawLater>,
  );
  expect(screen.getByText('Card')).toBeOnTheScreen();
});

test('what moves into the window when a part above it closes is drawn without a scroll', () => {
  const place = { top: 0, width: 400, height: 800 };
  Object.assign(View.prototype, { getBoundingClientRect: () => place });
  const fields = Array.from({ length: 99 }, (_, index) => <Text key={index}>Field {index}</Text>);
  render(
    <CanDrawLater value>
      <DrawnWhenNear>{fields}</DrawnWhenNear>
    </CanDrawLater>,
  );
  // Shows that the field was really waiting, or the last expectation would prove nothing.
  expect(screen.queryByText('Field 20')).not.toBeOnTheScreen();
  // Lower fields leave room for more of them in the window. The layout event alone has to bring
  // those in, as no check is called here.
  place.height = 8;
  fireEvent(screen.getByText('Field 0'), 'layout', { nativeEvent: { layout: place } });
  expect(screen.getByText('Field 20')).toBeOnTheScreen();
});
