/*
 * Checks the switches, radio buttons, input and picker list through their roles, as a user would
 * meet them. The controls share one mock, `told`, so a single list shows both what was reported
 * and in which order. It is cleared after each test, and the picker tests move a controlled clock
 * to get past the slides.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { shownTexts } from '@test/drawing/shownTexts';
import { controlClock } from '@test/time/controlClock';
import { PavInput, PavPickerChoice, PavPickerList, PavRadioButton, PavRadioGroup, PavSwitch, PavToggleCore } from '..';

const pass = controlClock();
const told = jest.fn();
const toldValues = () => told.mock.calls.map(([value]) => value);
afterEach(() => told.mockClear());

const press = (role: string, name?: string) => fireEvent.press(screen.getByRole(role, { name }));

// Two presses give the same value twice, because the owner never passes the new state back: `isOn`
// stays true, so both presses ask for false. The checkbox row shows that an own `onPress` takes
// the place of `onIsActiveChange`.
test.each([
  ['switch', <PavSwitch key="" isOn onIsOnChange={told} />, [false, false]],
  ['switch', <PavSwitch key="" isDisabled onIsOnChange={told} />, []],
  ['switch', <PavToggleCore key="" toggleType="switch" onIsActiveChange={told} />, [true, true]],
  ['checkbox', <PavToggleCore key="" onIsActiveChange={told} onPress={() => told('own')} />, ['own', 'own']],
  ['radio', <PavRadioButton key="" isActive onSelectChange={told} />, [false, false]],
  ['radio', <PavRadioButton key="" isDisabled value={1} onSelectChange={told} />, []],
])('a %s only tells of presses (%#)', (role, control, values) => {
  render(control);
  press(role);
  press(role);
  expect(toldValues()).toEqual(values);
});

// Loosely compared, 0 would equal false and both buttons would be checked, which `getByRole`
// rejects. "Zero" also shows that the group's value outranks a button's own `isActive`, and the
// null that empty children are allowed.
test('a radio group compares strictly', () => {
  render(
    <PavRadioGroup value={false} onValueChange={told}>
      <PavRadioButton text="No" value={false} />
      {null}
      <PavRadioButton text="Zero" value={0} isActive />
    </PavRadioGroup>,
  );
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent('No');
  press('radio', 'Zero');
  expect(toldValues()).toEqual([0]);
});

test('an input tells its text, and has a button only for a named icon', () => {
  render(<PavInput label="Depth" value="1" onValueChange={told} iconProps={{ onPress: told }} />);
  fireEvent.changeText(screen.getByLabelText('Depth'), '12');
  expect(toldValues()).toEqual(['12']);
  expect(screen.queryByRole('button')).toBeNull();
});

describe('a picker list', () => {
  // "Nowhere" has no level, so its value is undefined. A picker without a value must still not
  // mark it.
  const items = [{ name: 'Ground', level: 0 }, { name: 'Roof', level: 3 }, { name: 'Nowhere' }];
  // The case's props come last, so they can replace the items. The child has the same value as
  // "Ground" and counts only when the items are empty.
  const picker = (props: object) => (
    <PavPickerList
      title="Level"
      items={items}
      textAccessor="name"
      valueAccessor={({ level }) => level}
      onValueChange={told}
      {...props}
    >
      <PavPickerChoice text="Child" value={0} />
    </PavPickerList>
  );
  const marked = () => screen.queryAllByRole('option', { selected: true });

  // An own text changes what the box shows but not what is marked: with value 3 and text "Own",
  // "Roof" is still the marked option.
  test.each([
    [{ value: 0 }, 'Ground', 1],
    [{ value: 0, items: [] }, 'Child', 1],
    [{ value: 7 }, '', 0],
    [{ value: 3, text: 'Own' }, 'Own', 1],
    [{}, '', 0],
  ])('with %j shows "%s" and marks %d', (props, text, count) => {
    render(picker(props));
    expect(screen.getByRole('combobox')).toHaveProp('accessibilityValue', expect.objectContaining({ text }));
    press('combobox');
    expect(marked()).toHaveLength(count);
  });

  // The value stays 3 throughout, so the box never shows "Ground" and that text can only come from
  // the list. It is still there right after the choice, while the window slides out, and gone 300
  // ms later.
  test('tells a choice, also its opening and closing, and slides away by itself', async () => {
    render(picker({ value: 3, onIsOpenChange: told }));
    press('combobox');
    await pass(300);
    press('option', 'Ground');
    expect(toldValues()).toEqual([true, 0, false]);
    expect(shownTexts()).toContain('Ground');
    await pass(300);
    expect(shownTexts()).not.toContain('Ground');
  });

  // No time passes between the presses, so the second opening meets a window that is still
  // leaving. The 600 ms give an outdated end of the closing run time to remove the list, which
  // must not happen.
  test('stays when it is opened again on its way out, and tells nothing when it is closed', async () => {
    render(picker({}));
    press('combobox');
    press('button', 'close');
    press('combobox');
    await pass(600);
    expect(screen.getAllByRole('option')).toHaveLength(3);
    expect(told).not.toHaveBeenCalled();
  });

  test('does not open while it is disabled', () => {
    render(picker({ isDisabled: true }));
    press('combobox');
    expect(screen.queryAllByRole('option')).toEqual([]);
  });
});
