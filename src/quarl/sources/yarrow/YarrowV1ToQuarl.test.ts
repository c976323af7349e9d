/*
 * Converts sample files and short markups and looks into the documents that come out. The helper
 * convert sets the device, runs a new converter and hands back its fields, the error callback and
 * find, which queries the document by path. The tests go from whole layouts through definitions,
 * looks and conditions to markup that gives no document.
 */
import { readFileSync } from 'node:fs';
import type { DeviceService } from '@/core/services/deviceService';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { QuarlGlobals } from '@/core/stores/QuarlStore';
import { QuarlDocument } from '@/quarl/document/QuarlDocument';
import { ExpressionEvaluator } from '@/quarl/expressions/ExpressionEvaluator';
import { ScopeManager } from '@/quarl/expressions/ScopeManager';
import { CodeRef, EditorDialog, Log, Property } from '@/sdk';
import { YarrowV1ToQuarl } from './YarrowV1ToQuarl';

afterEach(() => jest.restoreAllMocks());

/**
 * The device has to be set before perform, which reads its size to choose among the definitions.
 * Tests that name no size run on a small one.
 */
function convert(markup: string, { tenant = '', size = 'small' } = {}) {
  serviceFactory.setDeviceService({ deviceSize: { type: size } } as DeviceService);
  const converter = new YarrowV1ToQuarl();
  const showError = jest.fn();
  converter.perform(markup, 'V', tenant, showError);
  // No match becomes null, and the trip through JSON leaves plain data without undefined members,
  // so that toEqual compares values alone.
  const find = (path: string) =>
    JSON.parse(JSON.stringify(QuarlDocument.evalExpression(path, converter.quarl) ?? null));
  return { quarl: converter.quarl, errorString: converter.errorString, showError, find };
}

/**
 * The line ends become carriage returns, so the converter has to cope with markup that is broken
 * into lines that way.
 */
const sample = (name: string) => readFileSync(`${__dirname}/samples/${name}.xml`, 'utf8').replaceAll('\n', '\r');
const detail = (content: string, definitions = '') => `<yarrow>${definitions}<detail>${content}</detail></yarrow>`;

test('a list repeats its body for each record, between bands that stand still', () => {
  const { find } = convert(sample('list'));
  expect(find('quarl.children.view.id')).toBe('V');
  expect(find('**.view.children[0].**.label.[value, style.width]')).toEqual([
    ['Work Package', '30%'],
    ['Discipline', '20%'],
    ['Created', '25%'],
    ['Updated', '25%'],
  ]);
  // Sorted, so that the test holds wherever the row places its properties.
  expect(find('**.view.children[1].list.**.property.name').sort()).toEqual([
    'Creation_Date',
    'Description',
    'Disciplines',
    'Last_Update_Date',
    'Name',
  ]);
  expect(find('**.property[name="Name"].style')).toEqual({ fontSize: 13, fontWeight: 'bold' });
  expect(find('**.view.children[2].**.action.id')).toEqual(['#search', 'alias_Scan']);
  expect(find('**.label[value="Favorites"].style.color')).toBe('white');
});

test('details scroll, and can be saved whether or not the author thought of it', () => {
  const { find } = convert(sample('detail'));
  expect(find('**.box[scroll="vertical"].**.action')).toMatchObject({
    id: 'alias_OpenLatestFile',
    accessibilityLabel: 'Open Latest File',
    style: { minWidth: 44 },
    children: [{ image: { source: 'icon:file-outline', iconProps: { size: 32 } } }],
  });
  expect(find('**.action.id')).toEqual(['alias_OpenLatestFile', '#edit', '#save', '#cancel']);
  // This markup brings its own #save, so its button is the one action in the document.
  expect(convert(detail('<button action="#save">Done</button>')).find('**.action')).toEqual({
    id: '#save',
    type: 'button',
    buttonText: 'Done',
  });
});

test.each([
  ['small', 13],
  ['medium', 16],
  ['large', 16],
])('a %s device takes its own constants', (size, fontSize) => {
  // The markup is the same in each row, so the font size can differ only through the definitions
  // that fit the device.
  expect(convert(sample('list'), { size }).find('**.property[name="Name"].style.fontSize')).toBe(fontSize);
});

test("the view's definitions go over the tenant's", () => {
  // The constant ink points to brand, which is looked up when the text is filled in. The view's
  // Blue therefore reaches the tenant's Title style as well.
  const tenant = `<yarrow><mobileTheme/><other/>
    <const name="ink">{brand}</const><const name="brand">red</const>
    <style name="Title" color="{ink}" font-size="20" bold="true"/>
    <layout name="Brand"><text style="Title" bold="false">{who} {unknown}</text></layout></yarrow>`;
  // The size 24 replaces 20 within Title, while the bold="false" on the text itself beats the
  // style's. No constant is named unknown, so that word keeps its braces.
  const own = '<const name="brand">Blue</const><const name="who">Acme</const><style name="Title" fontSize="24"/>';
  expect(convert(detail('<include layout="Brand"/>', own), { tenant }).find('**.label')).toEqual({
    value: 'Acme {unknown}',
    style: { color: 'blue', fontSize: 24, fontWeight: 'normal' },
  });
});

