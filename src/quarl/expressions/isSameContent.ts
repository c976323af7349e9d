import { isPlainData } from './dataView';

/** Lists and records are compared member by member; models and their views are the same only as themselves. */
export function isSameContent(first: unknown, second: unknown): boolean {
  if (Object.is(first, second)) return true;
  if (Array.isArray(first) && Array.isArray(second))
    return first.length === second.length && first.every((item, index) => isSameContent(item, second[index]));
  if (!isPlainData(first) || !isPlainData(second)) return false;
  const names = Object.keys(first);
  const others = Object.keys(second);
  return (
    names.length === others.length &&
    names.every((name, at) => name === others[at] && isSameContent(first[name], second[name]))
  );
}
