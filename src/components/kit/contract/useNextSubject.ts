import { useState } from 'react';

/**
 * Calls back, while the control is drawn, when that shows the value of another record. A new record has no `subject`, and
 * stays the same when it is given one.
 */
export function useNextSubject(subject: string | undefined, onNext: () => void) {
  const [last, setLast] = useState(subject);
  if (subject === last) return;
  setLast(subject);
  if (last) onNext();
}
