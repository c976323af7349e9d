/*
 * Opens test screens one by one in the built app and works each as a finger would. One site is
 * built per worker with a placeholder for the screen's name; for each test it is served with the
 * test's title in that place, so a key of the screens table is both title and screen name. The
 * loop near the end prepares the page, starts the app, runs the table's steps and then checks the
 * status bar, the console and the hosts asked. A last test compares this site with the ordinary
 * one.
 */
import fs from 'node:fs';
import path from 'node:path';
import type { Locator, Page } from '@playwright/test';
import { boxOf } from './support/boxOf';
import { siteOfItsOwn } from './support/buildSite';
import { fakeCamera } from './support/fakeFacilities';
import { moveFingers } from './support/moveFingers';
import { Pictures } from './support/Pictures';
import { RecordList } from './support/RecordList';
import { serveSite } from './support/serveSite';
import { expect, test as base } from './support/test';
import { touch } from './support/touch';
import type { User } from './support/User';

/** Each test puts the name of its screen in the place of this one. */
const builtName = 'NameOfTheTestScreen';

/**
 * The inset that the loop gives the device before the app starts. The full-screen menu and the
 * closing check measure against the same number.
 */
const STATUS_BAR_HEIGHT = 44;

/**
 * The build is shared by the tests of a worker and has ten minutes of its own, apart from the time
 * of the test that first asks for it.
 */
const test = base.extend<object, { folder: string }>({
  folder: [
    ({}, run, worker) => run(siteOfItsOwn(worker, 'testScreens', { EXPO_PUBLIC_TEST_COMPONENT: builtName })),
    { scope: 'worker', timeout: 600_000 },
  ],
  // Served anew for each test, because the title differs while the folder stays the same. The site
  // closes once the test is done with its address.
  baseURL: async ({ server, folder }, run, { title }) => {
    const site = await serveSite(server.url, folder, (script) => script.replaceAll(builtName, title));
    await run(site.url);
    site.close();
  },
});

// Keeps these tests in order in one worker, even where the project runs tests in parallel.
// Otherwise two workers could both find the folder without a site and build into it at once.
test.describe.configure({ mode: 'default' });

interface Scene {
  page: Page;
  user: User;
  /** Waits for a debug line that begins with the text. */
  logged: (text: string) => Promise<void>;
}

const section = (page: Page, name: string) => page.getByRole('group', { name, exact: true });

/**
 * Takes the value as year-month-day, whatever way the field shows it: 2019-01-24 comes back as
 * 1/24/19. The label alone may match more than the input, so both conditions are joined.
 */
async function pickDate(page: Page, field: Locator, title: string, value: string) {
  await field.tap();
  await page.getByLabel(title, { exact: true }).and(page.locator('input')).fill(value);
  await page.getByRole('button', { name: 'Confirm' }).tap();
}

/** Each text begins in the quarter of the screen that its letters name. */
const quarters =
  (word: string, ...places: string[]) =>
  async ({ user }: Scene) => {
    // The count comes first, so that a text too many fails as well as one that is missing.
    await expect(user.text(new RegExp(word))).toHaveCount(places.length);
    for (const [index, place] of places.entries()) {
      const { x, y } = await boxOf(user.text(`${word} ${index + 1}`));
      // Judged by the top left corner alone. A text at x 200, y 100 is not above 300 in y nor
      // under 150 in x, so it counts as NE.
      expect(`${y < 300 ? 'N' : 'S'}${x < 150 ? 'W' : 'E'}`, `${word} ${index + 1}`).toBe(place);
    }
  };

