/*
 * Builds a gallery page of the Pav controls, serves it and tries the controls by tap, key and
 * resized window on a phone and on a tablet. A worker fixture builds and serves the site once and
 * passes its address on as the base URL, so that each test can begin at '/'. The last test stands
 * apart from the sizes: it takes a picture of the icon table, has the page turn it into lists of
 * dark points and compares these lists in pairs.
 */
import type { Locator, Page } from '@playwright/test';
import { boxOf } from './support/boxOf';
import { builtAddress, siteOfItsOwn } from './support/buildSite';
import { expectAccessible } from './support/expectAccessible';
import { serveSite } from './support/serveSite';
import { expect, test as base } from './support/test';

/**
 * The second type argument is for worker fixtures, which outlive single tests. The build is slow,
 * so it gets 300,000 ms, five minutes, of its own instead of eating into the time of the first
 * test.
 */
const test = base.extend<object, { galleryUrl: string }>({
  galleryUrl: [
    async ({}, run, worker) => {
      const folder = siteOfItsOwn(worker, 'gallery', { ENTRY: './test-support/gallery/page' });
      const site = await serveSite(builtAddress, folder);
      // `run` returns when the worker is done with the fixture, so the site stays up until then
      // and is closed afterwards.
      await run(site.url);
      site.close();
    },
    { scope: 'worker', timeout: 300_000 },
  ],
  baseURL: ({ galleryUrl }, run) => run(galleryUrl),
});

// Keeps the tests of this file in order in one worker. Spread over several, each worker would
// build the gallery for itself.
test.describe.configure({ mode: 'default' });
test.beforeEach(({ page }) => page.goto('/'));

const phone = { width: 400, height: 800 };
const tablet = { width: 1024, height: 768 };

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const leftOf = async (part: Locator) => (await boxOf(part)).x;

