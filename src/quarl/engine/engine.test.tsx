/*
 * Draws small documents with the engine and checks which nodes draw again, how long references
 * last, that a record's text is not run as a form, and what shows after a failure. The tests build
 * their nodes with the small helpers at the top, change a store or press an action, and then read
 * the texts on the screen. Where redrawing matters, they count the look-ups of platform components
 * instead, one of the things a node does as it draws.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { StyleSheet, View } from 'react-native';
import type { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { Log } from '@/sdk';
import { after } from '@test/drawing/after';
import { documentOf, drawDocument, drawNodes } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { shownTexts } from '@test/drawing/shownTexts';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { engineComponentFactory } from './engineComponentFactory';

const text = (children: unknown, attributes?: object) => ({ text: { children, ...attributes } });
const held = (refName: string) => ({ quarl: { refName } });
/** Each holds the next one twice. */
const forks = Array.from({ length: 13 }, (_, at) => ({
  ref: { name: `fork${at}`, value: { box: { children: [held(`fork${at + 1}`), held(`fork${at + 1}`)] } } },
}));
/**
 * `value` is the source of an expression, so a text needs quotes of its own inside it, as in
 * `"'Kept'"`.
 */
const set = (name: string, value: string) => ({
  action: { expr: `$setRef('${name}', ${value})`, type: 'text', children: `Set ${name}` },
});

afterEach(() => jest.restoreAllMocks());

/** The platform components of the nodes that draw during `change`. */
async function drawnBy(change: () => unknown) {
  // Spying on a method that is already spied on gives the same spy, with its earlier calls.
  // Without the clearing, a second use in one test would report the nodes of the first one again.
  const lookUp = jest.spyOn(engineComponentFactory, 'getPlatformComponent').mockClear();
  await change();
  return lookUp.mock.calls.map(([name]) => name);
}

test('a keystroke draws only the nodes that show its property', async () => {
  const rows = ['part', 'quantity'].map((name) => [{ label: { propertyName: name } }, { property: { name } }]);
  const colouredBy = (name: string) =>
    text(name, { style: { color: `$expr($prop('${name}').value ? 'red' : 'blue')` } });
  const children = [{ table: { rows } }, colouredBy('part'), colouredBy('shelf'), { action: { id: '#edit' } }];
  await drawNodes({ box: { children } });
  await press('Edit');
  const drawn = await drawnBy(() => fireEvent.changeText(screen.getByDisplayValue('Gasket'), 'Gaskets'));
  // These are the input for `part` and the text coloured by it. The box, the table, the labels,
  // the other property and the text coloured by `shelf` must not draw.
  expect(drawn).toEqual(['property', 'text']);
});

test('a changed reference draws only its readers, and an equal one nothing', async () => {
  const children = [text('Inside'), { property: { name: 'part' } }];
  await drawNodes(
    { ref: { name: 'other', value: { margin: 1 } } },
    { box: { style: { $ref: 'look' }, children } },
    text('Beside', { style: { $ref: 'other' } }),
    set('look', "{'padding': 4}"),
  );
  // The box draws without its children: their elements were made once for the tree, so React finds
  // the same ones and passes over them.
  expect(await drawnBy(() => press('Set look'))).toEqual(['box']);
  // The second press builds a new record with the same content, which must not wake the box.
  expect(await drawnBy(() => press('Set look'))).toEqual([]);
});

test('a reference is known to the nodes before it, and one that is built anew each time comes to rest', async () => {
  // The expression reads all references, its own result among them, and makes a new list each
  // time. It comes to rest only if an equal list counts as no change. Indexes start at zero, so
  // `[1]` is the 2.
  await drawNodes(text({ ref: { expr: "$ref('sizes')[1]" } }), {
    ref: { name: 'sizes', expr: '[1, 2, $count($keys(ref))]' },
  });
  expect(shownTexts()).toEqual(['2']);
});

test('the references last until the page gets another document', async () => {
  const { formStore } = await drawNodes(set('note', "'Kept'"), text({ ref: { name: 'note' } }), {
    action: { id: '#edit' },
  });
  await press('Set note');
  await press('Edit');
  expect(shownTexts()).toContain('Kept');
  // The press of Edit has left the reference alone. Another document for the form ends it, and the
  // text that read it is empty again.
  act(() => formStore.setQuarlDocument(documentOf('SampleDetailsForm', { layout: {} })));
  expect(shownTexts()).toEqual(['Set note']);
});

test('the references also end when the editor gives a child view another document, or takes it away', async () => {
  const note = text({ ref: { name: 'note' } });
  const { store } = await drawNodes(set('note', "'Stored'"), note);
  await press('Set note');
  act(() => store.setQuarlDocument(documentOf('SampleDetails', set('note', "'Tested'"), note)));
  expect(shownTexts()).toEqual(['Set note']);
  await press('Set note');
  // Without the editor's document the view falls back on the one it had first. Neither `Stored`
  // nor `Tested` may come back with it.
  act(() => store.setQuarlDocument(undefined));
  expect(shownTexts()).toEqual(['Set note']);
});

