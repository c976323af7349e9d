/*
 * Checks the document editor through its public methods: selecting by expression, writing to the
 * selection, merging and failing on a bad path. The merge cases share one helper, which selects a
 * single record, merges into it and hands back the attribute as it then stands.
 */
import { Log } from '@/sdk';
import { QuarlDocument } from './QuarlDocument';
import type { QuarlAttributes } from './types';

test('every selected node gets its own copy, and the template stays as it was', () => {
  const template = { quarl: { children: [{ box: {} }, { box: {} }] } };
  const document = new QuarlDocument(template);
  document.selectNodes(document.getByExpr<QuarlAttributes[]>('**.box'));
  document.setAttribute('style', { margin: 1 });
  document.addChild({ text: { children: 'a' } });

  const [first, second] = document.selectedNodes;
  const box = { style: { margin: 1 }, children: [{ text: { children: 'a' } }] };
  expect(document.rootNode.quarl.children).toEqual([{ box }, { box }]);
  // Equal content is not enough here: if both boxes held one style record, editing it for one
  // would change the other.
  expect(first?.style).not.toBe(second?.style);
  expect(document.getByExpr('**.text')).toHaveLength(2);
  expect(template.quarl.children).toEqual([{ box: {} }, { box: {} }]);

  // With one node selected the path starts at its own record, so 'style' finds the very object set
  // before.
  document.singleSelectNode(first!);
  expect(document.getByExpr('style')).toBe(first?.style);
});

function merged(existing: unknown, value: unknown) {
  const document = new QuarlDocument();
  const node = { existing };
  document.selectNode(node);
  document.mergeAttibute('existing', value);
  return node.existing;
}

test.each([
  { existing: [1, 2], value: [3], result: [1, 2, 3] },
  { existing: [[1], 2], value: 3, result: [[1], 2, 3] },
  { existing: { a: 1 }, value: [2], result: [{ a: 1 }, 2] },
  { existing: { a: 1, b: 1 }, value: { b: 2 }, result: { a: 1, b: 2 } },
])('merges $value into $existing', ({ existing, value, result }) => {
  expect(merged(existing, value)).toEqual(result);
});

// The kind comes from typeof, which is why null is reported as 'object'.
test.each([
  ['a', 'string'],
  [null, 'object'],
  [undefined, 'undefined'],
])('nothing merges into %s', (existing, kind) => {
  expect(() => merged(existing, {})).toThrow(`Cannot merge type: ${kind}`);
});

test('an invalid path is logged and raised', () => {
  const warn = jest.spyOn(Log, 'warn').mockImplementation(() => {});
  expect(() => new QuarlDocument().getByExpr('a[')).toThrow("Invalid expr: 'a[' :: ");
  expect(warn).toHaveBeenCalledWith(expect.stringContaining("Invalid expr: 'a[' :: "));
});
