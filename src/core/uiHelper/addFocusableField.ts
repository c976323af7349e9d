/** Appends a field to a focus order. Made for refs, which are also called with null. */
export function addFocusableField<Field>(field: Field | null | undefined, sequence: Field[]) {
  if (field) sequence.push(field);
}
