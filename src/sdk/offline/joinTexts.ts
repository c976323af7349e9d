/**
 * `ours` with what others have changed in the text since. Where both have changed the same words, both versions of that
 * sentence are there. `known` is what the user has seen, or has written before: the server may have any of that.
 */
export function joinTexts(known: readonly string[], theirs: string, ours: string) {
  const sentences = sentencesOf(theirs);
  const distanceOf = (text: string) => {
    const before = sentencesOf(text);
    return before.length + sentences.length - 2 * keptIn(before, sentences).size;
  };
  const nearest = known.reduce((before, next) => (distanceOf(next) <= distanceOf(before) ? next : before));
  if (distanceOf(nearest) === 0) return ours;
  return joinSentences(nearest, theirs, ours, (_before, their, our) => [...their, ...our])!;
}

/** The text with a correction of the one that it was written on, unless it has itself changed the same words there. */
export const joinCorrection = (before: string, corrected: string, text: string) =>
  joinSentences(before, corrected, text, () => undefined);

/** A line is mostly written anew, such as a state or a reading. Only what both have written behind it is joined. */
export function joinLines(known: readonly string[], theirs: string, ours: string) {
  const before = known.findLast((text) => text !== '' && [theirs, ours].every((line) => line.startsWith(`${text} `)));
  return before && !known.includes(theirs) ? joinTexts([before], theirs, ours) : ours;
}

function joinSentences(before: string, theirs: string, ours: string, joinRivals: Join) {
  const texts = [before, theirs, ours].map(sentencesOf) as [string[], string[], string[]];
  const joined = join(...texts, (...change) => {
    const words = change.map((parts) => wordsOf(parts.join(''))) as [string[], string[], string[]];
    return join(...words, joinWords) ?? joinRivals(...change);
  });
  return joined?.reduce((text, part) => text + (/^\s/.test(part) ? part : `\n${part}`), '').trim();
}

/** Gives nothing where both have changed the same. */
type Join = (before: string[], theirs: string[], ours: string[]) => string[] | undefined;

/** What is the same in all three parts them into single changes. */
function join(before: string[], theirs: string[], ours: string[], joinChange: Join) {
  const [their, our] = [keptIn(before, theirs), keptIn(before, ours)];
  const joined: string[] = [];
  let [from, fromTheir, fromOur] = [0, 0, 0];
  for (let to = 0; to <= before.length; to++) {
    const isEnd = to === before.length;
    const [toTheir, toOur] = isEnd ? [theirs.length, ours.length] : [their.get(to), our.get(to)];
    if (toTheir === undefined || toOur === undefined) continue;
    const [old, added, entered] = [
      before.slice(from, to),
      theirs.slice(fromTheir, toTheir),
      ours.slice(fromOur, toOur),
    ];
    const change = isSame(old, added) ? entered : isSame(old, entered) ? added : joinChange(old, added, entered);
    if (!change) return undefined;
    joined.push(...change, ...ours.slice(toOur, toOur + 1));
    [from, fromTheir, fromOur] = [to + 1, toTheir + 1, toOur + 1];
  }
  return joined;
}

const joinWords: Join = (before, theirs, ours) => {
  // What went out before may be there already, when its answer was lost.
  if (isAtEndOf(ours, theirs)) return ours;
  if (ours.length > 0 && isAtEndOf(theirs, ours)) return theirs;
  // One has only added something beside what the other has changed.
  const [whole, changed] = placeIn(ours, before) >= 0 ? [ours, theirs] : [theirs, ours];
  const at = placeIn(whole, before);
  return at < 0 ? undefined : [...whole.slice(0, at), ...changed, ...whole.slice(at + before.length)];
};

const isAtEndOf = (parts: readonly string[], some: readonly string[]) =>
  isSame(parts.slice(0, some.length), some) || isSame(parts.slice(-some.length), some);

const placeIn = (parts: readonly string[], some: readonly string[]) =>
  parts.findIndex((_part, index) => isSame(parts.slice(index, index + some.length), some));

/** Each with the blanks before it. */
const wordsOf = (text: string): string[] => text.trimEnd().match(/\s*\S+/g) ?? [];

const sentencesOf = (text: string): string[] => text.trimEnd().match(/\s*\S(?:[^\n]*?[.!?](?=\s)|[^\n]*)/g) ?? [];

const isSame = (some: readonly string[], others: readonly string[]) =>
  some.length === others.length && some.every((part, index) => contentOf(part) === contentOf(others[index]!));

/** A server may have put a text into capitals. */
const contentOf = (part: string) => part.trim().toLowerCase();

/** The places of those parts that have stayed: the longest row of them. */
function keptIn(before: readonly string[], after: readonly string[]) {
  const kept = new Map<number, number>();
  // Nobody waits for the comparison of two books.
  if (before.length * after.length > 1e6) return kept;
  const [some, others] = [before.map(contentOf), after.map(contentOf)];
  const lengths = Array.from({ length: some.length + 1 }, () => new Uint16Array(others.length + 1));
  for (let one = some.length - 1; one >= 0; one--)
    for (let other = others.length - 1; other >= 0; other--)
      lengths[one]![other] =
        some[one] === others[other]
          ? lengths[one + 1]![other + 1]! + 1
          : Math.max(lengths[one + 1]![other]!, lengths[one]![other + 1]!);
  for (let [one, other] = [0, 0]; one < some.length && other < others.length;) {
    if (some[one] === others[other]) kept.set(one++, other++);
    else if (lengths[one + 1]![other]! >= lengths[one]![other + 1]!) one++;
    else other++;
  }
  return kept;
}
