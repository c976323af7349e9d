/**
 * `ours` with what others have changed in the text since. Of a sentence that both have changed, both versions are there: a
 * word of the one might turn the other into its opposite. `known` is what the user has seen, or has written before: the
 * server may have any of that. `own` is what has arrived of his other entries.
 */
export function joinTexts(known: readonly string[], theirs: string, ours: string, own: readonly string[] = []) {
  const before = textBeneath(known, theirs);
  if (isSame(wordsOf(before), wordsOf(theirs))) return ours;
  // A colleague may have written the same, such as "Drank 200 ml.", and that counts twice, also after an earlier one.
  const isOwn = (some: string[]) =>
    [...known, ...own].some((text) => timesIn(sentencesOf(text), some) > timesIn(sentencesOf(before), some));
  const isThere: IsThere = (parts, some, isRival) => holds(parts, some) && (isRival || isOwn(some));
  const joinRivals: Join = (_before, their, [first = '', ...our]) => [...their, first.trimStart(), ...our];
  return joinSentences(before, theirs, ours, joinRivals, isThere)!;
}

/** Others have gone on with the longest that is all there. What is there in part may never have arrived. */
function textBeneath(known: readonly string[], theirs: string) {
  const there = known.map(wordsOf).filter((words) => keptIn(words, wordsOf(theirs)).size === words.length);
  return there.sort((one, other) => other.length - one.length)[0]?.join('') || (known[0] ?? '');
}

/** The text with a correction of the one that it was written on, unless it has itself changed the same words there. */
export const joinCorrection = (before: string, corrected: string, text: string) =>
  joinSentences(before, corrected, text, (...change) => {
    const words = change.map((parts) => wordsOf(parts.join(''))) as [string[], string[], string[]];
    const both = join(...words, startsWith, () => undefined);
    return both?.length ? [both.reduce((part, word) => part + (/^\s/.test(word) ? word : ` ${word}`))] : undefined;
  });

/** No word of the former text is left in the other one. */
export function isWrittenAnew(former: string, text: string) {
  const { kept, lost, added } = compareWords(former, text);
  return kept === 0 && lost > 0 && added > 0;
}

/** As "Pump leaks, seal ordered" with "Pump leeks", but not "Second look" with "First look". */
export function isGoneOnWith(former: string, text: string) {
  const { kept, lost, added } = compareWords(former, text);
  return kept > lost || (kept === lost && added > lost);
}

function compareWords(former: string, text: string) {
  const [before, after] = [bareWordsOf(former), bareWordsOf(text)];
  const kept = keptIn(before, after).size;
  return { kept, lost: before.length - kept, added: after.length - kept };
}

function joinSentences(before: string, theirs: string, ours: string, joinRivals: Join, isThere: IsThere = holds) {
  const texts = [before, theirs, ours].map(sentencesOf) as [string[], string[], string[]];
  const joined = join(...texts, isThere, joinRivals);
  // Behind a line that ends without a full stop, the next sentence would become a part of it.
  const isApart = (text: string, part: string) => /^\s*\n/.test(part) || (/^\s/.test(part) && /[.!?]$/.test(text));
  return joined?.reduce((text, part) => text + (isApart(text, part) ? part : `\n${part.trimStart()}`), '').trim();
}

/** Gives nothing where both have put something else in the place of the same. */
type Join = (before: string[], theirs: string[], ours: string[]) => string[] | undefined;

/** Rivals have both taken the place of the same. */
type IsThere = (parts: string[], some: string[], isRival: boolean) => boolean;

/** What has been there already, when an answer was lost, is told by `isThere`. */
function join(before: string[], theirs: string[], ours: string[], isThere: IsThere, joinRivals: Join) {
  const [their, our] = [keptIn(before, theirs), keptIn(before, ours)];
  const [added, entered] = [addedTo(before, theirs, their), addedTo(before, ours, our)];
  const joined: string[] = [];
  for (let at = 0; at <= before.length; at++) {
    const [one, other] = [added[at]!, entered[at]!];
    let end = at;
    while (end < before.length && !their.has(end) && !our.has(end)) end++;
    if (other.length > 0 && isThere(addedAround(at, added, their), other, end > at)) joined.push(...one);
    else if (one.length > 0 && isThere(addedAround(at, entered, our), one, end > at)) joined.push(...other);
    else if (end > at && one.length > 0 && other.length > 0) {
      const rivals = joinRivals(before.slice(at, end), one, other);
      if (!rivals) return undefined;
      joined.push(...rivals);
    } else joined.push(...one, ...other);
    if (their.has(at) && our.has(at)) joined.push(ours[our.get(at)!]!);
  }
  return joined;
}

