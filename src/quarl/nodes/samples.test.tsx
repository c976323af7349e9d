/*
 * Draws node documents, both the JSON samples of the nodes and small ones built in place, and
 * compares the texts, props and styles that come out. Cases draw through drawDocument or drawNodes
 * and then query the screen; the test of the sample server starts the app instead. Where
 * shownTexts is compared with toEqual, the order counts and any further text fails the case.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Image, StyleSheet, View } from 'react-native';
import { rootStore } from '@/core/zucore';
import { startApp } from '@test/app/startApp';
import { documentOf, drawDocument, drawNodes } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { shownTexts } from '@test/drawing/shownTexts';
import box from './BoxNode.sample.json';
import image from './ImageNode.sample.json';
import iterator from './IteratorNode.sample.json';
import label from './LabelNode.sample.json';
import menu from './MenuNode.sample.json';
import powerbi from './PowerBINode.sample.json';
import quarl from './QuarlNode.sample.json';
import ref from './RefNode.sample.json';
import text from './TextNode.sample.json';
import view from './ViewNode.sample.json';
import when from './WhenNode.sample.json';

// The first column only fills in the title. The samples for image, when and powerbi have tests of
// their own further down, since they need a setup, typing or a look at props.
test.each([
  ['box', box, ['In a card']],
  ['iterator', iterator, ['Total', '25.00', 'Part', 'Gasket', 'B-14']],
  ['label', label, ['Delivery', 'Part', 'Quantity']],
  ['menu', menu, ['A menu node holds no entries']],
  ['quarl', quarl, ['From a reference', 'From an expression on O-1']],
  ['ref', ref, ['Harbour Refinery', 'Shelf B-14', '42']],
  ['text', text, ['Mind the step', '42', 'false']],
  ['view', view, ['The order', 'Gasket', 'Still the order', 'B-14']],
])('the sample of the %s node shows its texts', async (_kind, document, texts) => {
  await drawDocument(document);
  expect(shownTexts()).toEqual(texts);
});

test('the sample server offers the samples', async () => {
  const { acme } = await startApp();
  // A missing launcher gives undefined here, which then fails the match below instead of passing
  // unnoticed.
  const sample = acme.workbenches.flatMap(({ launchers }) => launchers).find(({ name }) => name === 'Box Node');
  expect(sample?.launch()).toMatchObject({ form: { children: [{ view: { quarlDocument: box } }] } });
});

test('a box merges its styles, the later over the earlier', async () => {
  await drawDocument(box);
  // The flattened style has to equal this object, so a key left over from an earlier style fails
  // the test just as a wrong value does.
  const merged = { padding: 20, borderRadius: 8, backgroundColor: '#eef2f7' };
  expect(screen.UNSAFE_getAllByType(View).map(({ props }) => StyleSheet.flatten(props.style))).toContainEqual(merged);
});

test('an image finds the assets of the tenant, and an icon its size', async () => {
  // The blanks at both ends must be trimmed. The "$&" must survive as it is, though it would
  // insert the matched text if the address were used as a replacement string in String.replace.
  const YarrowAssetsURL = ' https://assets.test/$&/ ';
  await drawDocument(image, () => Object.assign(rootStore.sessionStore.session!.tenantProperties, { YarrowAssetsURL }));
  expect(screen.UNSAFE_getByType(Image).props.source).toEqual({ uri: 'https://assets.test/$&/ship.png' });
  // The query returns an empty list when it finds nothing, so this asks for at least one icon of
  // that name and size.
  expect(screen.UNSAFE_queryAllByProps({ name: 'magnify', size: 48 })).not.toEqual([]);
});

test('a condition follows what the user types', async () => {
  await drawDocument(when);
  await press('Edit');
  expect(shownTexts()).toContain('A small order');
  // Nothing is awaited after the change: going from 2 to 12 has to swap the text at once. Cancel
  // then drops the 12, and the condition must turn back without a new drawing.
  fireEvent.changeText(screen.getByDisplayValue('2'), '12');
  expect(shownTexts()).toContain('A large order');
  await press('Cancel');
  expect(shownTexts()).toContain('A small order');
});

/**
 * The record drawn by drawNodes has "Gasket" as its part, so this condition is false for it.
 */
const no = { assert: { expr: "$prop('part').value = 'Valve'" } };
const inside = { children: [{ text: { children: 'Inside' } }] };

// The first five kinds must show nothing at all, which for the unknown view id also means no error
// text. A text and a label ignore the condition, while a when node turns to its elseChildren.
test.each([
  { node: { iterator: { ...no, ...inside, type: 'property', match: ['part'] } }, texts: [] },
  { node: { quarl: { ...no, ...inside } }, texts: [] },
  { node: { ref: { ...no, name: 'a', value: 1, scope: 'global', ...inside } }, texts: [] },
  { node: { table: { ...no, rows: inside.children } }, texts: [] },
  { node: { view: { ...no, ...inside, id: 'NoSuchView' } }, texts: [] },
  { node: { text: { ...no, children: 'Inside' } }, texts: ['Inside'] },
  { node: { label: { ...no, value: 'Inside' } }, texts: ['Inside'] },
  { node: { when: { ...no, children: [], elseChildren: inside.children } }, texts: ['Inside'] },
])('a condition that fails hides a node, unless its kind goes without: $node', async ({ node, texts }) => {
  await drawNodes(node);
  expect(shownTexts()).toEqual(texts);
});