// `viewport` is the very object `phone` or `tablet`, which is why tests below may compare it with
// `===`. A copy would break those branches.
for (const [size, viewport] of Object.entries({ phone, tablet }))
  test.describe(`the Pav controls on a ${size}`, () => {
    test.use({ viewport });

    test('closed layers take no tap, no key and no room; a cover panel closes by a tap beside it', async ({ page }) => {
      await page.getByRole('radio', { name: 'Perspective' }).tap();
      await expect(page.getByRole('radio', { checked: true })).toHaveText('Perspective');
      // Looking up by role skips what is hidden from assistive technology, so closed layers may be
      // in the page but must not be found here.
      await expect(page.getByRole('dialog').or(page.getByRole('menuitem')).or(button(page, 'Ada'))).toHaveCount(0);
      // A closed layer parked outside the window would widen the scrollable area, which therefore
      // has to equal the viewport exactly.
      expect(await page.evaluate(() => [document.body.scrollWidth, document.body.scrollHeight])).toEqual([
        viewport.width,
        viewport.height,
      ]);

      // The closed layers stand before the first of these two buttons, and after the last.
      for (const [name, key] of [
        ['hamburger', 'Shift+Tab'],
        ['isolate', 'Tab'],
      ] as const) {
        // Starting next to the layers, four steps of the key are taken towards them, and the focus
        // must not enter a hidden part on any of these steps.
        await button(page, name).focus();
        for (let count = 0; count < 4; count++) {
          await page.keyboard.press(key);
          await expect(page.locator('[aria-hidden=true]:focus-within')).toHaveCount(0);
        }
      }

      await expectAccessible(page, 'the gallery');

      const panel = page.getByTestId('cover panel');
      await button(page, 'PANEL').tap();
      await expect.poll(() => leftOf(panel)).toBe(0);
      await expect(button(page, 'shade')).toHaveCSS('opacity', '0.5');
      await page.getByRole('menuitem', { name: 'Export' }).tap();
      // The point 20 pixels from the right edge, 380 on the phone and 1004 on the tablet, lies
      // beside the panel. Closed, the panel waits at -256, to the left of the window.
      await page.touchscreen.tap(viewport.width - 20, 300);
      await expect.poll(() => leftOf(panel)).toBe(-256);

      await button(page, 'hamburger').tap();
      await button(page, 'Ada').tap();
      await expectAccessible(page, 'the side bar');
      await page.getByRole('menuitem', { name: 'Sign out' }).tap();
      await expect(button(page, 'Ada')).toHaveCount(0);
    });

    test('a picker slides in, scrolls to a far choice, and leaves by a choice or by "back"', async ({ page }) => {
      const field = page.getByRole('combobox', { name: 'Depth' });
      await expect(field.locator('input')).toHaveValue('0 m');
      await field.tap();
      await expect(page.getByRole('option', { selected: true })).toHaveText('0 m');
      await page.getByRole('option', { name: '29 m' }).tap();
      await expect(page.getByText('Choose a depth')).toHaveCount(0);
      await expect(field.locator('input')).toHaveValue('29 m');

      await field.press('Enter');
      await expect(page.getByText('Choose a depth')).toBeInViewport();
      // "Back" closes the picker and leaves the page and the value alone. The picker must
      // therefore add a step to the history when it opens.
      await page.goBack();
      await expect(page.getByText('Choose a depth')).toHaveCount(0);
      await expect(field.locator('input')).toHaveValue('29 m');
    });

    test('a modal follows the turned window, and keeps what was typed also while it is closed', async ({ page }) => {
      const modal = page.getByRole('dialog', { name: 'Report' });
      const field = modal.getByRole('textbox', { name: 'Finding' });
      // Up to a width of 768 the modal fills the window and has a 'close' button; above that it is
      // narrower and has 'CANCEL'. The middle is polled because the modal moves into place.
      const expectFormFor = async ({ width, height }: typeof viewport) => {
        await expect.poll(async () => Math.round((await boxOf(modal)).middle.y)).toBe(height / 2);
        await expect(modal.getByRole('button', { name: width > 768 ? 'CANCEL' : 'close' })).toBeInViewport({
          ratio: 1,
        });
        expect((await boxOf(modal)).width === width, 'fills the window').toBe(width <= 768);
      };
      await button(page, 'MODAL').tap();
      await expectFormFor(viewport);
      await field.fill('Leak');

      // Turning crosses the limit in both directions: the phone becomes 800 wide and gets the wide
      // form, while the tablet becomes 768 wide, which still counts as narrow.
      const turned = { width: viewport.height, height: viewport.width };
      await page.setViewportSize(turned);
      await expectFormFor(turned);
      await expect(field).toBeFocused();
      const low = { width: 800, height: 340 };
      await page.setViewportSize(low);
      await expectFormFor(low);

      await button(page, 'OK').tap();
      await expect(modal).toHaveCount(0);
      await button(page, 'MODAL').tap();
      await expect(field).toHaveValue('Leak');
    });

    test('a view of the master and detail takes typing while its owner draws again', async ({ page }) => {
      const note = page.getByRole('textbox', { name: 'Note' });
      // Only the tablet has room for the list and a detail side by side, so 'Version' is visible
      // there from the start. The phone begins with the list.
      await expect(page.getByText('Version')).toBeVisible({ visible: viewport === tablet });
      await button(page, 'Notes').tap();
      await note.tap();
      await page.keyboard.type('Check the');
      // The new height makes the owner draw again in the middle of the typing. If it created the
      // view anew, the focus and the first words would be lost.
      await page.setViewportSize({ ...viewport, height: viewport.height - 100 });
      await page.keyboard.type(' seal');
      await expect(note).toHaveValue('Check the seal');

      // On the phone the detail covers the list, so the way to 'About' leads back through the
      // arrow, and the note is gone from the page.
      if (viewport === phone) {
        await expect(button(page, 'About')).toHaveCount(0);
        await button(page, 'arrow left').tap();
        await expect(note).toHaveCount(0);
      }
      await button(page, 'About').tap();
      await expect(page.getByText('Version')).toBeInViewport();
      if (viewport === tablet) {
        await button(page, 'Notes').tap();
        await expect(note).toHaveValue('Check the seal');
      }
    });

    test('a popup fades in below the right end of its button, and out again', async ({ page }) => {
      const popup = page.getByTestId('popup');
      await expect(popup).toHaveCSS('opacity', '0');
      const target = await boxOf(button(page, 'POPUP'));
      // Started before the tap and awaited after it, so that it is already watching when the fade
      // begins. It looks for an animation once a frame and then sets its time to 125 ms, which
      // makes the half-faded state independent of the machine's speed.
      const halfWay = popup.evaluate(async (element) => {
        while (!element.getAnimations().length) await new Promise(requestAnimationFrame);
        element.getAnimations()[0]!.currentTime = 125;
        return Number(getComputedStyle(element).opacity);
      });
      await button(page, 'POPUP').tap();
      expect(await halfWay).toBeCloseTo(0.5, 1);
      await expect(popup).toHaveCSS('opacity', '1');
      const { x, y, width } = await boxOf(popup);
      // The right edges have to meet, and the popup's top has to meet the button's bottom, each to
      // within half a pixel.
      expect(x + width).toBeCloseTo(target.x + target.width, 0);
      expect(y).toBeCloseTo(target.y + target.height, 0);

      await button(page, 'POPUP').tap();
      await expect(popup).toHaveCSS('opacity', '0');
    });
  });

