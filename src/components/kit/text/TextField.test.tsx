/*
 * Drives the field with the events of a native input and compares the text it shows with the calls
 * its owner gets. Texts fired inside one `act` arrive before the field is drawn again, as on a
 * busy phone; those fired singly let it draw in between. A rerender plays the owner, who may echo,
 * convert or replace the value, and a new `subject` stands for the next record.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { TextField, type TextFieldHandle } from '@/components/kit';
import { keyboard } from '@/device/keyboard';

const input = () => screen.getByTestId('field__input');

// A text passes if it can still grow into a number: '-' and '.' are beginnings, '1-' is not. The
// 50,000 digits with an 'x' behind them would keep a backtracking pattern busy for very long.
test.each([
  { scale: 0, accepted: ['12', '-', '+7', '٣٤', '\u22125', ''], rejected: ['.', '1.', '1,5', 'a', '1-'] },
  {
    scale: 2,
    accepted: ['.', ',', '-.', '1.', ',5', '-1,25', '+.5', ''],
    rejected: ['1.2.', '1,2.3', '1e3', ',,', `${'1'.repeat(50_000)}x`],
  },
  { scale: 2, groupSeparators: ',', accepted: ['1,2', '-1,234,567.5', '1,34.50'], rejected: ['1.5,', '1.2.3', '1 2'] },
  {
    scale: 2,
    groupSeparators: ' ',
    accepted: ['1,234.5', '1,24.5', '1.234,5', '1.234.', '1.234.567,8'],
    rejected: ['1.23,', '1,2345.'],
  },
  { scale: 2, groupSeparators: " '", accepted: ["1'234.5", '1 2,5'], rejected: ['1.5 ', "1,5'"] },
  { scale: 0, groupSeparators: ',', accepted: ['12'], rejected: ['1,2'] },
])('a number with $scale decimal places and groups by "$groupSeparators" takes only what can become one', (row) => {
  const { accepted, rejected, ...props } = row;
  const onChangeText = jest.fn();
  render(<TextField testID="field" isNumeric {...props} value="3" onChangeText={onChangeText} />);
  // The refused ones go first, while the owner's '3' is still there to show that none of them was
  // taken.
  for (const text of rejected) fireEvent.changeText(input(), text);
  expect(input()).toHaveDisplayValue('3');
  for (const text of accepted) fireEvent.changeText(input(), text);
  // Equal to `accepted` alone, so no refused text was reported, and the empty one was.
  expect(onChangeText.mock.calls.flat()).toEqual(accepted);
});

// After the refused blank the phone still holds '1 ', so its '1 2' has to be reported as '12'.
// Deleting works alike: '1..5' counts as '1.5', the next '1..' as '1.', and the '1.' after it is
// no change and brings no call.
test.each([
  { typed: ['1', '1 ', '1 2', '1 23'], numbers: ['1', '12', '123'] },
  { typed: ['1', '1.', '1..', '1..5', '1..', '1.', '1'], numbers: ['1', '1.', '1.5', '1.', '1'] },
  { typed: ['1', '1a', '1a2', '1a2b', '1a2b3'], numbers: ['1', '12', '123'] },
])('the digits of $typed count that follow a refused sign before a busy phone has taken it away', (row) => {
  const onChangeText = jest.fn();
  render(<TextField testID="field" isNumeric scale={2} onChangeText={onChangeText} />);
  // One `act` around the loop holds back the redraw that would take the refused sign out of the
  // input.
  act(() => {
    for (const text of row.typed) fireEvent.changeText(input(), text);
  });
  expect(onChangeText.mock.calls.flat()).toEqual(row.numbers);
  expect(input()).toHaveDisplayValue(row.numbers.at(-1)!);
});

// A refusal holds only under the rules it was made by: the same '1.' is refused at scale 0 and
// reported at scale 2.
test('a separator that was refused can be typed once the number may have decimal places', () => {
  const onChangeText = jest.fn();
  const field = (scale: number) => <TextField testID="field" isNumeric {...{ scale, onChangeText }} />;
  render(field(0));
  for (const text of ['1', '1.']) fireEvent.changeText(input(), text);
  screen.rerender(field(2));
  for (const text of ['1.', '1.5']) fireEvent.changeText(input(), text);
  expect(onChangeText.mock.calls.flat()).toEqual(['1', '1.', '1.5']);
});

// What comes back from the owner differs from what was typed: '1.' is kept as 1 and returns as
// '1', and '-' becomes NaN and returns as ''. `read` plays the owner's own way of reading a
// number.
test.each([
  { texts: ['1.', '1.0', '1,05', '-', '-2'], read: (text: string) => text.replace(',', '.') },
  { groupSeparators: "'", texts: ["1'", "1'234", "1'234.5"], read: (text: string) => text.replace("'", '') },
  { texts: ['٣', '٣٫', '٣٫٤'], read: (text: string) => ({ '٣': '3', '٣٫': '3', '٣٫٤': '3.4' })[text] ?? '' },
  { groupSeparators: ',', texts: ['1,234', '1,234.5'], read: (text: string) => text.replace(',', '') },
])('an owner that keeps a number does not undo the typing of $texts', ({ texts, read, groupSeparators }) => {
  function Owner() {
    const [amount, setAmount] = useState(1.5);
    const keep = (text: string) => setAmount(parseFloat(read(text)));
    return (
      <TextField
        testID="field"
        isNumeric
        scale={2}
        groupSeparators={groupSeparators}
        value={Number.isNaN(amount) ? '' : String(amount)}
        onChangeText={keep}
      />
    );
  }
  render(<Owner />);
  for (const text of texts) {
    fireEvent.changeText(input(), text);
    // Compared after every text, since a later one would hide that an earlier one was undone.
    expect(input()).toHaveDisplayValue(text);
  }
});

test("the owner's new value is shown and reported; its echo of the typing is not reported again", () => {
  const onChangeText = jest.fn();
  const field = (value?: string) => <TextField testID="field" value={value} onChangeText={onChangeText} />;
  render(field('a'));
  fireEvent.changeText(input(), 'ab');
  // The owner has not caught up yet. Its old value must not take the typing back.
  screen.rerender(field('a'));
  expect(input()).toHaveDisplayValue('ab');
  screen.rerender(field('ab'));
  screen.rerender(field('computed'));
  expect(input()).toHaveDisplayValue('computed');
  // Taking the value away empties the field, and the list below holds no call for it.
  screen.rerender(field(undefined));
  expect(input()).toHaveDisplayValue('');
  expect(onChangeText.mock.calls.flat()).toEqual(['ab', 'computed']);
});

// Both numbers of the first pair round to 340123450000000000 as doubles, and those of the second
// pair to 12345678901234568. Compared as numbers they would be equal, and the former record's text
// would stay.
test.each([
  ['340123450000000018', '340123450000000025'],
  ['12345678901234567.89', '12345678901234567.88'],
])('%s of one record gives way to %s of the next', (value, next) => {
  render(<TextField testID="field" isNumeric scale={2} value={value} />);
  screen.rerender(<TextField testID="field" isNumeric scale={2} value={next} />);
  expect(input()).toHaveDisplayValue(next);
});

// By the count in `unlessLate`, 'Pumpx' is one letter away from 'Pump' but five from 'Motor', so
// it is late. '123' is one digit away from both '12' and '13'; it is late because it continues
// '12' at the end.
test.each([
  { story: 'keeps the former text until it takes the next', value: 'Pump', next: 'Motor', late: ['Pumpx', 'Pumpxy'] },
  { story: 'keeps a text that only ends otherwise', value: 'Pump 1', next: 'Pump 2', late: ['Pump 13', 'Pump 1'] },
  { story: 'is composing a letter', value: '점검', next: '', late: ['점검ㅎ', '점검하'] },
  { story: 'corrects a word', value: 'Pump is lekaing', next: '', late: ['Pump is leaking '] },
  { story: 'takes the next number at once', isNumeric: true, value: '12', next: '13', late: ['123'] },
  { story: 'takes the next text at once', value: 'Pumps', next: 'Pump', late: [] },
])("a phone's field that $story enters nothing of one record into the next", ({ value, next, late, isNumeric }) => {
  const onChangeText = jest.fn();
  const field = (subject: string, shown: string) => (
    <TextField testID="field" {...{ subject, isNumeric, onChangeText }} value={shown} />
  );
  render(field('M-1', value));
  screen.rerender(field('M-2', next));
  act(() => {
    for (const text of late) fireEvent.changeText(input(), text);
  });
  expect(input()).toHaveDisplayValue(next);
  // What is typed onto the new text must get through. Text rows swap the '4' for an 's', so the
  // last one types 'Pumps', which is exactly the former record's text.
  const typed = [`${next}4`, `${next}45`].map((text) => (isNumeric ? text : text.replace('4', 's')));
  act(() => {
    for (const text of typed) fireEvent.changeText(input(), text);
  });
  expect(onChangeText.mock.calls.flat()).toEqual(typed);
});

// 'P-0002' differs from 'P-0001' in one place at the same length. Single keys add or remove
// letters, so `unlessLate` takes this for a whole code entered at once and lets it pass.
test.each(['P-0002', 'P-0001', 'P-10000'])('the code %s that is scanned as the next record comes stays', (code) => {
  const onChangeText = jest.fn();
  const field = (subject: string, value: string) => <TextField testID="field" {...{ subject, value, onChangeText }} />;
  render(field('M-1', 'P-0001'));
  screen.rerender(field('M-2', ''));
  fireEvent.changeText(input(), code);
  expect(onChangeText.mock.calls).toEqual([[code]]);
});

test('the return key hands over the field that its owner holds, or dismisses the keyboard', () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  const ref = createRef<TextFieldHandle>();
  render(<TextField testID="field" ref={ref} />);
  // Kept from before the rerender: `toBe` below proves that the handle is still the same object.
  const held = ref.current;
  fireEvent(input(), 'submitEditing');

  const onSubmitEditing = jest.fn();
  screen.rerender(<TextField testID="field" ref={ref} onSubmitEditing={onSubmitEditing} />);
  fireEvent(input(), 'submitEditing');
  expect(onSubmitEditing.mock.calls[0][0]).toBe(held);
  // The one call comes from the first return key. With a handler the keyboard is left to the
  // owner.
  expect(dismiss).toHaveBeenCalledTimes(1);
});

test('a growing field follows the width of its content', () => {
  render(<TextField testID="field" autoGrow />);
  // The least text width of 24 plus twice the font size of 16.
  expect(input()).toHaveStyle({ width: 56 });
  fireEvent(input(), 'contentSizeChange', { nativeEvent: { contentSize: { width: 100 } } });
  // The reported 100 takes the place of the estimate: 100 + 2 * 16.
  expect(input()).toHaveStyle({ width: 132 });
});

test('a text that came with line breaks keeps them, and its field outlasts the last one', () => {
  const field = (value: string) => <TextField aria-label="Remarks" value={value} />;
  render(field('Check valve'));
  // The first and last texts are alike but expect different fields: once a break has come, the
  // field stays multiline.
  for (const [value, isMultiline] of [
    ['Check valve', false],
    ['Check valve\nReplace seal', true],
    ['Check valve', true],
  ] as const) {
    screen.rerender(field(value));
    expect(screen.getByLabelText('Remarks').props).toMatchObject({ value, multiline: isMultiline });
  }
});

// A suggestion replaces an empty text because nothing selected out of nothing counts as all
// selected. With 'S-1' in the field, 0 of 3 letters are selected, so it is left alone.
test.each([
  { came: 'a number', isNumeric: true, former: '3', isReplaced: true },
  { came: 'a suggested text', isSuggested: true, former: '', isReplaced: true },
  { came: 'a suggested text in place of another', isSuggested: true, former: 'S-1', isReplaced: false },
  { came: 'the text of a colleague', former: '', isReplaced: false },
  { came: 'a number behind a digit', isNumeric: true, former: '3', typed: '5', isReplaced: false },
])('$came in a field that has the focus is replaced by what is typed: $isReplaced', (row) => {
  // The spy outlives a case, so its count is cleared here.
  const selectAll = jest.spyOn(keyboard, 'selectAll').mockReset();
  const { isNumeric, isSuggested, former, typed } = row;
  const field = (value: string) => <TextField testID="field" {...{ isNumeric, isSuggested, value }} />;
  render(field(former));
  fireEvent(input(), 'focus');
  // Typing ends the watch that began with the focus, so later values select nothing.
  if (typed) fireEvent.changeText(input(), typed);
  // Another cause may bring the next one.
  for (const value of ['17', '18']) screen.rerender(field(value));
  expect(selectAll).toHaveBeenCalledTimes(row.isReplaced ? 2 : 0);
});
