import type { Browser, Page } from '@playwright/test';
import { median } from './report';
import type { Screen } from './screens';

export type Figures = Record<string, number>;

/** What a measured page offers. `prepare` is not timed: it turns the content into what a server would have sent. */
declare const bench: {
  screens: string[];
  prepare(kind: string, content: unknown): unknown;
  show(): void;
  edit(): void;
};

/** See `probe.js`. */
declare const probe: {
  drawn(action: () => void, text: string): Promise<Record<'first' | 'painted' | 'longest', number>>;
  scroll(
    last: string,
  ): Promise<Record<'dropped' | 'blank' | 'frames' | 'longest' | 'end', number> & { reached: boolean }>;
  field(): void;
  typed(): { keys: number[]; value: string };
};

/** One screen in a new page, so that its code is cold. Nothing, if the page does not draw that kind. */
export async function measure(browser: Browser, address: string, screen: Screen, throttle: number) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  try {
    await page.addInitScript({ path: 'bench/probe.js' });
    await page.goto(address);
    await page.waitForFunction(() => 'bench' in window);
    if (!(await page.evaluate((kind) => bench.screens.includes(kind), screen.kind))) return undefined;
    await page.evaluate(({ kind, content }) => bench.prepare(kind, content), screen);

    const meter = await startMeter(page, throttle);
    const figures = await showAndScroll(page, meter, screen);
    return {
      ...figures,
      ...(screen.kind === 'details' && (await editAndType(page, meter, screen))),
      ...(await meter.end()),
    };
  } finally {
    await page.close();
  }
}

type Meter = Awaited<ReturnType<typeof startMeter>>;

async function startMeter(page: Page, rate: number) {
  const tools = await page.context().newCDPSession(page);
  const read = async (metric: string) =>
    (await tools.send('Performance.getMetrics')).metrics.find(({ name }) => name === metric)!.value;
  // The thread's own time, which grows no longer when other programs need the processor.
  await tools.send('Performance.enable', { timeDomain: 'threadTicks' });
  await tools.send('HeapProfiler.collectGarbage');
  await tools.send('Emulation.setCPUThrottlingRate', { rate });
  return {
    /** The action's result, and the milliseconds that the main thread worked meanwhile. */
    async during<Result>(action: () => Promise<Result>) {
      const before = await read('TaskDuration');
      const result = await action();
      return [result, ((await read('TaskDuration')) - before) * 1000] as const;
    },
    async end(): Promise<Figures> {
      await tools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
      await tools.send('HeapProfiler.collectGarbage');
      return { 'heap MB': (await read('JSHeapUsedSize')) / 1e6, 'DOM nodes': await read('Nodes') };
    },
  };
}

async function showAndScroll(page: Page, meter: Meter, { first, last }: Screen): Promise<Figures> {
  const [shown, work] = await meter.during(() => page.evaluate((text) => probe.drawn(() => bench.show(), text), first));
  if (!shown.first) throw new Error(`${page.url()} has not drawn "${first}"`);
  const [fling, scrollWork] = await meter.during(() => page.evaluate((text) => probe.scroll(text), last));
  return {
    'first ms': shown.first,
    'painted ms': shown.painted,
    'work ms': work,
    'longest task ms': shown.longest,
    'fling dropped %': (100 * fling.dropped) / (fling.dropped + fling.frames || 1),
    'fling blank %': (100 * fling.blank) / (fling.frames || 1),
    'fling longest task ms': fling.longest,
    'scroll work ms': scrollWork,
    'to the end ms': fling.reached ? fling.end : Infinity,
  };
}

async function editAndType(page: Page, meter: Meter, { first }: Screen): Promise<Figures> {
  await page.evaluate(() => document.querySelectorAll('*').forEach((element) => (element.scrollTop &&= 0)));
  await page.waitForTimeout(500);
  const [edit, editWork] = await meter.during(() =>
    page.evaluate((text) => probe.drawn(() => bench.edit(), text), first),
  );

  const text = 'twenty letters typed';
  await page.evaluate(() => probe.field());
  const [, keyWork] = await meter.during(async () => {
    for (const key of text) {
      await page.keyboard.press(key === ' ' ? 'Space' : key);
      await page.waitForTimeout(60);
    }
  });
  const { keys, value } = await page.evaluate(() => probe.typed());
  if (!value.endsWith(text)) throw new Error(`${page.url()} has made "${value}" of the keys`);
  return {
    'edit painted ms': edit.painted,
    'edit work ms': editWork,
    'key ms': median(keys),
    'key work ms': keyWork / text.length,
  };
}
