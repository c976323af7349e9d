/**
 * While an app draws the next record, a phone's field goes on taking letters, and reports them with the former record's
 * text. This passes on only what was typed onto the `shown` text, and tells what the field last held instead, if anything.
 */
export function unlessLate(
  former: string | undefined,
  shown: string,
  change: (text: string) => void,
  keepFormer: (text?: string) => void,
) {
  let held = former;
  return (typed: string) => {
    const isLate = held !== undefined && isTypedOnto(held, shown, typed);
    held = isLate ? typed : undefined;
    keepFormer(held);
    if (!isLate) change(typed);
  };
}

/** Whether it took less to make the typed text of the former one than of that which is shown. */
function isTypedOnto(former: string, shown: string, typed: string) {
  // A field reports only changes, so the same text again has taken two.
  const changed = countChanged(former, typed) || 2;
  // A scanner enters a whole code at once, which may be much like the former one. Keys put letters in or take them out.
  const isReplaced = changed !== Math.abs(typed.length - former.length);
  if (isReplaced && typed.startsWith(shown) && code.test(typed)) return false;
  const difference = changed - countChanged(shown, typed);
  return difference < 0 || (difference === 0 && isTypedAtEnd(former, typed) && !isTypedAtEnd(shown, typed));
}

/** Keyboards replace letters, too: those that are composed of several, and a word when a blank or a full stop ends it. */
const code = /^[ -~]*[\da-z]$/i;

const isTypedAtEnd = (before: string, after: string) => after.startsWith(before) || before.startsWith(after);

/** The length of the one place in which the texts differ. */
function countChanged(before: string, after: string) {
  const shorter = Math.min(before.length, after.length);
  let start = 0;
  while (start < shorter && before[start] === after[start]) start++;
  let end = 0;
  while (end < shorter - start && before.at(-1 - end) === after.at(-1 - end)) end++;
  return Math.max(before.length, after.length) - start - end;
}
