import { useState } from 'react';

/**
 * State that starts as the owner's value, follows the user at once, and takes over each new value of the owner, and any
 * that belongs to another `subject`, such as the next record.
 */
export function useMirroredState<Value>(ownerValue: Value, subject?: string) {
  const [value, setValue] = useState(ownerValue);
  const [last, setLast] = useState({ ownerValue, subject });
  if (!Object.is(ownerValue, last.ownerValue) || subject !== last.subject) {
    setLast({ ownerValue, subject });
    setValue(ownerValue);
  }
  return [value, setValue] as const;
}
