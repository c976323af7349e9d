/*
 * Draws real controls through PlatformProperty in write mode, works them as a user would, and
 * compares the changes they report. The start-up import runs for its effects alone. Most tests go
 * through edit, which returns a list that fills up while the test types and presses. Document
 * picker and camera are steered through helpers of the tests, which let a case choose a file, make
 * it fail or show a code.
 */
import '@/core/startup/AppBootstrap';
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { Image } from 'react-native';
import { PlatformProperty } from '@/components/platform/fields/PlatformProperty';
import { serviceFactory } from '@/core/services/serviceFactory';
import { alert } from '@/device/alert';
import { pickedContent } from '@/device/pickedContent';
import type { PropertyProps } from '@/quarl/platform/elementProps';
import {
  AttributeCellValue,
  Brisvane,
  CodeRef,
  DateValue,
  LargeProperty,
  Menu,
  Property,
  PropertyDef,
  type PropertyValue,
  Record,
  TimeValue,
  ZuLocale,
} from '@/sdk';
import type * as wire from '@/sdk/wire';
import { camera } from '@test/device/barCodeCamera';
import { chooseDocuments, documents } from '@test/device/documents';

type Definition = Parameters<typeof PropertyDef.fromJSON>[0];

/** Draws the control of the property "item" in write mode. Gives the list of what it writes. */
function edit(value: PropertyValue, definition: Definition, props: Partial<PropertyProps> = {}) {
  // Each change is kept with all its arguments: name, value and, where one is passed, the MIME
  // type. The list is returned before anything happens, so read it after the events. Nothing feeds
  // a change back into the property, which keeps its first value.
  const written: unknown[][] = [];
  render(
    <PlatformProperty
      label="Item"
      property={new Property('item', value)}
      propertyDef={PropertyDef.fromJSON(definition)}
      onValueChanged={(...change) => written.push(change)}
      {...props}
    />,
  );
  return written;
}

const cell = (json: Partial<wire.AttributeCellValue>) => AttributeCellValue.fromJSON(json);
/**
 * A string must match the whole accessible name, a regular expression just a part of it.
 */
const press = (name: string | RegExp, role = 'button') => userEvent.press(screen.getByRole(role, { name }));

// The last three rows set the limit of length. For the four characters of "1234", a display length
// of 8 stays 8, 2 is raised to 4 so that the present value fits, and 0 sets no limit.
test.each([
  { definition: { semanticType: 'EMAIL', format: 'email' }, expected: { keyboardType: 'email-address' } },
  { definition: { propertyType: 'int', format: 'int' }, expected: { keyboardType: 'numbers-and-punctuation' } },
  { definition: { semanticType: 'PASSWORD', format: 'password' }, expected: { secureTextEntry: true } },
  { definition: { semanticType: 'TEXT_BLOCK', format: 'text-block' }, expected: { multiline: true } },
  { displayLength: 8, expected: { maxLength: 8 } },
  { displayLength: 2, expected: { maxLength: 4 } },
  { displayLength: 0, expected: {} },
])('a text field that holds "1234" is typed with $expected', ({ definition, displayLength, expected }) => {
  edit('1234', { propertyType: 'string', ...definition }, { viewDef: cell({ displayLength }) });
  const { keyboardType, secureTextEntry, multiline, maxLength } = screen.getByLabelText('Item').props;
  // A false flag becomes undefined, which toEqual treats like an absent member, so each row names
  // only what is special to it.
  expect({
    keyboardType,
    maxLength,
    secureTextEntry: secureTextEntry || undefined,
    multiline: multiline || undefined,
  }).toEqual(expected);
});

test.each([
  { control: 'a text field', props: {} },
  {
    control: 'a combo box',
    props: { viewDef: cell({ entryMethod: 'COMBO_BOX' }), availableValuesLoader: async () => [] },
  },
])('$control takes back a letter that is deleted before a busy phone has drawn it', ({ props }) => {
  const written = edit('Pump', {}, props);
  const field = screen.getByDisplayValue('Pump');
  // One act around both events keeps React from drawing between them. The second text then equals
  // the "Pump" that is still drawn, and must be written all the same, or the owner would keep
  // "Pumpp".
  act(() => {
    for (const text of ['Pumpp', 'Pump']) fireEvent.changeText(field, text);
  });
  expect(written).toEqual([
    ['item', 'Pumpp'],
    ['item', 'Pump'],
  ]);
});