const viewerIcons = (
  'arrange-layers arrow-left blockage camera check chevron-down chevron-left chevron-up clip close connection ' +
  'delete-plane document expand filter fly-mode gear hamburger help hide home info invert isolate measure model open ' +
  'pin place-point redo refresh rotate search star task template trash undo xray zoom-area'
).split(' ');

test('every icon is drawn, and no two that the viewer names look alike', async ({ page }, testInfo) => {
  const table = page.getByTestId('icons');
  const screenshot = await table.screenshot();
  await testInfo.attach('icons', { body: screenshot, contentType: 'image/png' });
  // The function runs in the page, where the test's variables do not exist, so the picture is
  // passed along as base64 text.
  const inks = await table.evaluate(inkOfEachChild, screenshot.toString('base64'));

  expect(Object.keys(inks)).toEqual(expect.arrayContaining(viewerIcons));
  // An icon with fewer than 20 dark points counts as not drawn. The names are listed, so a failure
  // tells which ones they are.
  expect(Object.keys(inks).filter((name) => inks[name]!.length < 20)).toEqual([]);
  // Pairs each name with those after it, so no pair comes twice and none is compared with itself:
  // a, b, c give ab, ac and bc.
  const pairs = viewerIcons.flatMap((one, index) => viewerIcons.slice(index + 1).map((other) => [one, other] as const));
  expect(pairs.filter(([one, other]) => overlapOf(inks[one]!, inks[other]!) > 0.8)).toEqual([]);
});

/** The dark points of each child in a picture of its parent, by the child's test id. */
async function inkOfEachChild(parent: Element, picture: string) {
  const image = Object.assign(new Image(), { src: `data:image/png;base64,${picture}` });
  // Without waiting for the decoding, an image that is not ready would be drawn as nothing.
  await image.decode();
  const context = new OffscreenCanvas(image.width, image.height).getContext('2d')!;
  context.drawImage(image, 0, 0);
  const inks = ([...parent.children] as HTMLElement[]).map((child) => {
    const { data } = context.getImageData(child.offsetLeft, child.offsetTop, child.offsetWidth, child.offsetHeight);
    // The data holds four bytes a pixel, and the first, red, stands for darkness here: place 40 is
    // pixel 10, kept if its red is below 128. Places count from the child's own corner, so
    // drawings in cells of equal size can be compared.
    return [child.dataset.testid!, [...data.keys()].filter((place) => place % 4 === 0 && data[place]! < 128)] as const;
  });
  return Object.fromEntries(inks);
}

/** 1 for two equal drawings, 0 for two without a common point. */
function overlapOf(one: number[], other: number[]) {
  // The points both have are counted twice in the sum of the lengths and once in the set. With 100
  // points each and 80 in common, the set has 120, and 80 / 120 is about 0.67, below the limit of
  // 0.8. Two empty lists give NaN, which does not exceed the limit; the check for too few points
  // reports those.
  const all = new Set([...one, ...other]).size;
  return (one.length + other.length - all) / all;
}
