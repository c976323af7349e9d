/*
 * Checks when the check box draws its cross and what it reports, and that a disabled radio button
 * can still be found by its name and state while its presses go nowhere.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Line } from 'react-native-svg';
import { FolvoCheckbox, RadioButton } from '@/components/kit';

test.each([
  { checked: true, showLines: true, lines: 2 },
  { checked: true, showLines: false, lines: 0 },
  { checked: false, showLines: true, lines: 0 },
])('a Folvo box, checked: $checked, with lines: $showLines', ({ checked, showLines, lines }) => {
  const onChange = jest.fn();
  render(<FolvoCheckbox checked={checked} onChange={onChange} contextStyles={{ folvoCheckbox: { showLines } }} />);
  // The text "tap" takes the place of the press event, which shows that the event is handed on as
  // it came.
  fireEvent.press(screen.getByRole('checkbox', { checked }), 'tap');
  expect(onChange).toHaveBeenCalledWith('tap', expect.objectContaining({ checked }));
  // The lines have neither a role nor a text, so they are counted by their component type.
  expect(screen.UNSAFE_queryAllByType(Line)).toHaveLength(lines);
});

test.each([false, true])('a radio button that is disabled: %s', (disabled) => {
  const onPress = jest.fn();
  render(<RadioButton text="Express" selected disabled={disabled} onPress={onPress} />);
  fireEvent.press(screen.getByRole('radio', { name: 'Express', checked: true }));
  expect(onPress).toHaveBeenCalledTimes(disabled ? 0 : 1);
});
