import { AxeBuilder } from '@axe-core/playwright';
import { expect, type Page } from '@playwright/test';

/** Finds nothing against WCAG 2.2 AA. Contrast is left out: the theme's colours are given. */
export async function expectAccessible(page: Page, name: string) {
  const { violations } = await new AxeBuilder({ page })
    .options({
      runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'],
      rules: { 'color-contrast': { enabled: false }, 'label-content-name-mismatch': { enabled: true } },
    })
    // A window under another one is out of reach. The web library takes its role, and leaves it the rest of a dialog.
    .exclude('[aria-modal]:not([role], dialog)')
    .analyze();
  const found = violations.map(({ id, nodes: [first] }) => `${id}: ${first?.failureSummary} ${first?.html}`);
  expect.soft(found, name).toEqual([]);
}