// The value has 7 digits but 9 characters with its comma and point, so a maxLength of 7 would cut
// it. Of the pasted texts, the first has 3 decimals where the scale allows 2, and the last has 8
// digits. Both are refused whole; "12,345.67" fits and is the one change.
test('a number that is pasted has room for its groups, and is never cut to another one', () => {
  const written = edit('98,765.43', { format: 'decimal', scale: 2 }, { viewDef: cell({ displayLength: 7 }) });
  const field = screen.getByLabelText('Item');
  expect(field).not.toHaveProp('maxLength', expect.any(Number));
  for (const pasted of ['98,765.432', '12,345.67', '123,456.78']) fireEvent.changeText(field, pasted);
  expect(written).toEqual([['item', '12,345.67']]);
});

describe('a date', () => {
  // Months count from 0, so 3 is April.
  const april3 = new Date(2024, 3, 3);
  const afternoon = new TimeValue(14, 5);

  test.each([
    { format: 'date', value: new DateValue(april3), shown: '4/3/24', date: april3 },
    { format: 'date', value: '2024-04-03', shown: '4/3/24', date: april3 },
    { format: 'time', value: afternoon, shown: '2:05 PM', date: afternoon.toDateValue() },
    { format: 'date-time', value: april3, shown: '4/3/24, 12:00 AM', date: april3 },
  ])('that has the focus opens at $shown, and a quick "Confirm" keeps it', async ({ format, value, shown, date }) => {
    // The focus opens the picker by itself, which is why "Confirm" can be pressed without touching
    // the field.
    const written = edit(value, { format }, { focusPropertyName: 'item' });
    await press('Confirm');
    expect(screen.getByText(shown)).toBeVisible();
    expect(written).toEqual([['item', date]]);
  });

  // The day and month of 3 April could be swapped unnoticed, so the British row expects 03/04/2024
  // where the American one has 4/3/24.
  test.each([
    { language: 'en', country: 'US', format: 'date', shown: '4/3/24' },
    { language: 'en', country: 'GB', format: 'date', shown: '03/04/2024' },
    { language: 'de', country: 'DE', format: 'date-time', shown: '3.4.2024, 14:05' },
    { language: 'de', country: 'DE', format: 'time', shown: '2:05 PM' },
  ])('is no other day to edit than to read ($country, $format)', ({ language, country, format, shown }) => {
    // The locale is global. It is set before drawing and put back before the expectation, so a
    // failing row does not hand its language to the tests that follow.
    Brisvane.locale = new ZuLocale(language, country);
    edit(new Date(2024, 3, 3, 14, 5), { format });
    Brisvane.locale = null;
    expect(screen.getByText(shown)).toBeVisible();
  });

  test('has no seconds of the moment at which the picker of an empty field was opened', async () => {
    // With no value to start from, the picker supplies a moment with 37 seconds; what is written
    // has 0.
    const written = edit(null, { format: 'date-time' });
    await press('Item');
    fireEvent.changeText(screen.getByLabelText('Pick a date and time'), '2024-04-03T08:00:37');
    await press('Confirm');
    expect(written).toEqual([['item', new Date(2024, 3, 3, 8)]]);
  });

  // In an ordinary form the left padding turns into a margin of the bordered button. In a Folvo
  // cell, known by its folvoId, the border goes and the cell's flexGrow reaches the button.
  test.each([
    [{ style: { paddingLeft: 8 } }, { marginLeft: 8, borderWidth: 1 }],
    [{ xStyle: { container: { folvoId: 'property', flexGrow: 2 } } }, { borderWidth: 0, flexGrow: 2 }],
  ])('lines up with the fields around it (%#)', (props, style) => {
    edit(null, { format: 'date' }, props);
    expect(screen.getByRole('button')).toHaveStyle(style);
  });
});

