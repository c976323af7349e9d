import type { CDPSession, Page } from '@playwright/test';

type Stroke = [fromX: number, fromY: number, toX: number, toY: number];

const STEPS = 10;

/** Real touch points, which the browser treats as it does those of a screen. */
export class Fingers {
  private constructor(
    private readonly page: Page,
    private readonly browser: CDPSession,
  ) {}

  static async on(page: Page) {
    return new Fingers(page, await page.context().newCDPSession(page));
  }

  /** One finger for each stroke. They come to rest before they lift, so nothing is flung. */
  async move(...strokes: Stroke[]) {
    const at = (share: number) =>
      strokes.map(([x, y, toX, toY], id) => ({ id, x: x + (toX - x) * share, y: y + (toY - y) * share }));
    await this.browser.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
    for (let step = 1; step <= STEPS; step++) {
      await this.browser.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step / STEPS) });
    }
    await this.page.waitForTimeout(200);
    await this.browser.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }
}
