/*
 * Turns a benchmark's content into a view document. Each named style becomes a `ref` entry placed
 * before the body, and the nodes point back to it with `$ref`. The body is one vertically
 * scrolling box, filled by a recursive walk over the sections.
 */
import type * as wire from '@/sdk/wire';
import type { BenchNode, Content } from './content';

/** The benchmark's tree as a tenant would store it: named styles, and expressions over the record. */
export function toDocument(viewId: string, { styles, sections }: Content['document']) {
  const references = Object.entries(styles).map(([name, value]) => ({ ref: { name, value } }));
  const body = { box: { scroll: 'vertical', style: fill, children: sections.map(toNode) } };
  return documentOf(viewId, ...references, body);
}

export const documentOf = (id: string, ...children: object[]) =>
  ({ quarl: { version: '1.0.0', children: [{ view: { id, style: fill, children } }] } }) as wire.Json;

export const fill = { 'flex-grow': 1, 'flex-shrink': 1 };
const line = { 'flex-direction': 'row', 'flex-wrap': 'wrap' };

function toNode({ style, row, children, text, expr }: BenchNode): object {
  if (children) return { box: { style: { $ref: style, ...(row && line) }, children: children.map(toNode) } };
  return { text: { style: { $ref: style }, children: expr ? { ref: { expr: toJsonata(expr) } } : text } };
}

/**
 * The digits belong to the match, so `name1 + name2` ends as `$prop('name1').value &
 * $prop('name2').value`. The operators are found by the spaces around them.
 */
const toJsonata = (expr: string) =>
  expr
    .replace(/\b(name|qty|price)\d+/g, (name) => `$prop('${name}').value`)
    .replaceAll('toUpperCase(', '$uppercase(')
    .replaceAll('toString(', '$string(')
    .replaceAll('len(', '$length(')
    .replaceAll(' && ', ' and ')
    .replaceAll(' + ', ' & ');
