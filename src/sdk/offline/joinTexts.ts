/**
 * `ours` with what others have changed in the text since, or nothing where both have changed the same words. `known` is what
 * the user has seen of it, or written himself: the server may have any of that.
 */
export function joinTexts(known: readonly string[], theirs: string, ours: string) {
  const [changed, entered] = [wordsOf(theirs), wordsOf(ours)];
  const sizeOf = ({ from, to, words }: Change) => to - from + words.length;
  const [before, their] = known
    .map((text) => [wordsOf(text), changeIn(wordsOf(text), changed)] as const)
    .reduce((nearest, next) => (sizeOf(next[1]) <= sizeOf(nearest[1]) ? next : nearest));
  if (sizeOf(their) === 0) return ours;
  const our = changeIn(before, entered);
  if (their.from === our.from && their.to === our.to) {
    // What went out before may be there already, when its answer was lost.
    if (isSame(our.words.slice(0, their.words.length), their.words)) return ours;
    if (isSame(their.words.slice(-our.words.length), our.words)) return theirs;
  }
  const isAhead = their.to <= our.from;
  if (!isAhead && our.to > their.from) return undefined;
  const shift = isAhead ? 0 : entered.length - before.length;
  const joined = [...entered.slice(0, their.from + shift), ...their.words, ...entered.slice(their.to + shift)];
  return joined.reduce((text, word) => text + (/^\s/.test(word) ? word : `\n${word}`), '').trim();
}

type Change = ReturnType<typeof changeIn>;

/** Each with the blanks before it. */
const wordsOf = (text: string): string[] => text.match(/\s*\S+/g) ?? [];

/** A server may have put a text into capitals. */
const isSame = (some: readonly string[], others: readonly string[]) =>
  some.length === others.length &&
  some.every((word, index) => word.trim().toLowerCase() === others[index]!.trim().toLowerCase());

/** The words that stand in place of those between, of which there are none where some were only added. */
function changeIn(before: readonly string[], after: readonly string[]) {
  const most = Math.min(before.length, after.length);
  let from = 0;
  while (from < most && isSame([before[from]!], [after[from]!])) from++;
  let end = 0;
  while (end < most - from && isSame([before.at(-1 - end)!], [after.at(-1 - end)!])) end++;
  return { from, to: before.length - end, words: after.slice(from, after.length - end) };
}
