type Limiter = <Result>(work: () => Promise<Result>) => Promise<Result>;

/** Runs at most so many pieces of work at a time; the others wait in the order in which they came. */
export function atOnce(limit: number): Limiter {
  const waiting: (() => void)[] = [];
  let running = 0;
  return async (work) => {
    if (running < limit) running++;
    else await new Promise<void>((start) => waiting.push(start));
    try {
      return await work();
    } finally {
      const next = waiting.shift();
      if (next) next();
      else running--;
    }
  };
}

/** A few at a time. It fails only when nothing is under way any more, so that no late write surprises the caller. */
export async function forEachAtOnce<Item>(
  limit: number,
  items: Iterable<Item>,
  work: (item: Item) => Promise<unknown>,
) {
  const inTurn = atOnce(limit);
  const results = await Promise.allSettled(Array.from(items, (item) => inTurn(() => work(item))));
  for (const result of results) if (result.status === 'rejected') throw result.reason;
}
