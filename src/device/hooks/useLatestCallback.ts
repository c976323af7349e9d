import { useCallback, useInsertionEffect, useRef } from 'react';

/**
 * A function that never changes and calls the callback of the latest drawing. React 19.2's `useEffectEvent` keeps
 * the first drawing's callback inside `memo`, and every `observer` is one.
 */
export function useLatestCallback<Args extends unknown[], Result>(callback: (...args: Args) => Result) {
  const latest = useRef(callback);
  useInsertionEffect(() => {
    latest.current = callback;
  });
  return useCallback((...args: Args) => latest.current(...args), []);
}
