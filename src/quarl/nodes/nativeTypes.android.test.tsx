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
import { sampleDialogOf } from '../../../sample-server/tenant/sampleDialogOf';

jest.mock('@/device/pictureSize', () => ({ pictureSize: { measure() {} } }));
jest.mock('@/device/map', () => ({ mapLibrary: { load: async () => require('@/device/map/phoneMap') } }));
jest.mock('@/device/webView', () => ({
  webViewLibrary: { load: async () => require('@/device/webView/PhoneWebView') },
}));

const { default: styles } = jest.requireActual<{ default: object }>(
  'react-native/Libraries/Components/View/ReactNativeStyleAttributes',
);
const samples = readdirSync(__dirname).filter((name) => name.endsWith('.sample.json'));

async function openSample(file: string) {
  const document: QuarlNodeData = engineUtils.camelCase(JSON.parse(readFileSync(`${__dirname}/${file}`, 'utf8')));
  const { formStore, uiStore, onTransition, onError } = await openDialog(sampleDialogOf(document));
  // React Native checks some values itself, but not in a released app.
  Object.assign(globalThis, { __DEV__: false });
  const draw = (tree: unknown = document) =>
    drawOnPhone(<>{engine.render(tree, { dialogStore: formStore, uiStore, onTransition, onError })}</>);
  return { document, store: formStore.firstChildStore, draw };
}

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
const attributesByKind = new Map(
  tableBelow('The kinds').map(([kind, , list]) => [
    namesIn(kind)[0],
    [...namesIn(list), ...further].filter((name) => !structural.test(name)),
  ]),
);

const all = (names: string[], value: unknown) => Object.fromEntries(names.map((name) => [name, value]));

/** The document with this value for each style of each node, and for each attribute that the sample does not use. */
function withEach(content: unknown, value: unknown, isForAttributes: boolean): unknown {
  if (Array.isArray(content)) return content.map((node) => withEach(node, value, isForAttributes));
  if (typeof content !== 'object' || content === null) return content;
  const [[kind, attributes]] = Object.entries(content as QuarlNodeData) as [[string, QuarlNodeData[string]]];
  const style = all([...Object.keys(styles), 'numberOfLines'], value);
  const subStyles = { text: style, container: style, image: style, button: style, buttonText: style };
  return {
    [kind]: {
      ...(isForAttributes && all(attributesByKind.get(kind) ?? [], value)),
      ...attributes,
      ...(kind !== 'quarl' && { style, xStyle: subStyles }),
      children: withEach(attributes.children, value, isForAttributes),
    },
  };
}

const odd = {
  styles: ['2', '50%', 'odd', 5, true, null, [1], { a: 1 }],
  attributes: ['2', 5, [1], { a: 1 }],
};

test.each(samples)('a phone can take whatever styles and attributes a document gives: %s', async (file) => {
  const { document, draw } = await openSample(file);
  const harm = async (value: unknown, isForAttributes: boolean) => [
    value,
    harmIn(await draw(withEach(document, value, isForAttributes))),
  ];
  for (const value of odd.styles) expect(await harm(value, false)).toEqual([value, []]);
  for (const value of odd.attributes) expect(await harm(value, true)).toEqual([value, []]);
});

const { parse } = JSON;

/** A server may send "2024" as a number. */
function asNumber(this: Record<string, unknown>, name: string, value: unknown) {
  const isLabel = /^(label|heading|title|description|toolTip|hint|\w+ButtonText)$/.test(name);
  const isValue = name === 'value' && ('format' in this || String(this.type).endsWith('LabelCellValue'));
  return typeof value === 'string' && (isLabel || isValue) ? 2024 : value;
}

test.each(samples)('a phone can take numbers in place of texts from a server: %s', async (file) => {
  jest.spyOn(JSON, 'parse').mockImplementation((text) => parse(text, asNumber));
  const { store, draw } = await openSample(file);
  expect(harmIn(await draw())).toEqual([]);
  if (!(store instanceof DetailsDialogStore)) return;
  await store.openWriteMode();
  expect(harmIn(await draw())).toEqual([]);
});

afterEach(() => jest.restoreAllMocks());
