/*
 * Checks which text an action shows for each pairing of type and children, and that a press on
 * that text reaches the handler.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { PlatformAction } from './PlatformAction';

// An empty array must count as no children, so those rows fall back to the label "Save".
test.each([
  { type: 'button', children: undefined, shown: 'Save' },
  { type: 'button', children: [], shown: 'Save' },
  { type: 'button', children: 'Go on', shown: 'Go on' },
  { type: 'text', children: 'Go on', shown: 'Go on' },
  { type: 'custom', children: ['Go on', null], shown: 'Go on' },
  { type: undefined, children: undefined, shown: 'Save' },
  { type: undefined, children: [], shown: 'Save' },
  { type: undefined, children: 'Go on', shown: 'Go on' },
] as const)('an action of type $type around $children shows $shown and fires', ({ type, children, shown }) => {
  const onFireAction = jest.fn();
  render(
    <PlatformAction type={type} menuItem={{ label: 'Save' }} onFireAction={onFireAction}>
      {children}
    </PlatformAction>,
  );
  fireEvent.press(screen.getByText(shown));
  // One call without arguments: neither the press event nor the button's properties may leak into
  // onFireAction.
  expect(onFireAction.mock.calls).toEqual([[]]);
});
