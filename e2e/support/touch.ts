import type { Page } from '@playwright/test';

interface Point {
  x: number;
  y: number;
}

/** Puts fingers down, one after the other. They stay until they are lifted. */
export async function touch(page: Page, ...fingers: Point[]) {
  const device = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', points: Point[]) =>
    device.send('Input.dispatchTouchEvent', { type, touchPoints: points.map((point, id) => ({ ...point, id })) });
  for (let count = 1; count <= fingers.length; count += 1) await send('touchStart', fingers.slice(0, count));
  return {
    /** Moves the last finger to this far from where it came down. */
    async move(dx: number, dy: number, steps = 8) {
      const { x, y } = fingers.at(-1)!;
      for (let step = 1; step <= steps; step += 1)
        await send('touchMove', fingers.with(-1, { x: x + (dx * step) / steps, y: y + (dy * step) / steps }));
    },
    lift: () => send('touchEnd', []),
  };
}