// The text lies in a column, so a filling width stretches and a filling height grows. The last row
// holds nothing usable: a word for a number, an empty value, two leftover braces and an unknown
// name.
test.each([
  ['width="30 %" padding-left="4px"', { width: '30%', paddingLeft: 4 }],
  ['width="fill" height="fill"', { alignSelf: 'stretch', flexGrow: 1, flexShrink: 1 }],
  ['align-self="end" background-color="lightGrey"', { alignSelf: 'flex-end', backgroundColor: 'lightgrey' }],
  ['font-size="big" margin="" color="{missing}" width="{circle}" shine="1"', {}],
])('the looks %s', (attributes, style) => {
  // The constant circle names itself, so its value still has braces after the lookup and the width
  // is left out.
  const markup = detail(`<text ${attributes}>a</text>`, '<const name="circle">{circle}</const>');
  expect(convert(markup).find('**.label.style')).toEqual(style);
});

// The quotes in the name and in the value must reach the expression escaped. In the second row an
// unescaped quote would end the text after x and leave the rest as an "or" that holds, so the
// element would show. The number 0 has to compare as the text "0", and null as the empty text.
test.each([
  { element: `<when property='a"b' equals='x" or "1'/>`, value: 'x" or "1', shows: true },
  { element: `<when property='a"b' equals='x" or "1'/>`, value: 'x', shows: false },
  { element: `<when property='a"b' equals="0"/>`, value: 0, shows: true },
  { element: `<when property='a"b' notEquals=""/>`, value: null, shows: false },
  { element: `<when property='a"b' equals="OPEN"/>`, value: new CodeRef('OPEN', 'Open'), shows: true },
  { element: `<when property='a"b' equals="2024-04-03"/>`, value: new Date(2024, 3, 3), format: 'date', shows: true },
  { element: `<when property='a"b'/>`, value: new Date(2024, 3, 3), shows: true },
  { element: `<when property='a"b'/>`, value: false, shows: false },
  { element: '<box qualifier="portrait,read"/>', shows: true },
  { element: '<box qualifier="portrait,write"/>', shows: false },
  { element: '<box qualifier="landscape"/>', shows: false },
])('$element with $value shows: $shows', ({ element, value, format, shows }) => {
  // Stands in for the store with the few members these expressions need. The one property it knows
  // has a quote in its name, so a badly written name would find nothing.
  const modelStore = {
    dataChange: 1,
    dialog: new EditorDialog(),
    getProperty: (name: string) => (name === 'a"b' ? new Property(name, value, format) : undefined),
  } as unknown as DialogStore;
  // The device is upright and the dialog is not being written, so of the qualifiers portrait and
  // read hold.
  const input = { modelStore, scopeManager: new ScopeManager(), globals: { isPortrait: true } as QuarlGlobals };
  const expr = convert(detail(element)).find('**.when.assert.expr');
  // Without equals or notEquals the expression gives the property's value itself, such as a date,
  // hence the Boolean.
  expect(Boolean(ExpressionEvaluator.getValueForExpr(input, expr))).toBe(shows);
});

// These all parse, yet are not in the dialect or have nothing to show. The word constructor is
// there because plain objects inherit a member of that name, which must not pass for a known
// qualifier.
test.each([
  '<other/>',
  '<yarrow/>',
  '<yarrow><detail/></yarrow>',
  '<yarrow><grid/><detail><text>a</text></detail></yarrow>',
  detail('<box><gizmo/></box>'),
  detail('<text><b>a</b></text>'),
  detail('<property binding="Name"/>'),
  detail('<box qualifier="constructor"/>'),
  detail('<include layout="A"/>', '<layout name="A"><include layout="A"/></layout>'),
])('%s is only logged', (markup) => {
  const warn = jest.spyOn(Log, 'warn').mockImplementation(() => {});
  const { quarl, errorString, showError } = convert(markup);
  // With both fields unset, the caller can turn to its next source without telling the user.
  expect([quarl, errorString]).toEqual([undefined, undefined]);
  expect(showError).not.toHaveBeenCalled();
  expect(warn).toHaveBeenCalledTimes(1);
});

// Each row uses up the room in its own way. Layout 0 includes layout 1 twice, and so on, so layout
// 17 would be reached 131,072 times, though the room ends at 50,000 elements. The other row puts
// 9,000 characters in 1,000 times, which makes 9,000,000 against 5,000,000.
test.each([
  { kind: 'layouts', contentOf: (at: number) => `<include layout="${at + 1}"/>`.repeat(2) },
  { kind: 'constants', contentOf: () => `<text>${'{long}'.repeat(1000)}</text>` },
])('a small markup whose $kind come to more than a page can show is not used', ({ contentOf }) => {
  const layouts = Array.from({ length: 17 }, (_, at) => `<layout name="${at}">${contentOf(at)}</layout>`);
  // Layout 17 ends the chain with a text, so the conversion cannot fail for want of a layout.
  const definitions = `<const name="long">${'a'.repeat(9000)}</const><layout name="17"><text>a</text></layout>`;
  expect(convert(detail('<include layout="0"/>', definitions + layouts.join(''))).quarl).toBeUndefined();
});

test("broken markup is an error; the tenant's is told, and the view converts without it", () => {
  // An error in the view's own markup stays in errorString, for the caller to tell.
  expect(convert('<yarrow><a></yarrow>')).toMatchObject({
    quarl: undefined,
    errorString: expect.stringContaining('Unexpected close tag'),
  });
  // Broken defaults count as none, and the callback is told of them during the conversion.
  const { find, showError } = convert(detail('<text>a</text>'), { tenant: '<yarrow><a></yarrow>' });
  expect(find('**.label.value')).toBe('a');
  expect(showError).toHaveBeenCalledWith(expect.stringContaining('tenant level'));
});