describe('offered values', () => {
  // Same name, different codes: whatever compares by the text shown would confuse the two.
  const [north, otherNorth] = [new CodeRef('N1', 'North'), new CodeRef('N2', 'North')];
  const offering = (entryMethod: wire.AttributeCellValue['entryMethod'], ...values: PropertyValue[]) => ({
    viewDef: cell({ entryMethod }),
    // The values arrive through a promise, so rows must be awaited with a find query.
    availableValuesLoader: async () => values,
  });

  test('are told apart by their code and handed on whole; the empty one writes nothing but null', async () => {
    // The present value N2 bears an outdated name and still marks the third row, as the code
    // decides. The empty value is offered second but drawn first, which makes rows[1] the code N1.
    const written = edit(
      new CodeRef('N2', 'Old name'),
      { format: 'code-ref' },
      offering('DROP_DOWN', north, null, otherNorth),
    );
    await press('Item', 'combobox');
    const rows = await screen.findAllByRole('menuitem');
    expect(rows.map((row) => row.props.accessibilityState.selected)).toEqual([false, false, true]);
    await userEvent.press(rows[1]!);
    // Choosing a row has closed the list, so it is opened again for the second choice.
    await press('Item', 'combobox');
    await userEvent.press(await screen.findByText('(empty)'));
    expect(written).toEqual([
      ['item', north],
      ['item', null],
    ]);
  });

  // A text property keeps what is typed. A code whose text is deleted becomes null, not an empty
  // string.
  test.each([
    { definition: {}, value: 'North', typed: 'South', kept: 'South' },
    { definition: { format: 'code-ref' }, value: north, typed: '', kept: null },
  ])('a combo box takes "$typed"', async ({ definition, value, typed, kept }) => {
    const written = edit(value, definition, offering('COMBO_BOX', value));
    // The async act also lets the promise of the values settle before the test goes on.
    await act(async () => fireEvent.changeText(screen.getByDisplayValue('North'), typed));
    expect(written).toEqual([['item', kept]]);
  });

  // With no loader, a plain text can be typed in an ICON or TEXT_FIELD cell. A drop-down takes no
  // typing, and a code is not typed either, since free text would have no code; these show
  // disabled text.
  test.each([
    { entryMethod: 'ICON', value: 'North', isTyped: true },
    { entryMethod: 'TEXT_FIELD', value: 'North', isTyped: true },
    { entryMethod: 'DROP_DOWN', value: 'North', isTyped: false },
    { entryMethod: 'ICON', value: north, isTyped: false },
    { entryMethod: 'COMBO_BOX', value: north, isTyped: false },
  ] as const)(
    'without a list, $value in a cell of $entryMethod is typed: $isTyped',
    ({ entryMethod, value, isTyped }) => {
      // The identity with north tells the rows that need a code definition.
      edit(value, value === north ? { format: 'code-ref' } : {}, {
        viewDef: cell({ entryMethod, autoFillCapable: true }),
      });
      if (isTyped) expect(screen.getByDisplayValue('North')).toBeEnabled();
      else expect(screen.getByText('North')).toBeDisabled();
    },
  );
});

describe('a file', () => {
  const file = { semanticType: 'LARGE_PROPERTY', format: 'byte', contentType: 'application/pdf' };
  // A record with a single empty property, whose name decides whether the file's name has a place
  // to go.
  const recordWith = (name: string) => ({ record: new Record('1', [new Property(name, null)]) });
  const content = ['item', 'JVBERg==', 'application/pdf'];

  // The content comes first. The file's name follows as a change of its own, but only when the
  // record has a property called fileName; "title" gets nothing.
  test.each([
    { other: 'fileName', writes: [content, ['fileName', 'plan.pdf']] },
    { other: 'title', writes: [content] },
  ])('is written, beside a property $other', async ({ other, writes }) => {
    const written = edit(null, file, recordWith(other));
    chooseDocuments({});
    await press(/Choose a file/);
    expect(written).toEqual(writes);
  });

  // An abandoned choice is silent, while a failing picker, a failing read and a file that is too
  // large each give a message. The size of 2 ** 27 is 134,217,728 bytes, above the limit of 100
  // MB.
  test.each([
    { prepare: () => {}, told: [] },
    { prepare: () => documents.pick.mockRejectedValueOnce(new Error('No access')), told: ['No access'] },
    { prepare: () => chooseDocuments({ readBase64: () => Promise.reject(new Error('Gone')) }), told: ['Gone'] },
    { prepare: () => chooseDocuments({ size: 2 ** 27 }), told: [expect.stringContaining('100 MB')] },
  ])('that is not picked or not read writes nothing (%#)', async ({ prepare, told }) => {
    // spyOn returns a spy that is already there, so the calls of an earlier row are cleared first.
    const show = jest.spyOn(alert, 'show').mockClear().mockResolvedValue();
    const written = edit(null, file, recordWith('fileName'));
    prepare();
    await press(/Choose a file/);
    // The second argument of show holds the message.
    expect(show.mock.calls.map(([, message]) => message)).toEqual(told);
    expect(written).toEqual([]);
  });

  test('that a cloud fails to send keeps the save back that waits for it', async () => {
    jest.spyOn(alert, 'show').mockResolvedValue();
    edit(null, file, recordWith('fileName'));
    // A placeholder until the file is read; then the promise's own reject takes its place, and the
    // test decides when the reading fails.
    let fail = (_reason: Error) => {};
    chooseDocuments({ readBase64: () => new Promise((_done, reject) => (fail = reject)) });
    await press(/Choose a file/);
    // The save must start waiting while the reading is still pending. Only then does the failure
    // show that a waiting save is rejected and does not go on without the file.
    const save = pickedContent.whenReady();
    fail(new Error('Gone'));
    await expect(save).rejects.toThrow('could not be read');
  });
});

