// It replaces what the others would load.
import { drawOnPhone, type HostNode } from '@test/phone/hostNodes';
import { readdirSync, readFileSync } from 'node:fs';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { engine } from '@/quarl/engine/engine';
import { engineUtils } from '@/quarl/engine/engineUtils';
import type { QuarlNodeData } from '@/quarl/document/types';
import { openDialog } from '@test/app/openDialog';
import { namesIn, tableBelow } from '@test/fixtures/quarlReadme';
import { faultsOf } from '@test/phone/nativeTypes';
import { details, field, formOf, list } from '../../../sample-server/declare';
import { sampleDialogOf } from '../../../sample-server/tenant/sampleDialogOf';

// Measuring a picture does nothing here, while the map and the web view load the phone's modules.
// The factories call require themselves, because Jest lifts these mocks above the imports, where
// no imported name is ready yet.
jest.mock('@/device/pictureSize', () => ({ pictureSize: { measure() {} } }));
jest.mock('@/device/map', () => ({ mapLibrary: { load: async () => require('@/device/map/phoneMap') } }));
jest.mock('@/device/webView', () => ({
  webViewLibrary: { load: async () => require('@/device/webView/PhoneWebView') },
}));

/**
 * React Native's own table of styles; its keys are the style names that withEach sets.
 */
const { default: styles } = jest.requireActual<{ default: object }>(
  'react-native/Libraries/Components/View/ReactNativeStyleAttributes',
);
/**
 * Each sample document beside this test becomes a case of its own.
 */
const samples = readdirSync(__dirname).filter((name) => name.endsWith('.sample.json'));

/**
 * Opens the dialog once and returns a draw function that can be called again and again on the same
 * stores. Called without a document, it draws the form's own, read anew at each call.
 */
async function open(dialog: Parameters<typeof openDialog>[0]) {
  const { formStore, uiStore, onTransition, onError } = await openDialog(dialog);
  // React Native checks some values itself, but not in a released app.
  Object.assign(globalThis, { __DEV__: false });
  const draw = (document: unknown = engineUtils.camelCase(formStore.quarlDocument)) =>
    drawOnPhone(<>{engine.render(document, { dialogStore: formStore, uiStore, onTransition, onError })}</>);
  return { store: formStore.firstChildStore, draw };
}

const readSample = (file: string): QuarlNodeData =>
  engineUtils.camelCase(JSON.parse(readFileSync(`${__dirname}/${file}`, 'utf8')));

/** What would end the app, or take the document's place. */
const harmIn = (nodes: HostNode[]) => [
  ...new Set(
    nodes.flatMap((node) => (/ failed with/.test(String(node.props.text)) ? node.props.text : faultsOf(node))),
  ),
];

/** These say which nodes are drawn. */
const structural =
  /^(id|name|expr|refName|viewId|assert|type|portrait|landscape|children|elseChildren|rows|quarlChildren)$/;
const further = ['testID', 'accessibilityLabel', 'accessibilityRole', 'buttonText', 'iconCls', 'disabled', 'opacity'];
/**
 * Taken from the readme's table of kinds, so an attribute listed there is tried without a change
 * here. Structural names are left out, since an odd value there would change what is drawn.
 */
const attributesByKind = new Map(
  tableBelow('The kinds').map(([kind, , list]) => [
    namesIn(kind)[0],
    [...namesIn(list), ...further].filter((name) => !structural.test(name)),
  ]),
);

/**
 * Two names a and b with the value 5 give { a: 5, b: 5 }.
 */
const all = (names: string[], value: unknown) => Object.fromEntries(names.map((name) => [name, value]));

/** The document with this value for each style of each node, and for each attribute that the sample does not use. */
function withEach(content: unknown, value: unknown, isForAttributes: boolean): unknown {
  // A list is handled node by node, and text, numbers and null come back unchanged.
  if (Array.isArray(content)) return content.map((node) => withEach(node, value, isForAttributes));
  if (typeof content !== 'object' || content === null) return content;
  // A node is an object whose one key is its kind and whose value holds the attributes.
  const [[kind, attributes]] = Object.entries(content as QuarlNodeData) as [[string, QuarlNodeData[string]]];
  const style = all([...Object.keys(styles), 'numberOfLines'], value);
  const subStyles = { text: style, container: style, image: style, button: style, buttonText: style };
  // The order matters. The sample's attributes come after the trial ones and win, while style and
  // xStyle come later still and replace the sample's own. The children are last, so that the
  // changed ones take the place of those just spread. The root node gets no styles.
  return {
    [kind]: {
      ...(isForAttributes && all(attributesByKind.get(kind) ?? [], value)),
      ...attributes,
      ...(kind !== 'quarl' && { style, xStyle: subStyles }),
      children: withEach(attributes.children, value, isForAttributes),
    },
  };
}

