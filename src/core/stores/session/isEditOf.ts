/** Whether a field's new text still holds at least half of its old one, as it does after a key stroke. */
export function isEditOf(before: string, after: string) {
  const most = Math.min(before.length, after.length);
  let start = 0;
  while (start < most && before[start] === after[start]) start++;
  let end = 0;
  while (start + end < most && before.at(-1 - end) === after.at(-1 - end)) end++;
  return most > 0 && (start + end) * 2 >= before.length;
}