/**
 * The children are a bare string here, neither a list nor a node object.
 */
const stray = { children: 'Inside' };

// The string stands as direct children, in an else branch, in a table cell and inside a node
// nested in a text. The first case has no condition, which must count as one that holds.
test.each([
  { when: stray },
  { when: { assert: { expr: 'false' }, elseChildren: ['Inside'] } },
  { iterator: { type: 'property', match: ['part'], ...stray } },
  { ref: { name: 'a', value: 1, ...stray } },
  { quarl: stray },
  { panel: { showTitle: false, showMenu: false, ...stray } },
  { table: { rows: [['Inside']] } },
  { box: stray },
  { image: stray },
  { text: { children: [{ when: stray }] } },
])('a text may stand wherever a node may: %j', async (node) => {
  await drawNodes(node);
  expect(shownTexts()).toEqual(['Inside']);
});

test('null and an empty list count as absent', async () => {
  await drawNodes(
    { image: { source: 'icon:magnify', iconProps: null } },
    { image: { source: 'icon:magnify', iconProps: '$expr(null)' } },
    { image: { source: 'ship.png', children: [], style: { width: 40 } } },
    { text: { children: 'Below', xStyle: null, assert: null } },
  );
  // The icons add no text. If the null condition counted as one that fails, "Below" would be
  // missing.
  expect(shownTexts()).toEqual(['Below']);
  const frames = screen.UNSAFE_getAllByType(View).map(({ props }) => StyleSheet.flatten(props.style));
  // The empty list of children must not take the place of the picture, whose frame is recognised
  // by its width. Other keys of the style are left open.
  expect(frames).toContainEqual(expect.objectContaining({ width: 40 }));
});

test("a view's condition sees the data of that view", async () => {
  // The condition stands on the view node itself, yet it has to be worked out with the record of
  // SampleDetails, or "Inside" would not appear.
  const assert = { expr: "$prop('part').value = 'Gasket'" };
  await drawDocument(documentOf('SampleDetailsForm', { view: { id: 'SampleDetails', assert, ...inside } }));
  expect(shownTexts()).toEqual(['Inside']);
});

/**
 * Shows the position of the current round as text, counted from 0.
 */
const index = { text: { children: { ref: { expr: '$string(ref.`$scope_index`)' } } } };

// The patterns "total" and "part" still give Part first, so their order does not decide the order
// of the rounds. "(" is no valid regular expression and must not keep "state" from matching.
// Without a type, nothing is repeated.
test.each([
  { selection: { type: 'property', match: ['total', 'part'] }, texts: ['Part', '0', 'Total', '1'] },
  { selection: { type: 'property', match: ['(', 'state'] }, texts: ['State', '0'] },
  { selection: { type: 'property', match: ['shelf'] }, texts: [] },
  { selection: { match: ['part'] }, texts: [] },
])('an iterator with $selection', async ({ selection, texts }) => {
  await drawNodes({ iterator: { ...selection, children: [{ label: {} }, index] } });
  expect(shownTexts()).toEqual(texts);
});

test('a kind that does not fit its view leaves the rest of the form working', async () => {
  await drawNodes(
    { map: {} },
    { graph: {} },
    { calendar: {} },
    { searchSort: {} },
    { 'quarl-editor': {} },
    { property: { name: 'part' } },
  );
  // Asks only that the property drawn after the misplaced kinds is there, and leaves open what
  // those kinds show themselves.
  expect(shownTexts()).toContain('Gasket');
});

test.each([
  [powerbi, 'downtime'],
  [documentOf('SamplePowerBI', { powerbi: { id: 'own' } }), 'own'],
])("a report is the view's, unless its node names another: %#", async (document, id) => {
  await drawDocument(document);
  // The pattern expects the token before the id, so it depends on the order of the keys in the
  // text. Both cases keep the view's token, even when the node names its own report.
  expect(screen.getByLabelText('Report')).toHaveTextContent(new RegExp(`"accessToken":"sample-token".*"id":"${id}"`));
});

test("the token of a view's report goes to no other address", async () => {
  await drawDocument(documentOf('SamplePowerBI', { powerbi: { embedUrl: 'https://elsewhere.test' } }));
  // Without this check the next one could pass merely because no report settings had arrived.
  expect(screen.getByLabelText('Report')).toHaveTextContent(/elsewhere/);
  expect(screen.getByLabelText('Report')).not.toHaveTextContent(/sample-token/);
});

// Neither the label nor the property says which property it means: both take it from the iterator
// around them. The value comes from the record bound to $scope_record, here the one with "Valve".
test('in a list row, labels are headings and properties those of the row', async () => {
  const row = [{ iterator: { type: 'property', match: ['part'], children: [{ label: {} }, { property: {} }] } }];
  await drawDocument(documentOf('SampleList', { ref: { name: '$scope_record', expr: '$records[1]', children: row } }));
  expect(shownTexts()).toEqual(['Part', 'Valve']);
});
