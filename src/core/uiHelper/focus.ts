import type { TextInput } from 'react-native';

export interface FocusableField {
  setFocus?(): void;
  /** Tells where the field stands. */
  getInput?(): TextInput | null;
}

/** Moves the focus on from the field, or fires the form's button when no field can take it. */
export function focusNextOrFireButton(
  field: FocusableField | null | undefined,
  sequence: readonly FocusableField[],
  fire?: () => void,
) {
  const position = field ? sequence.indexOf(field) : -1;
  if (position < 0) return;
  const next = sequence[position + 1];
  if (next?.setFocus) next.setFocus();
  else fire?.();
}

/** Appends a field to a focus order. Made for refs, which are also called with null. */
export function addFocusableField<Field>(field: Field | null | undefined, sequence: Field[]) {
  if (field) sequence.push(field);
}
