import { useEffect, useState } from 'react';

/** Whether a wait is on, and the way to begin one. It ends by itself, or with its screen. */
export function usePretendedWait(millis: number) {
  const [isWaiting, setIsWaiting] = useState(false);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setIsWaiting(false), millis);
    return () => clearTimeout(timer);
  }, [isWaiting, millis]);
  return [isWaiting, () => setIsWaiting(true)] as const;
}
