import type { PropertyValue, Record } from '@/sdk';

/** An unsaved value as it was entered, beside the one that it would replace. */
export interface Edit {
  name: string;
  /** What the user knows the property by. */
  label: string;
  value: PropertyValue;
  storedValue: PropertyValue;
  /** Its row as it was read, in a list. */
  row?: Record;
}
