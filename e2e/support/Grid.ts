/*
 * Finds the parts of a table by their text and works them by tap, wheel or long press. The methods
 * start from the one visible grid.
 */
import type { Locator, Page } from '@playwright/test';
import { boxOf } from './boxOf';
import { touch } from './touch';

/** The table grid on the screen. */
export class Grid {
  readonly table: Locator;

  constructor(readonly page: Page) {
    this.table = page.getByRole('grid').filter({ visible: true });
  }

  cell(text: string) {
    return this.table.getByRole('cell', { name: text, exact: true });
  }

  row(text: string) {
    // Matches a row when one of its elements has exactly this text.
    return this.table.getByRole('row').filter({ has: this.page.getByText(text, { exact: true }) });
  }

  heading(text: string) {
    return this.table.getByRole('columnheader').filter({ has: this.page.getByText(text, { exact: true }) });
  }

  async chooseForColumn(heading: string, entry: string) {
    await this.heading(heading).getByRole('button').tap();
    await this.page.getByRole('menuitem', { name: entry, exact: true }).tap();
  }

  async scrollBy(x: number, y: number) {
    const { middle } = await boxOf(this.table);
    // Wheel events go to whatever lies under the pointer, so it must be over the table first.
    await this.page.mouse.move(middle.x, middle.y);
    await this.page.mouse.wheel(x, y);
  }

  async hold(text: string) {
    const finger = await touch(this.page, (await boxOf(this.cell(text))).middle);
    // The finger stays down until the menu is there; lifted earlier, it would make a mere tap.
    await this.page.getByRole('menu').waitFor();
    await finger.lift();
  }
}
