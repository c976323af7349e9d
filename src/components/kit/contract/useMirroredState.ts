import { useState } from 'react';

/** State that starts as the owner's value, follows the user at once, and takes over each new value of the owner. */
export function useMirroredState<Value>(ownerValue: Value) {
  const [value, setValue] = useState(ownerValue);
  const [lastOwnerValue, setLastOwnerValue] = useState(ownerValue);
  if (!Object.is(ownerValue, lastOwnerValue)) {
    setLastOwnerValue(ownerValue);
    setValue(ownerValue);
  }
  return [value, setValue] as const;
}
