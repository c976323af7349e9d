/** Calls back once there is a moment to spare. Gives the way to stop waiting for it. */
export function whenIdle(act: () => void) {
  if (typeof requestIdleCallback === 'function') {
    const request = requestIdleCallback(act);
    return () => cancelIdleCallback(request);
  }
  // Not every browser tells its idle moments.
  const timer = setTimeout(act, 50);
  return () => clearTimeout(timer);
}
