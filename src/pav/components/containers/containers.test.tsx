/*
 * Checks the panels, modal, expander, bars and view finder by what can be seen, found and pressed.
 * The tables give the props of a case along with the expected result, and the props are spread
 * last so that they can replace the test's own. Resizing goes through `setWindow`, and animations
 * advance only with the controlled clock.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ElementType, JSX } from 'react';
import { Keyboard, Text } from 'react-native';
import { setWindow } from '@test/drawing/setWindow';
import { shownTexts } from '@test/drawing/shownTexts';
import { controlClock } from '@test/time/controlClock';
import { PavCoverPanel, PavExpander, PavIconPanel, PavModal, PavSidebar, PavTopbar } from '..';
import { getPavCameraViewFinderStyles } from './PavCameraViewFinder';

const pass = controlClock();

/** Presses every button, and gives their names with what each has told. */
function pressAll(draw: (tell: (name: string) => () => void) => JSX.Element) {
  // Holds the last name told and is not reset between presses, so a button that tells nothing
  // would show the name of the one before it.
  let told = '';
  render(draw((name) => () => (told = name)));
  return screen.queryAllByRole('button').map((button) => {
    fireEvent.press(button);
    // Icon buttons are named by their label, text buttons by the text they draw, which is why "Ok"
    // appears as "OK".
    return `${button.props.accessibilityLabel ?? button.findByType(Text).props.children}: ${told}`;
  });
}

// The last case has its buttons mounted, but a closed modal is out of reach, so the query by role
// finds none.
test.each([
  [{}, ['close: cancel', 'OK: submit']],
  [{ showCancelButton: false }, ['arrow left: submit']],
  [{ showHeader: false }, []],
  [{ isScreenWide: true, cancelText: 'Leave' }, ['LEAVE: cancel', 'OK: submit']],
  [{ isScreenWide: true, showCancelButton: false }, ['OK: submit']],
  [{ isScreenWide: true, showActions: false }, []],
  [{ isOpen: false }, []],
])('the buttons of a modal with %j', (props, buttons) => {
  expect(
    pressAll((tell) => <PavModal isOpen onCancel={tell('cancel')} onSubmit={tell('submit')} {...props} />),
  ).toEqual(buttons);
});

// The back button takes the place of the menu button, and a search hides both.
test.each([
  [{ showMenuButton: true }, ['hamburger: menu']],
  [{ showMenuButton: true, showBackButton: true }, ['arrow left: back']],
  [{ showMenuButton: true, showBackButton: true, isSearching: true }, []],
])('the buttons of a top bar with %j', (props, buttons) => {
  expect(pressAll((tell) => <PavTopbar onMenuPress={tell('menu')} onBackPress={tell('back')} {...props} />)).toEqual(
    buttons,
  );
});

// The window changes after the modal has been drawn, so this also shows that it renders again by
// itself. At 1024 the limit is 0.9 × 1024 = 921.6; at 250 the least width drops from 280 to 0.9 ×
// 250 = 225.
test.each([
  [1024, { minWidth: 280, maxWidth: 921.6 }],
  [600, { minWidth: 280, maxWidth: 768 }],
  [250, { minWidth: 225, maxWidth: 768 }],
])('a wide modal follows a window that becomes %d wide', (width, limits) => {
  render(<PavModal isOpen isScreenWide titleText="Report" />);
  setWindow(width, 800);
  expect(screen.getByLabelText('Report')).toHaveStyle(limits);
});

test('a modal takes the keyboard along when it closes, and only then', () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  render(<PavModal />);
  // Steps from closed to closed, closed to open and open to open, none of which may touch the
  // keyboard. The render after the loop closes it through the default of `isOpen`.
  for (const isOpen of [false, true, true]) screen.rerender(<PavModal isOpen={isOpen} />);
  expect(dismiss).not.toHaveBeenCalled();
  screen.rerender(<PavModal />);
  expect(dismiss).toHaveBeenCalledTimes(1);
});

test.each([
  ['cover panel', PavCoverPanel, false],
  ['sidebar', PavSidebar, false],
  ['modal', PavModal, false],
  ['icon panel', PavIconPanel, true],
])('a closed %s stays mounted', (_name, Panel: ElementType, isInUse) => {
  const onPress = jest.fn();
  render(
    <Panel>
      <Text onPress={onPress}>Inside</Text>
    </Panel>,
  );
  // The query includes hidden elements, so it fails if a closed panel has dropped its children.
  // The press and the plain query that follow then show whether they are within reach, which holds
  // for the icon panel alone.
  fireEvent.press(screen.getByText('Inside', { includeHiddenElements: true }));
  expect([!!screen.queryByText('Inside'), onPress.mock.calls.length > 0]).toEqual([isInUse, isInUse]);
});

test.each([
  [PavCoverPanel, { marginLeft: -300 }, { marginLeft: 0 }],
  [PavIconPanel, { width: 56 }, { width: 256 }],
])('a panel is in its place at mount, and starts each run from its far end (%#)', async (Panel, closed, open) => {
  // The style asks for 9 for both animated properties, so the expected values also prove that the
  // animation outranks the caller's style.
  const panel = (isOpen: boolean) => (
    <Panel testID="panel" isOpen={isOpen} panelWidth={300} style={{ marginLeft: 9, width: 9 }} />
  );
  const root = () => screen.getByTestId('panel', { includeHiddenElements: true });
  render(panel(false));
  expect(root()).toHaveStyle(closed);
  screen.rerender(panel(true));
  await pass(100);
  expect(root()).not.toHaveStyle(closed);
  expect(root()).not.toHaveStyle(open);
  // Turned round after 100 ms, the panel does not go back from where it is: it stands fully open
  // at once, and runs to its closed place from there.
  screen.rerender(panel(false));
  expect(root()).toHaveStyle(open);
  await pass(300);
  expect(root()).toHaveStyle(closed);
});

test('a tap beside an open sidebar asks to close it', () => {
  const onIsOpenChange = jest.fn();
  render(<PavSidebar isOpen onIsOpenChange={onIsOpenChange} />);
  fireEvent.press(screen.getByLabelText('close'));
  // Compares whole calls, so a second call or a further argument would fail too.
  expect(onIsOpenChange.mock.calls).toEqual([[false]]);
});

// The texts are read after the press. `isOpen` has not changed by then, so an open section still
// shows "Inside" although it has asked to close.
test.each([
  [{}, ['More'], [true]],
  [{ isOpen: true }, ['More', 'Inside'], [false]],
  [{ isDisabled: true }, ['More'], []],
])('an expander with %j shows %j and asks for %j', (props, texts, wishes) => {
  const asked: boolean[] = [];
  render(
    <PavExpander headerText="More" onIsOpenChange={(isOpen) => asked.push(isOpen)} {...props}>
      <Text>Inside</Text>
    </PavExpander>,
  );
  fireEvent.press(screen.getByText('More'));
  expect([shownTexts(), asked]).toEqual([texts, wishes]);
});

// Both sizes follow the shorter side, 400 in each case: 0.7 × 400 = 280 upright, 0.8 × 400 = 320
// lying, and 0.6 × 400 = 240 for both heights.
test.each([
  [400, 800, { width: 280, height: 240 }],
  [800, 400, { width: 320, height: 240 }],
])('the frame of a view finder in a window of %d by %d', (width, height, frame) => {
  setWindow(width, height);
  expect(getPavCameraViewFinderStyles().frame).toMatchObject(frame);
});
