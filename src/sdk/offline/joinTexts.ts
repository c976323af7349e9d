/** `ours` with what others have changed in the text before, or nothing where both have changed the same words. */
export function joinTexts(before: string, theirs: string, ours: string) {
  const [words, changed, entered] = [wordsOf(before), wordsOf(theirs), wordsOf(ours)];
  const [their, our] = [changeIn(words, changed), changeIn(words, entered)];
  if (their.from === our.from && their.to === our.to) {
    // What went out before may be there already, when its answer was lost.
    if (isSame(our.words.slice(0, their.words.length), their.words)) return ours;
    if (isSame(their.words.slice(-our.words.length), our.words)) return theirs;
  }
  const isAhead = their.to <= our.from;
  if (!isAhead && our.to > their.from) return undefined;
  const shift = isAhead ? 0 : entered.length - words.length;
  const joined = [...entered.slice(0, their.from + shift), ...their.words, ...entered.slice(their.to + shift)];
  return joined.reduce((text, word) => text + (/^\s/.test(word) ? word : `\n${word}`), '').trim();
}

/** Each with the blanks before it. */
const wordsOf = (text: string): string[] => text.match(/\s*\S+/g) ?? [];

const isSame = (some: readonly string[], others: readonly string[]) =>
  some.length === others.length && some.every((word, index) => word.trim() === others[index]!.trim());

/** The words that stand in place of those between, of which there are none where some were only added. */
function changeIn(before: readonly string[], after: readonly string[]) {
  const most = Math.min(before.length, after.length);
  let from = 0;
  while (from < most && isSame([before[from]!], [after[from]!])) from++;
  let end = 0;
  while (end < most - from && isSame([before.at(-1 - end)!], [after.at(-1 - end)!])) end++;
  return { from, to: before.length - end, words: after.slice(from, after.length - end) };
}
