import { readdirSync, readFileSync } from 'node:fs';
import { isValidElement, type ReactNode } from 'react';
import type { NodeAttributes } from './engine/EngineComponent';
import { engineComponentFactory } from './engine/engineComponentFactory';
import { engineUtils } from './engine/engineUtils';
import { QuarlElementGenerator } from './engine/QuarlElementGenerator';
import { bindings } from './expressions/bindings';
import { visibleInput } from './expressions/ExpressionInput';
import { ScopeManager } from './expressions/ScopeManager';
import { engineAbstractComponentProvider } from './nodes/engineAbstractComponentProvider';
import { namesIn, tableBelow } from '@test/fixtures/quarlReadme';

type Kinds = typeof engineAbstractComponentProvider;
type OwnAttribute<Node> = Node extends new (props: infer Props) => unknown
  ? Exclude<keyof Props, keyof NodeAttributes>
  : never;

/** The compiler asks for every attribute that a node's class declares. */
const attributes: { [Kind in keyof Kinds]: Record<OwnAttribute<Kinds[Kind]>, true> } & {
  every: Record<keyof NodeAttributes, true>;
} = {
  every: { style: true, xStyle: true, viewId: true, assert: true, children: true },
  quarl: { refName: true, expr: true },
  view: { id: true, scroll: true },
  layout: { type: true, quarlChildren: true, noPanel: true },
  panel: {
    showTitle: true,
    showMenu: true,
    showTools: true,
    formViewMode: true,
    dimensions: true,
    isDetailsView: true,
  },
  box: {
    scroll: true,
    scrollContentStyle: true,
    animate: true,
    zoom: true,
    keyboardAvoid: true,
    keyboardShouldPersistTaps: true,
    extraScrollHeight: true,
    behavior: true,
  },
  table: { rows: true, rowIterator: true, layout: true, rowStyle: true, cellStyle: true },
  when: { elseChildren: true },
  iterator: { type: true, match: true, order: true },
  ref: { name: true, value: true, expr: true, scope: true },
  text: {},
  label: { value: true, propertyName: true },
  property: { name: true, isReadMode: true, toolTip: true, allowAnnotations: true, propertyRef: true },
  image: { source: true, resizeMode: true, capInsets: true, iconProps: true, adjustAspect: true },
  action: { id: true, expr: true, type: true },
  menu: {},
  list: {
    type: true,
    portrait: true,
    landscape: true,
    noSearchSort: true,
    initPageSize: true,
    showVerticalScrollBar: true,
    showHorizontalScrollBar: true,
  },
  searchSort: {},
  quickSearch: {},
  calendar: {},
  graph: {},
  map: {},
  imagePicker: {},
  viz: {},
  powerbi: { id: true, embedUrl: true, accessToken: true },
  barcode: {},
  nfc: {},
  gps: {},
  quarlEditor: {},
};

test('the page has every kind with all its attributes', () => {
  const rows = tableBelow('The kinds').map(([kind, , list]) => [namesIn(kind)[0] ?? 'every', namesIn(list)]);
  const declared = Object.entries(attributes).map(([kind, own]) => [kind, Object.keys(own).sort()]);
  expect(Object.fromEntries(rows)).toEqual(Object.fromEntries(declared));
});

test('the samples use no other attributes', () => {
  engineComponentFactory.setAbstractComponentProvider(engineAbstractComponentProvider);
  const files = readdirSync(`${__dirname}/nodes`).filter((name) => name.endsWith('.sample.json'));
  const unknown = files.flatMap((file) => {
    const { quarl } = JSON.parse(readFileSync(`${__dirname}/nodes/${file}`, 'utf8')) as {
      quarl: { children: unknown };
    };
    return unknownIn(QuarlElementGenerator.generate(engineUtils.camelCase(quarl.children)));
  });
  expect(files).not.toEqual([]);
  expect(unknown).toEqual([]);
});

function unknownIn(nodes: ReactNode): string[] {
  if (Array.isArray(nodes)) return nodes.flatMap(unknownIn);
  if (!isValidElement<Record<string, ReactNode>>(nodes)) return [];
  const { type, props } = nodes;
  const [kind] = Object.entries(engineAbstractComponentProvider).find(([, Node]) => Node === type)!;
  const known = { ...attributes.every, ...attributes[kind as keyof Kinds] };
  const unknown = Object.keys(props).filter((name) => !Object.hasOwn(known, name));
  return [...unknown.map((name) => `${kind}: ${name}`), ...unknownIn([props.children, props.elseChildren, props.rows])];
}

test('the page has every name that an expression sees', () => {
  const told = tableBelow('What an expression sees').flatMap(([names]) => namesIn(names));
  const seen = Object.keys(visibleInput({ scopeManager: new ScopeManager() }));
  expect(told.sort()).toEqual([...Object.keys(bindings).map((name) => `$${name}`), ...seen].sort());
});
