import { isForm } from './compile';
import { isPlainData } from './dataView';
import type { ExpressionInput } from './ExpressionInput';
import { checkTime } from './timeLimit';

/** It takes no room. */
const MARK = '\u200b';

/** More than any page shows. A few references that each hold the one before twice come to far more. */
const MOST_PARTS = 1_000_000;
const sizes = new WeakMap<object, number>();

/**
 * Whoever knows a document can store the very text of one of its forms. So a form that leaves an expression, and stands
 * in none of its `sources`, gets a mark: it looks the same, but is that form no more, wherever it is carried.
 */
export function disarm(value: unknown, { scopeManager, sources = [] }: ExpressionInput): unknown {
  const check = (part: unknown, name?: string): unknown => {
    // What draws the document might call it.
    if (typeof part === 'function') return undefined;
    if (typeof part === 'string') {
      const wouldRun = (name === '$expr' || isForm(part)) && scopeManager.heldForms.has(part);
      return wouldRun && !holdsText(sources, part) ? part + MARK : part;
    }
    if (!isTree(part) || sources.includes(part)) return part;
    checkTime();
    const before = Object.entries(part);
    const after = before.map(([key, member]) => check(member, key));
    if (after.every((member, index) => member === before[index]![1])) return part;
    return Array.isArray(part) ? after : Object.fromEntries(before.map(([key], index) => [key, after[index]]));
  };
  const checked = check(value);
  if (sizeOf(checked) > MOST_PARTS) throw new Error('Its value has too many parts');
  return checked;
}

const isTree = (value: unknown): value is object => Array.isArray(value) || isPlainData(value);

/** With each part counted as often as it is held. */
function sizeOf(value: unknown): number {
  if (!isTree(value)) return 1;
  const size = sizes.get(value) ?? Object.values(value).reduce<number>((sum, part) => sum + sizeOf(part), 1);
  sizes.set(value, size);
  return size;
}

const holdsText = (value: unknown, text: string): boolean =>
  value === text || (isTree(value) && Object.values(value).some((member) => holdsText(member, text)));
