import type { Page } from '@playwright/test';

export type Stroke = [fromX: number, fromY: number, toX: number, toY: number];

const STEPS = 10;

/** Real touch points, one for each stroke. They come to rest before they lift, so nothing is flung. */
export async function moveFingers(page: Page, ...strokes: Stroke[]) {
  const at = (share: number) =>
    strokes.map(([x, y, toX, toY], id) => ({ id, x: x + (toX - x) * share, y: y + (toY - y) * share }));
  const screen = await page.context().newCDPSession(page);
  await screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  for (let step = 1; step <= STEPS; step++) {
    await screen.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step / STEPS) });
  }
  await page.waitForTimeout(200);
  await screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await screen.detach();
}