describe('the icons beside a field', () => {
  // Members of own come after the defaults and replace them; the action is offered in write mode
  // only.
  const withAction = (id: string, own?: Partial<wire.Menu>) => ({
    viewDef: Object.assign(cell({}), { actions: [Menu.fromJSON({ id, actionId: id, modes: ['WRITE'], ...own })] }),
  });

  // The limit on typing does not apply to the scanner: all 13 digits are written although the
  // display length is 4.
  test('a scanned code is written whole, however short the field', async () => {
    const written = edit('', { format: 'barcode' }, { viewDef: cell({ displayLength: 4 }) });
    await press('Scan bar code');
    act(() => camera.see('4006381333931'));
    expect(written).toEqual([['item', '4006381333931']]);
  });

  // A 0 is a value and is cleared to null, whereas an empty string leaves nothing to write. A
  // large property counts as filled even though its first argument is null, and its MIME type goes
  // along with the null.
  test.each([
    { value: 0, definition: { propertyType: 'int' }, writes: [['item', null, undefined]] },
    { value: '', definition: {}, writes: [] },
    {
      value: new LargeProperty(null, 'text/csv', true),
      definition: { semanticType: 'LARGE_PROPERTY', format: 'byte', contentType: 'text/csv' },
      writes: [['item', null, 'text/csv']],
    },
  ])('"Clear" empties a value, if there is one (%#)', async ({ value, definition, writes }) => {
    const written = edit(value, definition, withAction('setToEmpty:item'));
    await press('Clear: Item');
    expect(written).toEqual(writes);
  });

  test("a field's own action is performed, also when its picture fails", async () => {
    const showError = jest.spyOn(serviceFactory.notify, 'showError').mockImplementation();
    const onFieldAction = jest.fn();
    edit(
      '',
      {},
      { ...withAction('lookUp', { label: 'Look up', iconUrl: 'https://icons.example/a.png' }), onFieldAction },
    );
    // The failure is raised by hand. Its text must reach the user, and the button must still be
    // found by its label afterwards and perform the action.
    fireEvent(screen.UNSAFE_getByType(Image), 'error', { nativeEvent: { error: 'Not found' } });
    await press('Look up');
    expect(showError.mock.calls).toEqual([['Not found']]);
    expect(onFieldAction).toHaveBeenCalledWith(expect.objectContaining({ actionId: 'lookUp' }));
  });
});

// The value starts as null, so the definition alone decides the type. A checked value of 2 becomes
// the text '2', and 7 a code that is also its own name. Without a checked value, true is written
// as 'true' for a text and as 1 for an integer.
test.each([
  { definition: { propertyType: 'string' }, checkedValue: 2, to: '2' },
  { definition: { propertyType: 'string' }, checkedValue: undefined, to: 'true' },
  { definition: { propertyType: 'int' }, checkedValue: undefined, to: 1 },
  { definition: { format: 'code-ref' }, checkedValue: 7, to: new CodeRef('7', '7') },
])("a Folvo box writes $to in the property's own type", async ({ definition, checkedValue, to }) => {
  const written = edit(null, definition, { xStyle: { folvoCheckbox: { checkedValue } } });
  await press('Item', 'checkbox');
  expect(written).toEqual([['item', to]]);
});