/** By the place before which they stand now. */
function addedTo(before: readonly string[], after: readonly string[], kept: ReadonlyMap<number, number>) {
  let from = 0;
  let place = 0;
  const added = Array.from({ length: before.length + 1 }, (): string[] => []);
  for (const [index, at] of [...kept, [before.length, after.length] as const]) {
    added[place] = after.slice(from, at);
    [place, from] = [index + 1, at + 1];
  }
  return added;
}

/** Whoever has changed the part before that place has put there what he has added behind it. */
function addedAround(at: number, added: readonly string[][], kept: ReadonlyMap<number, number>) {
  let from = at;
  while (from > 0 && !kept.has(from - 1)) from--;
  return added[from]!;
}

const startsWith = (parts: readonly string[], some: readonly string[]) => isSame(parts.slice(0, some.length), some);

const holds = (parts: readonly string[], some: readonly string[]) => some.length === 0 || timesIn(parts, some) > 0;

const timesIn = (parts: readonly string[], some: readonly string[]) =>
  parts.filter((_part, index) => isSame(parts.slice(index, index + some.length), some)).length;

/** Each with the blanks before it. */
const wordsOf = (text: string): string[] => text.trimEnd().match(/\s*\S+/g) ?? [];

const bareWordsOf = (text: string): string[] => text.match(/[\p{L}\p{N}]+/gu) ?? [];

const sentencesOf = (text: string): string[] => text.trimEnd().match(/\s*\S(?:[^\n]*?[.!?](?=\s)|[^\n]*)/g) ?? [];

const isSame = (some: readonly string[], others: readonly string[]) =>
  some.length === others.length && some.every((part, index) => contentOf(part) === contentOf(others[index]!));

/** A server may have put a text into capitals, and whoever goes on with a note ends its last sentence first. */
const contentOf = (part: string) => part.trim().toLowerCase().replace(/\.$/, '');

/** The places of those parts that have stayed: the longest row of them. */
function keptIn(before: readonly string[], after: readonly string[]) {
  const kept = new Map<number, number>();
  const [some, others] = [before.map(contentOf), after.map(contentOf)];
  let start = 0;
  for (; start < Math.min(some.length, others.length) && some[start] === others[start]; start++) kept.set(start, start);
  let [end, otherEnd] = [some.length, others.length];
  const isLong = () => (end - start) * (otherEnd - start) > 1e6;
  // A long log mostly grows at one end.
  if (isLong()) for (; Math.min(end, otherEnd) > start && some[end - 1] === others[otherEnd - 1]; end--) otherEnd--;
  // Nobody waits for the comparison of two books.
  const row = isLong() ? [] : longestRow(some.slice(start, end), others.slice(start, otherEnd));
  for (const [one, other] of row) kept.set(start + one, start + other);
  for (; end < some.length; end++) kept.set(end, otherEnd++);
  return kept;
}

function longestRow(some: readonly string[], others: readonly string[]) {
  const row: [number, number][] = [];
  const lengths = Array.from({ length: some.length + 1 }, () => new Uint16Array(others.length + 1));
  for (let one = some.length - 1; one >= 0; one--)
    for (let other = others.length - 1; other >= 0; other--)
      lengths[one]![other] =
        some[one] === others[other]
          ? lengths[one + 1]![other + 1]! + 1
          : Math.max(lengths[one + 1]![other]!, lengths[one]![other + 1]!);
  for (let [one, other] = [0, 0]; one < some.length && other < others.length;) {
    if (some[one] === others[other]) row.push([one++, other++]);
    else if (lengths[one + 1]![other]! >= lengths[one]![other + 1]!) one++;
    else other++;
  }
  return row;
}