const screens: Record<string, (scene: Scene) => Promise<unknown>> = {
  // Two lines are drawn and one is undone, so the saved picture must be red at 0.3 of its height
  // and no longer at 0.7. Both are probed at half the width, which a line from 0.1 to 0.9 crosses.
  async TestAnnotator({ page, user }) {
    const pictures = new Pictures(page);
    const mode = (name: string) => page.getByRole('checkbox', { name });
    await expect(mode('Pan')).toBeDisabled();
    await mode('Draw').tap();
    await expect(page.getByRole('checkbox', { checked: true })).toHaveAccessibleName('Draw');
    await pictures.drawLines(0.3, 0.7);
    await user.press('Undo');
    await user.press('Save');
    // The source is a data URL; what follows its comma is the picture in base64.
    const [, data = ''] = (await pictures.of('Saved image').getAttribute('src'))!.split(',');
    const saved = { bytes: Buffer.from(data, 'base64'), contentType: 'image/png' };
    const { colors } = await pictures.inspect(saved, [0.5, 0.3], [0.5, 0.7]);
    // Red must be at least 230, green and blue below 100. So "250,10,10" passes, while white,
    // "255,255,255", fails on its three-digit green.
    expect(
      colors.map((color) => /^2[3-5]\d,\d?\d,\d?\d$/.test(color)),
      'red',
    ).toEqual([true, false]);
  },
  async TestEngine({ page, user }) {
    await user.sees('Product:');
    await expect(user.text('Feed pump')).toHaveCSS('font-size', '18px');
    // An image that has not loaded has a natural width of 0, so this waits for the picture itself
    // and not just its element.
    await expect(page.locator('img')).toHaveJSProperty('naturalWidth', 150);
  },
  async TestSizing({ user, logged }) {
    await user.press('Show/Hide');
    await expect(user.text(/^Some relatively long/)).toHaveCount(5);
    await user.press('Add Box');
    await expect(user.text(/^Some relatively long/)).toHaveCount(6);
    const unsized = await boxOf(user.text('Some text of moderate length.').last());
    expect(unsized.height, 'with flex 0, one line').toBeLessThan(20);
    // The order of these lines is not tested, since each search goes through all that was logged
    // so far.
    for (const box of ['top box', 'blue box', 'yellow box']) await logged(box);
  },
  async TestSizing2({ logged }) {
    await logged('width: 400');
    await logged('width: 390');
  },
  async TestCompactList({ page, user, logged }) {
    const list = new RecordList(page);
    await list.tap('2');
    await logged('List item pressed 2');
    await list.row('3').dblclick();
    await user.sees('555-0002');
    await list.row('1').getByRole('button').tap();
    // The list must match in full: the number of row 1 is shown, and 555-0002, which the double
    // click on row 3 brought up, is gone.
    await expect(user.text(/^555-/)).toHaveText(['555-0000']);
    // Two fingers spread from 100 to 140 pixels apart, after which the names can be seen.
    await moveFingers(page, [200, 400, 200, 380], [200, 500, 200, 520]);
    await user.sees('mr omar haddad');
    await list.scrollTo('41');
  },
  async TestListPage({ page, user, logged }) {
    const list = new RecordList(page);
    await list.tap('ms ann berg');
    await logged('List item pressed 0');
    // Pulls the list down by 300 pixels from near its top, which makes it load again.
    await moveFingers(page, [200, 150, 200, 450]);
    await expect(user.text('Loading list...').first()).toBeInViewport();
    await list.scrollTo('555-0085');
    await user.sees('Footer');
  },
  async TestLoadingStatus({ page }) {
    await expect(page.getByRole('status')).toHaveText(
      /^Performing: Set Session and Open1Please wait, \.{21}opening( a){20} 12$/,
    );
  },
  async TestMapPage({ user }) {
    for (const name of ['Title 1', 'Title 2', 'Title 3']) await expect(user.button(name)).toBeInViewport();
    await user.press('Title 2');
    await expect(user.text('Description 2')).toBeInViewport();
    await user.press('Satellite view');
    await expect(user.button('Standard view')).toBeVisible();
  },
  async TestMenuPage({ page, user, logged }) {
    const open = (title: string) => section(page, `MENU - ${title}`).getByRole('button').tap();
    await open('Displays Below');
    await logged('CUSTOM BUTTON PRESS: ');
    await user.choose('Menu item text 3');
    await logged('CUSTOM ITEM PRESS:  3  DATA: ');
    await open('Displays to Right (Shifts Up)');
    await user.choose('Menu item text 12');
    await logged('CUSTOM MENU ITEM PRESS:  {text: Menu item text 12');
    await open('Full Screen with scroll');
    await expect(page.getByRole('menuitem')).toHaveCount(32);
    // Even a menu that fills the screen has to keep its closing text below the status bar.
    expect((await boxOf(user.text('Click Me To Close'))).y).toBeGreaterThanOrEqual(STATUS_BAR_HEIGHT);
    await user.text('Click Me To Close').tap();
    await expect(page.getByRole('menu')).toHaveCount(0);
  },
  async TestDropDownPage({ page, user, logged }) {
    const field = section(page, 'DROP DOWN').getByRole('button').last();
    await field.tap();
    await user.choose('item 2');
    await logged('PRESS');
    await expect(page.getByRole('menuitem')).toHaveCount(0);
    await expect(field).toHaveText('item 2▼');
    await user.press('Change Data Set');
    // The arrow alone: a new data set drops the item chosen from the old one.
    await expect(field).toHaveText('▼');
    await field.tap();
    await user.choose('item 10');
  },
  async TestModalPage({ user, logged }) {
    // The openings count from 0, so the two buttons take turns. The first item moves on by five
    // each time, 1, 6, 11, and the fourth opening is back at 1.
    for (const [opening, first] of [1, 6, 11, 1].entries()) {
      await user
        .button('OPEN ME')
        .nth(opening % 2)
        .tap();
      await expect(user.text(/^ITEM/).first()).toHaveText(`ITEM ${first}`);
      await user.press('CLOSE ME');
    }
    await logged('TOGGLE B');
  },
  async TestPageWithHeader({ page }) {
    // Waits until something is rendered. Before that the root is empty anyway, and the checks
    // below would pass too early.
    await expect(page.locator('#root > *').first()).toBeAttached();
    await expect(page.getByRole('progressbar')).toHaveCount(0);
    await expect(page.locator('#root')).toHaveText('');
  },
  async TestPanel({ page, user }) {
    await user.press('More actions');
    await user.choose('Menu 4');
    await user.sees('You tapped "Menu 4"');
    await user.answer('OK');
    await user.press('Re-render! (markupTitle: false)');
    await expect(page.getByRole('heading')).toHaveText(['ListView Test']);
  },
  async TestProgressFormPage({ page, user, logged }) {
    await user.sees('Downloading files for offline.');
    await user.press('Cancel');
    await logged('onCancel ');
    await expect(page.getByRole('progressbar')).not.toHaveAttribute('aria-valuenow', '0');
  },
  async TestRoute({ user, logged }) {
    await user.sees('Open Failed');
    await user.sees(/^Some message goes here/);
    await logged('setParams {title: Pretend Title: HERE}');
  },
  async TestSandbox({ page, user }) {
    await pickDate(page, user.button(/^\d+\/\d+\/\d+$/), 'Pick a date', '2019-01-24');
    await user.sees('1/24/19');
    await user.sees(/^2019-01-24 - \d\d:\d\d \d\d [AP]M$/);
    const picker = page.getByTestId('zuPickerTestId');
    await picker.selectOption({ label: 'Ms Omar Vogel' });
    await expect(picker).toHaveValue('2');
    await page.getByPlaceholder('Filter options...').fill('nobody');
    await expect(picker.getByRole('option')).toHaveCount(0);
    await page.getByPlaceholder('Filter options...').fill('LUCAS');
    await page.getByPlaceholder('Filter options...').fill('');
    // Filtering moved the choice from 2 to 4, and clearing the filter does not bring the earlier
    // one back.
    await expect(picker).toHaveValue('4');
    await user.button('Select a user...').first().tap();
    await user.choose('Mr Hanna Tan');
    // One choice is made, yet two buttons then carry the name.
    await expect(user.button('Mr Hanna Tan')).toHaveCount(2);
  },
  async TestRUKCommentPage({ user, logged }) {
    await expect(user.field('Title')).toHaveValue('Ann Berg');
    await user.field('Details').fill('Dry again');
    await logged('onChange P_DESCRIPTION  Dry again');
    await user.press('Save');
    await logged('onCommit');
    await user.press('Cancel');
    await logged('onCancel ');
  },
  async TestRUKWorkPackageListPage({ page, user, logged }) {
    const list = new RecordList(page);
    await expect(list.row('10000')).toContainText('2015');
    await list.scrollTo('10280');
    await list.tap('10280');
    await logged('List item pressed 40');
    await user.press('Scan');
    await logged('Footer action alias_Scan');
  },
  TestSimplePage: ({ user }) => user.sees('Simple Test Page'),
  async TestTabFormLayout({ page, user }) {
    await user.sees('Component 1');
    await page.getByRole('tab', { name: 'Tab 3' }).tap();
    await expect(user.text(/Component 3/)).toHaveText(['Component 3-A', 'Component 3-B']);
  },
  TestFourBoxSquareFormLayout: quarters('Text', 'NW', 'NE', 'SW', 'SE'),
  TestThreeOneLeftFormLayout: quarters('Test', 'NW', 'NE', 'SE'),
  TestThreeOneRightFormLayout: quarters('Test', 'NW', 'SW', 'NE'),
  TestThreeOneOverFormLayout: quarters('Test', 'NW', 'SW', 'SE'),
  TestThreeOneUnderFormLayout: quarters('Test', 'NW', 'NE', 'SW'),
  TestSingleFormLayout: quarters('Text', 'NW'),
  async TestSimplePullDownRefresh({ page, user }) {
    await user.sees('Ann');
    const finger = await touch(page, { x: 200, y: 100 });
    await finger.move(0, 60);
    await user.sees('pull down to refresh');
    // Measured from where the finger came down, not from the last move, so it ends at y 300. The
    // finger stays down between the moves, and the refresh is expected only after it lifts.
    await finger.move(0, 200);
    await finger.lift();
    await user.sees('Loading...');
  },
  async TestTextFieldPage({ page, user, logged }) {
    await page.getByPlaceholder('Sample Text Field').fill('Pump');
    await logged('ON CHANGE:  Pump');
    await user.press('Press Me');
    for (const name of ['Auto Grow', 'Sample Text Field'])
      await expect(page.getByPlaceholder(name)).toHaveValue('Pump_');
  },
  async TestImagePicker({ page }) {
    const pictures = new Pictures(page);
    const files = await pictures.ask('Upload Image', 'Import');
    // The path is relative to the folder that the tests are run from.
    await files.setFiles('sample-server/tenant/photos/pump.jpg');
    await expect(pictures.of('Upload Image')).toHaveAttribute('src', /^data:image\/jpeg;base64,/);
    await expect(pictures.of('Upload Image')).toBeInViewport({ ratio: 1 });
    await pictures.choose('Upload Image', 'Delete');
    await expect(pictures.of('Upload Image')).toHaveCount(0);
  },
  async TestViewLayouts({ page, user, logged }) {
    await pickDate(page, user.button(/^\d+\/\d+\/\d+$/), 'Pick a date', '2019-01-24');
    await user.sees('1/24/19');
    await user.press('test 1');
    await user.choose('test 3');
    await expect(user.button('test 3')).toBeVisible();
    await user.button('Picture').first().tap();
    await logged('CUSTOM PRESS: ');
  },
  async TestBarCodeScanner({ page, user, logged }) {
    await user.press('Scan');
    await logged('Scan state: true');
    // The camera faked in the loop shows plain gray until this event, then draws the bar code.
    // Sending it only after scanning has begun proves that the code is read from the moving
    // picture.
    await page.evaluate(() => dispatchEvent(new Event('code')));
    await logged('{"data":"P-101"');
    await logged('Scan state: false');
  },
  async TestRouterRoute({ user }) {
    await expect(user.field('User Id')).toBeAttached();
    await user.chooseTenant('acme');
    await expect(user.field('Tenant ID')).toHaveCount(0);
  },
  async TestSlider({ user }) {
    await user.press('Menu');
    await expect(user.text('Qualty Product')).toBeInViewport({ ratio: 1 });
  },
  // Names no test screen, yet every plain object inherits a property called this. A lookup by name
  // must not take that for a component.
  constructor: ({ user }: Scene) => user.sees('No test component found!'),
};

