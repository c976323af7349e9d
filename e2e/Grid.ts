/*
 * Finds parts of the visible grid by their text, and works them with taps, the mouse wheel or raw
 * touch events. Gestures aim at the middle of a box measured just before. A touch outlasts the
 * call that starts it, so the caller has to move and lift it through the object it gets back.
 */
import type { Locator, Page } from '@playwright/test';

interface Point {
  x: number;
  y: number;
}

/** The table grid on the screen, and the fingers that use it. */
export class Grid {
  readonly table: Locator;

  constructor(readonly page: Page) {
    this.table = page.getByRole('grid').filter({ visible: true });
  }

  cell(text: string) {
    return this.table.getByRole('cell', { name: text, exact: true });
  }

  row(text: string) {
    return this.table.getByRole('row').filter({ has: this.page.getByText(text, { exact: true }) });
  }

  heading(text: string) {
    return this.table.getByRole('columnheader').filter({ has: this.page.getByText(text, { exact: true }) });
  }

  async boxOf(part: Locator) {
    const box = await part.boundingBox();
    if (!box) throw new Error(`${String(part)} is not on the screen`);
    return { ...box, middle: { x: box.x + box.width / 2, y: box.y + box.height / 2 } };
  }

  async chooseForColumn(heading: string, entry: string) {
    await this.heading(heading).getByRole('button').tap();
    await this.page.getByRole('menuitem', { name: entry, exact: true }).tap();
  }

  async scrollBy(x: number, y: number) {
    const { middle } = await this.boxOf(this.table);
    // The wheel scrolls what lies under the pointer.
    await this.page.mouse.move(middle.x, middle.y);
    await this.page.mouse.wheel(x, y);
  }

  /** Puts fingers down, one after the other. They stay until they are lifted. */
  async touch(...fingers: Point[]) {
    const device = await this.page.context().newCDPSession(this.page);
    const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', points: Point[]) =>
      device.send('Input.dispatchTouchEvent', { type, touchPoints: points.map((point, id) => ({ ...point, id })) });
    // Two fingers give one event with the first point and a second event with both. The index is
    // the id, so a finger keeps its id throughout.
    for (let count = 1; count <= fingers.length; count += 1) await send('touchStart', fingers.slice(0, count));
    return {
      /** Moves the last finger to this far from where it came down. */
      async move(dx: number, dy: number, steps = 8) {
        const { x, y } = fingers.at(-1)!;
        // Steps are reckoned from the starting point: with `dx` 80 they are at 10, 20 and so on to
        // 80. A second call starts from there again.
        for (let step = 1; step <= steps; step += 1)
          await send('touchMove', fingers.with(-1, { x: x + (dx * step) / steps, y: y + (dy * step) / steps }));
      },
      lift: () => send('touchEnd', []),
    };
  }

  async hold(text: string) {
    const finger = await this.touch((await this.boxOf(this.cell(text))).middle);
    await this.page.getByRole('menu').waitFor();
    await finger.lift();
  }
}
