/*
 * Holds the kit's controls to the rules they share: how they take presses, name their parts for
 * tests, rank their styles, keep state beside an owner's value and turn icon names into glyphs.
 * The controls are drawn for real and found by role and accessible name, so a control that loses
 * either fails here too. The tests share no state.
 */
import { fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { Button, Icon, MenuItem, Switch, TextLabel } from '@/components/kit';
import type { PressProps } from '@/components/kit/contract';
import { resolveIconName } from '@/components/kit/images/resolveIconName';

type Props = PressProps & { disabled?: boolean };

test.each([
  { name: 'Save', role: 'button', Control: (props: Props) => <Button text="Save" iconName="check" {...props} /> },
  { name: 'Back', role: 'button', Control: (props: Props) => <Button iconName="chevron-left" {...props} /> },
  { name: 'Settings', role: 'button', Control: (props: Props) => <Icon name="settings" {...props} /> },
  { name: 'Open', role: 'menuitem', Control: (props: Props) => <MenuItem text="Open" {...props} /> },
  { name: 'More', role: 'button', Control: (props: Props) => <TextLabel {...props}>More</TextLabel> },
])('the $role "$name" answers presses until it is disabled', async ({ name, role, Control }) => {
  const onPress = jest.fn();
  render(<Control onPress={onPress} />);
  const control = screen.getByRole(role, { name });
  await userEvent.press(control);
  // The same control is pressed once enabled and once disabled, so a count of 1 proves both that
  // the first press arrived and that the second did not.
  screen.rerender(<Control onPress={onPress} disabled />);
  await userEvent.press(control);
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('parts carry the test id with their suffixes, and none without one', () => {
  // Icons without a label are hidden from screen readers, and a query that left out hidden
  // elements would miss their ids. The list follows the drawn tree, so it also checks that
  // `reverse` puts the text before the icon.
  const ids = () => screen.queryAllByTestId(/./, { includeHiddenElements: true }).map((part) => part.props.testID);
  render(<Button text="Save" iconName="check" reverse showIndicator testID="b" />);
  expect(ids()).toEqual([
    'b__container',
    'b__text__container',
    'b__text__text',
    'b__icon__container',
    'b__icon__icon',
    'b__indicator',
  ]);
  screen.rerender(<Button text="Save" iconName="check" showIndicator />);
  expect(ids()).toEqual([]);
});

test("a button's variant lies over the caller's container, and that over the defaults, disabled too", () => {
  // Each key tests one layer: `padding` stands only in the caller's container, `backgroundColor`
  // must be the variant's green and not red or blue, and `borderWidth`, which nobody sets here,
  // has to come from the defaults.
  const contextStyles = {
    container: { padding: 1, backgroundColor: 'red' },
    primaryContainer: { backgroundColor: 'blue' },
    secondaryContainer: { backgroundColor: 'green' },
    disabledContainer: { opacity: 0.1 },
  };
  render(<Button text="Save" variant="secondary" disabled contextStyles={contextStyles} />);
  expect(screen.getByRole('button')).toHaveStyle({
    padding: 1,
    backgroundColor: 'green',
    borderWidth: 1,
    opacity: 0.1,
  });
});

test("a switch keeps the user's position until its owner passes another value", () => {
  const onChange = jest.fn();
  const isOn = () => screen.getByRole('switch').props.value;
  render(<Switch onChange={onChange} />);
  fireEvent(screen.getByRole('switch'), 'valueChange', true);
  // The owner passes undefined both times, which is no new value, so the user's `true` stays.
  screen.rerender(<Switch onChange={onChange} />);
  expect(isOn()).toBe(true);
  screen.rerender(<Switch selected={false} onChange={onChange} />);
  expect(isOn()).toBe(false);
  // Taking over the owner's `false` is not reported back as a change.
  expect(onChange.mock.calls).toEqual([[true]]);
});

test.each([
  ['menu', 'menu'],
  ['settings', 'cog'],
  ['arrow_drop_up', 'menu-up'],
  ['chevron_left', 'chevron-left'],
  ['no-such-icon', 'help'],
  ['constructor', 'help'],
])('the icon "%s" is drawn as "%s"', (name, glyph) => {
  // "arrow_drop_up" is first hyphenated, then found among the renamed icons. "constructor" is a
  // key that plain objects inherit, so a lookup that counted inherited keys would take it for a
  // glyph.
  expect(resolveIconName(name)).toBe(glyph);
});