/** Runs in the page. What is scrolled out of its list does not count. */
const textsAbove = (edge: number) =>
  [...document.querySelectorAll('[dir]')]
    .filter((text) => {
      // Probes one pixel inside the corner. Where a text is clipped or covered, another element is
      // found there; outside the window none is, and the text is left out.
      const { x, y } = text.getBoundingClientRect();
      return y < edge && text.contains(document.elementFromPoint(x + 1, y + 1));
    })
    .map((text) => text.textContent);

// Listeners, camera and inset are all set before the start, so that the first requests and log
// lines are caught and the first layout already has the inset.
for (const [name, use] of Object.entries(screens))
  test(name, async ({ page, user }) => {
    const lines: string[] = [];
    const hosts = new Set<string>();
    page.on('console', (line) => lines.push(line.text()));
    // Data and blob addresses are passed over. Ports are dropped, so several servers on this
    // machine count as one host.
    page.on('request', (request) => request.url().startsWith('http') && hosts.add(new URL(request.url()).hostname));
    // Polls every line gathered since the start, so a line that came before the call is found too.
    const logged = (text: string) =>
      expect.poll(() => lines).toContainEqual(expect.stringContaining(`DEBUG>> ${text}`));

    await fakeCamera(page);
    const device = await page.context().newCDPSession(page);
    await device.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: STATUS_BAR_HEIGHT } });
    await user.start();
    await use({ page, user, logged });
    expect(await page.evaluate(textsAbove, STATUS_BAR_HEIGHT), 'under the status bar').toEqual([]);
    expect(lines.filter((line) => /^(ERROR|WARN)>>/.test(line))).toEqual([]);
    // Exactly this one host: a request to any other fails the test, and so would no request at
    // all.
    expect([...hosts]).toEqual(['127.0.0.1']);
  });

test('a site that is built without a name holds no test screen', ({ folder }) => {
  const textsIn = (site: string) => {
    const scripts = fs.readdirSync(site, { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith('.js'));
    const code = scripts.map((file) => fs.readFileSync(path.join(site, file), 'utf8')).join();
    return texts.filter((text) => code.includes(text));
  };
  const texts = ['No test component found!', 'Simple Test', 'ListView Test', 'Qualty Product', 'seed=brisvane'];
  // Shows that the texts can be found where the screens are built in. Without this, a text that is
  // no longer in use would make the next check pass for nothing.
  expect(textsIn(folder)).toEqual(texts);
  expect(textsIn(process.env.SITE!)).toEqual([]);
});
