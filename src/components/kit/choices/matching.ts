import type { Suggestion } from './Suggestion';

/** The items that hold every typed word, in any case. */
export function matching(items: Suggestion[], typed: string) {
  const words = typed.toLowerCase().split(/\s+/);
  return items.filter(({ text }) => words.every((word) => text.toLowerCase().includes(word)));
}
