/*
 * Renders the control for one property and checks what it shows in read mode, what typing and
 * pressing hand to onValueChanged, and where the return key moves the focus. The cases override a
 * few props of a shared Item, whose property is named "item" and whose label is "Item". Typing is
 * tested with a parent that parses each text and passes the result back as the next value, because
 * the field has to survive that round trip. The focus cases depend on one tabSequence array that
 * the fields of a form share.
 */
import '@/core/startup/AppBootstrap';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { TextInput, View } from 'react-native';
import type { FocusableField } from '@/core/uiHelper';
import type { PropertyProps } from '@/quarl/platform/elementProps';
import {
  type Annotation,
  AttributeCellValue,
  CodeRef,
  Property,
  PropertyDef,
  type PropertyValue,
  propertyFormatter,
  Record,
  TypeNames,
} from '@/sdk';
import { PlatformProperty } from './PlatformProperty';

const def = PropertyDef.fromJSON;
const valued = (value: PropertyValue, ...annotations: Annotation[]) => new Property('item', value, null, annotations);
const field = (name = 'Item') => screen.getByLabelText(name);
/**
 * The given props come last, so a case can replace the property and the label too.
 */
const Item = (props: Partial<PropertyProps>) => <PlatformProperty property={valued('Pump')} label="Item" {...props} />;

describe('reading', () => {
  // The colour is an annotation of the whole record, not of the property. Mode "all" puts it on
  // the control, while "allList" leaves the control without a background.
  const redRow = Record.fromJSON({
    type: 'mokt.api.dialog.Record',
    id: '1',
    properties: [],
    annotations: [{ name: 'BGND_COLOR', value: '#f00', type: 'mokt.api.dialog.Annotation' }],
  });
  // With annotations on, "Sold" stands in for the value and is bold. With mode "none" the same
  // property shows its own "Pump" in normal weight.
  const marked = valued('Pump', { name: 'OVRD_TEXT', value: 'Sold' }, { name: 'BOLD_TEXT', value: 'true' });
  const heading = AttributeCellValue.fromJSON({ style: 'HEADING_1' });

  // The heading cases fix which style wins: the heading's size of 32 beats the 9 in style, whose
  // colour still gets through, and the 11 in xStyle beats the heading, which stays bold. In the
  // e-mail case the text takes the colour but not the margin.
  test.each<[string, Partial<PropertyProps>, object]>([
    ['No', { property: valued(null), propertyDef: def({ propertyType: 'boolean' }) }, {}],
    ['***', { property: valued('abc'), propertyDef: def({ format: 'password' }) }, {}],
    ['Sold', { property: marked, annotationMode: 'all' }, { fontWeight: 'bold' }],
    ['Pump', { property: marked, annotationMode: 'none' }, { fontWeight: 'normal' }],
    ['Pump', { record: redRow, annotationMode: 'all' }, { backgroundColor: '#f00' }],
    ['Pump', { record: redRow, annotationMode: 'allList' }, { backgroundColor: undefined }],
    ['Pump', { viewDef: heading, style: { fontSize: 9, color: 'red' } }, { fontSize: 32, color: 'red' }],
    ['Pump', { viewDef: heading, xStyle: { text: { fontSize: 11 } } }, { fontSize: 11, fontWeight: 'bold' }],
    [
      'Pump',
      { propertyDef: def({ format: 'email' }), style: { color: 'red', margin: 4 } },
      { color: 'red', margin: undefined },
    ],
  ])('shows "%s" (%#)', (text, props, style) => {
    render(<Item isReadMode {...props} />);
    expect(screen.getByText(text)).toHaveStyle(style);
  });

  test('a list cuts a long text, a details view does not', () => {
    const { rerender } = render(<Item isReadMode viewType={TypeNames.ListTypeName} />);
    expect(screen.getByText('Pump')).toHaveProp('numberOfLines', 2);
    rerender(<Item isReadMode viewType={TypeNames.DetailsTypeName} />);
    // No value is named here, so the prop has to be absent, not just larger than 2.
    expect(screen.getByText('Pump')).not.toHaveProp('numberOfLines');
  });

  // The order in the rendered tree stands for the order on the screen. In the centre the picture
  // takes the place of the text: the lookahead fails if "Pump" occurs anywhere.
  test.each([
    ['LEFT', /ok\.png.*Pump/],
    ['RIGHT', /Pump.*ok\.png/],
    ['CENTER', /^(?!.*Pump).*ok\.png/],
  ])('places the picture %s', (value, order) => {
    render(
      <Item
        isReadMode
        property={valued('Pump', { name: 'IMAGE_NAME', value: 'ok.png' }, { name: 'IMAGE_PLACEMENT', value })}
      />,
    );
    // Without indentation the JSON is a single line, which the patterns need, as a dot does not
    // match a line break.
    expect(JSON.stringify(screen.toJSON())).toMatch(order);
  });
});

