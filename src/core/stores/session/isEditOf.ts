/** Whether a field's new text is what a key stroke or a cut left of its old one. One letter alone was typed over it. */
export function isEditOf(before: string, after: string) {
  const most = Math.min(before.length, after.length);
  let start = 0;
  while (start < most && before[start] === after[start]) start++;
  let end = 0;
  while (start + end < most && before.at(-1 - end) === after.at(-1 - end)) end++;
  const kept = start + end;
  const isRemainder = kept > 1 && kept >= after.length - 1;
  return isRemainder || (most > 0 && kept * 2 >= before.length);
}