/**
 * All of these can be written in JSON, so a document could carry them: text with and without a
 * number, a negative number, null, an array, an object.
 */
const odd = {
  styles: ['2', '50%', 'odd', 5, 0, -3, true, null, [1], { a: 1 }],
  attributes: ['2', 5, 0, [1], { a: 1 }],
};

test.each(samples)('a phone can take whatever styles and attributes a document gives: %s', async (file) => {
  const document = readSample(file);
  const { draw } = await open(sampleDialogOf(document));
  // The value is returned beside its faults, so a failed comparison shows which value did the
  // harm; '50%' should give ['50%', []].
  const harm = async (value: unknown, isForAttributes: boolean) => [
    value,
    harmIn(await draw(withEach(document, value, isForAttributes))),
  ];
  // Styles are tried first with the sample's attributes untouched, so harm found here comes from a
  // style.
  for (const value of odd.styles) expect(await harm(value, false)).toEqual([value, []]);
  for (const value of odd.attributes) expect(await harm(value, true)).toEqual([value, []]);
});

/** Has the next answers of the server come with other values. */
function replaceValues(replace: (this: { name?: string; type?: string }, member: string, value: unknown) => unknown) {
  // The real parse must be taken before the spy is set, or the mock would call itself without end.
  // The replacer runs as a reviver: for each member, from the inside out, with the holding object
  // as this.
  const { parse } = JSON;
  jest.spyOn(JSON, 'parse').mockImplementation((text) => parse(text, replace));
}

/**
 * A list is drawn once. Details are drawn a second time after switching to write mode, on the same
 * store.
 */
async function expectNoHarm({ store, draw }: Awaited<ReturnType<typeof open>>) {
  expect(harmIn(await draw())).toEqual([]);
  if (!(store instanceof DetailsDialogStore)) return;
  await store.openWriteMode();
  expect(harmIn(await draw())).toEqual([]);
}

test.each(samples)('a phone can take numbers in place of labels: %s', async (file) => {
  // The sample is read before JSON.parse is replaced, so its own text stays as written and only
  // what is parsed later is altered.
  const dialog = sampleDialogOf(readSample(file));
  replaceValues(function (member, value) {
    const isLabel = /^(label|heading|title|description|toolTip|hint|iconUrl|\w+ButtonText)$/.test(member);
    // A member called value counts as text only when its holder's type ends in LabelCellValue; the
    // values of other types stay. Labels that are no strings stay too.
    const isText = isLabel || (member === 'value' && this.type?.endsWith('LabelCellValue'));
    return isText && typeof value === 'string' ? 2024 : value;
  });
  await expectNoHarm(await open(dialog));
});

/**
 * One field from each maker, named after that maker, so a field's name tells its kind.
 */
const fields = Object.fromEntries(Object.entries(field).map(([name, make]) => [name, make(name)]));
const row = { id: '1' };

// Five values, each in a details and in a list dialog, make ten cases.
test.each(
  [2024, 'odd', true, [1], { a: 1 }].flatMap((value) => [
    { value, dialog: details({ name: 'Details', fields, row }) },
    { value, dialog: list({ name: 'List', fields, rows: () => [row] }) },
  ]),
)('a phone can take $value as the value of any field ($dialog.name)', async ({ value, dialog }) => {
  replaceValues(function (member, own) {
    // Only a value held by an object that bears the name of one of the fields is replaced. The
    // own-property check keeps inherited names such as toString from matching.
    return member === 'value' && this.name && Object.hasOwn(fields, this.name) ? value : own;
  });
  await expectNoHarm(await open(formOf(dialog)));
});

test('a phone can take whatever styles a document gives to any field', async () => {
  const { store, draw } = await open(formOf(details({ name: 'Details', fields, row })));
  // One property node for each field, placed in the view of the details, so that each kind of
  // field meets each style.
  const children = Object.keys(fields).map((name) => ({ property: { name } }));
  const document = { quarl: { children: [{ view: { id: 'Details', children } }] } };
  // Gathers the faults for all values before anything is compared, so one failure shows each
  // harmful value. It runs twice, before and after the switch to write mode.
  const harmByValue = async () => {
    const harm = [];
    for (const value of odd.styles) harm.push([value, harmIn(await draw(withEach(document, value, false)))]);
    return harm;
  };
  const none = odd.styles.map((value) => [value, []]);
  expect(await harmByValue()).toEqual(none);
  await (store as DetailsDialogStore).openWriteMode();
  expect(await harmByValue()).toEqual(none);
});

// Puts JSON.parse back even after a failed test, so that replaced values do not reach the next
// one.
afterEach(() => jest.restoreAllMocks());
