const LIMIT_MILLIS = 10 * 60 * 1000;

/** Fails after ten minutes, or as soon as `cancellation` says so. Either way the work's own signal tells it to stop. */
export async function withDeadline<Result>(
  cancellation: AbortSignal | undefined,
  work: (signal: AbortSignal) => Promise<Result>,
) {
  if (cancellation?.aborted) throw new Error('Cancelled');
  const controller = new AbortController();
  const stop = () => controller.abort();
  const timer = setTimeout(stop, LIMIT_MILLIS);
  cancellation?.addEventListener('abort', stop);
  try {
    return await new Promise<Result>((resolve, reject) => {
      controller.signal.addEventListener('abort', () => reject(new Error('Cancelled or timed out')));
      work(controller.signal).then(resolve, reject);
    });
  } finally {
    clearTimeout(timer);
    cancellation?.removeEventListener('abort', stop);
  }
}
