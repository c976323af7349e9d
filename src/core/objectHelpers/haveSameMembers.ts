/** Whether two records have the very same values under the same names. An undefined member counts as none. */
export function haveSameMembers(first: object = {}, second: object = {}) {
  for (const name in first) if (first[name as keyof object] !== second[name as keyof object]) return false;
  for (const name in second) if (!(name in first) && second[name as keyof object] !== undefined) return false;
  return true;
}