const stored = "$prop('shelf').value";
/**
 * The edit by which a text that was run would give itself away: `shelf` would then hold `Run`.
 */
const setShelf = "$setProp('shelf', 'Run')";

// Each case brings the record's text to a place where forms are resolved. In `joined anew` the
// expression cuts off the first character and puts a `$` in its place, so an equal text arrives as
// a new string. In `as a member` the record holds the bare expression, because the member name
// `$expr` around it already makes the form.
test.each([
  { way: 'directly', nodes: [{ image: { source: `$expr(${stored})` } }] },
  { way: 'joined anew', nodes: [{ image: { source: `$expr('$' & $substring(${stored}, 1))` } }] },
  { way: 'by a reference', nodes: [{ ref: { name: 'a', expr: stored } }, { image: { source: "$ref('a')" } }] },
  { way: 'in a style', nodes: [text('', { style: { $expr: `{'color': ${stored}}` } })] },
  { way: 'as a member', nodes: [text('', { style: { $expr: `{'$expr': ${stored}}` } })], trap: setShelf },
  {
    way: 'by $setRef',
    nodes: [{ when: { assert: { expr: `$setRef('a', ${stored})` } } }, { image: { source: "$ref('a')" } }],
  },
  { way: 'beside a reference', nodes: [{ image: { source: `$expr($or(${stored}, $ref('none')))` } }] },
  { way: 'as the form that shows it', nodes: [{ image: { source: `$expr(${stored})` } }], trap: `$expr(${stored})` },
  { way: 'in a tree', nodes: [{ quarl: { expr: `{'image': {'source': ${stored}}}` } }] },
])('a text of the record that reaches a form $way is not run', async ({ nodes, trap = `$expr(${setShelf})` }) => {
  // Whoever knows the document can store the very text of one of its forms.
  const unused = { ref: { name: 'unused', value: [`$expr(${setShelf})`, { $expr: setShelf }] } };
  const { store } = await drawDocument(documentOf('SampleDetails', unused, ...nodes));
  const details = store as DetailsDialogStore;
  await after(() => details.setPropertyValue('shelf', trap));
  expect(details.getProperty('shelf')?.value).toBe(trap);
  // An error view in place of the nodes would leave the record untouched as well, so the check
  // above proves little without this one.
  expect(screen.queryByText(/Quarl render failed/)).toBeNull();
});

// The first failure arises while the elements are made, the others while nodes draw, hence two
// messages. Every object inherits a `valueOf`, so the look-up of kinds must go by own names only.
// No fork holds itself, but thirteen doublings lead to 2^13 = 8192 nodes at the last level.
test.each([
  { nodes: [{ valueOf: {} }], message: 'Quarl generation failed with:', error: /"valueOf"/ },
  {
    nodes: [text('', { style: '$expr(1 +)' })],
    message: 'Quarl render failed with:',
    error: /Invalid quarl expr: '1 \+'/,
  },
  {
    nodes: [{ ref: { name: 'a', value: { $ref: 'a' } } }, text('', { style: { $ref: 'a' } })],
    message: 'Quarl render failed with:',
    error: /Invalid quarl expr/,
  },
  {
    nodes: [{ ref: { name: 'a', value: { box: { children: [held('a'), held('a')] } } } }, held('a')],
    message: 'Quarl render failed with:',
    error: /holds itself/,
  },
  { nodes: [{ layout: { viewId: 'SampleDetailsForm' } }], message: 'Quarl render failed with:', error: /holds itself/ },
  { nodes: [...forks, held('fork0')], message: 'Quarl render failed with:', error: /too many others/ },
])('"$message" $error stays until another document comes', async ({ nodes, message, error }) => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(Log, 'error').mockImplementation();
  jest.spyOn(Log, 'warn').mockImplementation();
  const { store } = await drawDocument(documentOf('SampleDetails', ...nodes));
  expect(shownTexts()).toEqual([message, expect.stringMatching(error)]);
  // Another tree is generated anew and is also handed to the error boundary, so neither kind of
  // failure may outlast it.
  act(() => store.setQuarlDocument(documentOf('SampleDetails', text('Mended', { style: [] }))));
  await letAnswersArrive();
  expect(shownTexts()).toEqual(['Mended']);
});

// Only the width is to be filled. In a row it runs along the container and becomes `flexGrow`; in
// a column it runs across and becomes `alignSelf`.
test.each([
  { flexDirection: 'row', filling: { flexGrow: 1 } },
  { flexDirection: 'column', filling: { alignSelf: 'stretch' } },
])('a layout fills its $flexDirection, and wins over the style', async ({ flexDirection, filling }) => {
  const inner = { box: { style: { height: 1 }, xStyle: { layout: { width: 'fill', height: 2 } } } };
  await drawNodes({ box: { style: { flexDirection }, children: [inner] } });
  const styles = screen.UNSAFE_getAllByType(View).map(({ props }) => StyleSheet.flatten(props.style));
  // The match is exact, so neither a `width` of `fill` nor the height of 1 from the style may be
  // left.
  expect(styles).toContainEqual({ height: 2, ...filling });
});