describe('editing', () => {
  // Text and value are checked apart, since "-1,50" must stay as typed while -1.5 is kept. The "x"
  // is refused and leaves 1.05. An int drops the point, so "-12" followed by "." stays "-12", and
  // the 5 then makes it "-125".
  test.each([
    { json: { propertyType: 'decimal', scale: 2 }, keys: '1.05x', shown: '1.05', kept: 1.05 },
    { json: { propertyType: 'decimal' }, keys: '-1,50', shown: '-1,50', kept: -1.5 },
    { json: { propertyType: 'int' }, keys: '-12.5', shown: '-125', kept: -125 },
  ])('"$keys" typed into $json', ({ json, keys, shown, kept }) => {
    const propertyDef = def(json);
    const store = jest.fn((text: PropertyValue) => propertyFormatter.parse(text, propertyDef));
    // Hands the parsed value back as the property. After "1.0" that value is 1, and the field must
    // still show "1.0", or the 5 would be added to the wrong text.
    function Owner() {
      const [value, setValue] = useState<PropertyValue>(null);
      return (
        <Item property={valued(value)} propertyDef={propertyDef} onValueChanged={(_, text) => setValue(store(text))} />
      );
    }
    render(<Owner />);
    // The field is looked up anew for each key, because its value prop has to be the one left by
    // the last render.
    for (const key of keys) fireEvent.changeText(field(), field().props.value + key);
    expect(field()).toHaveDisplayValue(shown);
    expect(store).toHaveLastReturnedWith(kept);
  });

  // A scale of 0 does not round what is shown: 2.5 stays "2.5". The value arrives by a second
  // render, and reporting that as a change would mark a record as edited that nobody touched.
  test.each([
    [12345, '12345'],
    [2.5, '2.5'],
    [null, ''],
  ])('%s from the server is shown, and is no edit', (value, shown) => {
    const props = { propertyDef: def({ propertyType: 'decimal', scale: 0 }), onValueChanged: jest.fn() };
    const { rerender } = render(<Item {...props} property={valued(1)} />);
    rerender(<Item {...props} property={valued(value)} />);
    expect(field()).toHaveDisplayValue(shown);
    expect(props.onValueChanged).not.toHaveBeenCalled();
  });

  // Without a checkedValue, null becomes true. With one, the box is ticked when the value matches
  // it: 1 does not match "2", so a press gives the number 2, not the text. The reference made from
  // "B" matches "B", so a press clears it to null, where a boolean becomes false.
  test.each([
    { json: { propertyType: 'boolean' }, from: null, checkedValue: undefined, to: true },
    { json: { propertyType: 'boolean' }, from: true, checkedValue: 'true', to: false },
    { json: { propertyType: 'int' }, from: 1, checkedValue: '2', to: 2 },
    { json: { format: 'code-ref' }, from: new CodeRef('B', 'Blue'), checkedValue: 'B', to: null },
  ])('a Folvo box turns $from into $to', ({ json, from, checkedValue, to }) => {
    const onValueChanged = jest.fn();
    render(
      <Item
        property={valued(from)}
        propertyDef={def(json)}
        xStyle={{ folvoCheckbox: { checkedValue } }}
        onValueChanged={onValueChanged}
      />,
    );
    fireEvent.press(screen.getByRole('checkbox'));
    expect(onValueChanged).toHaveBeenCalledWith('item', to);
  });
});

describe('the return key', () => {
  const focus = jest.spyOn(TextInput.prototype, 'focus');
  // The contexts are the inputs on which focus was called since the clearing, so the result names
  // the field that got the focus, and is empty if none did.
  const focusAfter = (name: string) => {
    focus.mockClear();
    fireEvent(field(name), 'submitEditing');
    return focus.mock.contexts.map((input) => input.props['aria-label']).join();
  };

  test('skips a field that has gone, and finds it in its old place when it returns', () => {
    // The array outlives the renders, so it still knows the place of "b" while that field is gone.
    const tabSequence: FocusableField[] = [];
    // The names serve as keys, which keeps "a" and "c" mounted while "b" comes and goes.
    const form = (...names: string[]) => (
      <View>
        {names.map((name) => (
          <Item key={name} label={name} property={new Property(name, '')} tabSequence={tabSequence} />
        ))}
      </View>
    );
    const { rerender } = render(form('a', 'b', 'c'));
    rerender(form('a', 'c'));
    expect(focusAfter('a')).toBe('c');
    rerender(form('a', 'b', 'c'));
    expect(['a', 'b', 'c'].map(focusAfter)).toEqual(['b', 'c', '']);
    // The returning field takes up its old entry again; a fourth would mean that it was added
    // anew.
    expect(tabSequence).toHaveLength(3);
  });

  // Only an nfc field that is also the last saves, and then the focus stays. A last e-mail field
  // still moves on, and a text block does neither.
  test.each([
    { format: 'nfc', isLastProperty: true, actions: [{ actionId: '#save' }], next: '' },
    { format: 'nfc', isLastProperty: false, actions: [], next: 'next' },
    { format: 'email', isLastProperty: true, actions: [], next: 'next' },
    { format: 'text-block', isLastProperty: false, actions: [], next: '' },
  ])('in a field of $format, last: $isLastProperty', ({ format, isLastProperty, actions, next }) => {
    const props = { tabSequence: [], onFieldAction: jest.fn() };
    render(
      <>
        <Item {...props} propertyDef={def({ format })} isLastProperty={isLastProperty} />
        <Item {...props} label="next" />
      </>,
    );
    expect(focusAfter('Item')).toBe(next);
    // Flattening the calls leaves just their arguments, so an empty list means that no action was
    // sent.
    expect(props.onFieldAction.mock.calls.flat()).toEqual(actions);
  });
});
