import { expect, type Page } from '@playwright/test';
import { boxOf } from './boxOf';
import { touch } from './touch';

/** The records on the screen, whether they stand in compact rows, in a grid or in a document's own rows. */
export class RecordList {
  constructor(private readonly page: Page) {}

  row(text: string) {
    const has = this.page.getByText(text, { exact: true });
    return this.page.getByRole('row').filter({ has, visible: true });
  }

  /** The part numbers that are drawn, from the top. */
  parts() {
    return this.page.getByText(/^SP-\d+$/).filter({ visible: true });
  }

  tap(text: string) {
    // Forced, because in a grid it is the row that takes the touch, not its text.
    return this.row(text).getByText(text, { exact: true }).tap({ force: true });
  }

  async chooseFor(text: string, entry: string) {
    const finger = await touch(this.page, (await boxOf(this.row(text).getByText(text, { exact: true }))).middle);
    const item = this.page.getByRole('menuitem', { name: entry, exact: true });
    await item.waitFor();
    await finger.lift();
    await item.tap();
  }

  async scrollBy(distance: number) {
    const { width, height } = this.page.viewportSize()!;
    await this.page.mouse.move(width / 3, height / 2);
    await this.page.mouse.wheel(0, distance);
  }

  async scrollTo(text: string, step = 450) {
    await expect(async () => {
      if ((await this.row(text).count()) === 0) await this.scrollBy(step);
      await expect(this.row(text)).toBeVisible({ timeout: 100 });
    }).toPass({ intervals: [0], timeout: 60_000 });
    await this.row(text).evaluate((row) => row.scrollIntoView({ block: 'center' }));
  }
}
